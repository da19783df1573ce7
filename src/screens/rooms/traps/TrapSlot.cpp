/*
 * Shows how many traps of one kind can still be set, and turns a press on the slot into a new trap
 * on the floor in view. The count is what the player owns less what already stands on all floors.
 * A press hands the new trap straight to the finger, which drags it from there.
 */
#include "screens/rooms/traps/TrapSlot.h"

#include <algorithm>

#include "core/InventoryManager.h"
#include "core/popups/Message.h"
#include "core/state/Items.h"
#include "platform/draw/AlphaGroup.h"
#include "platform/input/Input.h"
#include "rooms/IRoomManager.h"
#include "rooms/Room.h"
#include "rooms/traps/Trap.h"
#include "screens/rooms/finger/CustomizedFingerEvent.h"

SCENE_COMPONENT(TrapSlot, TrapImage, Quantity, Name)

namespace {

constexpr float kNoneLeftAlpha = 0.45f;

// Empty entries in a room's list don't count.
int GetTrapQuantityOnScene(int no) {
    const IRoomManager* manager = RoomManagerResolver::CurrentRoomManager();
    std::ptrdiff_t standing = 0;
    if (manager)
        for (const auto& room : manager->Rooms())
            standing += std::ranges::count_if(room->Traps, [&](const auto& trap) { return trap && trap->No == no; });
    return static_cast<int>(standing);
}

}  // namespace

void TrapSlot::SetTrap(int item) {
    TrapID = item;
    TrapImage->picture = InventoryManager::GetIcon(item);
    Name->text = DataStorageHandler::GetItemInfo(item).InventoryName;
    // With 5 owned and 2 standing, 3 are left.
    SetQuantity(DataStorageHandler::GetItemValue(item) - GetTrapQuantityOnScene(item));
}

void TrapSlot::SetQuantity(int quantity) {
    // The count may fall below zero and is kept so: 2 owned and 3 standing give -1, shown as 0 and
    // faded. One trap taken back then makes it 0, not 1.
    left = quantity;
    // Traps in the home dungeon may have been used up in a battle since.
    Quantity->text = std::to_string(std::max(quantity, 0));
    Get<AlphaGroup>()->alpha = quantity > 0 ? 1 : kNoneLeftAlpha;
}

void TrapSlot::OnPress(const PointerEvent&) {
    const IRoomManager* manager = RoomManagerResolver::CurrentRoomManager();
    CustomizedFingerEvent* finger = CustomizedFingerEvent::Instance();
    if (!manager || !finger) return;
    Room& room = *manager->Rooms().at(static_cast<std::size_t>(finger->LookingRoomIndex));
    // A full floor is told first, even when no trap of this kind is left; an empty slot does
    // nothing.
    if (room.Traps.size() >= Trap::kMostOnAFloor) return Message::Show(Terms::Find("Popup/Popup_Trap_Limit"));
    if (left <= 0) return;
    finger->Hold(Trap::Create(TrapID, room, Input::PointerWorld()));
    SetQuantity(left - 1);
}
