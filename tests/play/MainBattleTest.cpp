#include "stages/MainBattleHandler.h"

#include <gtest/gtest.h>

#include "play/NewPlayer.h"

namespace {

/// Until the battle is decided, with a picture twice a second.
void Watch(Player& player, const std::string& name, int halfSeconds) {
    MainBattleHandler& battle = *MainBattleHandler::Instance();
    for (int i = 0; i < halfSeconds && !battle.IsWin && !battle.IsLose; i++) {
        player.Seconds(0.5f);
        player.Picture(fmt::format("{}/{:03}", name, i));
    }
}

}  // namespace

TEST(MainBattle, ANewPlayerWinsTheFirstStage) {
    Player player("Showroom");
    NewPlayer::Prepare(player);
    Scenes::Load("GameScene_MainBattle");
    player.WaitForScene("GameScene_MainBattle");
    player.Seconds(1);
    player.Picture("battle-edit");
    player.Tap("Start");
    Watch(player, "strip", 240);
    EXPECT_TRUE(MainBattleHandler::Instance()->IsWin);
    player.Seconds(2);
    player.Picture("battle-end");
}

TEST(MainBattle, Big) {
    Player player("Showroom");
    NewPlayer::Prepare(player);
    DataStorageHandler::SetItemDictionary({{200, 1}, {201, 1}});
    const int kinds[] = {27, 11, 50, 45, 37, 20, 22, 34, 6, 12, 41, 38, 17, 9, 30};
    std::string layouts[3];
    for (int i = 0; i < 15; i++) {
        MonsterItem monster = *DataStorageHandler::GetMonsterItem(1);
        monster.BagIndex = 10 + i;
        monster.MonsterNo = kinds[i];
        monster.Level = 14;
        DataStorageHandler::SetMonsterItem(monster, true);
        layouts[i / 5] += fmt::format("{}{},{}", i % 5 ? ";" : "", kinds[i], 10 + i);
    }
    for (int floor = 0; floor < 3; floor++) {
        DataStorageHandler::SetMainBattleModeRoomMonsterInfo(floor, layouts[floor]);
        DataStorageHandler::SetMainBattleModeRoomStandBasePositionInfo(floor,
                                                                       DataStorageHandler::DefaultStandBasePositions(floor));
    }
    DataStorageHandler::SetIdleModeRoomID(1, 4);
    DataStorageHandler::SetIdleModeRoomID(2, 5);
    DataStorageHandler::SetBossBattleStageNo(std::atoi(getenv("STAGE") ? getenv("STAGE") : "20"));
    Scenes::Load("GameScene_MainBattle");
    player.WaitForScene("GameScene_MainBattle");
    player.Seconds(1);
    player.Picture("big-edit");
    player.Tap("Start");
    Watch(player, "big", 240);
    player.Seconds(2);
    player.Picture("big-end");
}
