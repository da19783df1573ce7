/*
 * Works out prices and refunds for a monster's growth as lists of items, without taking or giving
 * anything. Levels, SkillLevel and Refund leave the amounts to GrowthRules and add which item each
 * amount is paid in. Requests that can't be met end in a Refusal before a list is returned.
 */
#include "server/state/GrowthCosts.h"

#include "protocol/GrowthRules.h"
#include "server/requests/Refusal.h"
#include "server/state/Amounts.h"

namespace Server {

namespace {

const Kind& KindOf(const GameData& data, const Monster& monster) {
    const Kind* kind = data.Monster(monster.kind);
    if (!kind) throw Refusal("no such kind of monster");
    return *kind;
}

// An item number of 0 means that the type has no break-through item.
int BreakThroughItem(CharacterType type) {
    if (const int item = GrowthRules::BreakThoughItemNo(type)) return item;
    throw Refusal("monsters of this type can't break through");
}

}  // namespace

std::vector<ItemAmount> GrowthCosts::Levels(const GameData& data, const Monster& monster, int steps) {
    const Kind& kind = KindOf(data, monster);
    const int limit = GrowthRules::LevelMax(monster.level);
    // Comes before the look at the limit, so that a monster at the highest level is never offered
    // a break-through.
    if (monster.level >= Protocol::kHighestLevel)
        throw Refusal(Text{"The monster has reached the highest level.", "魔物已達最高等級。"});
    // With a limit of 10, a monster at level 8 can buy two levels but not three. At level 10 a
    // single step is the break-through, paid in shards and the type's item instead of coins and
    // experience stones; two steps are refused below.
    if (monster.level == limit && steps == 1) {
        const auto price = GrowthRules::PriceOfBreakThough(kind.rarity, monster.level);
        return Merged(std::array<ItemAmount, 2>{
            {{GrowthRules::ShardOf(monster.kind), price.shards}, {BreakThroughItem(kind.type), price.items}}});
    }
    if (monster.level + steps > limit) throw Refusal(Text{"The monster must break through first.", "魔物必須先突破。"});
    const auto price = GrowthRules::PriceOfLevels(kind.rarity, monster.level, monster.level + steps);
    return Merged(
        std::array<ItemAmount, 2>{{{ItemNumbers::kCoins, price.coins}, {GrowthRules::kExpStone, price.expStones}}});
}

// Takes the skill's present level, so the last step is still sold at one below the highest. The
// shards are those of the monster's own kind.
std::vector<ItemAmount> GrowthCosts::SkillLevel(const Monster& monster, int skillLevel) {
    if (skillLevel >= GrowthRules::kHighestSkillLevel)
        throw Refusal(Text{"The skill has reached the highest level.", "技能已達最高等級。"});
    return {{GrowthRules::ShardOf(monster.kind), GrowthRules::CheckSkillLevelUp(skillLevel)}};
}

std::vector<ItemAmount> GrowthCosts::Refund(const GameData& data, const Monster& monster) {
    const Kind& kind = KindOf(data, monster);
    const auto refund = GrowthRules::RefundOf(kind.rarity, monster.level, monster.skillLevels);
    return Merged(std::array<ItemAmount, 4>{{{ItemNumbers::kCoins, refund.coins},
                                             {GrowthRules::kExpStone, refund.expStones},
                                             {GrowthRules::ShardOf(monster.kind), refund.shards},
                                             {BreakThroughItem(kind.type), refund.breakThoughItems}}});
}

}  // namespace Server
