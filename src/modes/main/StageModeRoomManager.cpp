/*
 * Makes this object the scene's room manager, provided it is the singleton's instance.
 */
#include "modes/main/StageModeRoomManager.h"

#include "rooms/Room.h"

SCENE_COMPONENT(StageModeRoomManager, StaticDruvanRoom)

void StageModeRoomManager::OnCreate() {
    SingletonTool::OnCreate();
    if (IsInstance()) RoomManagerResolver::SetSceneManager(this);
}
