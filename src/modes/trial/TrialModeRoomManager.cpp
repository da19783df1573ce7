/*
 * Registers itself as the scene's room manager, builds the single floor once and links the enemies
 * into a chain of successors.
 */
#include "modes/trial/TrialModeRoomManager.h"

#include <algorithm>

#include "combat/CharacterCore.h"
#include "core/state/Rooms.h"
#include "rooms/Room.h"

SCENE_COMPONENT(TrialModeRoomManager, StaticDruvanRoom)

void TrialModeRoomManager::OnCreate() {
    SingletonTool::OnCreate();
    // A duplicate that isn't the singleton must not replace the registered manager.
    if (IsInstance()) RoomManagerResolver::SetSceneManager(this);
}

void TrialModeRoomManager::InitializationRoomInfo() {
    if (!Rooms().empty()) return;
    BuildRulerFloor();
    LoadRoomsTreasureInfo();
}

void TrialModeRoomManager::LoadRoomsInfo() {
    // The numbers are set before the shared loading runs, so that it finds them.
    for (const auto& room : Rooms()) room->SerialNo = DataStorageHandler::GetTrialModeRoomID(room->Index);
    RoomFloors::LoadRoomsInfo();
}

void TrialModeRoomManager::SetTrialEnemyBossCharacterAfterDeathState() {
    if (Rooms().size() != 1) return;
    const auto heroes = Rooms().front()->Characters(CharacterGroup::ENEMY);
    for (CharacterCore* hero : heroes) {
        if (hero->TrialIndex == -1) continue;
        // The hero with index 0 gets the one with index 1, and so on; the last gets null. Those
        // with -1 are outside the chain.
        const auto next =
            std::ranges::find(heroes, hero->TrialIndex + 1, [](const CharacterCore* each) { return each->TrialIndex; });
        hero->TrialBoss_CharacterAfterDeathState = next == heroes.end() ? nullptr : *next;
    }
}
