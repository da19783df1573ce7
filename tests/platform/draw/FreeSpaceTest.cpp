/*
 * Hands out and takes back random rectangles of a 64 by 64 area for 2000 steps, while a grid of
 * counters notes which cells are in use. The seed is fixed, so each run takes the same steps.
 */
#include <gtest/gtest.h>

#include <random>

#include "platform/draw/FreeSpace.h"

TEST(FreeSpaceTest, NothingIsGivenTwiceOrLost) {
    constexpr int kSide = 64;
    std::mt19937 luck(1);
    const auto upTo = [&luck](int most) { return static_cast<int>(luck() % static_cast<unsigned>(most)); };
    FreeSpace space;
    space.Add({0, 0, kSide, kSide});
    std::vector<FreeSpace::Area> taken;
    int inUse[kSide][kSide] = {};
    const auto mark = [&](const FreeSpace::Area& area, int change) {
        for (int y = area.y; y < area.y + area.height; ++y)
            for (int x = area.x; x < area.x + area.width; ++x) {
                inUse[y][x] += change;
                ASSERT_TRUE(inUse[y][x] == 0 || inUse[y][x] == 1) << x << ", " << y;
            }
    };
    for (int step = 0; step < 2000; ++step) {
        if (const auto area = space.Take(1 + upTo(20), 1 + upTo(20))) {
            mark(*area, 1);
            taken.push_back(*area);
        } else {
            // With nothing taken, the whole square must have room for the largest request, 20 by
            // 20.
            ASSERT_FALSE(taken.empty());
            std::swap(taken[static_cast<std::size_t>(upTo(static_cast<int>(taken.size())))], taken.back());
            mark(taken.back(), -1);
            space.Add(taken.back());
            taken.pop_back();
        }
    }
    for (const FreeSpace::Area& area : taken) space.Add(area);
    // Everything is back by now, so single cells must come out 4096 times: fewer means lost space,
    // more means space given twice.
    int pieces = 0;
    while (space.Take(1, 1)) ++pieces;
    EXPECT_EQ(pieces, kSide * kSide);
}
