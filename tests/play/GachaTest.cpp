#include <gtest/gtest.h>

#include "core/DataStorageHandler.h"
#include "core/GetItemHandler.h"
#include "play/NewPlayer.h"

using namespace DataStorageHandler;

namespace {

class GachaTest : public testing::Test {
protected:
    GachaTest() {
        NewPlayer::Prepare(player);
        SetHasTutorialOver();
        SetMaxBagNumCount(30);
    }

    void GoTo(const char* scene) {
        Scenes::Load(scene);
        player.WaitForScene(scene);
        player.Seconds(0.6f);
    }
    void Give(int item, int quantity) {
        Scenes::Root().AddChild("Gifts").Add<GetItemHandler>().PHP_SetItem(item, quantity);
        player.Frames(2);
    }

    Player player{"Showroom", true};
};

}  // namespace

TEST_F(GachaTest, ADrawShowsOneMonsterAndLeadsBack) {
    Give(27, 10);
    GoTo("GachaScene_New");
    player.Picture("gacha");
    const int tickets = GetItemValue(27);
    const auto owned = GetAllMonsterItems().size();
    player.Tap("OneGachaBtn");
    player.WaitForScene("OneDiamondGachaResultScene");
    for (const char* moment : {"gacha-opening-1", "gacha-opening-2", "gacha-opening-3", "gacha-opening-4"}) {
        player.Seconds(1.2f);
        player.Picture(moment);
    }
    player.Seconds(2.3f);
    player.Picture("gacha-monster");
    player.WaitForShown("Ok");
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
    player.Tap("Hurry");
    player.Seconds(0.4f);
    player.Picture("gacha-ten-hurry");
    player.WaitForShown("TapToGoOn");
    player.Tap("TapToGoOn");
    player.Seconds(0.3f);
    player.Tap("Skip");
    player.WaitForShown("Ok");
    player.Picture("gacha-ten-all");
    player.Tap("DrawnAvatar");
    player.Seconds(0.5f);
    player.Picture("gacha-ten-card");
    player.Tap("TapToGoOn");
    player.Seconds(0.6f);
    player.Tap("Ok");
    player.WaitForScene("GachaScene_New");
    EXPECT_EQ(GetAllMonsterItems().size(), 12u);
}
