#pragma once

#include "core/DataStorageHandler.h"
#include "core/records/MonsterItem.h"

/// A healthy monster of level 1 in the player's bag.
inline void OwnMonster(int bagIndex, int monsterNo) {
    MonsterItem monster;
    monster.BagIndex = bagIndex;
    monster.MonsterNo = monsterNo;
    monster.Level = 1;
    monster.HealthPointRate = 1;
    DataStorageHandler::SetMonsterItem(monster, true);
}
