/*
 * Tests the texts of the treasures in two languages, the pieces a next level costs, the reading of
 * stored pedestals, and the countdown of the ruler's dead time.
 */
#include "platform/TestStage.h"
#include "platform/text/Terms.h"
#include "protocol/TreasurePieces.h"
#include "ruler/KingStatus.h"
#include "ruler/TreasureStaticInfo.h"
#include "screens/ruler/fall/DruvanDeadPopUpManager.h"

namespace {

struct TreasureTextsTest : TestStage {
    // The language outlives a test, so it is set back for those that follow.
    ~TreasureTextsTest() override { Terms::SetLanguage("en"); }
};

TEST_F(TreasureTextsTest, DescribeEveryLevelOfEveryTreasure) {
    for (const char* language : {"en", "zh-TW"}) {
        Terms::SetLanguage(language);
        const auto& texts = TreasureStaticInfo::GetInstance();
        EXPECT_EQ(texts.Count(), 321U);
        EXPECT_EQ(texts.GetTreasureName(0), "Error");
        // Levels count from 0, and 10 is already past the last one.
        EXPECT_EQ(texts.GetTreasureInfo(32, 10), nullptr);
    }
    // Still in Chinese, the last language of the loop.
    const auto& texts = TreasureStaticInfo::GetInstance();
    EXPECT_EQ(texts.GetTreasureName(14), " 狐狸神像");
    EXPECT_EQ(texts.GetTreasureDescription(1, 0), "放置的房間內，技能傷害降低{5%}");
    EXPECT_EQ(texts.GetTreasureDescription(21, 9), "每隔{4秒}，使用火球{Lv.9}攻擊設置的房間內的一位勇者");
    EXPECT_EQ(texts.GetTreasureDescription(23, 0), "每隔{13秒}，使用落雷{Lv.1}攻擊設置的房間內的{所有}勇者");
}

TEST(TreasurePiecesTest, GrowWithTheLevel) {
    // Levels below 0 cost as much as level 0, and from level 9 on there is nothing left to pay.
    constexpr std::pair<int, int> kCases[] = {{-1, 10}, {0, 10}, {1, 20}, {7, 80}, {8, 100}, {9, 0}, {42, 0}};
    for (const auto& [level, pieces] : kCases) EXPECT_EQ(TreasurePiecesForNext(level), pieces) << level;
}

TEST(PedestalsTest, ReadWhatIsStored) {
    EXPECT_EQ(KingStatus::ReadTreasures(""), Pedestals());
    // A short text fills the pedestals from the front, and the rest stay 0.
    EXPECT_EQ(KingStatus::ReadTreasures("1,0,32"), (Pedestals{1, 0, 32, 0, 0, 0}));
}

TEST_F(TreasureTextsTest, DeadTimeRunsOutWhileThePlayerIsAway) {
    const DateTime left = *Dates::ReadExact("2025-03-31 20:00:00");
    // Ten seconds away take 100 to 91, less than one second takes nothing, and a long absence
    // stops at 0.
    EXPECT_EQ(DeadTime::After(100, left, left + std::chrono::seconds(10)), 91);
    EXPECT_EQ(DeadTime::After(100, left, left + std::chrono::milliseconds(900)), 100);
    EXPECT_EQ(DeadTime::After(100, left, left + std::chrono::hours(1)), 0);
    Terms::SetLanguage("zh-TW");
    EXPECT_EQ(DeadTime::Text(0), "0秒");
    EXPECT_EQ(DeadTime::Text(60), "1分0秒");
    EXPECT_EQ(DeadTime::Text(3600), "1:0:0");
    // Hours aren't turned into days, and numbers aren't padded: 125 seconds are 2 minutes and 5
    // seconds.
    EXPECT_EQ(DeadTime::Text(25 * 3600 + 125), "25:2:5");
}

}  // namespace
