#include "server/state/GrowthCosts.h"

#include <algorithm>

#include "server/requests/Refusal.h"
#include "server/state/Amounts.h"

namespace Server {

namespace {

constexpr int kExperienceStone = 13;
constexpr int kShards = 5000;
constexpr int kShardsForLettingGo = 10;
constexpr float kRefundedPart = 0.6f;

constexpr std::array kShardsPerSkillLevel = {5, 5, 5, 10, 10, 10, 10, 15, 20};

/// What comes back beside the refund, by rarity.
constexpr std::array kBonusStones = {5, 10, 25, 50, 100};
constexpr std::array kBonusTypeItems = {1, 1, 2, 4, 8};

const Kind& KindOf(const GameData& data, const Monster& monster) {
    const Kind* kind = data.Monster(monster.kind);
    if (!kind) throw Refusal("no such kind of monster");
    return *kind;
}

std::size_t RarityIndex(const Kind& kind) {
    return static_cast<std::size_t>(std::clamp(kind.rarity, 1, 5) - 1);
}

/// The item that a monster of this type needs to break through.
int TypeItem(CharacterType type) {
    switch (type) {
        case CharacterType::MELEE:
            return 14;
        case CharacterType::SPEED:
            return 15;
        case CharacterType::RANGED:
            return 16;
        case CharacterType::DEMON:
            return 17;
        case CharacterType::ANGEL:
            break;
    }
    throw Refusal("monsters of this type can't break through");
}

int Refunded(int invested) {
    return static_cast<int>(static_cast<float>(invested) * kRefundedPart);
}

}  // namespace

std::vector<ItemAmount> GrowthCosts::Levels(const GameData& data, const Monster& monster, int steps) {
    const Kind& kind = KindOf(data, monster);
    const std::size_t rarity = RarityIndex(kind);
    if (monster.level >= Monster::kHighestLevel) throw Refusal("the monster has reached the highest level");
    if (monster.level == monster.LevelLimit()) {
        const auto& costs = data.breakThroughs[rarity];
        const auto cost = std::ranges::find(costs, monster.level, &BreakThroughCost::level);
        if (steps != 1 || cost == costs.end()) throw Refusal("the monster must break through first");
        return Merged(std::array<ItemAmount, 2>{
            {{kShards + monster.kind, cost->shards}, {TypeItem(kind.type), cost->typeItems}}});
    }
    if (monster.level + steps > monster.LevelLimit()) throw Refusal("the monster must break through first");
    std::vector<ItemAmount> costs;
    for (int level = monster.level; level < monster.level + steps; ++level) {
        const LevelUpCost& cost = data.levelUps[rarity].at(static_cast<std::size_t>(level - 1));
        costs.push_back({ItemAmount::kCoins, cost.coins});
        costs.push_back({kExperienceStone, cost.experienceStones});
    }
    return Merged(costs);
}

std::vector<ItemAmount> GrowthCosts::SkillLevel(const Monster& monster, int skillLevel) {
    const auto step = static_cast<std::size_t>(skillLevel - 1);
    if (step >= kShardsPerSkillLevel.size()) throw Refusal("the skill has reached the highest level");
    return {{kShards + monster.kind, kShardsPerSkillLevel[step]}};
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
        if (cost.level >= monster.level || monster.LevelLimit() == Monster::kHighestLevel) continue;
        shards += cost.shards;
        typeItems += cost.typeItems;
    }
    for (const int skillLevel : monster.skillLevels) {
        for (int step = 1; step < skillLevel; ++step)
            shards += kShardsPerSkillLevel.at(static_cast<std::size_t>(step - 1));
    }
    return Merged(std::array<ItemAmount, 4>{{{ItemAmount::kCoins, Refunded(coins)},
                                             {kExperienceStone, Refunded(stones) + kBonusStones[rarity]},
                                             {kShards + monster.kind, shards + kShardsForLettingGo},
                                             {TypeItem(kind.type), Refunded(typeItems) + kBonusTypeItems[rarity]}}});
}

}  // namespace Server
