/*
 * Offers three ways to fill a hero record: with given skills, with the default skills of its kind,
 * or with its place in the bag and no skills.
 */
#include "core/records/EnemyItem.h"

#include <utility>

#include "core/records/DefaultSkills.h"

EnemyItem::EnemyItem(int enemyNo, int level, std::vector<int> skillSerialNumbers, std::vector<int> skillLevels)
    : EnemyNo(enemyNo),
      SkillSerialNumbers(std::move(skillSerialNumbers)),
      SkillLevels(std::move(skillLevels)),
      Level(level) {}

// Set in the body because a constructor that delegates to another can't initialise members as
// well. BagIndex stays 0 until someone assigns a place.
EnemyItem::EnemyItem(int enemyNo, int level)
    : EnemyItem(enemyNo, level, DataStorageHandler::GetGeneralEnemySkillNumbers(enemyNo),
                DataStorageHandler::GetGeneralEnemySkillLevel(enemyNo)) {
    ObtainType = 1;
}

// Both skill lists stay empty here; the caller has to fill them.
EnemyItem::EnemyItem(int bagIndex, int obtainType, int enemyNo, int brainWashNo, int level)
    : BagIndex(bagIndex), ObtainType(obtainType), EnemyNo(enemyNo), BrainWashNo(brainWashNo), Level(level) {}
