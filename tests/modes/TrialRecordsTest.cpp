/*
 * Checks the trial's stage text and reward rows, and how the damage dealt in a trial is added up.
 * Stage text is read by the key at the start of each line. Damaged rows mostly fall back to zero
 * values instead of throwing, while a malformed rate in a stage does throw. The damage test lowers
 * a hero's health by hand and watches the referee's total.
 */
#include <gtest/gtest.h>

#include "combat/CharacterCore.h"
#include "core/GameTest.h"
#include "fight/FightBench.h"
#include "fight/Kinds.h"
#include "modes/trial/TrialChallengeHandler.h"
#include "modes/trial/TrialRecords.h"
#include "platform/text/Numbers.h"
#include "stages/StageText.h"

TEST(TrialRecords, AStageIsReadLineByLine) {
    // The words NOLIMIT and NOMONSTER stand for empty lists, the empty row between the two
    // semicolons is skipped, and the unknown key at the end does no harm.
    const TrialStage stage = StageText::ReadTrialStage(
        "StageType 3\r\nStageNo 2\r\nTimeLimit 180\r\nRoomNoArray NOLIMIT\r\nSpawnMonsterInfos NOMONSTER\r\n"
        "SpawnEnemyInfos 0,1,19,1311,1,14,0,0,0;;2.5,0,2,0,3,14,1,2,0.5\r\nAttributeRate 7\r\nBossHeroID 12\r\n"
        "MaxDamage 50000\r\nUnknown 1");
    EXPECT_EQ(stage.StageType, TrialStageType::Wednesday);
    EXPECT_EQ(stage.StageNo, 2);
    EXPECT_EQ(stage.TimeLimit, 180);
    EXPECT_TRUE(stage.RoomNoArray.empty());
    ASSERT_EQ(stage.SpawnEnemyInfos.size(), 2U);
    EXPECT_EQ(stage.SpawnEnemyInfos[0].EnemyDetailNo, 1311);
    EXPECT_EQ(stage.SpawnEnemyInfos[1].SpawnTime, 2.5f);
    EXPECT_EQ(stage.AttributeRate, 7);
    EXPECT_EQ(stage.BossID, 12);
    EXPECT_EQ(stage.MaxDamage, 50000);

    EXPECT_EQ(StageText::ReadTrialStage("").MaxDamage, 0);
    // The single 7 above is accepted, but a list of four is refused.
    EXPECT_THROW(StageText::ReadTrialStage("AttributeRate 1,1,1,1"), Numbers::FormatError) << "as in other battles";
}

TEST(TrialRecords, RowsThatAreDamagedReadAsNothing) {
    // The state may be a name or a number; whatever is neither counts as not cleared.
    EXPECT_EQ(TrialStageClearInfo("3,2,Cleared").ClearCheck, ClearCheck::Cleared);
    EXPECT_EQ(TrialStageClearInfo("3,2,1").ClearCheck, ClearCheck::Cleared);
    EXPECT_EQ(TrialStageClearInfo("3,2,maybe").ClearCheck, ClearCheck::NotClear);
    EXPECT_EQ(TrialStageClearInfo("3,2,").ClearCheck, ClearCheck::NotClear);
    // With a field missing the whole row is dropped, so even the 2 is lost.
    EXPECT_EQ(TrialStageClearInfo("3,2").StageNumber, 0);
    // The row has all its fields, so the unreadable "much" costs just the damage; the fields
    // around it are kept.
    const TrialDamageRewardInfo chest("3,2,1321,much,99,20");
    EXPECT_EQ(chest.RewardID, 1321);
    EXPECT_EQ(chest.RewardDamage, 0);
    EXPECT_EQ(chest.RewardItemQuantity, 20);
    EXPECT_EQ(TrialDamageRewardInfo("3,2,1321,600,99").RewardID, 0);
}

using TrialDamage = GameTest;

TEST_F(TrialDamage, CountsEachBlowOnceUntilTheTrialIsOver) {
    FightBench bench(1);
    CharacterCore& hero = bench.PutHero(Kind(2, "hero/2"), {0, -5});
    auto& referee = NewObject().Add<TrialChallengeHandler>();
    // The referee must know the hero before the first blow, or that blow would not be counted.
    referee.Add(hero);
    // Each loss is measured from the health before it: 300 to 290 to 280 gives 10 + 10. Measured
    // from full health it would be 10 + 20.
    for (const float health : {290.0f, 280.0f}) hero.baseAbility.SetHealthpoint(health);
    EXPECT_EQ(referee.TotalDamage, 20);
    referee.IsLose = true;
    // A loss of 279 after the end must leave the total as it was.
    hero.baseAbility.SetHealthpoint(1);
    EXPECT_EQ(referee.TotalDamage, 20) << "the server has been told";
}
