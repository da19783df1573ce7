/*
 * Works out what raising a monster costs and what letting it go returns, from the tables of levels
 * and break-throughs. PriceOfLevels sums table rows, and both the search for the highest payable
 * level and the refund build on it. LevelMax caps that search and tells the refund which
 * break-throughs lie behind the monster.
 */
#include "protocol/GrowthRules.h"

#include <algorithm>
#include <array>

#include "protocol/GrowthTables.h"

namespace {

int Bonus(const std::array<int, Protocol::kHighestRarity>& bonuses, int rarity) {
    return rarity >= 1 && rarity <= Protocol::kHighestRarity ? bonuses[static_cast<std::size_t>(rarity - 1)] : 0;
}

}  // namespace

int GrowthRules::LevelMax(int level) {
    // Taking 1 off before the whole-number division keeps a full ten in its own band: 10 stays 10,
    // 11 gives 20, and 100 or more gives 100.
    return (std::min(level, Protocol::kHighestLevel) - 1) / kBand * kBand + kBand;
}

GrowthRules::LevelPrice GrowthRules::PriceOfLevels(int rarity, int level, int newLevel) {
    LevelPrice price;
    for (const MonsterLevelingUpData& row : GrowthTables::LevelingUp(rarity)) {
        // A row counts only if its whole step lies in the range: from 3 to 5 these are the rows 3
        // to 4 and 4 to 5. Equal levels cost nothing.
        if (row.NowLevel < level || row.NewLevel > newLevel) continue;
        price.coins += row.CoinQuantity;
        price.expStones += row.ExpStoneQuantity;
    }
    return price;
}

int GrowthRules::HighestPayableLevel(int rarity, int level, const LevelPrice& owned) {
    // Each round prices the whole way from the present level again, so coins and stones must both
    // cover the sum and not just the last step.
    int highest = level;
    while (highest < LevelMax(level) && PriceOfLevels(rarity, level, highest + 1).IsWithin(owned)) highest++;
    return highest;
}

GrowthRules::BreakThoughPrice GrowthRules::PriceOfBreakThough(int rarity, int level) {
    const auto& table = GrowthTables::BreakThough(rarity);
    const auto row = std::ranges::find(table, level, &MonsterBreakThoughData::NowLevel);
    // Levels without a row, such as those between two caps, have a price of zero.
    if (row == table.end()) return {};
    return {row->MonsterShardQuantity, row->BreakThoughItemQuantity};
}

int GrowthRules::CheckSkillLevelUp(int skillLevel) {
    const bool hasNext = skillLevel >= 1 && skillLevel < kHighestSkillLevel;
    return hasNext ? Protocol::kShardsPerSkillLevel[static_cast<std::size_t>(skillLevel - 1)] : 0;
}

bool GrowthRules::CanLevelUpAnySkill(std::span<const int> skillLevels, int ownedShards) {
    return std::ranges::any_of(skillLevels, [ownedShards](int level) {
        // The highest level has to be ruled out first: its price is 0, which any number of shards
        // would cover.
        return level < kHighestSkillLevel && ownedShards >= CheckSkillLevelUp(level);
    });
}

GrowthRules::Refund GrowthRules::RefundOf(int rarity, int level, std::span<const int> skillLevels) {
    const LevelPrice levels = PriceOfLevels(rarity, 1, level);
    BreakThoughPrice breakThoughs;
    // At the last limit none of them is returned.
    if (const int limit = LevelMax(level); limit < Protocol::kHighestLevel) {
        // The limit itself isn't passed yet: at level 30 the caps 10 and 20 count, at level 31
        // also 30.
        for (int passed = kBand; passed < limit; passed += kBand) {
            const BreakThoughPrice price = PriceOfBreakThough(rarity, passed);
            breakThoughs.shards += price.shards;
            breakThoughs.items += price.items;
        }
    }
    int skillShards = 0;
    for (const int skillLevel : skillLevels) {
        // Adds up the steps already taken: a skill at level 5 has cost 5 + 5 + 5 + 10 = 25 shards.
        for (int step = 1; step < skillLevel; ++step) skillShards += CheckSkillLevelUp(step);
    }
    // Coins, stones and items shrink to the refunded part, rounded down, before the bonus is
    // added; shards come back in full. The order follows the fields of Refund.
    return {Protocol::Refunded(levels.coins),
            Protocol::Refunded(levels.expStones) + Bonus(Protocol::kBonusStones, rarity),
            breakThoughs.shards + skillShards + Protocol::kShardsForLettingGo,
            Protocol::Refunded(breakThoughs.items) + Bonus(Protocol::kBonusTypeItems, rarity)};
}
