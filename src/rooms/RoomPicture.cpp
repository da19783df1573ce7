#include "rooms/RoomPicture.h"

#include <fmt/format.h>

#include <array>

#include "core/art/Effect.h"
#include "platform/draw/ConvexShape.h"
#include "platform/draw/Image.h"
#include "platform/draw/Painter.h"
#include "platform/draw/Sprite.h"
#include "platform/object/SceneObject.h"

SCENE_COMPONENT(RoomPicture, roomType, hall)

namespace {

constexpr Vec2 kRoom{0, -4.3f};
constexpr Vec2 kGate{0, 1.05f};
constexpr float kGateHeight = 2.62f;
/// The throne of the hall is so much larger; its top stays where it is.
constexpr float kHallTimes = 1.25f;
constexpr Vec2 kGateposts{0, -8.86f};
constexpr Vec2 kBelow{0, -11.45f};
constexpr char kLayer[] = "Background";
constexpr char kFightersLayer[] = "Default";
constexpr int kBeforeFighters = 20'000;
constexpr Colour kBattleLight{0.92f, 0.87f, 0.92f, 1};
constexpr float kEarthSide = 9;
/// How far the earth around a room reaches, and what nobody sees of it since the room lies before it.
constexpr Rect kEarth{{-31.5f, -31.3f}, {63, 45}}, kHidden{{-4.4f, -9.2f}, {8.8f, 10.9f}};

struct Fire {
    const char* effect;
    Vec2 place;
    float size;
};
/// Where the drawings of all rooms have light.
constexpr std::array kFires = {Fire{"firelight", {-1.6f, 0.1f}, 1.2f},      Fire{"firelight", {1.6f, 0.1f}, 1.2f},
                               Fire{"firelight", {-4.23f, -4.9f}, 0.6f},    Fire{"firelight", {4.23f, -4.9f}, 0.6f},
                               Fire{"torch_flame", {-1.6f, 1.1f}, 1},       Fire{"torch_flame", {1.6f, 1.1f}, 1},
                               Fire{"torch_flame", {-4.23f, -5.04f}, 0.8f}, Fire{"torch_flame", {4.23f, -5.04f}, 0.8f}};

struct Burrow {
    Vec2 place;
    const char* picture;
};
constexpr std::array kBurrows = {Burrow{{-10.6f, -4.6f}, "place/burrow-left"},
                                 Burrow{{10.6f, -4.6f}, "place/burrow-right"}};
constexpr Vec2 kBurrowSize{8, 15};
constexpr Colour kDusk{0.5f, 0.48f, 0.62f, 1};

/// What the room was dug into, as far as any window shows it.
class Earth : public Drawable {
public:
    Earth() {
        sortingLayer = kLayer;
        order = -2;
    }

    Rect Bounds() const override { return kEarth; }

    void Draw(Painter& painter) const override {
        const Vec2 low = kEarth.corner, high = kEarth.End();
        const Vec2 from = kHidden.corner, to = kHidden.End();
        for (const Rect& around :
             {Rect{{low.x, to.y}, {kEarth.size.x, high.y - to.y}}, Rect{low, {kEarth.size.x, from.y - low.y}},
              Rect{{low.x, from.y}, {from.x - low.x, kHidden.size.y}},
              Rect{{to.x, from.y}, {high.x - to.x, kHidden.size.y}}}) {
            painter.Clip(ConvexShape::Corners(around));
            bool isTurned = true;
            for (float x = low.x; x < high.x; x += kEarthSide, isTurned = !isTurned)
                for (float y = low.y; y < high.y; y += kEarthSide)
                    painter.Draw(picture, {{x, y}, {kEarthSide, kEarthSide}}, {.flip = isTurned});
        }
    }

private:
    const Picture picture = "thing/earth";
};

}  // namespace

void RoomPicture::OnCreate() {
    Object().AddChild("Earth").Add<Earth>();
    // Whom a wide window shows beside the room.
    for (const auto& [place, picture] : kBurrows) {
        SceneObject& object = Object().AddChild("Burrow");
        object.SetPosition(place);
        object.SetSize(kBurrowSize);
        Image& burrow = object.Add<Image>();  // which has its size before it is loaded
        burrow.picture = picture;
        burrow.colour = kDusk;
        burrow.sortingLayer = kLayer;
        burrow.order = -1;
    }
    ground = &Add("Ground", kRoom, 0);
    gate = &Add("Gate", kGate, 1);
    if (hall) {
        gate->Object().SetPosition(kGate + Vec2{0, kGateHeight / 2 * (1 - kHallTimes)});
        gate->Object().SetScale(kHallTimes);
    } else {
        // Who lives under the stairs.
        Add("Below", kBelow, -1).picture = "place/below";
        // Who comes up the stairs passes between them.
        gateposts = &Add("Gateposts", kGateposts, kBeforeFighters);
        gateposts->sortingLayer = kFightersLayer;
    }
    float ahead = 0;
    for (const auto& [effect, place, size] : kFires) {
        SceneObject& flame = Object().AddChild("Flame");
        flame.SetPosition(place);
        flame.SetScale(size);
        Effect& fire = flame.Add<Effect>();
        fire.sortingLayer = kLayer;
        fire.order = 2;
        fire.Play(effect);
        fire.Skip(ahead += 0.14f);
    }
    SetRoomType(roomType);
}

void RoomPicture::SetRoomType(int type) {
    roomType = type;
    if (!ground) return;
    ground->picture = hall ? "place/hall" : fmt::format("place/room-{}", type);
    if (gateposts) gateposts->picture = fmt::format("place/gateposts-{}", type);
    // Nobody climbs higher than to the ruler.
    gate->picture = type == 0 ? "ui/throne" : "thing/gate";
}

void RoomPicture::SetForBattle(bool on) {
    for (const Ref<Sprite>& lit : {ground, gateposts})
        if (lit) lit->colour = on ? kBattleLight : Colour();
}

Sprite& RoomPicture::Add(const char* name, Vec2 place, int order) {
    SceneObject& object = Object().AddChild(name);
    object.SetPosition(place);
    Sprite& sprite = object.Add<Sprite>();
    sprite.sortingLayer = kLayer;
    sprite.order = order;
    return sprite;
}
