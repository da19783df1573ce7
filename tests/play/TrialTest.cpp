/*
 * Plays the daily trial from its panel in BattleScene through the battle and back. The fixture
 * prepares a player and loads the scene with the trial panel in front; Enter waits for that panel,
 * Begin places one monster and starts, and Referee gives access to the running battle. Some tests
 * put a GoBetween before the server to refuse, lose or rewrite single answers. What is checked is
 * mostly the state after the return: damage, attempts left and the proposed difficulty.
 */
#include <gtest/gtest.h>

#include "core/DataStorageHandler.h"
#include "flow/HubReturn.h"
#include "modes/GameCoreSystem.h"
#include "modes/trial/TrialChallengeHandler.h"
#include "modes/trial/TrialChallengeInfoHandler.h"
#include "platform/draw/Text.h"
#include "platform/engine/Engine.h"
#include "platform/text/Terms.h"
#include "platform/ui/Button.h"
#include "platform/ui/Toggle.h"
#include "play/GoBetween.h"
#include "play/NewPlayer.h"
#include "protocol/Lives.h"
#include "protocol/Reply.h"
#include "wallet/LifeCalculateHandler.h"

using namespace DataStorageHandler;

namespace {

class TrialTest : public testing::Test {
protected:
    TrialTest() {
        NewPlayer::Prepare(player);
        SetHasTutorialOver();
        SetHasUnlockBattleScene();
        SetUserName("Druvan");
        // The flag has to be set before the scene loads, as it makes BattleScene open on the trial
        // panel. Tests that load the scene again set it again.
        HubReturn::isTrialUIBackBtnPressed = true;
        Scenes::Load("BattleScene");
    }

    void Enter() {
        player.WaitForScene("BattleScene");
        player.WaitForShown("Challenge");
        player.Seconds(0.5f);
    }
    /// With a single monster.
    void Begin() {
        player.WaitForScene("GameScene_Trial");
        player.Seconds(1);
        // Writes the layout directly instead of going through the bag, then enters the edit state,
        // so that the battle starts with this one monster.
        SetTrialModeRoomMonsterInfo(0, fmt::format("{},1;-1,-1;-1,-1;-1,-1;-1,-1", GetMonsterItem(1)->MonsterNo));
        GameCoreSystem::Instance()->SetState(GameState::Trial_Edit);
        player.Tap("Start");
    }
    // Needs a current battle, and the cast throws if that battle is of another mode.
    static TrialChallengeHandler& Referee() { return dynamic_cast<TrialChallengeHandler&>(*BattleRoster::Current()); }

    Player player{"Showroom", true};
};

TEST_F(TrialTest, DamageToTheDaysEnemyOpensChests) {
    Enter();
    player.Picture("trial-hub");
    const std::string boss = player.Find("BossName").Get<Text>()->text;
    player.Tap("Extreme");
    player.WaitForShown("PopUp");
    EXPECT_EQ(player.Find("ContentText").Get<Text>()->Shown(), Terms::Find("Difficulty/Locked"));
    player.Seconds(0.5f);
    player.Picture("trial-locked");
    player.Tap("Ok");
    player.Seconds(0.6f);
    player.Tap("OpenRanking");
    player.Seconds(0.5f);
    player.Picture("trial-ranking");
    player.Tap("MixTab");
    player.Seconds(0.3f);
    player.Picture("trial-best");
    player.Tap("Close");
    player.Tap("OpenRanking");
    EXPECT_TRUE(player.Find("DailyTab").Get<Toggle>()->IsOn()) << "it opens on today's, wherever it was left";
    EXPECT_TRUE(player.Sees("DailyRows"));
    player.Tap("Close");
    player.Tap("Challenge");
    player.Seconds(0.4f);
    player.Picture("trial-sure");
    player.Tap("SureToGo");
    player.WaitForScene("GameScene_Trial");
    player.Seconds(1);
    // With nobody placed, "Start" must bring up a message instead of the fight.
    player.Tap("Start");
    player.WaitForShown("PopUp");
    EXPECT_EQ(player.Find("ContentText").Get<Text>()->Shown(),
              Terms::Fill("Popup/CannotStartBattle", "xx", Terms::Find("StageMode/StageMode_MainBattle")));
    player.Tap("Ok");
    player.Seconds(0.6f);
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
    player.Seconds(4);
    player.Picture("trial-fight");
    player.WaitFor([] { return Referee().IsDecided(); }, "the end", 130);
    EXPECT_GT(Referee().TotalDamage, 0);
    // The damage is read before "Ok", because the referee belongs to the battle that is left with
    // it. The fraction is cut off to compare with the panel's whole number.
    const int damage = static_cast<int>(Referee().TotalDamage);
    player.WaitForShown("Ok");
    player.Seconds(1);
    player.Picture("trial-result");
    player.Tap("Ok");
    player.WaitForScene("BattleScene");
    player.Seconds(1);
    player.Picture("trial-after");
    EXPECT_EQ(TrialChallengeInfoHandler::Instance()->DamageInt, damage);
    // A day has two free attempts, so one is left after this fight.
    EXPECT_EQ(GetTrialChallengeCount(), 1);
}

/// Strong monsters reach the chests; the third attempt of a day costs a video.
TEST_F(TrialTest, ChestsOpenAndAVideoBringsAThirdAttempt) {
    const auto fight = [this](int damage) {
        Begin();
        // Waits until the battle is really counting damage before adding to it, so that the extra
        // amount lands on a running total. With 4000 added, the chests come within reach.
        player.WaitFor([] { return Referee().TotalDamage > 0; }, "the first blow");
        Referee().TotalDamage += static_cast<float>(damage);
        player.WaitForShown("Ok");
        player.Tap("Ok");
        Enter();
    };
    Enter();
    player.Tap("Challenge");
    player.Tap("SureToGo");
    fight(4000);
    player.Picture("trial-chests");
    player.Tap("Dot");
    player.WaitForShown("TapToClose");
    player.Picture("trial-opened");
    player.TapAt({0, -900});
    player.Seconds(2);
    player.Picture("trial-empty-chests");
    EXPECT_FALSE(player.Sees("Dot"));
    player.Tap("Challenge");
    fight(0);
    player.Picture("trial-video");
    EXPECT_EQ(GetTrialChallengeCount(), 0);
    player.Tap("Challenge");
    fight(0);
    // Clears what the game remembers about the video and loads the panel anew. The button must
    // stay off all the same, so the knowledge has to come from the server.
    SetTodayTrialHasUseAdsChallenge(false);  // as on another device
    HubReturn::isTrialUIBackBtnPressed = true;
    Scenes::Load("BattleScene");
    Enter();
    EXPECT_FALSE(player.Find("Challenge").Get<Button>()->interactable);
    EXPECT_EQ(TrialChallengeInfoHandler::Instance()->RemainText->text, "No tries left today");
}

TEST_F(TrialTest, AnAttemptThatTheServerRefusesIsNotFought) {
    Enter();
    player.Tap("Challenge");
    player.Tap("SureToGo");
    // Set up after the panel has been filled and before the battle starts, so that it is the start
    // of the attempt that is refused.
    const GoBetween dayChange(player.Server(), "set_ordeal_stage", "0&this trial was held on another day&&");
    Begin();
    player.WaitForShown("Ok");
    // A refused attempt must not cost a life.
    EXPECT_EQ(LifeCalculateHandler::Instance()->local_life, Lives::kFull);
    player.Tap("Ok");
    player.WaitForScene("MainScene");
}

/// The first try to tell the server fails, and its message goes with the scene.
TEST_F(TrialTest, AnAttemptThatWasBrokenOffCounts) {
    Enter();
    player.Tap("Challenge");
    player.Tap("SureToGo");
    Begin();
    player.Seconds(1);
    std::atomic asked = 0;
    const GoBetween badRoad(player.Server(), [&](const std::string& path, const GoBetween::Ask& ask) {
        // The path is compared first, so other requests aren't counted. The first report of the
        // result gets no answer, and later ones go through: the attempt counts only if the game
        // reports again after the scene has gone.
        return path == Protocol::OperationPath("set_ordeal_result") && ++asked == 1 ? std::nullopt : ask();
    });
    for (const char* button : {"Pause", "LeaveBattle", "SureExit"}) player.Tap(button);
    player.WaitForScene("MainScene");
    HubReturn::isTrialUIBackBtnPressed = true;
    Scenes::Load("BattleScene");
    Enter();
    EXPECT_EQ(GetTrialChallengeCount(), 1);
}

/// The server's answer comes when the player is already back among the places.
TEST_F(TrialTest, APanelThatWasLeftEarlyIsFilledAllTheSame) {
    const auto isAsking = [] {
        const auto* panel = TrialChallengeInfoHandler::Instance();
        return panel && !panel->ChallengeBtn->interactable;
    };
    while (!isAsking()) Engine::Frame(0);
    SceneObject& panel = TrialChallengeInfoHandler::Instance()->Object();
    panel.SetShown(false);
    player.Seconds(1);
    panel.SetShown(true);
    player.Seconds(1);
    EXPECT_FALSE(player.Find("BossName").Get<Text>()->text.empty());
    EXPECT_FALSE(isAsking());
}

TEST_F(TrialTest, OnlyWhoHasWonTheLastDifficultyIsLedThere) {
    struct Case {
        std::string_view won;
        DifficultState proposed;
    };
    std::string_view won;
    // The view is captured by reference, so each case changes the reply without a new go-between.
    // It must be set before the scene loads and asks.
    const GoBetween otherVictories(player.Server(), [&won](const std::string& path, const GoBetween::Ask& ask) {
        const auto answer = ask();
        if (path != Protocol::OperationPath("get_ordeal_stage_info")) return answer;
        const auto reply = Protocol::SplitReply(*answer);
        // The first three fields of a reply aren't payload. The second payload field is replaced
        // by one entry for each difficulty: "110" becomes "1,1,1;1,2,1;1,3,0".
        std::vector<std::string> payload(reply.begin() + 3, reply.end());
        payload[1] = fmt::format("1,1,{};1,2,{};1,3,{}", won[0], won[1], won[2]);
        return std::optional(Protocol::SuccessReply(payload, ""));
    });
    // Two victories still propose Hard. Extreme is proposed once its own last digit is 1.
    for (const Case& each : {Case{"000", DifficultState::Normal},
                             {"100", DifficultState::Hard},
                             {"110", DifficultState::Hard},
                             {"111", DifficultState::Extreme}}) {
        won = each.won;
        HubReturn::isTrialUIBackBtnPressed = true;
        Scenes::Load("BattleScene");
        player.Frames(3);
        Enter();
        EXPECT_EQ(TrialChallengeInfoHandler::Instance()->ChoosingDifficultState, each.proposed) << won;
    }
}

}  // namespace
