#include <gtest/gtest.h>

#include "play/NewPlayer.h"
#include "stages/MainBattleHandler.h"

TEST(MainBattle, ANewPlayerWinsTheFirstStage) {
    Player player("Showroom");
    NewPlayer::Prepare(player);
    Scenes::Load("GameScene_MainBattle");
    player.WaitForScene("GameScene_MainBattle");
    player.Seconds(1);
    player.Picture("battle-edit");
    player.Tap("Start");
    MainBattleHandler& battle = *MainBattleHandler::Instance();
    for (int i = 0; i < 120 && !battle.IsWin && !battle.IsLose; i++) {
        player.Seconds(1);
        player.Picture(fmt::format("battle-{:03}", i));
    }
    EXPECT_TRUE(battle.IsWin);
    player.Seconds(2);
    player.Picture("battle-end");
}
