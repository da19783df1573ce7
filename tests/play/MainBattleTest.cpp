/*
 * Plays the main battle through the screen, from home to the fight and back, and checks what a
 * victory, a retreat, a long fight and a bad answer from the server leave behind. The tests build
 * their own Player in the Showroom, prepare him and then enter the battle, either by the buttons
 * or directly with a monster already placed. Handlers such as MainBattleHandler and
 * BossBattleProgress are consulted only where the screen can't tell the result.
 */
#include <gtest/gtest.h>

#include "core/DataStorageHandler.h"
#include "modes/main/MainBattleHandler.h"
#include "modes/main/StageModeRoomManager.h"
#include "net/URLCommon.h"
#include "platform/draw/PixelTools.h"
#include "platform/draw/Renderer.h"
#include "platform/object/Time.h"
#include "play/GoBetween.h"
#include "play/NewPlayer.h"
#include "protocol/Reply.h"
#include "rooms/CharacterStandBase.h"
#include "stages/BossBattleProgress.h"

TEST(MainBattleTest, ANewPlayerPlacesMonstersWinsAndIsHomeAgain) {
    Player player("Showroom");
    NewPlayer::Prepare(player);
    player.GoTo("MainScene");
    player.Tap("MainBattleHelp");
    player.WaitForShown("Fight");
    player.Seconds(0.5f);
    player.Picture("stage-info");
    player.Tap("Fight");
    player.Seconds(0.6f);
    player.Picture("gate");
    player.WaitForScene("GameScene_MainBattle");
    player.Seconds(2);

    player.Tap("Bag");
    player.Seconds(0.5f);
    player.Picture("bag");
    player.Tap("Monster1");
    player.Seconds(0.5f);
    player.Picture("bag-one-placed");
    player.Tap("Monster2");
    player.Seconds(0.5f);
    player.Tap("BagDone");
    // The panel needs a moment to close, and Start is tapped only when it no longer lies over the
    // battle.
    player.WaitFor([&] { return !player.Sees("BagPanel"); }, "the closed bag");
    player.Picture("battle-arranging");

    player.Tap("Start");
    player.Seconds(5);
    player.Picture("battle-begins");
    player.Tap("Speed");
    player.Tap("Pause");
    player.Picture("battle-paused");
    player.Tap("Continue");
    player.WaitForShown("Ok");
    player.Seconds(1);
    player.Picture("battle-won");
    EXPECT_TRUE(MainBattleHandler::Instance()->IsWin);
    EXPECT_FALSE(player.Sees("Pause")) << "nobody leaves without the spoils";
    player.Tap("Ok");
    player.Seconds(2);
    player.Picture("battle-spoils");
    player.WaitForShown("TapToClose");
    player.TapAt({0, -900});
    player.WaitForScene("MainScene");
    // He began at stage 1, so the victory moves him on to 2.
    EXPECT_EQ(DataStorageHandler::GetBossBattleStageNo(), 2);
}

TEST(MainBattleTest, WhoeverLeavesHasLost) {
    Player player("Showroom");
    NewPlayer::Prepare(player);
    NewPlayer::PlaceMonster();
    DataStorageHandler::SetHasTutorialOver();
    player.GoTo("GameScene_MainBattle");
    player.Seconds(1);
    // Moves the monster in the first stand without opening the bag, so that the layout reaches the
    // server only if starting the battle sends it.
    StageModeRoomManager::Instance()->GetCharacterStandBase(0, 0)->Object().SetWorldPosition({1.5f, -5});
    player.Tap("Start");
    player.Seconds(3);
    EXPECT_FLOAT_EQ(Time::Scale(), 0.9f);
    std::string layout;
    // Asks the server itself for the player's own layout, not the game's memory. The callback
    // writes to a local variable, so the test has to wait for the answer before it goes on.
    ServerRequest(URLCommon::URL_GetStageRoomInfo, {{"target_id", DataStorageHandler::GetUserID()}})
        .Success([&](const ServerReply& reply) { layout = reply[4]; })
        .Send(*StageModeRoomManager::Instance());
    player.WaitFor([&] { return !layout.empty(); }, "the layout");
    EXPECT_TRUE(layout.ends_with(",1.5,-5"))
        << "the server learns where everyone stands, though no bag was opened: " << layout;
    player.Tap("Speed");
    player.Tap("Pause");
    player.Tap("Continue");
    // One tap on Speed makes 0.9 one and a half times as fast, 0.9 * 1.5 = 1.35. Continue has to
    // restore this value and not the 0.9 from before.
    EXPECT_FLOAT_EQ(Time::Scale(), 1.35f) << "as the button says";
    player.Tap("Pause");
    player.Tap("LeaveBattle");
    player.Picture("battle-leaving");
    // Stay only closes the question; the battle is still there to be left, so the way out has to
    // work a second time.
    player.Tap("Stay");
    player.Tap("LeaveBattle");
    player.Tap("SureExit");
    player.WaitForScene("MainScene");
    // The scale of time holds for the whole game, so a pause or a faster battle must not follow
    // him home.
    EXPECT_EQ(Time::Scale(), 1);
    EXPECT_LT(DataStorageHandler::GetBossBattleStageNo(), 2);
}

TEST(MainBattleTest, AViolentFightGlowsRed) {
    Player player("Showroom");
    NewPlayer::Prepare(player);
    NewPlayer::PlaceMonster();
    player.GoTo("GameScene_MainBattle");
    player.Tap("Start");
    player.Seconds(2);
    auto& clock = *BossBattleProgress::Instance();
    // Moves the clock right to the moment at which the violent phase starts, so that one frame is
    // enough to reach it.
    clock.DueTime = clock.ViolentMode1TargatTime;
    player.Frames(1);
    player.Picture("battle-violent");
    // How much redder than grey the screen is on average.
    const auto redness = [] {
        // A pixel of red 200, green 100 and blue 60 counts 200 - 80 = 120, a grey one 0 and a
        // bluish one less than 0.
        const Pixels picture = Renderer::TakePicture();
        double sum = 0;
        for (const std::uint32_t pixel : picture.data)
            sum += PixelTools::Red(pixel) - (PixelTools::Green(pixel) + PixelTools::Blue(pixel)) / 2.0;
        return sum / static_cast<double>(picture.data.size());
    };
    const double violent = redness();
    // No frame passes between the two pictures, so the glow alone makes the difference. It has to
    // add more than 2 of 255 steps on average.
    clock.ViolentImage->SetShown(false);
    EXPECT_GT(violent, redness() + 2);
}

TEST(MainBattleTest, AStageThatCantBeReadIsAskedForAgain) {
    Player player("Showroom");
    NewPlayer::Prepare(player);
    // One is no number at all; the other fits an int, as its lowest value, but can't be a stage
    // and can't be negated.
    for (const char* number : {"twelve", "-2147483648"}) {
        player.GoTo("MainScene");
        const std::vector<std::string> unreadable = {std::string("StageNo ") + number, ""};
        // The reply is a success in form, so only its content can tell the game that something is
        // wrong. The go-between lasts for one round of the loop.
        const GoBetween liar(player.Server(), "get_stage_info", Protocol::SuccessReply(unreadable));
        player.Tap("MainBattle");
        player.WaitFor([&] { return liar.HasLied(); }, "the unreadable stage");
        player.Seconds(1);
        // The failed request must leave nothing behind that blocks the button: the same tap has to
        // lead into the battle now.
        player.Tap("MainBattle");
        player.WaitForScene("GameScene_MainBattle");
    }
}
