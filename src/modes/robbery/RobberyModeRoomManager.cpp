/*
 * Provides the single floor of a robbery and loads its layout. The floor is built once, with a
 * portal as the heroes' target.
 */
#include "modes/robbery/RobberyModeRoomManager.h"

#include "core/state/Rooms.h"
#include "rooms/Room.h"

SCENE_COMPONENT(RobberyModeRoomManager, StaticDruvanRoom)

void RobberyModeRoomManager::OnCreate() {
    SingletonTool::OnCreate();
    if (IsInstance()) RoomManagerResolver::SetSceneManager(this);
}

void RobberyModeRoomManager::InitializationRoomInfo() {
    // A repeated call keeps the floor that is there instead of adding another.
    if (!Rooms().empty()) return;
    BuildRulerFloor();
    // These heroes are after the loot: who gets through is gone with it.
    Rooms().front()->EnemyTargetGridSquare->GridType = GridType::RobberyPortal;
}

void RobberyModeRoomManager::LoadRoomsInfo() {
    // The serial numbers are set before the base class loads the rooms.
    for (const auto& room : Rooms()) room->SerialNo = DataStorageHandler::GetDailyStageModeRoomID(room->Index);
    RoomFloors::LoadRoomsInfo();
}
