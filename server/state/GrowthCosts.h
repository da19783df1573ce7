#pragma once

#include <vector>

#include "server/state/Monster.h"
#include "server/tables/GameData.h"

namespace Server {

/// What a monster's growth costs, and what of it comes back when the monster is let go. Coins are an item here.
namespace GrowthCosts {

/// Up to the next level limit. At the limit only the break-through to the next level is for sale.
/// Refuses other steps and levels beyond the highest.
std::vector<ItemAmount> Levels(const GameData& data, const Monster& monster, int steps);

/// The next level of a skill. Refuses beyond the highest.
std::vector<ItemAmount> SkillLevel(const Monster& monster, int skillLevel);

std::vector<ItemAmount> Refund(const GameData& data, const Monster& monster);

}  // namespace GrowthCosts

}  // namespace Server
