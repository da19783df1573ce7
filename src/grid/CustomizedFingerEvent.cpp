/*
 * Turns the way between press and release of a finger into a glide of the camera to another floor.
 * OnRelease names the direction, SwitchRoom makes it a step of the room index, and ShowRoom clamps
 * and stores the index before it starts the tween. ShowRoom does nothing without rooms or in the
 * game states of kNoSwitching.
 */
#include "grid/CustomizedFingerEvent.h"

#include <algorithm>

#include "flow/GameCoreSystem.h"
#include "platform/animation/Tween.h"
#include "rooms/IRoomManager.h"
#include "rooms/RoomBoundary.h"

SCENE_COMPONENT(CustomizedFingerEvent, main_camera, ShowRoom)

namespace {

constexpr GameStates kNoSwitching = {GameState::PvP_StageLoading, GameState::PvP_Edit, GameState::PvP_Battle};
constexpr float kSwipeDistance = 50;  // layout units
constexpr float kCameraHeight = -4.35f;
constexpr float kGlideSeconds = 0.6f;

CustomizedFingerEvent::Direction DirectionOf(Vec2 way) {
    using enum CustomizedFingerEvent::Direction;
    // A way of exactly 50 units is still a tap.
    if (way.Length() <= kSwipeDistance) return None;
    if (std::abs(way.y) > std::abs(way.x)) return way.y > 0 ? Up : Down;
    return way.x > 0 ? Right : Left;
}

}  // namespace

void CustomizedFingerEvent::OnRelease(const PointerEvent& pointer) {
    const Direction direction = DirectionOf(pointer.position - pointer.pressPosition);
    if (direction != Direction::None) SwitchRoom(direction);
}

void CustomizedFingerEvent::SwitchRoom(Direction direction) {
    // Left and Right give step 0, so ShowRoom glides back to the floor already stored.
    const int step = direction == Direction::Up ? 1 : direction == Direction::Down ? -1 : 0;
    ShowRoom(LookingRoomIndex + step);
}

void CustomizedFingerEvent::ShowRoom(int index) {
    const GameCoreSystem* game = GameCoreSystem::Instance();
    const IRoomManager* manager = RoomManagerResolver::CurrentRoomManager();
    if (!manager || manager->Rooms().empty() || (game && kNoSwitching.Contain(game->State()))) return;
    // Needs the check for empty rooms above: with none the upper bound would be -1, below the
    // lower one.
    LookingRoomIndex = std::clamp(index, 0, static_cast<int>(manager->Rooms().size()) - 1);
    const float y = -kFloorHeight * static_cast<float>(LookingRoomIndex) + kCameraHeight;
    if (main_camera) Tween::PositionY(*main_camera, y, kGlideSeconds).Ease(Ease::OutQuint);
}
