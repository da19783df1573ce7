#include <gtest/gtest.h>

#include "core/DataStorageHandler.h"
#include "play/NewPlayer.h"
#include "stages/MainBattleHandler.h"

TEST(MainBattleTest, ANewPlayerWinsTheFirstStageAndIsHomeAgain) {
    Player player("Showroom");
    NewPlayer::Prepare(player);
    Scenes::Load("MainScene");
    player.WaitForScene("MainScene");
    player.Tap("MainBattle");
    player.WaitForScene("GameScene_MainBattle");
    player.Seconds(1);
    player.Picture("battle-arranging");

    player.Tap("Start");
    player.Seconds(5);
    player.Picture("battle-begins");
    player.Tap("Speed");
    player.Tap("Pause");
    player.Picture("battle-paused");
    player.Tap("Continue");
    player.WaitForShown("EndPanel");
    player.Seconds(0.5f);
    player.Picture("battle-won");
    EXPECT_TRUE(MainBattleHandler::Instance()->IsWin);
    player.WaitForScene("MainScene");
}
