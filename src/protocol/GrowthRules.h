#pragma once

#include <span>

#include "protocol/Growth.h"
#include "protocol/ItemNumbers.h"

/// What growing costs. The server takes it; the game shows it and locks what can't be paid.
namespace GrowthRules {

inline constexpr int kExpStone = Protocol::kExperienceStone;
using Protocol::kBand;
using Protocol::kHighestSkillLevel;
using Protocol::kPersonality;

/// The item that are a monster kind's own shards.
constexpr int ShardOf(int monsterNo) {
    return ItemNumbers::kShards + monsterNo;
}

/// The level at which a monster has to break through: the next ten.
int LevelMax(int level);

struct LevelPrice {
    int coins = 0;
    int expStones = 0;

    bool IsWithin(const LevelPrice& owned) const { return coins <= owned.coins && expStones <= owned.expStones; }
};
LevelPrice PriceOfLevels(int rarity, int level, int newLevel);
/// At most the level limit; the monster's own level when not even one step can be paid.
int HighestPayableLevel(int rarity, int level, const LevelPrice& owned);

struct BreakThoughPrice {
    int shards = 0;
    int items = 0;
};
BreakThoughPrice PriceOfBreakThough(int rarity, int level);
/// The item for a fighting style; 0 where there is none.
constexpr int BreakThoughItemNo(CharacterType type) {
    return Protocol::TypeItem(type);
}

/// The shards that a skill of this level needs for its next one; 0 at the highest.
int CheckSkillLevelUp(int skillLevel);
/// Whether the player owns enough shards for the next level of any of a monster's skills.
bool CanLevelUpAnySkill(std::span<const int> skillLevels, int ownedShards);

/// What comes back when a monster is let go.
struct Refund {
    int coins = 0;
    int expStones = 0;
    int shards = 0;
    int breakThoughItems = 0;
};
Refund RefundOf(int rarity, int level, std::span<const int> skillLevels);

}  // namespace GrowthRules
