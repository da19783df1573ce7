#include "rooms/RoomPicture.h"

#include <fmt/format.h>

#include "core/art/ArtFiles.h"
#include "core/art/Baked.h"
#include "core/art/Effect.h"
#include "platform/draw/Pictures.h"
#include "platform/draw/PixelTools.h"
#include "platform/draw/Sprite.h"
#include "platform/object/SceneObject.h"
#include "protocol/Floors.h"
#include "rooms/RoomBoundary.h"
#include "rooms/RoomDrawing.h"

SCENE_COMPONENT(RoomPicture, roomType)

namespace {

constexpr Vec2 kGate{0, 1.05f};
constexpr char kLayer[] = "Background";
constexpr std::string_view kTowers = "towers";
constexpr int kBeforeFighters = 20'000;
constexpr Colour kBattleLight{1, 0.87f, 0.84f, 1};

bool IsKnown(std::string_view name) {
    return name == kTowers || (name.size() == 1 && name[0] >= '0' && name[0] <= '0' + Floors::kRoomTypes);
}

Pixels Load(std::string_view name, float density) {
    const auto draw = [&] { return name == kTowers ? RoomDrawing::DrawTowers() : RoomDrawing::Draw(name[0] - '0'); };
    // What stands in is kept apart, so that it vanishes as soon as the art is there.
    const std::string address = fmt::format("{}room/{}", ArtFiles::IsInstalled() ? "" : "plain/", name);
    // Drawing takes a second, fitting it to another window doesn't.
    return Baked(fmt::format("{}-{:.3f}", address, density),
                 [&] { return PixelTools::Scaled(Baked(address, draw), density); });
}

[[maybe_unused]] const bool enrolled = [] {
    Pictures::AddSource("room", {&IsKnown, &Load, true});
    return true;
}();

}  // namespace

void RoomPicture::OnCreate() {
    ground = &Add("Ground", RoomDrawing::kArea.Centre(), 0);
    gate = &Add("Gate", kGate, 1);
    towers = &Add("Towers", RoomDrawing::kTowers.Centre(), kBeforeFighters);
    towers->sortingLayer = "Default";
    towers->picture = fmt::format("room/{}", kTowers);
    float ahead = 0;
    for (const auto& [effect, places] :
         {std::pair("torch_flame", RoomDrawing::Torches()), std::pair("brazier", RoomDrawing::Braziers())})
        for (const Vec2 place : places) {
            SceneObject& flame = Object().AddChild("Flame");
            flame.SetPosition(place);
            Effect& fire = flame.Add<Effect>();
            fire.sortingLayer = kLayer;
            fire.order = 2;
            fire.Play(effect);
            if (!ArtFiles::IsInstalled()) fire.Skip(ahead += 0.14f);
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
    for (const Ref<Sprite>& lit : {ground, towers})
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
