/*
 * Draws monsters in every way the scene offers: with tickets, with diamonds, as the free first
 * three and by watching videos. Each test starts from the fixture's account, gives it what it
 * needs, enters the scene and compares tickets, monsters or the daily count before and after. The
 * tests about videos also move the server's clock or set the stored counts, so that a wait or a
 * change of day takes seconds. A result scene is often left early, because the draw itself is
 * settled when that scene opens.
 */
#include <gtest/gtest.h>

#include "core/DataStorageHandler.h"
#include "platform/engine/Engine.h"
#include "platform/ui/Button.h"
#include "play/NewPlayer.h"
#include "server/GameServer.h"
#include "server/ServerClock.h"
#include "shop/ads/RewardVideoHandler.h"
#include "wallet/GetItemHandler.h"

using namespace DataStorageHandler;

namespace {

// Holds a player who has finished the tutorial and has 30 places for monsters. Tests that need
// another number of places set it again.
class GachaTest : public testing::Test {
protected:
    GachaTest() {
        NewPlayer::Prepare(player);
        SetHasTutorialOver();
        SetMaxBagNumCount(30);
    }

    // The short wait after the change of scene lets the buttons settle before they are tapped.
    void GoTo(const char* scene) {
        player.GoTo(scene);
        player.Seconds(0.6f);
    }
    // The first call creates the handler and later calls use the same one, so a test may give
    // several things in a row. The two frames let the gift reach the account before the caller
    // reads it.
    void Give(int item, int quantity) {
        if (!GetItemHandler::isInitialized()) Scenes::Root().AddChild("Gifts").Add<GetItemHandler>();
        GetItemHandler::Instance()->PHP_SetItem(item, quantity);
        player.Frames(2);
    }

    Player player{"Showroom", true};
};

}  // namespace

TEST_F(GachaTest, ADrawShowsOneMonsterAndLeadsBack) {
    Give(27, 10);
    GoTo("GachaScene_New");
    player.Picture("gacha");
    // Read after the gift and not taken to be ten, so the check holds whatever the account owned
    // before.
    const int tickets = GetItemValue(27);
    const auto owned = GetAllMonsterItems().size();
    player.Tap("OneGachaBtn");
    player.WaitForScene("OneDiamondGachaResultScene");
    // Four pictures 1.2 seconds apart show the opening during its first 4.8 seconds. With the 2.3
    // seconds below, the monster is pictured about 7 seconds after the scene has come.
    for (const char* moment : {"gacha-opening-1", "gacha-opening-2", "gacha-opening-3", "gacha-opening-4"}) {
        player.Seconds(1.2f);
        player.Picture(moment);
    }
    player.Seconds(2.3f);
    player.Picture("gacha-monster");
    player.WaitForShown("Ok");
    player.Seconds(0.5f);
    player.Picture("gacha-card");
    player.Tap("Ok");
    player.WaitForScene("GachaScene_New");
    EXPECT_EQ(GetItemValue(27), tickets - 1);
    EXPECT_EQ(GetAllMonsterItems().size(), owned + 1);
}

TEST_F(GachaTest, TenMonstersComeOneByOneAndStandTogether) {
    Give(27, 10);
    GoTo("GachaScene_New");
    player.Tap("TenGachaBtn");
    player.WaitForScene("TenDiamondGachaResultScene");
    player.Seconds(6);
    player.Picture("gacha-ten-lights");
    player.WaitForShown("Hurry");
    player.Seconds(0.4f);  // a veil that has just come takes no touch
    player.Tap("Hurry");
    player.Seconds(0.4f);
    player.Picture("gacha-ten-hurry");
    player.WaitForShown("TapToGoOn");
    player.Tap("TapToGoOn");
    player.Seconds(0.3f);
    player.Tap("Skip");
    player.WaitForShown("Ok");
    player.Seconds(0.5f);
    player.Picture("gacha-ten-all");
    // One of the ten opens its card, which has to be closed again before Ok can be reached.
    player.Tap("DrawnAvatar");
    player.Seconds(0.5f);
    player.Picture("gacha-ten-card");
    player.Tap("TapToGoOn");
    player.Seconds(0.6f);
    player.Tap("Ok");
    player.WaitForScene("GachaScene_New");
    // Ten drawn and the two that a prepared account already owns.
    EXPECT_EQ(GetAllMonsterItems().size(), 12u);
}

TEST_F(GachaTest, MissingTicketsArePaidWithDiamonds) {
    Give(27, 1);
    GoTo("GachaScene_New");
    player.Tap("TenGachaBtn");
    player.Seconds(0.6f);
    player.Picture("gacha-offer");
    // The player agrees to pay for the missing tickets but has too few diamonds. So a second
    // window follows, and the scene must not change to the result.
    player.Tap("YesBtn");
    player.Seconds(0.6f);
    player.Picture("gacha-no-diamonds");
    EXPECT_EQ(Scenes::ActiveName(), "GachaScene_New");
    player.Tap("GoToShop");
}

TEST_F(GachaTest, NobodyIsCalledWithoutAPlaceToSleep) {
    // The account owns two monsters, so ten more would make twelve, one more than there are
    // places. The draw has to be refused before a ticket is taken.
    SetMaxBagNumCount(11);
    Give(27, 10);
    GoTo("GachaScene_New");
    const int tickets = GetItemValue(27);
    player.Tap("TenGachaBtn");
    player.Seconds(0.6f);
    player.Picture("gacha-no-room");
    EXPECT_TRUE(player.Sees("NoRoom"));
    EXPECT_EQ(GetItemValue(27), tickets);
}

TEST_F(GachaTest, ACompletedLevelOpensItsChestAndTheBook) {
    SetMaxBagNumCount(80);
    Give(111, 5);
    Give(27, 20);
    // The results are not watched: reaching the result scene is enough for the draw to count.
    // Twice ten monsters complete the level whose chest is opened below.
    for (int i = 0; i < 2; ++i) {
        GoTo("GachaScene_New");
        player.Tap("TenGachaBtn");
        player.WaitForScene("TenDiamondGachaResultScene");
    }
    // Read before the scene is entered again, since the chest that opens there brings more of
    // them.
    const int stones = GetItemValue(13);
    GoTo("GachaScene_New");
    EXPECT_TRUE(player.Sees("RewardDot"));
    player.Tap("Chances");
    player.Seconds(0.6f);
    player.Picture("gacha-chances");
    // The chest appears only after the window with the chances is closed, and the book follows
    // once the rewards are tapped away.
    player.Tap("Close");
    player.WaitForShown("Chest");
    player.Seconds(1.6f);
    player.Picture("gacha-chest");
    player.WaitForShown("TapToClose");
    player.Picture("gacha-rewards");
    player.TapAt({0, -700});
    player.WaitForShown("BookOk");
    player.Picture("gacha-book");
    player.Tap("BookOk");
    player.Seconds(1);
    // No cover may stay behind after the last window, or the scene could not be used any more.
    EXPECT_FALSE(player.Sees("Waiting"));
    EXPECT_GT(GetItemValue(13), stones);
}

TEST_F(GachaTest, TheFirstThreeComeForNothingAndTheFirstVideoToo) {
    GoTo("GachaScene_New");
    // The fixture has ended the tutorial, so the buttons are switched by hand to what a player
    // sees before the first draw.
    player.Find("OneGachaBtn").SetShown(false);
    player.Find("TenGachaBtn").SetShown(false);
    Scenes::Find("TutorialGachaBtn")->SetShown(true);
    player.Seconds(0.2f);
    player.Picture("gacha-first");
    player.Tap("TutorialGachaBtn");
    player.WaitForScene("TutorialGachaResultScene");
    EXPECT_TRUE(GetHasBeginningThreeMonster());
    // The two of the prepared account and the three that come for nothing.
    EXPECT_EQ(GetAllMonsterItems().size(), 5u);
    player.Seconds(4.2f);
    player.Picture("gacha-golden");

    GoTo("GachaScene_New");
    player.Tap("AdsGachaBtn");
    player.WaitForScene("OneDiamondGachaResultScene");
    EXPECT_EQ(GetDailyGachaCount(), 1);
    player.WaitForShown("Hurry");
    player.Tap("Hurry");
    player.WaitForShown("Ok");
    // The result scene is left without its button, and the next video must be offered all the
    // same.
    GoTo("GachaScene_New");
    player.Tap("AdsGachaBtn");
    player.WaitForScene("OneDiamondGachaResultScene");
    EXPECT_EQ(GetDailyGachaCount(), 2);
    GoTo("GachaScene_New");
    player.Seconds(1.5f);
    // Two of the day's three videos are used up now, and the last one has to be waited for.
    player.Picture("gacha-cool-down");
    EXPECT_TRUE(player.Sees("Countdown"));
}

TEST_F(GachaTest, TheLastVideoOfADayStaysFreeOnceItsWaitIsOver) {
    // The clock stands three seconds before four o'clock. The player waits four seconds, so the
    // countdown ends while the scene is open.
    player.Server().Clock().Stop(*Dates::Read("2030-03-08 03:59:57"));
    SetDailyGachaCount(2);
    SetGachaIsCoolDown(false);
    GoTo("GachaScene_New");
    EXPECT_TRUE(player.Sees("Countdown"));
    player.Seconds(4);
    EXPECT_FALSE(player.Sees("Countdown"));
    // Entering the scene again must not start the wait anew.
    GoTo("GachaScene_New");
    EXPECT_FALSE(player.Sees("Countdown"));
    EXPECT_TRUE(player.Find("AdsGachaBtn").Get<Button>()->interactable);
}

TEST_F(GachaTest, AWaitThatEndsWhileTheComputerSleepsIsOver) {
    player.Server().Clock().Stop(*Dates::Read("2030-03-08 03:50:00"));
    SetDailyGachaCount(2);
    SetGachaIsCoolDown(false);
    SetFirstGachaTime("2030-03-08 03:00:00");
    GoTo("GachaScene_New");
    ASSERT_TRUE(player.Sees("Countdown"));
    // The server's clock goes on while the game's own time stands still, as on a computer that
    // sleeps. The clock has to move before the pause ends, because the game asks for the time when
    // it wakes. The last wait leaves room for the answer and the next look at the countdown.
    const auto sleep = [this](std::chrono::minutes time) {
        player.Server().Clock().Advance(time);
        Engine::SetPaused(true);
        Engine::SetPaused(false);
        player.Seconds(1.2f);
    };
    // The wait began at 03:00. Five minutes after 03:50 it is 03:55, and the button stays locked.
    // Ten minutes later it is 04:05, and the wait is over.
    sleep(std::chrono::minutes(5));
    EXPECT_FALSE(player.Find("AdsGachaBtn").Get<Button>()->interactable);
    sleep(std::chrono::minutes(10));
    EXPECT_FALSE(player.Sees("Countdown"));
    EXPECT_TRUE(player.Find("AdsGachaBtn").Get<Button>()->interactable);
}

TEST_F(GachaTest, WhatTheServerRefusesWaitsForTheNextDay) {
    auto& videos = Scenes::Root().AddChild("Videos").Add<RewardVideoHandler>();
    // The server counts three videos, which is all it grants in a day. The game's own count is
    // then set back to 0, so it offers a video that the server will refuse.
    for (int i = 0; i < 3; ++i) {
        videos.PHP_SetRewardVideoInfoCor(RewardVideoType::Gacha, 0);
        player.Frames(2);
    }
    SetDailyGachaCount(0);
    GoTo("GachaScene_New");
    player.Tap("AdsGachaBtn");
    player.Seconds(0.5f);
    EXPECT_TRUE(player.Sees("Countdown"));
    // The refusal has to take away the cover that blocks touches, and only the button itself stays
    // locked.
    EXPECT_FALSE(player.Sees("AvoidToTouch"));
    EXPECT_FALSE(player.Find("AdsGachaBtn").Get<Button>()->interactable);
}

TEST_F(GachaTest, ANewDayBringsNewVideosWhileThePlayerWaits) {
    // The new day begins at 16:00 on this clock, three seconds from here.
    player.Server().Clock().Stop(*Dates::Read("2030-03-08 15:59:57"));
    SetDailyGachaCount(3);
    GoTo("GachaScene_New");
    EXPECT_TRUE(player.Sees("Countdown"));
    // The stopped clock is moved by hand by the same four seconds that the game lives through, so
    // both pass the change of day.
    player.Server().Clock().Advance(std::chrono::seconds(4));
    player.Seconds(4);
    player.Tap("AdsGachaBtn");
    player.WaitForScene("OneDiamondGachaResultScene");
    // The count starts again with the new day: this is its first video and not a fourth.
    EXPECT_EQ(GetDailyGachaCount(), 1);
}
