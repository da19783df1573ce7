/*
 * Brings the floor buttons up to date on every frame from the current room manager's floors and
 * the finger's LookingRoomIndex, and leaves them as they are while either object is missing.
 */
#include "flow/FloorButtons.h"

#include "grid/CustomizedFingerEvent.h"
#include "platform/draw/Image.h"
#include "platform/draw/Text.h"
#include "rooms/FloorLabel.h"
#include "rooms/IRoomManager.h"

SCENE_COMPONENT(FloorButtons, Buttons)

namespace {

constexpr Colour kInView{0.75f, 0.5f, 0.15f, 1};
constexpr Colour kOther{0.26f, 0.22f, 0.36f, 1};

}  // namespace

void FloorButtons::OnFrame() {
    const IRoomManager* manager = RoomManagerResolver::CurrentRoomManager();
    const CustomizedFingerEvent* finger = CustomizedFingerEvent::Instance();
    if (!manager || !finger) return;
    const int floors = static_cast<int>(manager->Rooms().size());
    for (int i = 0; i < static_cast<int>(Buttons.size()); i++) {
        SceneObject& button = *Buttons[static_cast<std::size_t>(i)];
        // A single floor leaves nothing to choose, so then all buttons are hidden; of five buttons
        // with three floors, those at 0 to 2 show.
        button.SetShown(floors > 1 && i < floors);
        button.GetBelow<Text>()->text = FloorLabel(i, floors);
        button.Get<Image>()->colour = i == finger->LookingRoomIndex ? kInView : kOther;
    }
}
