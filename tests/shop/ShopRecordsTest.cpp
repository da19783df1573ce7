/*
 * Builds offers and packs from lines of text as the shop receives them and checks the fields,
 * names and prices that come out. Bad or missing fields and empty lists are part of it. The
 * language outlives a test, so the fixture sets it back to English after each one.
 */
#include "core/DataStorageHandler.h"
#include "platform/TestStage.h"
#include "platform/text/Terms.h"
#include "protocol/MonsterPens.h"
#include "screens/shop/cards/LimitPurchaseSlot.h"
#include "screens/shop/cards/OfferTexts.h"
#include "shop/ShopHandler.h"

namespace {

struct ShopRecords : TestStage {
    ~ShopRecords() override { Terms::SetLanguage("en"); }
};

TEST_F(ShopRecords, AreReadFromTheirFields) {
    const ShopInfo offer("Item,13,Stone,10,1,600,x,12.5,more");
    EXPECT_EQ(offer.CategoryID, CategoryType::Item);
    EXPECT_EQ(offer.ItemName, "Stone");
    EXPECT_EQ(offer.Price, 600);
    // The field of the limit holds "x", which is no number and is read as 0. The surplus ninth
    // field does no harm.
    EXPECT_EQ(offer.BuyLimit, 0);
    EXPECT_EQ(offer.Offrate, 12.5f);
    // With too few fields the whole record stays empty, even the 13 that is there.
    EXPECT_EQ(ShopInfo("2,13,Stone").ItemID, 0);

    const std::string pack = "11,9,Big/限時,5012,100,13,5,0,0,0,0,0,0,3,290,1,50,2025-03-31 20:00:00,a.svg";
    EXPECT_EQ(ShopLimitInfo(pack).PurchaseID, 0) << "one field is missing";
    const ShopLimitInfo full(pack + ",101");
    EXPECT_EQ(full.Items[1].ItemQuantity, 5);
    EXPECT_EQ(full.SubCatrgoryID, 101);
    EXPECT_EQ(PackTexts::Name(full), "Big");
}

TEST_F(ShopRecords, AnEmptyListChangesNothing) {
    std::vector<ShopInfo> list(2);
    ShopRules::SetNewShopList("", list);
    EXPECT_EQ(list.size(), 2U);
    ShopRules::SetNewShopList("2,13,Stone,10,1,600,1,0", list);
    EXPECT_EQ(list.size(), 1U);
}

TEST_F(ShopRecords, PacksAreNamedAfterTheirStage) {
    ShopLimitInfo pack;
    pack.PurchaseID = pack.SubCatrgoryID = 9;
    EXPECT_EQ(PackTexts::Name(pack), "Stage 20 Pack");
    // The text is shown eight hours later, which here leads into the next day and month.
    EXPECT_EQ(PackTexts::EndTime("2025-03-31 20:00"), "Until 4/1, 04:00");
    EXPECT_EQ(PackTexts::EndTime("soon"), "");
}

TEST_F(ShopRecords, PensMakeRoom) {
    EXPECT_EQ(MonsterPens::RoomOf(111, 3), 30);
    EXPECT_EQ(MonsterPens::RoomOf(102, 3), 10);
    EXPECT_EQ(MonsterPens::RoomOf(13, 3), 0);
}

TEST_F(ShopRecords, OffersSayWhatTheyCost) {
    // These two differ only in the limit, 3 against 2, and only the second shows a sprite.
    EXPECT_EQ(OfferTexts::Price(ShopInfo("5,1,Coins,1500,4,0,3,0")), "Free");
    EXPECT_EQ(OfferTexts::Price(ShopInfo("5,1,Coins,1500,4,0,2,0")), "<sprite=0>Free");
    EXPECT_EQ(OfferTexts::Price(ShopInfo("5,1,Coins,1500,2,50,2,0")), "50<sprite=3>");
    EXPECT_EQ(OfferTexts::Title(ShopInfo("2,13,Stone,1,1,600,1,0")), "Stone");
    EXPECT_EQ(OfferTexts::Description(ShopInfo("10,99,Diamonds,50,4,0,3,0")), "You receive 50 Diamonds.");
    Terms::SetLanguage("zh-TW");
    EXPECT_EQ(OfferTexts::Description(ShopInfo("3,2,Hero,1,1,600,1,0")), "一名「速」屬性的勇者，是誰就看運氣了。");
}

}  // namespace
