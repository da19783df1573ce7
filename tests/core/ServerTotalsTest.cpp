/*
 * Lets the managers talk to the game's own server and checks that what they store is its answer. A
 * change is asked for first and stored when the reply arrives, so Settle stands between a request
 * and the checks on its result. A refusal calls the second callback and leaves the state alone.
 * Replies are stored even when the object that asked has been destroyed.
 */
#include "net/ServerSession.h"
#include "net/URLCommon.h"
#include "protocol/ItemNumbers.h"
#include "protocol/Lives.h"
#include "screens/stages/results/StageResultHandler.h"
#include "wallet/CurrencyManager.h"
#include "wallet/GameProgressManager.h"
#include "wallet/GetItemHandler.h"
#include "wallet/LifeCalculateHandler.h"

using namespace DataStorageHandler;

class ServerTotalsTest : public ServerSession {
protected:
    // Reports a win without reading the reply: the server knows of the rewards, the device
    // doesn't. Tests use this to leave something on the server for a manager to fetch.
    void Win(const char* stage) {
        ServerRequest(
            URLCommon::URL_GetStageResult,
            {{"stage_type", "0"}, {"stage_no", stage}, {"clear_time", "30"}, {"hero_list", ""}, {"trap_list", ""}})
            .Send(NewObject().Add<Asker>());
        Settle();
    }
};

TEST_F(ServerTotalsTest, CoinsChangeWithTheServersAnswer) {
    auto& manager = NewObject().Add<CurrencyManager>();
    // Adding the manager brings the player's totals from the server; coins may be read after that.
    Settle();
    const int coins = GetCurrencyCoin();
    ASSERT_GT(coins, 100) << "a new player has something to spend";

    int done = 0, refused = 0;
    manager.AddCoin(-100, 99, [&] { ++done; }, [&] { ++refused; });
    // Nothing is taken in advance, so a refusal has nothing to give back.
    EXPECT_EQ(GetCurrencyCoin(), coins);
    Settle();
    EXPECT_EQ(GetCurrencyCoin(), coins - 100);
    // Asks for the whole first amount, of which 100 are already spent, so it is 100 more than the
    // player has.
    manager.AddCoin(-coins, 99, [&] { ++done; }, [&] { ++refused; });
    Settle();
    EXPECT_EQ(GetCurrencyCoin(), coins - 100) << "nobody can pay more than he has";
    EXPECT_EQ(done, 1);
    EXPECT_EQ(refused, 1);
}

TEST_F(ServerTotalsTest, LivesAndHeaderComeFromTheServer) {
    auto& life = NewObject().Add<LifeCalculateHandler>();
    NewObject().Add<GameProgressManager>();
    Settle();
    EXPECT_FALSE(life.life_counting);
    EXPECT_EQ(life.local_life, Lives::kFull);
    EXPECT_EQ(GetDruvanLevel(), 1);
    EXPECT_EQ(GetKingCostumeId(), 400);

    int calls = 0;
    // Five lives are spent; the callback must come once, with the new number already stored.
    life.PHP_UpdateLifeInfo(-5, 0, [&] { ++calls; });
    Settle();
    EXPECT_EQ(life.local_life, Lives::kFull - 5);
    EXPECT_EQ(calls, 1);
}

TEST_F(ServerTotalsTest, ItemsAreCountedByTheServer) {
    auto& items = NewObject().Add<GetItemHandler>();
    // With -1 it asks for the player's items without changing one, which shows in the starting
    // stock of 601.
    items.GetItem(-1);
    Settle();
    EXPECT_GT(GetItemValue(601), 0);
    int done = 0, refused = 0;
    items.PHP_SetItem(800000, 1, [&] { ++done; });
    // Sent before the first request is answered. Each must reach its own callback, and the refusal
    // must not undo the item that was granted.
    items.PHP_SetItem(24, -1000, {}, [&] { ++refused; });
    Settle();
    EXPECT_EQ(GetItemValue(800000), 1);
    EXPECT_EQ(done, 1);
    EXPECT_EQ(refused, 1);
}

TEST_F(ServerTotalsTest, WhatWasPaidOrWonIsKnownAfterTheSceneWasLeft) {
    auto& currencies = NewObject().Add<CurrencyManager>();
    Settle();
    const int coins = GetCurrencyCoin(), diamonds = GetCurrencyDiamond();
    currencies.AddCoin(-100, 99);
    // The object is gone before the reply arrives, so storing the total can't depend on the
    // manager being alive.
    currencies.Object().Destroy();
    Settle();
    EXPECT_EQ(GetCurrencyCoin(), coins - 100);

    auto& life = NewObject().Add<LifeCalculateHandler>();
    // Fifteen lives for diamonds, 150 in all or 10 apiece. They may go beyond the full number.
    life.PHP_UpdateLifeInfo(15, 1);
    life.Object().Destroy();
    Settle();
    EXPECT_EQ(GetCurrencyDiamond(), diamonds - 150);
    EXPECT_EQ(GetLifeTimerLifes(), Lives::kFull + 15);

    auto& results = NewObject().Add<StageResultHandler>();
    results.PHP_GetStageResult(StageType::BOSS_BATTLE, 1, 30, {}, "");
    results.Object().Destroy();
    Settle();
    EXPECT_GT(GetCurrencyCoin(), coins - 100);
    // This win is known to the server alone, so level 2 can come from nothing but the reply to the
    // request below.
    Win("2");
    auto& progress = NewObject().Add<GameProgressManager>();
    progress.PHP_GetKingLevelupInfo();
    progress.Object().Destroy();
    Settle();
    EXPECT_EQ(GetDruvanLevel(), 2);
}

TEST_F(ServerTotalsTest, ARefusedChangeLeavesTheLivesKnown) {
    auto& life = NewObject().Add<LifeCalculateHandler>();
    Settle();
    int refused = 0;
    // The 2 asks to pay with a potion. No success callback is given; the refusal must be reported
    // by itself.
    life.PHP_UpdateLifeInfo(10, 2, {}, [&] { ++refused; });
    Settle();
    EXPECT_EQ(refused, 1) << "the player has no potion";
    EXPECT_FALSE(life.life_counting);
    // The request must not leave the timer running or the ten lives added.
    EXPECT_EQ(life.local_life, Lives::kFull);
}

TEST_F(ServerTotalsTest, LivesThatWereWonWaitUntilTheyAreFetched) {
    Win("1");  // and the game was closed before it asked for the lives
    NewObject().Add<GetItemHandler>().GetItem(-1);
    Settle();
    // The lives lie on the server as an item until they are fetched. Without this assertion the 0
    // at the end would prove nothing.
    ASSERT_EQ(GetItemValue(ItemNumbers::kLives), 5);
    const auto& life = NewObject().Add<LifeCalculateHandler>();
    // Adding the handler is enough: it fetches the five waiting lives, adds them beyond the full
    // number and uses up the item.
    Settle();
    EXPECT_EQ(life.local_life, Lives::kFull + 5);
    EXPECT_EQ(GetItemValue(ItemNumbers::kLives), 0);
}
