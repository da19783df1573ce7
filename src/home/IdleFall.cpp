/*
 * Turns a fall in the home dungeon into a stored rest, then clears the stand base and tells the
 * server.
 */
#include "home/IdleFall.h"

#include "combat/CharacterCore.h"
#include "core/state/Monsters.h"
#include "core/state/ServerTime.h"
#include "home/Recovery.h"
#include "home/RoomManager.h"
#include "rooms/CharacterStandBase.h"

void IdleFall::Record(CharacterCore& monster) {
    const std::shared_ptr<MonsterItem> record = monster.MonsterItem;
    RoomManager* home = RoomManager::Instance();
    if (!record || record->MonsterNo < 1 || !home) return;
    // Has to come before the revival time, which is worked out from it: at 0 the rest has its full
    // length.
    record->HealthPointRate = 0;
    record->RevivalDateTime = Recovery::CalcMonsterItemRevivalDateTime(ServerTime::Now(), *record);
    DataStorageHandler::SetMonsterItem(*record, true);
    if (monster.CharacterStandBase) home->RemoveRoomMonsterInfo(*monster.CharacterStandBase);
    Recovery::Report(*record).Quiet().WithoutOverlay().Send(*home);
}
