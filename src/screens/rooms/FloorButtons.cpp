/*
 * Repaints the floor buttons each frame from the rooms and the floor in view. It keeps no state,
 * so a changed number of floors or a new fight shows on the next frame without any event. Button i
 * stands for floor i.
 */
#include "screens/rooms/FloorButtons.h"

#include <cmath>
#include <numbers>

#include "platform/draw/Image.h"
#include "platform/draw/Text.h"
#include "platform/object/Time.h"
#include "rooms/FloorLabel.h"
#include "rooms/IRoomManager.h"
#include "rooms/Room.h"
#include "screens/rooms/finger/CustomizedFingerEvent.h"

SCENE_COMPONENT(FloorButtons, Buttons)

namespace {

constexpr Colour kInView{0.75f, 0.5f, 0.15f, 1};
constexpr Colour kOther{0.26f, 0.22f, 0.36f, 1};
constexpr Colour kFight{0.85f, 0.15f, 0.12f, 1};
constexpr double kPulsesPerSecond = 1.5;

/// Heroes are there and the player looks elsewhere.
Colour Alarm() {
    // The sine is moved from -1..1 to 0..1, so the colour goes from kOther to kFight and back in 1
    // / 1.5, about 0.67 seconds.
    const auto share = static_cast<float>(0.5 + 0.5 * std::sin(Time::Now() * kPulsesPerSecond * 2 * std::numbers::pi));
    const auto between = [&](float from, float to) { return from + (to - from) * share; };
    return {between(kOther.r, kFight.r), between(kOther.g, kFight.g), between(kOther.b, kFight.b), 1};
}

}  // namespace

void FloorButtons::OnFrame() {
    const IRoomManager* manager = RoomManagerResolver::CurrentRoomManager();
    const CustomizedFingerEvent* finger = CustomizedFingerEvent::Instance();
    if (!manager || !finger) return;
    const int floors = static_cast<int>(manager->Rooms().size());
    for (int i = 0; i < static_cast<int>(Buttons.size()); i++) {
        SceneObject& button = *Buttons[static_cast<std::size_t>(i)];
        button.SetShown(floors > 1 && i < floors);
        button.GetBelow<Text>()->text = FloorLabel(i, floors);
        // There may be more buttons than floors, so the range check must come before the unchecked
        // index.
        const bool isFight = i < floors && manager->Rooms()[static_cast<std::size_t>(i)]->IsEnemyExist();
        // The floor in view keeps its own colour even when heroes are on it.
        button.Get<Image>()->colour = i == finger->LookingRoomIndex ? kInView : isFight ? Alarm() : kOther;
    }
}
