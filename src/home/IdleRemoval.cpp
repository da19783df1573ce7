/*
 * Stores the health and revival time of a monster that leaves alive, and reports both to the
 * server.
 */
#include "home/IdleRemoval.h"

#include "combat/CharacterCore.h"
#include "core/state/Monsters.h"
#include "core/state/ServerTime.h"
#include "home/Recovery.h"
#include "home/RoomManager.h"

void IdleRemoval::SendToRest(const MonsterItem& leaving) {
    const auto monster = DataStorageHandler::GetMonsterItem(leaving.BagIndex);
    RoomManager* home = RoomManager::Instance();
    if (!monster || !monster->IsSameAs(leaving) || !home) return;
    // Its health is read from the fighter on the floor and must be set first, as the revival time
    // depends on it.
    if (const CharacterCore* character = home->GetCharacterCoreInRooms(*monster))
        monster->HealthPointRate = character->baseAbility.HealthShare();
    monster->RevivalDateTime = Recovery::CalcMonsterItemRevivalDateTime(ServerTime::Now(), *monster);
    DataStorageHandler::SetMonsterItem(*monster, true);
    Recovery::Report(*monster).Send(*home);
}
