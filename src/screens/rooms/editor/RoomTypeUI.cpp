/*
 * Fills the card once, on creation, with the name of the type's item and the number of monsters
 * that its room holds.
 */
#include "screens/rooms/editor/RoomTypeUI.h"

#include "core/state/Items.h"
#include "protocol/ItemNumbers.h"
#include "rooms/RoomBoundary.h"
#include "screens/rooms/editor/EditRoom.h"

SCENE_COMPONENT(RoomTypeUI, RoomType, Button_RoomType_Select, Button_RoomType_LockMask, Name, StandBases)

void RoomTypeUI::OnCreate() {
    Name->text = DataStorageHandler::GetItemInfo(ItemNumbers::kRoomTypes + RoomType).InventoryName;
    StandBases->text = std::to_string(RoomPathingHelper::GetRoomMonsterQuantity(RoomType));
}
