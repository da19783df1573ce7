/*
 * Checks that two generators with one seed stay in step through mixed draws, and that shuffling
 * only reorders.
 */
#include <gtest/gtest.h>

#include <set>
#include <vector>

#include "platform/Random.h"

TEST(RandomTest, TheSameSeedGivesTheSameNumbersInRange) {
    Random one(7), other(7);
    std::set<int> seen;
    for (int i = 0; i < 1000; ++i) {
        const int drawn = one.Int(-2, 3);
        EXPECT_EQ(drawn, other.Int(-2, 3));
        seen.insert(drawn);
        const float share = one.Float(0.5f, 1.5f);
        EXPECT_EQ(share, other.Float(0.5f, 1.5f));
        EXPECT_TRUE(share >= 0.5f && share <= 1.5f);
    }
    // The set lacks 3, so the upper end of Int is left out, yet the empty range from 5 to 5 gives
    // 5 back.
    EXPECT_EQ(seen, (std::set{-2, -1, 0, 1, 2}));
    EXPECT_EQ(one.Int(5, 5), 5);
}

TEST(RandomTest, ShufflingKeepsEveryItem) {
    std::vector<int> items{1, 2, 3, 4, 5, 6, 7, 8};
    const auto before = items;
    Random(3).Shuffle(std::span(items));
    EXPECT_NE(items, before);
    EXPECT_TRUE(std::is_permutation(items.begin(), items.end(), before.begin()));
}
