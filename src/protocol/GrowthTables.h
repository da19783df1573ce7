#pragma once

#include <string_view>
#include <vector>

/// The row's place in its table is its Index.
struct GrowthStep {
    int Index = 0;
    int NowLevel = 0;
    int NewLevel = 0;
    /// Percent of the kind's own value.
    float Hp_LevelingUp = 0;
    float Attack_LevelingUp = 0;
    float Defense_LevelingUp = 0;
    float Evasion_LevelingUp = 0;
};

/// What one level gives and costs.
struct MonsterLevelingUpData : GrowthStep {
    int CoinQuantity = 0;
    int ExpStoneQuantity = 0;
};

/// What it takes to pass a level cap.
struct MonsterBreakThoughData : GrowthStep {
    int MonsterShardQuantity = 0;
    int BreakThoughItemQuantity = 0;
};

/// The growth of monsters, a table for each rarity. Rarities outside 1 to 5 count as the nearest.
namespace GrowthTables {

const std::vector<MonsterLevelingUpData>& LevelingUp(int rarity);
const std::vector<MonsterBreakThoughData>& BreakThough(int rarity);

}  // namespace GrowthTables
