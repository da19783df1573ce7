#include "stages/MainBattleHandler.h"

#include <gtest/gtest.h>

#include "play/NewPlayer.h"

TEST(MainBattle, ANewPlayerWinsTheFirstStage) {
    Player player("Showroom");
    NewPlayer::Prepare(player);
    Scenes::Load("GameScene_MainBattle");
    player.WaitForScene("GameScene_MainBattle");
    player.Seconds(1);
    player.Picture("battle-edit");
    player.Tap("Start");
    MainBattleHandler& battle = *MainBattleHandler::Instance();
    for (int i = 0; i < 240 && !battle.IsWin && !battle.IsLose; i++) {
        player.Seconds(0.5f);
        player.Picture(fmt::format("strip/{:03}", i));
    }
    EXPECT_TRUE(battle.IsWin);
    player.Seconds(2);
    player.Picture("battle-end");
}
