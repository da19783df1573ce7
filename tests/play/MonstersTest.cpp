#include <gtest/gtest.h>

#include "core/CurrencyManager.h"
#include "core/DataStorageHandler.h"
#include "core/GetItemHandler.h"
#include "play/NewPlayer.h"
#include "rooms/DefaultLayouts.h"

using namespace DataStorageHandler;

namespace {

/// The player's first monster, with everything that it needs to grow.
class MonstersTest : public testing::Test {
protected:
    MonstersTest() {
        NewPlayer::Prepare(player);
        RoomPathingHelper::ResetRoomMonsterInfo();
        RoomPathingHelper::ResetRoomMonsterPosInfo();
        SetHasTutorialOver();
        auto& gifts = Scenes::Root().AddChild("Gifts").Add<GetItemHandler>();
        for (const int item : {13, 14, 15, 16, 17, 300, 305, 5000 + First()->MonsterNo}) gifts.PHP_SetItem(item, 500);
        Scenes::Root().AddChild("Coins").Add<CurrencyManager>().AddCoin(100'000, 99);
        player.Frames(2);
        Scenes::Load("MonsterInfoScene");
        player.WaitForScene("MonsterInfoScene");
    }

    static std::shared_ptr<MonsterItem> First() { return GetMonsterItem(1); }

    Player player{"Showroom", true};
};

}  // namespace

TEST_F(MonstersTest, AMonsterGrowsToItsLimitAndBeyond) {
    player.Seconds(1);
    player.Picture("monsters");
    player.Tap("MonsterCard");
    player.Seconds(0.6f);
    player.Picture("monster-details");
    player.Tap("Grow");
    player.Seconds(0.6f);
    player.Picture("monster-growth");
    player.Drag("Bar", {300, 0});
    player.Picture("monster-growth-chosen");
    player.Tap("Raise");
    player.Seconds(0.4f);
    player.Picture("monster-growth-done");
    EXPECT_GT(First()->Level, 5);
}
