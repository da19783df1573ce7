/*
 * Lets simulated players live through their first hour or four days and holds their progress
 * against fixed bounds. The stage reached, the row of days without a victory, defeats, coins left
 * over and the use of diamonds are each checked.
 */
#include <gmock/gmock.h>

#include "balance/Calendar.h"
#include "core/GameTest.h"

// What a player shall meet in his first hour and days. The whole aim stands in README.md; `balance` measures it.

namespace {

using testing::AllOf;
using testing::Ge;
using testing::Le;
using Visit = SimulatedPlayer::Visit;

auto Between(int least, int most) {
    return AllOf(Ge(least), Le(most));
}

struct FirstDays : GameTest {};

int StageAfterAnHour(const Habits& habits) {
    SimulatedPlayer player(3);
    Calendar(player, habits, [](const Visit&) {}).PlayFirstHour();
    return player.Stage();
}

}  // namespace

TEST_F(FirstDays, TrainingDecidesTheFirstHour) {
    EXPECT_THAT(StageAfterAnHour({}), Between(15, 25));
    // The two ranges don't touch: training has to be worth at least four stages.
    EXPECT_THAT(StageAfterAnHour({.isLazy = true}), Between(8, 11));
}

TEST_F(FirstDays, NobodyStandsStillAndNobodyRunsThrough) {
    SimulatedPlayer player(2);
    int victories = 0, defeats = 0, without = 0;
    float minutes = 0;
    // Victories and defeats start anew each day, but minutes run through all four, as the player's
    // earnings do; the check at the end divides one by the other.
    Calendar calendar(player, {}, [&](const Visit& visit) {
        if (visit.mode == SimulatedPlayer::Mode::MainBattle) ++(visit.isWon ? victories : defeats);
        minutes += visit.seconds / 60;
    });
    for (int day = 1; day <= 4; ++day) {
        victories = defeats = 0;
        calendar.PlayDay(day);
        without = victories > 0 ? 0 : without + 1;
        EXPECT_LE(without, 1) << "days without a victory on day " << day;
        EXPECT_LE(defeats, 8) << "on day " << day;
    }
    EXPECT_THAT(player.Stage(), Between(25, 45));
    EXPECT_LT(player.account.Now().account.coins, 10'000) << "coins have a use";
    for (const auto& [thing, saved] : player.earnings.MinutesFor100Diamonds(minutes))
        EXPECT_THAT(saved, AllOf(Ge(1), Le(90))) << thing << " for diamonds";
}
