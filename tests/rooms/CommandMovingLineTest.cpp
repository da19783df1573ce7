/*
 * Checks the row of arrows that a command draws: how many are shown for a distance, and that they
 * stand evenly between start and end.
 */
#include <algorithm>

#include "platform/TestStage.h"
#include "platform/draw/Sprite.h"
#include "screens/rooms/finger/CommandMovingLine.h"

using CommandMovingLineTest = TestStage;

TEST_F(CommandMovingLineTest, ShowsMoreArrowsTheFurtherItReaches) {
    CommandMovingLine& line = CommandMovingLine::Create();
    const struct {
        float distance;
        // The count stops growing at some length, so 500 shows 18 and 17. From 1.2 on, a move
        // shows one arrow fewer than an attack.
        int attack, move;
    } cases[] = {{0.3f, 0, 0}, {0.5f, 0, 0}, {1.2f, 1, 0}, {2, 2, 1}, {500, 18, 17}};
    const auto shown = [&](float distance, bool isAttack) {
        line.SetLine(distance, isAttack);
        return std::ranges::count_if(line.ArrowList, [](const auto& arrow) { return arrow->Object().IsShown(); });
    };
    for (const auto& [distance, attack, move] : cases) {
        EXPECT_EQ(shown(distance, true), attack) << distance;
        EXPECT_EQ(shown(distance, false), move) << distance;
    }
}

TEST_F(CommandMovingLineTest, LeadsEvenlyUpToItsEnd) {
    CommandMovingLine& line = CommandMovingLine::Create();
    line.SetLine(3, false);
    float last = 0;
    for (const auto& arrow : line.ArrowList) {
        if (!arrow->Object().IsShown()) continue;
        EXPECT_NEAR(arrow->Object().Position().x - last, 1, 0.01f);
        last = arrow->Object().Position().x;
    }
    // For a distance of 3 the arrows stand at 1 and 2, which leaves the same gap before the end.
    EXPECT_NEAR(3 - last, 1, 0.01f);
}
