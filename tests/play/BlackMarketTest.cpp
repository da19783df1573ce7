/*
 * Plays the exchange scene by taps and typed numbers and checks what a trade costs and brings. The
 * fixture fills the wallet with 250 of each gift item and 12 of each of four heroes before it
 * enters the scene, and the expected values are counted from these stocks. Buttons and fields are
 * found by their object names, so the tests depend on the names in the scene.
 */
#include <gtest/gtest.h>

#include <algorithm>

#include "core/DataStorageHandler.h"
#include "play/NewPlayer.h"
#include "screens/monsters/exchange/ExchangePopup.h"
#include "wallet/GetItemHandler.h"

using namespace DataStorageHandler;

namespace {

class BlackMarketTest : public testing::Test {
protected:
    BlackMarketTest() {
        NewPlayer::Prepare(player);
        SetHasTutorialOver();
        SetHasUnlockBattleScene();
        auto& gifts = Scenes::Root().AddChild("Gifts").Add<GetItemHandler>();
        for (const int item : {5001, 5002, 5005, 5022, 300, 301}) gifts.PHP_SetItem(item, 250);
        for (const int hero : {1, 2, 4, 7}) SetNewEnemyQuantity(hero, 12);
        player.Frames(2);
        player.GoTo("BlackMarketScene");
        player.Seconds(0.5f);
    }
    // The tap gives the field the focus before anything is typed, and Enter ends the input. The
    // frames let the window take the number over.
    void Choose(const char* field, const char* quantity) {
        player.Tap(field);
        player.Type(quantity);
        player.Press(Key::Enter);
        player.Frames(2);
    }

    Player player{"Showroom", true};
};

}  // namespace

TEST_F(BlackMarketTest, ManyShardsBuyOneOfABetterMonster) {
    player.Picture("market");
    player.Tap("Shards");
    player.Seconds(0.3f);
    player.Picture("market-shards");
    player.Tap("TwoStars");
    player.Seconds(0.6f);
    // 65 doesn't divide evenly: 60 shards buy two, the other five stay, and 190 of 250 are left.
    Choose("Number", "65");
    player.Picture("market-exchange");
    player.Tap("OtherTarget");
    player.Seconds(0.6f);
    player.Tap("Target");
    player.Picture("market-targets");
    player.Tap("ChooseTarget");
    player.Tap("Trade");
    player.Seconds(0.6f);
    player.Picture("market-sure");
    player.Tap("Deal");
    player.WaitForShown("GetItemPopup");
    player.Seconds(2);
    player.Picture("market-received");
    EXPECT_EQ(GetItemValue(5001), 250 - 60);
    EXPECT_EQ(GetItemValue(5007), 2);
}

TEST_F(BlackMarketTest, ItsShardsCallAFiveStarMonster) {
    const auto monsters = GetAllMonsterItems().size();
    player.Tap("FiveStars");
    player.Seconds(0.6f);
    // The whole stock is offered, but one monster takes 200 of it, so 50 shards remain.
    Choose("Number", "250");
    player.Picture("market-call");
    player.Tap("Trade");
    player.Seconds(0.6f);
    player.Tap("Deal");
    player.WaitForShown("GetItemPopup");
    EXPECT_EQ(GetItemValue(5022), 250 - 200);
    EXPECT_EQ(GetAllMonsterItems().size(), monsters + 1);
}

TEST_F(BlackMarketTest, TenHeroesBuyAStranger) {
    player.Tap("Heroes");
    player.Seconds(0.6f);
    const ExchangePopup& window = *Scenes::FindShown<ExchangePopup>().front();
    // Nine single taps stay below a whole unit. Holding the button goes on counting, and 1.3
    // seconds must complete one unit without reaching a second.
    for (int i = 0; i < 9; ++i) player.Tap("OneMore");
    EXPECT_EQ(window.Units(), 0);
    player.Hold("OneMore", 1.3f);
    player.Picture("market-heroes");
    EXPECT_EQ(window.Units(), 1);
}

TEST_F(BlackMarketTest, EveryVisitBeginsWithAllHeroes) {
    // Counts only the slots in view, whatever else is among the children.
    const auto listed = [this] {
        const auto slots = player.Find("Payments").FindBelow("Content")->Children();
        return std::ranges::count_if(slots, &SceneObject::IsShown);
    };
    // The second round is the real check: the first one leaves the window with a filter that shows
    // one hero, and the next visit must list all four again.
    for (int visit = 0; visit < 2; ++visit) {
        player.Tap("Heroes");
        player.Seconds(0.6f);
        EXPECT_EQ(listed(), 4);
        player.Tap("SpeedHeroes");
        EXPECT_EQ(listed(), 1);
        player.Tap("Close");
        player.Seconds(1);
    }
}
