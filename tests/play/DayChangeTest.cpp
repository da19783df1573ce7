/*
 * Moves a stopped clock over the end of the day and checks where the player ends up: at the title
 * from ordinary scenes, but not before a battle is left. Time on this clock passes only when a
 * test advances it, while the frames of the game run on.
 */
#include <gtest/gtest.h>

#include "core/DataStorageHandler.h"
#include "platform/Clock.h"
#include "play/NewPlayer.h"

using namespace DataStorageHandler;

namespace {

/// The day ends at 16:00 UTC while the player stays where he is.
class DayChangeTest : public testing::Test {
protected:
    DayChangeTest() {
        NewPlayer::Prepare(player);
        SetHasUnlockBattleScene();
        NewPlayer::PlaceMonster();
    }
    void Pass() {
        clock.Advance(std::chrono::minutes(10));
        player.Seconds(3);
    }

    // Declared before the player, so the time stands still before the game starts and until it has
    // ended.
    Clock::Stopped clock{*Dates::Read("2030-03-08 15:55:00")};
    Player player{"Showroom", true};
};

}  // namespace

TEST_F(DayChangeTest, BringsEveryScenesPlayerToTheTitle) {
    for (const char* scene :
         {"MainScene", "BattleScene", "ShopScene", "GachaScene_New", "GameScene", "GameScene_MainBattle"}) {
        player.GoTo(scene);
        player.Seconds(1);
        EXPECT_EQ(Scenes::ActiveName(), scene) << "the day isn't over";
        Pass();
        EXPECT_EQ(Scenes::ActiveName(), "TitleScene") << "from " << scene;
        player.WaitForShown("Start");
        // From 16:05 this leads to 15:55 on the next day, so each scene starts five minutes before
        // the change. The restart logs in within the new day.
        clock.Advance(std::chrono::hours(24) - std::chrono::minutes(10));
        player.Restart();
        player.WaitForShown("Start");
    }
}

TEST_F(DayChangeTest, WaitsForTheEndOfABattle) {
    player.GoTo("GameScene_MainBattle");
    player.Seconds(1);
    player.Tap("Start");
    player.WaitForShown("Pause");
    Pass();
    EXPECT_EQ(Scenes::ActiveName(), "GameScene_MainBattle");
    player.Tap("Pause");
    player.Tap("LeaveBattle");
    player.Tap("SureExit");
    player.WaitForScene("TitleScene");
}
