#pragma once

#include <vector>

/// The skills that every kind brings along. A kind without an entry has none.
namespace DataStorageHandler {

/// The two that the album shows.
std::vector<int> GetGeneralMonsterSkillNumbers(int monsterNo);

std::vector<int> GetGeneralEnemySkillNumbers(int enemyNo);
/// A level for each of the numbers.
std::vector<int> GetGeneralEnemySkillLevel(int enemyNo);

}  // namespace DataStorageHandler
