#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "core/records/DefaultSkills.h"

struct EnemyItem;

/// The heroes that the player owns: how many of each kind, and records of the brainwashed ones.
namespace DataStorageHandler {

int GetNewEnemyQuantity(int enemyNo);
void SetNewEnemyQuantity(int enemyNo, int quantity);

/// None when no hero has that place in the bag. Skills are not stored.
std::shared_ptr<EnemyItem> GetEnemyItem(int bagIndex);
void SetEnemyItem(const EnemyItem& hero);
/// In the order of the bag, with the skills of their kinds.
std::vector<std::shared_ptr<EnemyItem>> GetAllEnemyItems();
int GetEnemyItemsMaxBagIndex();
void SetEnemyItemsMaxBagIndex(int bagIndex);
/// How many records are of that kind.
int GetEnemyQuantity(int enemyNo);

void RemoveEnemyItem(const EnemyItem& hero);
void RemoveAllEnemyItems();
/// Of every kind that the entries ("kind,count") name.
void RemoveSpecificIDEnemyItems(std::span<const std::string> entries);

/// Deletes all records and makes new ones from "kind,count;kind,count"; the caller stores them. An empty text does
/// nothing, a bad number throws.
std::vector<std::shared_ptr<EnemyItem>> GetEnemyItemList(std::string_view heroList);

}  // namespace DataStorageHandler
