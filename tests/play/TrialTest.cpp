#include <gtest/gtest.h>

#include "core/DataStorageHandler.h"
#include "flow/GameCoreSystem.h"
#include "flow/hub/HubReturn.h"
#include "modes/trial/TrialChallengeHandler.h"
#include "modes/trial/TrialChallengeInfoHandler.h"
#include "platform/draw/Text.h"
#include "platform/ui/Button.h"
#include "play/NewPlayer.h"

using namespace DataStorageHandler;

TEST(TrialTest, DamageToTheDaysEnemyOpensChests) {
    Player player("Showroom", true);
    NewPlayer::Prepare(player);
    SetHasTutorialOver();
    SetHasUnlockBattleScene();
    SetUserName("Grim");
    HubReturn::isTrialUIBackBtnPressed = true;
    Scenes::Load("BattleScene");
    player.WaitForScene("BattleScene");
    player.WaitForShown("Challenge");
    player.Seconds(0.5f);
    player.Picture("trial-hub");
    const std::string boss = player.Find("BossName").Get<Text>()->text;
    player.Tap("OpenRanking");
    player.Seconds(0.5f);
    player.Picture("trial-ranking");
    player.Tap("MixTab");
    player.Seconds(0.3f);
    player.Picture("trial-best");
    player.Tap("Close");
    player.Tap("Challenge");
    player.Seconds(0.4f);
    player.Picture("trial-sure");
    player.Tap("SureToGo");
    player.WaitForScene("GameScene_Trial");
    player.Seconds(1);
    for (int place = 1; place <= 2; ++place) {
        if (place == 1) player.Tap("Bag");
        player.Seconds(0.5f);
        player.Tap(fmt::format("Monster{}", place));
    }
    player.Seconds(0.5f);
    player.Tap("BagDone");
    player.Seconds(0.7f);
    player.Picture("trial-placed");
    player.Tap("Start");
    player.Seconds(1);
    player.Picture("trial-announced");
    EXPECT_EQ(player.Find("BossName").Get<Text>()->text, boss);
    player.Seconds(7);
    player.Picture("trial-fight");
    auto* referee = dynamic_cast<TrialChallengeHandler*>(BattleRoster::Current());
    player.WaitFor([&] { return referee->IsWin || referee->IsLose; }, "the end", 130);
    EXPECT_GT(referee->TotalDamage, 0);
    const int damage = static_cast<int>(referee->TotalDamage);
    player.WaitForShown("Ok");
    player.Seconds(1);
    player.Picture("trial-result");
    player.Tap("Ok");
    player.WaitForScene("BattleScene");
    player.Seconds(1);
    player.Picture("trial-after");
    EXPECT_EQ(TrialChallengeInfoHandler::Instance()->DamageInt, damage);
    EXPECT_EQ(GetTrialChallengeCount(), 1);
}

/// Strong monsters reach the chests; the third attempt of a day costs a video.
TEST(TrialTest, ChestsOpenAndAVideoBringsAThirdAttempt) {
    Player player("Showroom", true);
    NewPlayer::Prepare(player);
    SetHasTutorialOver();
    SetHasUnlockBattleScene();
    const auto enter = [&player] {
        HubReturn::isTrialUIBackBtnPressed = true;
        Scenes::Load("BattleScene");
        player.WaitForScene("BattleScene");
        player.WaitForShown("Challenge");
        player.Seconds(0.5f);
    };
    const auto fight = [&player](int damage) {
        player.WaitForScene("GameScene_Trial");
        player.Seconds(1);
        auto* referee = dynamic_cast<TrialChallengeHandler*>(BattleRoster::Current());
        SetTrialModeRoomMonsterInfo(0, fmt::format("{},1;-1,-1;-1,-1;-1,-1;-1,-1", GetMonsterItem(1)->MonsterNo));
        GameCoreSystem::Instance()->SetState(GameState::Trial_Edit);
        player.Tap("Start");
        player.WaitFor([&] { return referee->TotalDamage > 0; }, "the first blow");
        referee->TotalDamage += static_cast<float>(damage);
        player.WaitForShown("Ok");
        player.Tap("Ok");
        player.WaitForScene("BattleScene");
        player.WaitForShown("Challenge");
        player.Seconds(0.5f);
    };
    enter();
    player.Tap("Challenge");
    player.Tap("SureToGo");
    fight(4000);
    player.Picture("trial-chests");
    player.Tap("Dot");
    player.WaitForShown("TapToClose");
    player.Picture("trial-opened");
    player.Tap("List");
    player.Seconds(2);
    player.Picture("trial-empty-chests");
    EXPECT_FALSE(player.Sees("Dot"));
    player.Tap("Challenge");
    fight(0);
    player.Picture("trial-video");
    EXPECT_EQ(GetTrialChallengeCount(), 0);
    EXPECT_TRUE(player.Find("Challenge").Get<Button>()->interactable);
}
