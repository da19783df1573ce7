#include "core/CurrencyManager.h"
#include "core/GameProgressManager.h"
#include "core/GetItemHandler.h"
#include "core/LifeCalculateHandler.h"
#include "net/ServerSession.h"

using namespace DataStorageHandler;

class ServerTotalsTest : public ServerSession {};

TEST_F(ServerTotalsTest, CoinsChangeWithTheServersAnswer) {
    auto& manager = NewObject().Add<CurrencyManager>();
    Settle();
    const int coins = GetCurrencyCoin();
    ASSERT_GT(coins, 100) << "a new player has something to spend";

    int done = 0, refused = 0;
    manager.AddCoin(-100, 99, [&] { ++done; }, [&] { ++refused; });
    EXPECT_EQ(GetCurrencyCoin(), coins);
    Settle();
    EXPECT_EQ(GetCurrencyCoin(), coins - 100);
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
    EXPECT_EQ(life.local_life, LifeCalculateHandler::kFullLife);
    EXPECT_EQ(GetDruvanLevel(), 1);
    EXPECT_EQ(GetKingCostumeId(), 400);

    int calls = 0;
    life.PHP_UpdateLifeInfo(-5, 0, [&] { ++calls; });
    Settle();
    EXPECT_EQ(life.local_life, LifeCalculateHandler::kFullLife - 5);
    EXPECT_EQ(calls, 1);
}

TEST_F(ServerTotalsTest, ItemsAreCountedByTheServer) {
    auto& items = NewObject().Add<GetItemHandler>();
    items.GetItem(-1);
    Settle();
    EXPECT_GT(GetItemValue(601), 0);
    int done = 0, refused = 0;
    items.PHP_SetItem(800000, 1, [&] { ++done; });
    items.PHP_SetItem(24, -1000, {}, [&] { ++refused; });
    Settle();
    EXPECT_EQ(GetItemValue(800000), 1);
    EXPECT_EQ(done, 1);
    EXPECT_EQ(refused, 1);
}
