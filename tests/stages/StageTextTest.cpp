/*
 * Feeds stage descriptions as text to StageText and checks the structs that come back. A line
 * holds a key, a space and its value; commas split values and semicolons split entries. Ordinary
 * and head hunting stages have separate readers and structs, though their texts share some keys.
 */
#include <gtest/gtest.h>

#include "platform/text/Numbers.h"
#include "stages/StageText.h"

TEST(StageText, ReadsAWholeStage) {
    const Stage stage = StageText::ReadStage(
        "StageType 0\r\nStageNo 3\r\nTimeLimit 180\r\nRoomNoArray NOLIMIT\r\nSpawnMonsterInfos NOMONSTER\r\n"
        "SpawnEnemyInfos 0,0,5,0,3,4,1,2,0.5;20,1,9,0,1,6,2,3,0;7,1\r\nAttributeRate 50,25,25,0\r\n\r\n"
        "Weather fine\r\n BossHeroID 1\r\nBossHeroID 9");
    EXPECT_EQ(stage.StageNo, 3);
    EXPECT_EQ(stage.TimeLimit, 180);
    EXPECT_FALSE(stage.RoomNoArray);
    // BossHeroID stands twice in the text, and 9 must win over the earlier, indented 1.
    EXPECT_EQ(stage.BossID, 9);
    EXPECT_EQ(stage.SpeedRate, 25);
    // The two-value entry 7,1 still counts, hence three.
    ASSERT_EQ(stage.SpawnEnemyInfos.size(), 3u);
    const SpawnEnemyInfo& first = stage.SpawnEnemyInfos[0];
    EXPECT_EQ(first.EnemyNo, 5);
    EXPECT_EQ(first.Quantity, 3);
    EXPECT_EQ(first.PreparingBattlePosition2, 2);
    EXPECT_EQ(first.SpawnTimeRandomRange, 0.5f);
    EXPECT_EQ(stage.SpawnEnemyInfos[1].IsBoss, 1);
    EXPECT_EQ(stage.SpawnEnemyInfos[2].SpawnTime, 0) << "a short entry keeps its defaults";
}

TEST(StageText, ARoomListMayBeEmptyOrAbsent) {
    // The gap in 3,,5 is skipped, not read as 0. A bare key gives an empty list, which differs
    // from no list, the result for a missing key or NOLIMIT.
    EXPECT_EQ(StageText::ReadStage("RoomNoArray 3,,5").RoomNoArray, (std::vector{3, 5}));
    EXPECT_EQ(StageText::ReadStage("RoomNoArray").RoomNoArray, std::vector<int>{});
    EXPECT_FALSE(StageText::ReadStage("").RoomNoArray);
}

TEST(StageText, ABadNumberFailsTheWholeStage) {
    EXPECT_THROW(StageText::ReadStage("StageNo twelve"), Numbers::FormatError);
    // Each number here is valid; having three rates instead of four is what throws.
    EXPECT_THROW(StageText::ReadStage("AttributeRate 1,2,3"), Numbers::FormatError);
}

TEST(StageText, ReadsAHeadHuntingStage) {
    const HeadHuntingStage stage = StageText::ReadHeadHuntingStage(
        "StageType 1\r\nStageLevel 2\r\nRoomNoArray 5,3\r\nSpawnMonsterInfos 1,2,15,0,4,30,1,0.25,0.5,-2.5,-21,1\r\n"
        "KingLevelInfo 12\r\nSpawnMonsterIcon 15,2;16,1");
    EXPECT_EQ(stage.StageType, HeadHuntStageType::EventHeadHunt);
    EXPECT_EQ(stage.RoomNoArray, (std::vector{5, 3}));
    ASSERT_EQ(stage.SpawnHeadHuntingMonsterInfos.size(), 1u);
    // Eleventh of the entry's twelve values.
    EXPECT_EQ(stage.SpawnHeadHuntingMonsterInfos[0].PositionY, -21);
    EXPECT_EQ(stage.SpawnHeadHuntingMonsterInfos[0].IsBoss, 1);
    EXPECT_EQ(stage.RecommendMonsterLevel, 12);
    EXPECT_EQ(stage.SpawnHeadHuntingMonsterIcons.size(), 2u);
}
