#include "server/state/GrowthCosts.h"

#include <algorithm>

#include "protocol/Growth.h"
#include "protocol/ItemNumbers.h"
#include "server/requests/Refusal.h"
#include "server/state/Amounts.h"

namespace Server {

using namespace Protocol;

namespace {

const Kind& KindOf(const GameData& data, const Monster& monster) {
    const Kind* kind = data.Monster(monster.kind);
    if (!kind) throw Refusal("no such kind of monster");
    return *kind;
}

std::size_t RarityIndex(const Kind& kind) {
    return static_cast<std::size_t>(std::clamp(kind.rarity, 1, 5) - 1);
}

int BreakThroughItem(CharacterType type) {
    if (const int item = TypeItem(type)) return item;
    throw Refusal("monsters of this type can't break through");
}

}  // namespace

std::vector<ItemAmount> GrowthCosts::Levels(const GameData& data, const Monster& monster, int steps) {
    const Kind& kind = KindOf(data, monster);
    const std::size_t rarity = RarityIndex(kind);
    if (monster.level >= Protocol::kHighestLevel)
        throw Refusal(Text{"The monster has reached the highest level.", "魔物已達最高等級。"});
    if (monster.level == monster.LevelLimit()) {
        const auto& costs = data.breakThroughs[rarity];
        const auto cost = std::ranges::find(costs, monster.level, &BreakThroughCost::level);
        if (steps != 1 || cost == costs.end())
            throw Refusal(Text{"The monster must break through first.", "魔物必須先突破。"});
        return Merged(std::array<ItemAmount, 2>{
            {{ItemNumbers::kShards + monster.kind, cost->shards}, {BreakThroughItem(kind.type), cost->typeItems}}});
    }
    if (monster.level + steps > monster.LevelLimit())
        throw Refusal(Text{"The monster must break through first.", "魔物必須先突破。"});
    std::vector<ItemAmount> costs;
    for (int level = monster.level; level < monster.level + steps; ++level) {
        const LevelUpCost& cost = data.levelUps[rarity].at(static_cast<std::size_t>(level - 1));
        costs.push_back({ItemNumbers::kCoins, cost.coins});
        costs.push_back({kExperienceStone, cost.experienceStones});
    }
    return Merged(costs);
}

std::vector<ItemAmount> GrowthCosts::SkillLevel(const Monster& monster, int skillLevel) {
    const auto step = static_cast<std::size_t>(skillLevel - 1);
    if (step >= kShardsPerSkillLevel.size())
        throw Refusal(Text{"The skill has reached the highest level.", "技能已達最高等級。"});
    return {{ItemNumbers::kShards + monster.kind, kShardsPerSkillLevel[step]}};
}

std::vector<ItemAmount> GrowthCosts::Refund(const GameData& data, const Monster& monster) {
    const Kind& kind = KindOf(data, monster);
    const std::size_t rarity = RarityIndex(kind);
    int coins = 0, stones = 0, shards = 0, typeItems = 0;
    for (int level = 1; level < monster.level; ++level) {
        const LevelUpCost& cost = data.levelUps[rarity].at(static_cast<std::size_t>(level - 1));
        coins += cost.coins;
        stones += cost.experienceStones;
    }
    for (const BreakThroughCost& cost : data.breakThroughs[rarity]) {
        // The game promises nothing for the break-throughs of a monster at the last limit.
        if (cost.level >= monster.level || monster.LevelLimit() == Protocol::kHighestLevel) continue;
        shards += cost.shards;
        typeItems += cost.typeItems;
    }
    for (const int skillLevel : monster.skillLevels) {
        for (int step = 1; step < skillLevel; ++step)
            shards += kShardsPerSkillLevel.at(static_cast<std::size_t>(step - 1));
    }
    return Merged(
        std::array<ItemAmount, 4>{{{ItemNumbers::kCoins, Refunded(coins)},
                                   {kExperienceStone, Refunded(stones) + kBonusStones[rarity]},
                                   {ItemNumbers::kShards + monster.kind, shards + kShardsForLettingGo},
                                   {BreakThroughItem(kind.type), Refunded(typeItems) + kBonusTypeItems[rarity]}}});
}

}  // namespace Server
