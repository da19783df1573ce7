/*
 * Takes purchases from PurchaseStart through the dialog's answer to the moment when no order is
 * open any more. The dialog is met after a frame or so, while the outcome of a yes is read only
 * after Settle.
 */
#include "net/ServerSession.h"
#include "platform/services/ServiceCard.h"
#include "shop/services/InAppPurchaseController.h"
#include "shop/services/Products.h"
#include "wallet/CurrencyManager.h"

using namespace DataStorageHandler;

namespace {

class PurchaseTest : public ServerSession {
protected:
    PurchaseTest() { StartStore(); }

    void StartStore() {
        store = &NewObject().Add<InAppPurchaseController>();
        Settle();
    }
    static ServiceCard* Dialog() { return Scenes::Find<ServiceCard>(); }

    Ref<InAppPurchaseController> store;
};

}  // namespace

TEST_F(PurchaseTest, ThePassIsBoughtOnce) {
    store->PurchaseStart(Products::kPremiumPass);
    // Asked for while the first is under way, this one has to be dropped, so a single card is
    // shown.
    store->PurchaseStart(1);
    Frames(1);
    ASSERT_EQ(Scenes::FindShown<ServiceCard>().size(), 1u) << "one purchase at a time";
    Dialog()->Btn_Yes();
    Settle();
    EXPECT_TRUE(GetPremiumPass());
    EXPECT_EQ(GetPremiumPassLimitDate(), 30);
    EXPECT_TRUE(OpenOrders::All().empty());
}

TEST_F(PurchaseTest, AnotherTryFollowsWhatWasCancelledOrCantBeSold) {
    // Nothing is sold under 55, and the attempt must not keep the store busy for the next one.
    store->PurchaseStart(55);
    EXPECT_EQ(Dialog(), nullptr);
    store->PurchaseStart(Products::kPremiumPass);
    Frames(1);
    Dialog()->Btn_No();
    Frames(2);
    EXPECT_FALSE(GetPremiumPass());
    store->PurchaseStart(Products::kPremiumPass);
    Frames(1);
    EXPECT_NE(Dialog(), nullptr);
}

TEST_F(PurchaseTest, APaidOrderIsReportedUntilItIsAnswered) {
    // The fixture's store has to go first, so that the orders are found by a new one as it starts.
    store->Object().Destroy();
    Frames(1);
    OpenOrders::Add({Products::kPremiumPass, "order-1"});
    OpenOrders::Add({2, "order-2"});
    StartStore();
    EXPECT_TRUE(GetPremiumPass());
    EXPECT_GT(GetCurrencyDiamond(), 0);
    EXPECT_TRUE(OpenOrders::All().empty());
}
