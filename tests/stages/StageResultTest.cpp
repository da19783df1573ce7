/*
 * Follows what happens after a stage: the result is sent to the server and paid, progress is
 * stored, and rewards, locks and advice are worked out from it. The tests with a server call
 * Settle before they look at the outcome, since answers come later. Those about progress change
 * the stored player data directly, and the remaining ones call plain functions that need no scene.
 */
#include <gtest/gtest.h>

#include "net/ServerSession.h"
#include "platform/assets/Templates.h"
#include "rewards/GetItem.h"
#include "screens/stages/choice/ChallengeStageSlot.h"
#include "screens/stages/results/StageResultHandler.h"
#include "screens/stages/results/StageResultPopup.h"
#include "stages/ChallengeLocks.h"
#include "stages/FirstRewards.h"
#include "stages/LoseAdvice.h"
#include "stages/StageInfoHandler.h"
#include "stages/StageProgress.h"

using namespace DataStorageHandler;

namespace {

/// Results that are sent to a real server.
class StageResultTest : public ServerSession {
protected:
    StageResultHandler& handler = NewObject().Add<StageResultHandler>();
};

}  // namespace

TEST_F(StageResultTest, AVictoryPaysOnce) {
    const int coins = GetCurrencyCoin();
    int applied = 0;
    const auto count = [&] { applied++; };
    handler.PHP_GetStageResult(StageType::BOSS_BATTLE, 1, 31.5f, {1, 1, 8, 8}, "", count);
    // Sent before the first answer is there. Both callers must get their callback, or whoever
    // waits for the second would wait for ever.
    handler.PHP_GetStageResult(StageType::BOSS_BATTLE, 1, 0, {}, "", count);
    Settle();
    EXPECT_EQ(applied, 2) << "whoever leaves meanwhile is told, too";
    const int after = GetCurrencyCoin();
    EXPECT_GT(after, coins);
    EXPECT_GT(GetItemValue(13), 0) << "the first victory brings stones";

    // The same stage is won again: the callback still comes, but the coins stay as they were.
    handler.PHP_GetStageResult(StageType::BOSS_BATTLE, 1, 31.5f, {1}, "", count);
    Settle();
    EXPECT_EQ(applied, 3);
    EXPECT_EQ(GetCurrencyCoin(), after);
}

using StageProgressTest = GameTest;

TEST_F(StageProgressTest, AVictoryOpensTheNextStage) {
    // The idle level rises from 7 to 8 and the boss stage from 12 to 13, while the difficulty
    // adjustment falls back to 0.
    SetIdleLevel(7);
    SetBossBattleStageNo(12);
    SetDifficultyAdjustmentLevel(3);
    StoreVictory(StageType::BOSS_BATTLE, 12);
    EXPECT_EQ(GetIdleLevel(), 8);
    EXPECT_EQ(GetBossBattleStageNo(), 13);
    EXPECT_EQ(GetDifficultyAdjustmentLevel(), 0);

    auto& stages = NewObject().Add<StageInfoHandler>();
    stages.HardStageClearInfoList.resize(5);
    // Stages count from 1 and the list from 0, so stage 4 is entry 3. Only that entry changes, and
    // the boss stage stays at 13.
    StoreVictory(StageType::CHALLENGE_BATTLE_HARD, 4);
    EXPECT_EQ(stages.HardStageClearInfoList[3].ClearCheck, ClearCheck::Cleared);
    EXPECT_EQ(stages.HardStageClearInfoList[4].ClearCheck, ClearCheck::NotClear);
    EXPECT_EQ(GetBossBattleStageNo(), 13);
    StoreVictory(StageType::CHALLENGE_BATTLE_NORMAL, 9);
    EXPECT_EQ(GetIdleLevel(), 8) << "a challenge never throws the home dungeon back";
    // StoreVictory finds this handler without being given it, so it is removed before another test
    // can meet it.
    stages.Object().Destroy();
}

TEST_F(StageProgressTest, TheFirstDefeatOfStageThreeIsALesson) {
    auto& result = *Templates::Create("stage-result", NewObject()).Get<StageResultPopup>();
    // The same popup is given the same defeat twice; the lesson belongs to the first time only.
    for (const bool isLesson : {true, false}) {
        result.SetStageResult({.stageNo = 3, .stageType = StageType::BOSS_BATTLE});
        EXPECT_EQ(result.Stage3TutorialPopup->Object().IsShown(), isLesson);
    }
}

TEST(FirstRewards, EndWithTheFirstEmptyOne) {
    const auto items = [](std::string_view text) {
        std::string list;
        // Rewards are pairs of number and quantity from the fourth field on, and a number of 0
        // ends them: "0,12,1,5001,3,0,0" gives 5001x3 alone. Text that stops before the first pair
        // gives none.
        for (const auto& reward : ReadFirstRewards(text)) list += fmt::format("{}x{} ", reward.number, reward.quantity);
        return list;
    };
    EXPECT_EQ(items(""), "");
    EXPECT_EQ(items("0,12,0,0,0,0,0"), "");
    EXPECT_EQ(items("0,12,1,5001,3,0,0"), "5001x3 ");
    EXPECT_EQ(items("0,12,1,13,50,14,2,15,1"), "13x50 14x2 15x1 ");
    EXPECT_EQ(items("0,12,1"), "");
}

TEST(ChallengeLocks, OpenOneAfterTheOther) {
    const auto locks = [](std::array<ChallengeLocks::Series, 3> won) {
        std::string text;
        // Writes # for a locked stage and o for an open one, series by series from the easiest.
        for (const auto& series : ChallengeLocks::After(won)) {
            for (const bool locked : series) text += locked ? '#' : 'o';
            text += ' ';
        }
        return text;
    };
    EXPECT_EQ(locks({{{0, 0, 0}, {0, 0, 0}, {0, 0, 0}}}), "o## ### ### ");
    // A stage needs the one before it in its own series and the same one in the easier series.
    // Here the second stage of the middle series stays locked: its easier twin is won, but the
    // stage before it is not.
    EXPECT_EQ(locks({{{1, 1, 0, 0}, {0, 0, 0, 0}, {0, 0, 0, 0}}}), "ooo# o### #### ");
    // Stage 4 is open because it was won, and it opens stage 5, though stage 3 between them is
    // still locked.
    EXPECT_EQ(locks({{{1, 0, 0, 1, 0}, {1, 0, 0, 0, 0}, {0, 0, 0, 0, 0}}}), "oo#oo o#### o#### ")
        << "a stage that was won behind a gap is open";
}

TEST_F(StageProgressTest, AClosedChallengeTellsWhichVictoryIsMissing) {
    auto& stages = NewObject().Add<StageInfoHandler>();
    stages.NormalStageClearInfoList.resize(7);
    stages.HardStageClearInfoList.resize(7);
    auto& slot = *Templates::Create("challenge-slot", NewObject()).Get<ChallengeStageSlot>();
    const auto ask = [&](const char* stage) {
        slot.SetChallengeStageSlot(ChallengeStageClearInfo(stage), true);
        return slot.WhatComesFirst();
    };
    // The first field names the series: 11, 12 and 13 from easiest to hardest. The easiest one is
    // told without a series name, which leaves the space at the end.
    EXPECT_EQ(ask("11,7,0,0,0,0,0"), "First, win challenge 6 ");
    EXPECT_EQ(ask("12,7,0,0,0,0,0"), "First, win challenge 7 Normal");
    EXPECT_EQ(ask("13,7,0,0,0,0,0"), "First, win challenge 7 Hard");
    // Entry 6 is challenge 7. The same challenge in the easier series is asked for first; once
    // that is won, the previous one in the same series is named.
    stages.NormalStageClearInfoList[6].ClearCheck = ClearCheck::Cleared;
    EXPECT_EQ(ask("12,7,0,0,0,0,0"), "First, win challenge 6 Hard");
    stages.Object().Destroy();
}

TEST(LoseAdvice, FollowsWhatThePlayerKnows) {
    // Only the first number changes in these four calls: 0 gives no advice at all, 1 places gachaX
    // in the middle, 2 does so with levelUpX, and 7 moves levelUpX aside to -129.
    EXPECT_FALSE(LoseAdvice::After(0, false, true));
    EXPECT_EQ(LoseAdvice::After(1, false, true)->gachaX, 0);
    EXPECT_EQ(LoseAdvice::After(2, false, true)->levelUpX, 0);
    EXPECT_EQ(LoseAdvice::After(7, false, true)->levelUpX, -129);
    const auto news = LoseAdvice::After(7, true, true);
    EXPECT_EQ(news->remark, 3);
    EXPECT_FALSE(news->gachaX);
    // With the last argument false there is advice even at 0.
    EXPECT_EQ(LoseAdvice::After(0, true, false)->robberyX, 0);
}

TEST_F(StageProgressTest, MaterialsAreListedByNumber) {
    // Only materials 1 and 2 get a card, with 10 and 5. The entry for 6, the one without a
    // readable number and the one without a quantity are left out, and don't disturb the others.
    SceneObject& list = Templates::Create("material-list", NewObject(), {{"materials", "1,10 6,3 2,5 x,1 3"}});
    Frames(1);
    std::vector<std::string> quantities;
    for (const GetItem* card : list.GetAllBelow<GetItem>()) quantities.push_back(card->Quantity->text);
    EXPECT_EQ(quantities, (std::vector<std::string>{"10", "5"}));
}
