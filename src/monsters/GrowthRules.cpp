/*
 * Works out what levels, break-throughs and skills cost, how far a stock reaches and what comes
 * back when a monster is let go. Prices are sums over the growth tables, and the refund uses the
 * same functions as the purchase, so a change to a price also changes what is returned.
 */
#include "monsters/GrowthRules.h"

#include <algorithm>

#include "combat/GrowthTables.h"
#include "core/records/BaseData.h"
#include "core/records/MonsterItem.h"
#include "protocol/Growth.h"

namespace {

int Bonus(const std::array<int, 5>& bonuses, int rarity) {
    return rarity >= 1 && rarity <= 5 ? bonuses[static_cast<std::size_t>(rarity - 1)] : 0;
}

}  // namespace

int GrowthRules::LevelMax(int level) {
    // Rounds up to the end of the band. With a band of 10, level 10 stays at 10 and level 11 gives
    // 20; levels above the highest count as the highest.
    return (std::min(level, Protocol::kHighestLevel) - 1) / kBand * kBand + kBand;
}

GrowthRules::LevelPrice GrowthRules::PriceOfLevels(int rarity, int level, int newLevel) {
    LevelPrice price;
    for (const MonsterLevelingUpData& row : GrowthTables::LevelingUp(rarity)) {
        // Only steps that lie wholly in the range count: from 3 to 5 these are 3 to 4 and 4 to 5.
        if (row.NowLevel < level || row.NewLevel > newLevel) continue;
        price.coins += row.CoinQuantity;
        price.expStones += row.ExpStoneQuantity;
    }
    return price;
}

int GrowthRules::HighestPayableLevel(int rarity, int level, const LevelPrice& owned) {
    // Each try prices the whole way from the current level, not just the last step. The result
    // stays within the band and is the current level if nothing can be paid.
    int highest = level;
    while (highest < LevelMax(level) && PriceOfLevels(rarity, level, highest + 1).IsWithin(owned)) highest++;
    return highest;
}

GrowthRules::BreakThoughPrice GrowthRules::PriceOfBreakThough(int rarity, int level) {
    const auto& table = GrowthTables::BreakThough(rarity);
    const auto row = std::ranges::find(table, level, &MonsterBreakThoughData::NowLevel);
    // A level without a break-through has an empty price.
    if (row == table.end()) return {};
    return {row->MonsterShardQuantity, row->BreakThoughItemQuantity};
}

int GrowthRules::CheckSkillLevelUp(int skillLevel) {
    const bool hasNext = skillLevel >= 1 && skillLevel < kHighestSkillLevel;
    // 0 means that there is no next level, not that it is free.
    return hasNext ? Protocol::kShardsPerSkillLevel[static_cast<std::size_t>(skillLevel - 1)] : 0;
}

bool GrowthRules::CanLevelUpAnySkill(const MonsterItem& monster, int ownedShards) {
    return std::ranges::any_of(monster.SkillLevels, [ownedShards](int level) {
        // The highest level is ruled out first, as its price of 0 would fit any stock.
        return level < kHighestSkillLevel && ownedShards >= CheckSkillLevelUp(level);
    });
}

GrowthRules::Refund GrowthRules::RefundOf(const BaseData& kind, const MonsterItem& monster) {
    const LevelPrice levels = PriceOfLevels(kind.Rarity, 1, monster.Level);

    // In the last band the limit has no break-through of its own, and none of the earlier ones is returned.
    BreakThoughPrice breakThoughs;
    const auto& table = GrowthTables::BreakThough(kind.Rarity);
    const auto next = std::ranges::find(table, LevelMax(monster.Level), &MonsterBreakThoughData::NowLevel);
    if (next != table.end()) {
        // Adds every row before the next break-through, so the table must be sorted by level. With
        // bands of 10, level 25 gets back those at 10 and 20.
        for (auto row = table.begin(); row != next; ++row) {
            breakThoughs.shards += row->MonsterShardQuantity;
            breakThoughs.items += row->BreakThoughItemQuantity;
        }
    }

    int skillShards = 0;
    for (const int level : monster.SkillLevels) {
        // A skill at level 4 was paid for in steps 1, 2 and 3.
        for (int step = 1; step < level; ++step) skillShards += CheckSkillLevelUp(step);
    }

    // Shards come back in full, while coins, stones and items pass through Refunded. The bonuses
    // are added afterwards, so they aren't reduced.
    return {Protocol::Refunded(levels.coins),
            Protocol::Refunded(levels.expStones) + Bonus(Protocol::kBonusStones, kind.Rarity),
            breakThoughs.shards + skillShards + Protocol::kShardsForLettingGo,
            Protocol::Refunded(breakThoughs.items) + Bonus(Protocol::kBonusTypeItems, kind.Rarity)};
}
