#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "core/ItemManager.h"

/// What the server does with monsters. What it took and gave is stored, and a grown monster is handed to everybody who
/// shows it, before `done` runs. `failed` runs when nothing came of it.
namespace GrowthRequests {

using Handler = std::function<void()>;

/// Levels up to the limit, or the one step beyond it.
void PHP_SetMonsterLevel(Component& owner, const ItemManager::Monster& monster, int add_level, Handler done,
                         Handler failed);
/// The skill counts from 0.
void HTTP_SetMonsterSkillLevelUp(Component& owner, const ItemManager::Monster& monster, int skill, Handler done,
                                 Handler failed);
void PHP_UseHammerItem(Component& owner, const ItemManager::Monster& monster, int hammer, Handler done, Handler failed);

/// A monster takes up others and becomes one of another kind, which `done` gets.
void PHP_MergeMonster(Component& owner, const ItemManager::Monster& monster,
                      std::vector<ItemManager::Monster> materials, int newMonsterNo,
                      std::function<void(const ItemManager::Monster&)> done, Handler failed);

/// Lets monsters go and shows what came back for them.
void PHP_DeleteMonster(Component& owner, std::vector<ItemManager::Monster> monsters, Handler done, Handler failed);

}  // namespace GrowthRequests
