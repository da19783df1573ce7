/*
 * Buys in the shop with coins, diamonds, videos and store purchases, and checks that each is paid
 * and delivered exactly once. The fixture fills the purse, creates the handlers that the tests
 * later reach through Instance(), and opens the page. A purchase runs from a card to the offer's
 * window, to "Buy", and then to a message or a popup with the goods, which has to be closed before
 * the next tap. GoBetween and a stopped server clock provide the refusals that a willing server
 * would not give. Amounts are compared with those read just before the purchase.
 */
#include <gtest/gtest.h>

#include "core/DataStorageHandler.h"
#include "net/URLCommon.h"
#include "platform/draw/Text.h"
#include "platform/ui/Button.h"
#include "platform/ui/ScrollView.h"
#include "play/GoBetween.h"
#include "play/NewPlayer.h"
#include "screens/monsters/bag/ItemInfoPopup.h"
#include "server/ServerClock.h"
#include "wallet/CurrencyManager.h"
#include "wallet/GetItemHandler.h"

using namespace DataStorageHandler;

namespace {

class ShopTest : public testing::Test {
protected:
    // The money and the items get two frames to arrive before the shop is loaded. The bag limit of
    // 50 is what the tests of the bag space count from.
    ShopTest() {
        NewPlayer::Prepare(player);
        SetHasTutorialOver();
        SetMaxBagNumCount(50);
        auto& currencies = Scenes::Root().AddChild("Currencies").Add<CurrencyManager>();
        currencies.AddCoin(10'000, 99);
        currencies.AddDiamond(1000, 99);
        Scenes::Root().AddChild("Items").Add<GetItemHandler>().GetItem(-1);
        player.Frames(2);
        Scenes::Load("ShopScene");
        player.WaitForShown("ShopItem_Item");
        player.Frames(30);
    }

    /// The first offer of an area.
    void OpenFirst(const std::string& area) {
        // Cards are named alike in all areas, so the path through the area is what picks the right
        // one.
        player.Tap("Canvas/Normal/Content/" + area + "/Cards/ShopCard");
        player.Seconds(0.5f);
    }

    Player player{"Showroom", true};
};

}  // namespace

TEST_F(ShopTest, LeadsThroughBothPages) {
    player.Picture("shop");
    player.Tap("SpecialTab");
    player.Seconds(1);
    player.Picture("shop-special");
}

TEST_F(ShopTest, ThePlusButtonsMoveThePage) {
    player.Tap("SpecialTab");
    // A Ref can be asked later whether its object still exists, and so it tells a page that moved
    // from a shop that was loaded again.
    const Ref<SceneObject> page = &player.Find("Canvas/Special");
    player.Tap("Canvas/Header/Diamonds/Plus");
    player.Seconds(0.5f);
    EXPECT_TRUE(page) << "the shop isn't opened anew";
    EXPECT_GT(player.Find("Canvas/Normal").Get<ScrollView>()->Offset().y, 0);
}

TEST_F(ShopTest, AButtonLeadsToEachKindOfGoods) {
    const SceneObject& page = player.Find("Canvas/Normal");
    for (const auto& [button, goods] : {std::pair{"ToDiamonds", "ShopItem_Diamond/Title"},
                                        {"ToTraps", "ShopItem_Trap/Title"},
                                        {"ToCoins", "ShopItem_Coin/Title"},
                                        {"ToGoods", "ShopItem_Item/Title"},
                                        {"ToPens", "ShopItem_BagSpace/Title"},
                                        {"ToHeroes", "ShopItem_Enemy/Title"},
                                        {"ToCircle", "ShopItem_Gacha/GoSummon"}}) {
        player.Drag("Canvas/Normal", {0, 400}, 0.1f);  // the page still moves when the button is tapped
        player.Tap(button);
        player.Seconds(1);
        const Vec2 place = player.Find("Canvas/Normal/Content/" + std::string(goods)).WorldPosition();
        // The title's place is taken from the world into the page's own coordinates, because Box()
        // is measured there. A title that was scrolled out of view falls outside it.
        EXPECT_TRUE(page.Box().Contains(page.World().Inverse() * place)) << button;
    }
    player.Tap("SpecialTab");
    EXPECT_FALSE(player.Sees("ToTraps")) << "the other page has no such areas";
}

TEST_F(ShopTest, SellsForCoinsAndDiamonds) {
    const int coins = GetCurrencyCoin(), stones = GetItemValue(13);
    OpenFirst("ShopItem_Item");
    player.Picture("shop-item");
    player.Tap("Buy");
    player.WaitForShown("TapToClose");
    player.Picture("shop-bought");
    EXPECT_EQ(GetItemValue(13), stones + 10);
    EXPECT_EQ(GetCurrencyCoin(), coins - 600);
    // The popup lies over the shop, so it must be closed before the next card can be tapped.
    player.Tap("scene-services/PopUpCanvas/GetItemPopup/List");
    player.Seconds(1);

    OpenFirst("ShopItem_BagSpace");
    const ScrollView& page = *player.Find("Canvas/Normal").Get<ScrollView>();
    // Remembered because the purchase changes the cards, and that must not throw the page back to
    // its top.
    const float place = page.Offset().y;
    player.Tap("Buy");
    player.WaitForShown("Ok");
    // One purchase adds ten places to the fixture's 50.
    EXPECT_EQ(GetMaxBagNumCount(), 60);
    EXPECT_NEAR(page.Offset().y, place, 1) << "the page stays where it was";
    player.Tap("Ok");
    player.Seconds(1);
    player.Picture("shop-sold-out");

    OpenFirst("ShopItem_Enemy");
    player.Picture("shop-hero");
    player.Tap("Buy");
    player.WaitForShown("TapToClose");
    player.Picture("shop-hero-bought");
}

TEST_F(ShopTest, ADoubleTapOnAnOfferBuysNothing) {
    constexpr float kBuy = -320;  // there an offer's window has its button
    const SceneObject& offer = player.Find("Canvas/Normal/Content/ShopItem_Item/Cards").Child(2);
    // Scrolls the third offer to the height of the "Buy" button in the window that it opens. An
    // offer at -900 needs an offset of -320 + 900 = 580. The second tap then falls where that
    // button appears, which is the case to be tested.
    player.Find("Canvas/Normal").Get<ScrollView>()->SetOffset({0, kBuy - offer.WorldPosition().y});
    player.Frames(2);
    const int coins = GetCurrencyCoin();
    for (int tap = 0; tap < 2; ++tap) player.TapAt(offer.WorldPosition());
    player.Seconds(1);
    // The window stands open, so the first tap did count and the second one was ignored.
    EXPECT_TRUE(player.Sees("Buy"));
    EXPECT_EQ(GetCurrencyCoin(), coins);
}

TEST_F(ShopTest, TheFirstVideoOfTheDayIsAGift) {
    const int coins = GetCurrencyCoin();
    OpenFirst("ShopItem_Coin");
    player.Tap("Buy");
    player.WaitForShown("TapToClose");
    player.Tap("scene-services/PopUpCanvas/GetItemPopup/List");
    player.Seconds(3);
    player.Picture("shop-coins");
    EXPECT_EQ(GetCurrencyCoin(), coins + 1100);
    // The gift counts as one of the day's videos, so the next one has to be watched.
    EXPECT_EQ(GetDailyFreeCoinCount(), 1);
}

TEST_F(ShopTest, ADraughtIsDrunkOnce) {
    constexpr int kDraught = 1;
    GetItemHandler::Instance()->PHP_SetItem(kDraught, 2);
    player.Frames(2);
    const int draughts = GetItemValue(kDraught), lives = GetLifeTimerLifes();
    ItemInfoPopup::Open(kDraught);
    player.Seconds(0.5f);
    player.TapTwice("Use");
    player.Seconds(1);
    EXPECT_FALSE(player.Sees("ItemName"));
    EXPECT_EQ(GetItemValue(kDraught), draughts - 1);
    // Ten lives for one draught; a second gulp would have made it twenty and used up the other
    // draught.
    EXPECT_EQ(GetLifeTimerLifes(), lives + 10);
}

TEST_F(ShopTest, NobodyBuysWithoutMoney) {
    // One coin less than the offer's price of 600.
    SetCurrencyCoin(599);
    OpenFirst("ShopItem_Item");
    player.Tap("Buy");
    player.WaitForShown("Ok");
    player.Picture("shop-no-coins");
    // The stones a new player begins with; a sale would have made them 30.
    EXPECT_EQ(GetItemValue(13), 20);
    player.Seconds(0.5f);
    player.TapAt({0, 1000});
    player.Seconds(1);
    EXPECT_FALSE(player.Sees("Ok")) << "a tap beside the message closes it";
}

TEST_F(ShopTest, ARefusedPurchaseIsNoSilentOne) {
    // On another device of the same player.
    ServerRequest(URLCommon::URL_BuyItem, {{"item_id", "100"}, {"changed_quantity", "1"}})
        .Send(*CurrencyManager::Instance());
    player.Frames(2);
    OpenFirst("ShopItem_BagSpace");
    player.Tap("Buy");
    player.WaitForShown("Ok");
    player.Picture("shop-refused");
    EXPECT_EQ(GetMaxBagNumCount(), 50);
    // The message lies over the offer's window, so it is closed first.
    for (const char* button : {"Ok", "Close"}) {
        player.Tap(button);
        player.Seconds(1);
    }
    // Even the free first video is reported to the server, so a refusal there must bring a message
    // instead of the coins.
    const GoBetween liar(player.Server(), "set_reward_video_info", "0&no videos are left today&&");
    OpenFirst("ShopItem_Coin");
    player.Tap("Buy");
    player.WaitForShown("Ok");
}

TEST_F(ShopTest, APackIsSoldOnce) {
    player.Tap("SpecialTab");
    player.Seconds(1);
    // Looks the name up anew at each call, since the first place on the page goes to another pack
    // once this one is sold.
    const auto nameOfFirstPack = [this] { return player.Find("PackName").Get<Text>()->text; };
    EXPECT_EQ(nameOfFirstPack(), "Snack Pack");
    const int diamonds = GetCurrencyDiamond(), stones = GetItemValue(13);
    player.Tap("Buy");
    player.WaitForShown("PurchaseCard");
    player.Tap("PurchaseCard/Yes");
    player.WaitForShown("TapToClose");
    player.Tap("scene-services/PopUpCanvas/GetItemPopup/List");
    player.Seconds(3);
    EXPECT_EQ(GetCurrencyDiamond(), diamonds + 100);
    EXPECT_EQ(GetItemValue(13), stones + 50);
    EXPECT_EQ(nameOfFirstPack(), "Trapper's Pack");
}

TEST_F(ShopTest, DiamondsComeFromTheStore) {
    const int diamonds = GetCurrencyDiamond();
    OpenFirst("ShopItem_Diamond");
    player.Tap("Buy");
    player.WaitForShown("PurchaseCard");
    player.Seconds(0.5f);
    player.Picture("shop-store");
    player.Tap("PurchaseCard/Yes");
    player.WaitForShown("TapToClose");
    player.Picture("shop-diamonds");
    player.Tap("scene-services/PopUpCanvas/GetItemPopup/List");
    player.Seconds(3);
    EXPECT_EQ(GetCurrencyDiamond(), diamonds + 100);
}

TEST_F(ShopTest, APaidPurchaseThatTheServerRefusesIsToldAndComesLater) {
    // The store has taken the payment, but the server turns down the first report of it. Later
    // reports go through, although liar is still there after the restart.
    const GoBetween liar(player.Server(), "set_purchase_info", "0&not now&&");
    OpenFirst("ShopItem_Diamond");
    player.Tap("Buy");
    player.WaitForShown("PurchaseCard");
    player.Seconds(0.5f);
    player.Tap("PurchaseCard/Yes");
    player.WaitForShown("PopUp");
    player.Picture("shop-purchase-waits");
    // Read after the refusal, so the 100 diamonds below can come only from the report that is made
    // again after the restart.
    const int diamonds = GetCurrencyDiamond();
    player.Restart();
    player.WaitForShown("Start");
    Scenes::Load("ShopScene");
    player.WaitForShown("ShopItem_Item");
    EXPECT_EQ(GetCurrencyDiamond(), diamonds + 100);
}

TEST_F(ShopTest, WhoClosesAVideoEarlyMayTryAgain) {
    // The first one of the day is given without a video. It has to be used up before the
    // advertisement appears that can be closed early.
    OpenFirst("ShopItem_Coin");
    player.Tap("Buy");
    player.WaitForShown("TapToClose");
    player.Tap("scene-services/PopUpCanvas/GetItemPopup/List");
    player.Seconds(3);
    OpenFirst("ShopItem_Coin");
    player.Tap("Buy");
    player.WaitForShown("AdvertisementCard");
    player.Tap("AdvertisementCard/close-button");
    player.Seconds(2);
    // The offer's window is still open, and its button must work again although the video gave no
    // reward.
    player.Tap("Buy");
    player.WaitForShown("AdvertisementCard");
}

/// The day's offers have changed a moment ago.
TEST(ShopOffersTest, ARefusedOneGivesWayToTodays) {
    Player player{"Showroom", true};
    NewPlayer::Prepare(player);
    // Half a minute before 16:00. The two minutes added below make it 16:01:30, so the day's
    // offers change while the page still shows the old ones.
    player.Server().Clock().Stop(*Dates::Read("2030-03-08 15:59:30"));
    player.GoTo("ShopScene");
    player.WaitForShown("ShopItem_Item");
    player.Tap("SpecialTab");
    player.Seconds(0.5f);
    // Searches for the card at each call, because the refusal replaces the cards and a kept
    // pointer could outlive its own.
    const auto second = [&player] { return &player.Find("Canvas/Special/Content/ShopItem_Daily/Cards").Child(1); };
    const std::string yesterdays = second()->FindBelow("Name")->Get<Text>()->text;
    player.Server().Clock().Advance(std::chrono::minutes(2));
    second()->Get<Button>()->Click();
    player.Seconds(0.5f);
    // The packs on this page have a "Buy" of their own, so the button is looked for only inside
    // the window that holds the item's name.
    player.Find("ItemName").Parent()->FindBelow("Buy")->Get<Button>()->Click();
    player.WaitForShown("Ok");
    EXPECT_NE(second()->FindBelow("Name")->Get<Text>()->text, yesterdays);
}
