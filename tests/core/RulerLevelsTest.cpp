/*
 * Checks what depends on the ruler's level: the life offers of a day, the experience that each
 * level takes, and the server's text about progress. Levels are stored values and may be out of
 * range, so lookups have to cope with any int. Each test has a PlayerState of its own, since
 * offers and levels last beyond a call.
 */
#include <gtest/gtest.h>

#include <limits>

#include "core/PlayerState.h"
#include "core/state/DayCounters.h"
#include "core/state/RulerLevels.h"
#include "protocol/Lives.h"

using namespace DataStorageHandler;

TEST(RulerLevelsTest, ALevelBringsOneMoreLifeOfferOnceInEachBand) {
    const PlayerState player;
    struct Case {
        int level, offers;
    };
    // One player climbs through all cases and the offers add up, so the order matters. Bands begin
    // at 21, 31 and 41; they count even when their first level was skipped, as with 22 and 45.
    for (const auto& [level, offers] : {Case{20, 0}, Case{22, 1}, Case{23, 1}, Case{31, 2}, Case{45, 3}, Case{46, 3}}) {
        AddLifeOfferForLevel(level);
        EXPECT_EQ(GetLifeDiamondQuantity(), offers) << "level " << level;
    }
}

/// On a device that wasn't there when the ruler passed level 20.
TEST(RulerLevelsTest, ADaysOffersAreCountedOnce) {
    const PlayerState player;
    SetDruvanLevel(25);
    // The day's offers already include the band of level 25, so rising to 26 within that band adds
    // nothing.
    BeginDay();
    AddLifeOfferForLevel(26);
    EXPECT_EQ(GetLifeDiamondQuantity(), Lives::OffersPerDay(26));
}

/// A damaged reply may have left any number as the level.
TEST(RulerLevelsTest, NothingComesAfterTheLastLevel) {
    const PlayerState player;
    SetDruvanLevel(1);
    EXPECT_EQ(GetNextLevelTotalExp(), 40);
    // Level 100 has a total but no successor. With the largest int, adding 1 before the range
    // check would overflow.
    for (const int level : {100, std::numeric_limits<int>::max(), std::numeric_limits<int>::min()}) {
        SetDruvanLevel(level);
        EXPECT_EQ(GetNextLevelTotalExp(), 0) << level;
        EXPECT_EQ(GetDruvanEachLevelTotalExp(level) > 0, level == 100) << level;
    }
}

TEST(RulerLevelsTest, ReadsTheServersWord) {
    const PlayerState player;
    SetDruvanLevel(7);
    // Four fields are too few, whatever they hold; five are needed.
    EXPECT_FALSE(ReadRulerProgress("3,360,200,1"));
    const auto progress = ReadRulerProgress("x,360,200,1,160");
    ASSERT_TRUE(progress);
    // The level in the text is unreadable, so the stored 7 stands in and the rest is still used.
    // The requirement comes before the experience: 360, then 200.
    EXPECT_EQ(progress->level, 7);
    EXPECT_EQ(progress->experience, 200);
    EXPECT_EQ(progress->nextLevel, 360);
    EXPECT_TRUE(progress->hasLevelledUp);
}
