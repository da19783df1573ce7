/*
 * Holds one manager for the scene and one for the home; the scene's goes first while it is set,
 * and HomeManager answers only for IdleMode.
 */
#include "rooms/IRoomManager.h"

namespace {

Ref<IRoomManager> sceneManager;
Ref<IRoomManager> homeManager;

}  // namespace

IRoomManager* RoomManagerResolver::CurrentRoomManager() {
    return sceneManager ? sceneManager.Get() : homeManager.Get();
}

IRoomManager* RoomManagerResolver::HomeManager(::GameStageMode mode) {
    return mode == ::GameStageMode::IdleMode ? homeManager.Get() : nullptr;
}

void RoomManagerResolver::SetSceneManager(Ref<IRoomManager> manager) {
    sceneManager = manager;
}

void RoomManagerResolver::SetHomeManager(Ref<IRoomManager> manager) {
    homeManager = manager;
}
