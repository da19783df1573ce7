#include "rooms/RoomPicture.h"

#include <fmt/format.h>

#include <array>
#include <filesystem>
#include <fstream>
#include <sstream>

#include "core/art/Baked.h"
#include "core/art/Effect.h"
#include "platform/Folders.h"
#include "platform/draw/Pictures.h"
#include "platform/draw/Sprite.h"
#include "platform/object/SceneObject.h"

SCENE_COMPONENT(RoomPicture, roomType)

namespace {

constexpr int kWidth = 900, kHeight = 1260;  // of a room's drawing
constexpr Vec2 kRoom{0, -4.3f};
constexpr Vec2 kGate{0, 1.05f};
constexpr char kLayer[] = "Background";
constexpr Colour kBattleLight{1, 0.87f, 0.84f, 1};
constexpr float kEarthSide = 9;

struct Fire {
    const char* effect;
    Vec2 place;
    float size;
};
/// Where the drawings of all rooms have light.
constexpr std::array kFires = {Fire{"torch_flame", {-1.6f, 1.1f}, 1},    Fire{"torch_flame", {1.6f, 1.1f}, 1},
                               Fire{"brazier", {-4.23f, -3.67f}, 0.56f}, Fire{"brazier", {4.23f, -3.67f}, 0.56f},
                               Fire{"brazier", {-1.44f, -8.13f}, 0.62f}, Fire{"brazier", {1.44f, -8.13f}, 0.62f}};

std::filesystem::path FileOf(std::string_view roomType) {
    return Folders::Assets() / fmt::format("room/{}.svg", roomType);
}

std::string Read(const std::filesystem::path& file) {
    std::ostringstream text;
    text << std::ifstream(file).rdbuf();
    return text.str();
}

/// A room has hundreds of stones, so it is drawn once for each size of the window.
Pixels Load(std::string_view roomType, float density) {
    return BakedDrawing(fmt::format("room/{}", roomType), kWidth, kHeight, density,
                        [&] { return Read(FileOf(roomType)); });
}

[[maybe_unused]] const bool enrolled = [] {
    Pictures::AddSource("room", {[](std::string_view type) { return Folders::Exists(FileOf(type)); }, &Load, true});
    return true;
}();

}  // namespace

void RoomPicture::OnCreate() {
    // What the room was dug into, as far as a wide window shows it.
    for (const int column : {-2, -1, 0, 1, 2})
        for (const int row : {0, 1, 2}) {
            const Vec2 place{static_cast<float>(column) * kEarthSide,
                             kRoom.y + (0.5f - static_cast<float>(row)) * kEarthSide};
            Sprite& earth = Add("Earth", place, -2);
            earth.picture = "thing/earth";
            earth.flip = column % 2 != 0;
        }
    ground = &Add("Ground", kRoom, 0);
    gate = &Add("Gate", kGate, 1);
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
    ground->picture = fmt::format("room/{}", type);
    // Nobody climbs higher than to the ruler.
    gate->picture = type == 0 ? "ui/throne" : "thing/gate";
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
