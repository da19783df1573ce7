#include "rooms/RoomPicture.h"

#include <fmt/format.h>

#include "core/art/ArtFiles.h"
#include "core/art/Baked.h"
#include "core/art/Effect.h"
#include "platform/draw/Pictures.h"
#include "platform/draw/Sprite.h"
#include "platform/object/SceneObject.h"
#include "rooms/RoomBoundary.h"
#include "rooms/RoomDrawing.h"

SCENE_COMPONENT(RoomPicture, roomType)

namespace {

constexpr Vec2 kGate{0, 1.05f};
constexpr char kLayer[] = "Background";
constexpr Colour kBattleLight{1, 0.87f, 0.84f, 1};

bool IsRoom(std::string_view name) {
    return name.size() == 1 && name[0] >= '0' && name[0] <= '0' + kRoomTypes;
}

Pixels Load(std::string_view name, float) {
    if (!IsRoom(name)) return {};
    const int roomType = name[0] - '0';
    if (!ArtFiles::IsInstalled()) return RoomDrawing::Draw(roomType);
    return Baked(fmt::format("room/{}", name), [&] { return RoomDrawing::Draw(roomType); });
}

[[maybe_unused]] const bool enrolled = [] {
    Pictures::AddSource("room", {&IsRoom, &Load});
    return true;
}();

}  // namespace

void RoomPicture::OnCreate() {
    ground = &Add("Ground", RoomDrawing::kArea.Centre(), 0);
    gate = &Add("Gate", kGate, 1);
    for (const auto& [effect, places] :
         {std::pair("torch_flame", RoomDrawing::Torches()), std::pair("brazier", RoomDrawing::Braziers())})
        for (const Vec2 place : places) {
            SceneObject& flame = Object().AddChild("Flame");
            flame.SetPosition(place);
            Effect& fire = flame.Add<Effect>();
            fire.sortingLayer = kLayer;
            fire.order = 2;
            fire.Play(effect);
        }
    SetRoomType(roomType);
}

void RoomPicture::SetRoomType(int type) {
    roomType = type;
    if (ground) ground->picture = fmt::format("room/{}", type);
    ShowGate();
}

void RoomPicture::ShowGate() {
    if (!gate) return;
    // Nobody climbs higher than to the ruler.
    gate->picture = roomType == 0 ? "ui/throne" : "art/terrain/portals/gate-rusty-long-n";
}

void RoomPicture::SetForBattle(bool on) {
    if (ground) ground->colour = on ? kBattleLight : Colour();
}

Sprite& RoomPicture::Add(const char* name, Vec2 place, int order) {
    SceneObject& object = Object().AddChild(name);
    object.SetPosition(place);
    Sprite& sprite = object.Add<Sprite>();
    sprite.sortingLayer = kLayer;
    sprite.order = order;
    return sprite;
}
