#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/records/MonsterItem.h"

struct Grant;

/// Stores what replies of several kinds bring, beside items and currencies.
namespace TakeRewards {

// What has come joins the grant, and the player has these totals from now on.
void Currencies(Grant& grant, std::string_view changes, std::string_view totals);
void Items(Grant& grant, std::string_view changes, std::string_view totals);
/// From a list of item totals; other items are passed over. How many of a treasure there are changes, how far it has
/// been built doesn't.
void Treasures(std::string_view itemTotals);
/// New monsters, as JSON records with "@" between them. They join the player at level 1.
std::vector<MonsterItem> Monsters(const std::string& json);
/// Monsters that a mission or a letter has handed over; the shards that promised them aren't shown beside them.
void Presents(Grant& grant, const std::string& json);
/// How many heroes of a kind the player holds now: "number,count;…".
void Heroes(std::string_view totals);

}  // namespace TakeRewards
