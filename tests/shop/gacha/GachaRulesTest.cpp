/*
 * Checks the rules of drawing monsters: when free draws and days begin anew, how far a level has
 * come, which counters are taken from a reply, and which words stand for a monster's measures.
 * Most cases sit right at a border, where a wrong comparison would show. Tests on stored counters
 * use the game's fixture, the rest only calculate.
 */
#include <gtest/gtest.h>

#include <array>

#include "core/DataStorageHandler.h"
#include "core/GameTest.h"
#include "core/records/BaseData.h"
#include "missions/records/MainMission.h"
#include "protocol/ReadCoinGachaCSV.h"
#include "screens/shop/gacha/MonsterWords.h"
#include "shop/ads/RefreshTimes.h"
#include "shop/gacha/DrawCoolDown.h"
#include "shop/gacha/GachaCounters.h"

using namespace DataStorageHandler;

namespace {

DateTime At(std::string_view time) {
    return *Dates::Read("2025-02-13 " + std::string(time));
}

using GachaRules = GameTest;

}  // namespace

TEST(RefreshTimesTest, TurnAtFourAndSixteen) {
    struct Case {
        const char* now;
        int untilFreeDraw, untilNextDay;
    };
    // Free draws turn at 04:00 and 16:00, the day only at 16:00. One second before four, the draw
    // is 1 second away and the day twelve hours more. Exactly on the turn a full period begins,
    // never 0.
    for (const auto& [now, free, day] :
         {Case{"03:59:59", 1, 12 * 3600 + 1}, {"04:00:00", 12 * 3600, 12 * 3600}, {"16:00:00", 12 * 3600, 24 * 3600}}) {
        const RefreshTimes times = RefreshTimes::At(At(now));
        EXPECT_EQ(times.untilFreeDraw.count(), free) << now;
        EXPECT_EQ(times.untilNextDay.count(), day) << now;
    }
}

TEST(DrawCoolDownTest, EndsAtFour) {
    // What counts is whether four o'clock lies between the two times, not how long they are apart:
    // three hours are enough from two to five, fifteen are not from five to twenty.
    EXPECT_TRUE(DrawCoolDown::IsOver(At("02:00:00"), At("05:00:00")));
    EXPECT_FALSE(DrawCoolDown::IsOver(At("02:00:00"), At("03:00:00")));
    EXPECT_FALSE(DrawCoolDown::IsOver(At("05:00:00"), At("20:00:00")));
    EXPECT_EQ(DrawCoolDown::Clock(3 * 3600 + 4 * 60 + 5), "03:04:05");
}

TEST_F(GachaRules, TheBarCountsTheDrawsOfTheLevel) {
    std::vector<MainMission> bonuses;
    for (const int goal : {20, 60, 120, 250, 500}) bonuses.emplace_back().BonusValue = goal;
    // The goals are totals since the beginning. Level 3 runs from 60 to 120, so 75 draws are 15 of
    // 60. Level 1 has no goal before it and starts from 0.
    const auto progress = GachaCounters::ProgressOf(bonuses, 3, 75);
    EXPECT_EQ(progress.count, 15);
    EXPECT_EQ(progress.target, 60);
    EXPECT_EQ(GachaCounters::ProgressOf(bonuses, 1, 7).target, 20);
    EXPECT_THROW(GachaCounters::ProgressOf({}, 1, 7), std::out_of_range);
}

TEST_F(GachaRules, TheGuaranteeIsCountedFromFiveHundredOn) {
    SetGuaranteedGachaCount(3);
    GachaCounters::Store("1,499,20");
    EXPECT_EQ(GetTotalDiamondGachaCount(), 499);
    // Below 500 draws the third number of the reply is passed over, so the 3 from before remains.
    EXPECT_EQ(GetGuaranteedGachaCount(), 3);
    GachaCounters::StoreWithLevel("1,6,512,20");
    EXPECT_EQ(GetGachaLevel(), 6);
    EXPECT_EQ(GetGuaranteedGachaCount(), 30);
    // Neither an empty reply nor one that begins with 0 may touch the counters; the 512 has to
    // survive both.
    GachaCounters::Store("");
    GachaCounters::Store("0,1,1");
    EXPECT_EQ(GetTotalDiamondGachaCount(), 512);
}

TEST_F(GachaRules, TheTableNamesEveryLevel) {
    for (int level = 1; level <= 6; ++level) ASSERT_TRUE(ReadCoinGachaCSV::OfLevel(level)) << level;
    EXPECT_EQ(ReadCoinGachaCSV::OfLevel(7), nullptr);
}

TEST(MonsterWordsTest, NameMeasures) {
    BaseData kind;
    const auto words = [&](float attackRange, float searchRange, float runSpeed) {
        kind.AttackRange = attackRange;
        kind.SearchRange = searchRange;
        kind.RunSpeed = runSpeed;
        return std::array{MonsterWords::AttackRange(kind), MonsterWords::SearchRange(kind),
                          MonsterWords::RunSpeed(kind)};
    };
    using Words = std::array<std::string_view, 3>;
    EXPECT_EQ(words(1.2f, 2, 40), (Words{"MonsterWords/Narrow", "MonsterWords/Narrow", "MonsterWords/Slow"}));
    // The upper ends still belong to the middle word: 3.5 and 60 are normal, while 3.6 and 61 in
    // the next line are not. The search range has one word more, and its last one begins at 10.
    EXPECT_EQ(words(3.5f, 4, 60), (Words{"MonsterWords/Normal", "MonsterWords/Normal", "MonsterWords/Normal"}));
    EXPECT_EQ(words(3.6f, 9.9f, 61), (Words{"MonsterWords/Wide", "MonsterWords/RatherWide", "MonsterWords/Fast"}));
    EXPECT_EQ(words(1, 10, 0)[1], "MonsterWords/Wide");
}
