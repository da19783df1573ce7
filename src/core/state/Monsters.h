#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

struct MonsterItem;

/// The monsters that the player owns.
namespace DataStorageHandler {

std::string GetMonsterItemKey(int bagIndex, std::string_view field);

/// None when no monster has that place in the bag. A record always holds three skills.
std::shared_ptr<MonsterItem> GetMonsterItem(int bagIndex);
/// Without the flag the monster keeps the health and rest that are stored for it.
void SetMonsterItem(const MonsterItem& monster, bool should_overwrite_RevivalDateTime);
/// In the order of the bag.
std::vector<std::shared_ptr<MonsterItem>> GetAllMonsterItems();

/// The last place in the bag that is looked at.
int GetMonsterItemsMaxBagIndex();
void SetMonsterItemsMaxBagIndex(int bagIndex);

/// Also takes it from its stand base in the idle, main-battle and robbery rooms.
void RemoveMonsterItem(const MonsterItem& monster);
void RemoveIdleModeMonsterItem(const MonsterItem& monster);
void RemoveStageModeMonsterItem(const MonsterItem& monster);
void RemoveRobberyModeMonsterItem(const MonsterItem& monster);

}  // namespace DataStorageHandler
