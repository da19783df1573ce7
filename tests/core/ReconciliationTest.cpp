/*
 * Checks how the server's totals replace what the device has stored. The ServerDataCheck functions
 * get the changes and the totals as texts; the total decides, not the sum of old value and change.
 * Both texts are read through before anything is written, so a fault leaves the state as it was.
 */
#include <gmock/gmock.h>

#include "core/GameTest.h"
#include "core/state/Reconciliation.h"
#include "wallet/CurrencyManager.h"

using namespace DataStorageHandler;

class ReconciliationTest : public GameTest {};

TEST_F(ReconciliationTest, TheServersTotalsAreStoredWithAndWithoutAManager) {
    SetCurrencyCoin(100);
    // 100 + 50 would be 150, but the total says 140 and wins. The totals have a field in front of
    // coins and diamonds that the changes lack.
    ServerDataCheck_SetCurrency("50;0", "0;140;7", true);
    EXPECT_EQ(GetCurrencyCoin(), 140);
    EXPECT_EQ(GetCurrencyDiamond(), 7);

    auto& manager = NewObject().Add<CurrencyManager>();
    std::vector<int> shown;
    manager.CoinChanged.Subscribe(manager,
                                  [&](const CurrencyChangedEventArgs& args) { shown.push_back(args.Currency); });
    ServerDataCheck_SetCurrency("50;0", "0;190;7", true);
    // With a manager there, the total is announced in a single step, not counted up.
    EXPECT_EQ(shown, std::vector{190});

    // A total or a change too few, then something unreadable in either. In the last pair the coin
    // total of 1 could be read and still must not be stored.
    for (const auto& [changes, totals] :
         {std::pair{"50;0", "0;1"}, {"50", "0;1;2"}, {"x;0", "0;1;2"}, {"1;0", "0;1;x"}}) {
        ServerDataCheck_SetCurrency(changes, totals, true);
        EXPECT_EQ(GetCurrencyCoin(), 190) << changes << " and " << totals;
    }
}

TEST_F(ReconciliationTest, ItemsAndNewFeatures) {
    SetItemDictionary({{24, 2}, {900002, 1}});
    // The lone 9 at the end of the changes has no quantity and is passed over. 900003 is new and
    // marks place 2 for its animation; 900002 was owned before and marks nothing.
    ServerDataCheck_SetItemQuantity("24,1;900003,1;900002,1;9", "24,3;25,7;900003,1;900002,2", true);
    EXPECT_EQ(GetItemDictionary(), (ItemDictionary{{24, 3}, {900002, 2}, {900003, 1}}))
        << "25 was not among the changes";
    UnlockAnimations expected{};
    expected[2] = true;
    EXPECT_EQ(GetPlayTutorialAnimation(), expected);

    // 25 has an unreadable change, so the valid 9 for item 24 isn't taken either.
    ServerDataCheck_SetItemQuantity("24,1;25,x", "24,9;25,1", true);
    EXPECT_EQ(GetItemValue(24), 3) << "one fault, no change";
}

TEST_F(ReconciliationTest, AnItemAndAStarRewardMayHaveTheSameNumber) {
    SetItemDictionary({{5, 10}});
    // Entries are kind, number and quantity: kind 1 is an item, kind 2 a star reward. Matching by
    // number alone would mix up the two fives.
    ServerDataCheck_SetRewardItemQuantity("1,5,1;2,5,1", "1,5,11;2,5,3", true);
    EXPECT_EQ(GetItemValue(5), 11);
    EXPECT_EQ(GetMissionRewardStar(5), 3);
    ServerDataCheck_SetRewardItemQuantity("2,5,1", "0,5,4", true);
    EXPECT_EQ(GetMissionRewardStar(5), 4) << "by number alone when no kind fits";
}

TEST_F(ReconciliationTest, Experience) {
    SetDruvanExp(10);
    ServerDataCheck_SetExp("5", "16");
    EXPECT_EQ(GetDruvanExp(), 16);
    // An empty total must not be read as 0, which would wipe out the experience.
    ServerDataCheck_SetExp("5", "");
    EXPECT_EQ(GetDruvanExp(), 16);
}
