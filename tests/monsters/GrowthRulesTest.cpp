/*
 * Tests what raising a monster costs and gives back, and how far a dragged level choice may go.
 * Expected refunds are put together from the price functions, so the tests hold the two sides of
 * the rules together and don't break when a price changes.
 */
#include <gtest/gtest.h>

#include <array>

#include "monsters/LevelChoice.h"
#include "protocol/GrowthRules.h"

using namespace GrowthRules;

TEST(GrowthRules, LettingGoReturnsAPartButAllShards) {
    const int rarity = 3, level = 11;
    const LevelPrice levels = PriceOfLevels(rarity, 1, level);
    // Level 11 lies just past the limit at 10, so one break-through has been paid for and counts
    // in the refund.
    const BreakThoughPrice breakThough = PriceOfBreakThough(rarity, 10);
    const Refund refund = RefundOf(rarity, level, std::array{3, 1, 1});
    EXPECT_EQ(refund.coins, Protocol::Refunded(levels.coins));
    EXPECT_EQ(refund.expStones, Protocol::Refunded(levels.expStones) + 25);
    EXPECT_EQ(refund.shards, breakThough.shards + 10 + 10);
    EXPECT_EQ(refund.breakThoughItems, Protocol::Refunded(breakThough.items) + 2);
    EXPECT_EQ(RefundOf(rarity, 95, std::array{1, 1, 1}).shards, 10) << "none of the break-throughs at the last limit";
}

TEST(GrowthRules, OnlyWholeStepsCanBePaid) {
    const LevelPrice two = PriceOfLevels(3, 3, 5);
    EXPECT_EQ(HighestPayableLevel(3, 3, two), 5);
    EXPECT_EQ(HighestPayableLevel(3, 3, {two.coins - 1, two.expStones}), 4);
    EXPECT_EQ(HighestPayableLevel(3, 3, {two.coins, 0}), 3);
    // However much there is to spend, the level ends at the limit of 10, since going on takes a
    // break-through.
    EXPECT_EQ(HighestPayableLevel(3, 3, {1'000'000'000, 1'000'000}), 10);
}

TEST(GrowthRules, ASkillThatIsFullNeedsNoShards) {
    // The two skills at 10 are full, so the one at 3 decides: it needs 5 shards, and 4 are too
    // few.
    EXPECT_FALSE(CanLevelUpAnySkill(std::array{10, 10, 3}, 4));
    EXPECT_TRUE(CanLevelUpAnySkill(std::array{10, 10, 3}, 5));
    EXPECT_FALSE(CanLevelUpAnySkill(std::array{10, 10, 10}, 500));
}

TEST(LevelChoice, StopsAtWhatCanBePaidAndEarlierAfterADragBack) {
    // Dragging back to the starting level 3 leaves the way up to 5 open, but after a drag back to
    // 4 the choice stays there until is_first_time_click is set again.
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
