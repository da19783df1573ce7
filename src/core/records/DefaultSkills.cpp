/*
 * Looks up the default skills of a kind in the protocol's tables, one for monsters and one for
 * heroes; what is called an enemy here is searched for among the heroes.
 */
#include "core/records/DefaultSkills.h"

#include "protocol/Kinds.h"

namespace DataStorageHandler {

std::vector<int> GetGeneralMonsterSkillNumbers(int monsterNo) {
    return Kinds::Find(Kinds::Monsters(), monsterNo).numbers;
}

std::vector<int> GetGeneralEnemySkillNumbers(int enemyNo) {
    return Kinds::Find(Kinds::Heroes(), enemyNo).numbers;
}

std::vector<int> GetGeneralEnemySkillLevel(int enemyNo) {
    return Kinds::Find(Kinds::Heroes(), enemyNo).levels;
}

}  // namespace DataStorageHandler
