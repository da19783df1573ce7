#include <gtest/gtest.h>

#include "core/DataStorageHandler.h"
#include "grid/IdleModeSpawnEnemyHandler.h"
#include "play/NewPlayer.h"
#include "rooms/RoomManager.h"

TEST(HomeDungeonPlay, HeroesComeByThemselves) {
    Player player("Showroom");
    NewPlayer::Prepare(player);
    DataStorageHandler::SetItemDictionary({{200, 1}, {4, 3}, {5, 1}, {6, 2}, {601, 1}, {605, 1}});
    DataStorageHandler::SetIdleModeInfoList({{1, {{2, 1}, {4, 1}}, 3}});
    DataStorageHandler::SetIdleLevel(1);
    DataStorageHandler::SetHasUnlockTrap();
    Scenes::Load("GameScene");
    player.WaitForScene("GameScene");
    player.Seconds(1);
    player.TapAt({0, 90});
    player.Seconds(1);
    player.Picture("home-bag");
    for (int i = 1; i <= 2; i++) {
        player.Tap(fmt::format("Monster{}", i));
        player.Seconds(1);
    }
    player.Tap("CloseBag");
    player.Seconds(1);
    player.Picture("home-arranging");
    player.Tap("Rooms");
    player.Seconds(1);
    player.Picture("home-rooms-1");
    player.Tap("Floor2");
    player.Seconds(1);
    player.Picture("home-rooms-2");
    player.Tap("Type1");
    player.Seconds(1);
    player.Picture("home-rooms-3");
    player.Tap("NextPage");
    player.Seconds(1);
    player.Picture("home-rooms-4");
    player.Tap("Type4");
    player.Seconds(1);
    player.Picture("home-rooms-5");
    player.Tap("Yes");
    player.Seconds(1);
    player.Picture("home-rooms-6");
    player.Tap("SaveRooms");
    player.Seconds(1);
    player.Picture("home-rooms-7");
    player.Tap("OpenTraps");
    player.Seconds(1);
    player.Picture("home-traps");
    player.Tap("CloseTraps");
    player.Seconds(1);
    player.Tap("Start");
    for (int i = 1; i <= 12; i++) {
        player.Seconds(4);
        player.Picture(fmt::format("home-fight-{}", i));
    }
}
