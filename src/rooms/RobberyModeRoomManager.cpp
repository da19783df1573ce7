/*
 * Registers itself as the scene's room manager and builds the ruler's floor with the room types of
 * the daily stage.
 */
#include "rooms/RobberyModeRoomManager.h"

#include "core/state/Rooms.h"
#include "rooms/Room.h"

SCENE_COMPONENT(RobberyModeRoomManager, StaticDruvanRoom)

void RobberyModeRoomManager::OnCreate() {
    SingletonTool::OnCreate();
    if (IsInstance()) RoomManagerResolver::SetSceneManager(this);
}

void RobberyModeRoomManager::InitializationRoomInfo() {
    if (Rooms().empty()) BuildRulerFloor();
}

void RobberyModeRoomManager::LoadRoomsInfo() {
    // The room types are set before the base class loads the rooms.
    for (const auto& room : Rooms()) room->SerialNo = DataStorageHandler::GetDailyStageModeRoomID(room->Index);
    RoomFloors::LoadRoomsInfo();
}
