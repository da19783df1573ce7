/*
 * Checks what becomes of a fallen ruler: it is bought back, it stays dead for want of money, or
 * its time runs on across a jump of the clock. The fixture stores a dead time and a fight time,
 * and "Start" then begins the dungeon with them. The tests read the same stored times back to see
 * whether the ruler has returned.
 */
#include <gtest/gtest.h>

#include "core/DataStorageHandler.h"
#include "platform/Clock.h"
#include "play/NewPlayer.h"
#include "rooms/DefaultLayouts.h"
#include "screens/ruler/fall/DruvanDeadPopUpManager.h"
#include "wallet/CurrencyManager.h"

using namespace DataStorageHandler;

namespace {

/// The home dungeon while its ruler is dead.
class RulerFallTest : public testing::Test {
protected:
    RulerFallTest() {
        NewPlayer::Prepare(player);
        RoomPathingHelper::ResetRoomMonsterInfo();
        RoomPathingHelper::ResetRoomMonsterPosInfo();
        SetHasTutorialOver();
        player.GoTo("GameScene");
        player.Seconds(0.5f);
        SetIdleModeDruvanDeadTime(600);
        SetIdleModeFightTime(185);
        player.Tap("Start");
        player.Seconds(0.5f);
    }

    Player player{"Showroom", true};
};

}  // namespace

TEST_F(RulerFallTest, CoinsBringItBack) {
    player.Picture("ruler-fallen");
    player.Tap("ReturnNow");
    player.Seconds(0.5f);
    player.Tap("Return");
    player.WaitForShown("Ok");
    player.Tap("Ok");
    player.Seconds(1);
    player.Tap("ByCoins");
    player.Frames(5);
    player.Picture("ruler-ways-back");
    const int coins = GetCurrencyCoin();
    player.Tap("Return");
    // The paid price shows that the return went through, so the two times are read only after it.
    player.WaitFor([&] { return GetCurrencyCoin() == coins - 1500; });
    EXPECT_EQ(GetIdleModeDruvanDeadTime(), 0);
    EXPECT_EQ(GetIdleModeFightTime(), 0);
    EXPECT_FALSE(player.Sees("DruvanDeadPopUp"));
}

TEST_F(RulerFallTest, WhoHasNeitherCoinsNorPotionWaits) {
    // One coin less than the 1500 that the return by coins costs.
    SetCurrencyCoin(1499);
    player.Tap("ReturnNow");
    player.Seconds(0.5f);
    player.Tap("ByPotion");
    player.Tap("Return");
    player.WaitForShown("Yes");
    player.Picture("ruler-buy-return");
    player.Tap("Yes");
    player.WaitForShown("Ok");
    // Of the 600 seconds only those played since may be missing; a return would have left 0.
    EXPECT_GT(GetIdleModeDruvanDeadTime(), 590);
}

/// No second of it counts twice, and none is lost.
TEST_F(RulerFallTest, ItsTimePassesWhileTheComputerSleeps) {
    Clock::Stopped clock(Clock::UtcNow());
    player.Seconds(3);
    const int before = GetIdleModeDruvanDeadTime();
    // Only two frames follow the jump, so the 300 seconds must come from the clock and not from
    // added frame times: 597 before would become about 297.
    clock.Advance(std::chrono::minutes(5));
    player.Frames(2);
    EXPECT_NEAR(GetIdleModeDruvanDeadTime(), before - 300, 2);
}
