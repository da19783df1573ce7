#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "core/ItemManager.h"

/// What the server does with monsters. What it took and gave is stored, and whoever shows a monster hears from
/// ItemManager what has become of it, also a window that was opened while the answer was out. A second tap asks for
/// nothing. `done` is for what only the asking window does, if it still lives.
namespace GrowthRequests {

/// Levels up to the limit, or the one step beyond it.
void PHP_SetMonsterLevel(const ItemManager::Monster& monster, int add_level);
/// The skill counts from 0.
void HTTP_SetMonsterSkillLevelUp(const ItemManager::Monster& monster, int skill);
void PHP_UseHammerItem(Component& owner, const ItemManager::Monster& monster, int hammer, std::function<void()> done);

/// A monster takes up others and becomes one of another kind, which is shown.
void PHP_MergeMonster(const ItemManager::Monster& monster, std::vector<ItemManager::Monster> materials,
                      int newMonsterNo);

/// Lets monsters go and shows what came back for them.
void PHP_DeleteMonster(Component& owner, const std::vector<ItemManager::Monster>& monsters, std::function<void()> done);

}  // namespace GrowthRequests
