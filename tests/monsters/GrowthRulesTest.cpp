#include <gtest/gtest.h>

#include <map>

#include "core/records/BaseData.h"
#include "core/records/MonsterItem.h"
#include "monsters/GrowthRules.h"
#include "monsters/LevelChoice.h"
#include "monsters/MergeRecipes.h"
#include "server/DataFolder.h"
#include "server/state/GrowthCosts.h"

using namespace GrowthRules;

namespace {

using Amounts = std::map<int, int>;  // quantities by item

Amounts FromServer(const std::vector<Server::ItemAmount>& list) {
    Amounts amounts;
    for (const auto& [item, quantity] : list) amounts[item] += quantity;
    std::erase_if(amounts, [](const auto& amount) { return amount.second == 0; });
    return amounts;
}

Amounts WithoutNothing(Amounts amounts) {
    std::erase_if(amounts, [](const auto& amount) { return amount.second == 0; });
    return amounts;
}

}  // namespace

/// The game shows what the server will take and give, for kinds of every rarity and on every level.
TEST(GrowthRules, PricesAndRefundsAreThoseOfTheServer) {
    const Server::GameData data = Server::ReadGameData(Server::DataFolder());
    for (const auto& [number, served] : data.monsters) {
        BaseData kind;
        kind.No = number;
        kind.Rarity = served.rarity;
        kind.CharacterType = served.type;
        const int typeItem = BreakThoughItemNo(kind.CharacterType), shard = ShardOf(number);
        for (int level = 1; level <= Protocol::kHighestLevel; level += 3) {
            const Server::Monster monster{.kind = number, .level = level, .skillLevels = {1 + level % 10, 1, 4}};
            MonsterItem item;
            item.Level = level;
            item.SkillLevels = monster.skillLevels;
            const Refund refund = RefundOf(kind, item);
            ASSERT_EQ(WithoutNothing({{98, refund.coins},
                                      {kExpStone, refund.expStones},
                                      {shard, refund.shards},
                                      {typeItem, refund.breakThoughItems}}),
                      FromServer(Server::GrowthCosts::Refund(data, monster)))
                << "monster " << number << ", level " << level;
            if (level == Protocol::kHighestLevel) continue;
            const int cap = LevelMax(level);
            const bool isAtLimit = level == cap;
            const auto levels = PriceOfLevels(kind.Rarity, level, cap);
            const auto step = PriceOfBreakThough(kind.Rarity, level);
            ASSERT_EQ(isAtLimit ? WithoutNothing({{shard, step.shards}, {typeItem, step.items}})
                                : WithoutNothing({{98, levels.coins}, {kExpStone, levels.expStones}}),
                      FromServer(Server::GrowthCosts::Levels(data, monster, isAtLimit ? 1 : cap - level)))
                << "monster " << number << ", level " << level;
        }
    }
}

TEST(GrowthRules, OnlyWholeStepsCanBePaid) {
    const LevelPrice two = PriceOfLevels(3, 3, 5);
    EXPECT_EQ(HighestPayableLevel(3, 3, two), 5);
    EXPECT_EQ(HighestPayableLevel(3, 3, {two.coins - 1, two.expStones}), 4);
    EXPECT_EQ(HighestPayableLevel(3, 3, {two.coins, 0}), 3);
    EXPECT_EQ(HighestPayableLevel(3, 3, {1'000'000'000, 1'000'000}), 10);
}

TEST(GrowthRules, ASkillThatIsFullNeedsNoShards) {
    MonsterItem monster;
    monster.SkillLevels = {10, 10, 3};
    EXPECT_FALSE(CanLevelUpAnySkill(monster, 4));
    EXPECT_TRUE(CanLevelUpAnySkill(monster, 5));
    monster.SkillLevels = {10, 10, 10};
    EXPECT_FALSE(CanLevelUpAnySkill(monster, 500));
}

TEST(LevelChoice, StopsAtWhatCanBePaidAndEarlierAfterADragBack) {
    LevelChoice choice{.level = 3, .cap = 10, .payable = 5, .is_first_time_click = true};
    int now = 3;
    const auto drag = [&](int wish) { return now = choice.Allow(wish, now); };
    EXPECT_EQ(drag(4), 4);
    EXPECT_EQ(drag(5), 5) << "step by step the finger gets as far as with a leap";
    EXPECT_EQ(drag(9), 5);
    EXPECT_EQ(drag(1), 3);
    EXPECT_EQ(drag(9), 5);
    EXPECT_EQ(drag(4), 4);
    EXPECT_EQ(drag(9), 4);
    choice.is_first_time_click = true;
    EXPECT_EQ(drag(5), 5);

    LevelChoice rich{.level = 3, .cap = 10, .payable = 10};
    EXPECT_EQ(rich.Allow(10, 3), 10);
    LevelChoice poor{.level = 3, .cap = 10, .payable = 3, .is_first_time_click = true};
    EXPECT_EQ(poor.Allow(8, 3), 3);
}

TEST(MergeRecipes, SkipLinesWithoutAnyMonsterToTakeUp) {
    const auto recipes = MergeRecipes::Read("MonsterNo,…\n5,7,1,,,9\r\n5,,1,8,1,9\n5,7,,8,2,10\n");
    ASSERT_EQ(recipes.size(), 2);
    EXPECT_EQ(recipes[0].MonsterNo, 5);
    ASSERT_EQ(recipes[0].NeedMonsterItems.size(), 1);
    EXPECT_EQ(recipes[0].NeedMonsterItems[0].NeedMonsterNo, 7);
    EXPECT_EQ(recipes[0].NewMonsterNo, 9);
    EXPECT_EQ(recipes[1].NeedMonsterItems[0].NeedMonsterQuantity, 2);
}
