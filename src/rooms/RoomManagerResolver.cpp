#include "rooms/IRoomManager.h"

namespace {

Ref<IRoomManager> sceneManager;
Ref<IRoomManager> homeManager;

}  // namespace

IRoomManager* RoomManagerResolver::CurrentRoomManager() {
    return sceneManager ? sceneManager.Get() : homeManager.Get();
}

void RoomManagerResolver::SetSceneManager(Ref<IRoomManager> manager) {
    sceneManager = manager;
}

void RoomManagerResolver::SetHomeManager(Ref<IRoomManager> manager) {
    homeManager = manager;
}
