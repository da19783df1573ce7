/*
 * Plays the scene in which a monster turns captives. The fixture adds a suitable monster to the
 * bag, the tests store captives, start the turning by taps, and then compare the stored enemy
 * items with what the tab of the washed ones lists.
 */
#include <gtest/gtest.h>

#include <ctime>

#include "core/DataStorageHandler.h"
#include "core/records/EnemyItem.h"
#include "core/records/MonsterItem.h"
#include "play/NewPlayer.h"

using namespace DataStorageHandler;

namespace {

/// A player with a monster that turns captives.
class BrainWashTest : public testing::Test {
protected:
    BrainWashTest() {
        NewPlayer::Prepare(player);
        // A copy of the first monster keeps its other values valid. It gets a bag place of its
        // own, and the highest bag index moves up with it.
        MonsterItem monster = *GetMonsterItem(1);
        monster.MonsterNo = 38;
        monster.BagIndex = 9;
        SetMonsterItem(monster, true);
        SetMonsterItemsMaxBagIndex(9);
    }
    Player player{"Showroom"};
};

}  // namespace

TEST_F(BrainWashTest, HeroesStayWithTheMonsterThatTurnedThem) {
    for (const int hero : {2, 4, 7}) SetNewEnemyQuantity(hero, 2);
    player.GoTo("BrainWashScene");
    player.Seconds(0.5f);
    player.Picture("cells");
    player.Tap("Begin");
    player.WaitForShown("PopUp");
    player.Seconds(0.5f);
    player.Tap("Ok");
    player.Seconds(1);

    player.Drag("Carousel", {-40, 0});
    player.Seconds(0.3f);
    player.Tap("Captive");
    player.Tap("Begin");
    player.Tap("Begin");
    player.Seconds(0.6f);
    EXPECT_FALSE(player.Sees("PopUp")) << "impatient taps are no question";
    player.Picture("cells-begun");
    EXPECT_EQ(GetAllEnemyItems().front()->BrainWashNo, 38);
    const auto washed = [&] { return player.Find("Washed").FindBelow("Content")->ChildCount(); };
    player.Tap("WashedTab");
    EXPECT_EQ(washed(), 1);

    // The scene builds its list anew with a captive ahead of the turned one. The count must stay
    // at one, so the bond to the monster may not depend on a position in the list.
    SetNewEnemyQuantity(1, 1);  // stands before it in the list
    Scenes::Load("BrainWashScene");
    player.Seconds(0.5f);
    player.Tap("WashedTab");
    player.Seconds(0.3f);
    player.Picture("cells-washed");
    EXPECT_EQ(washed(), 1);
}

/// Who never trades them has that many after some months.
TEST_F(BrainWashTest, TwoThousandCaptivesAreTurnedAtOnce) {
    SetNewEnemyQuantity(1, 2000);
    player.GoTo("BrainWashScene");
    player.Tap("ChooseAll");
    // std::clock measures processor time, so the limit of one second is for the work done during
    // the tap.
    const std::clock_t before = std::clock();
    player.Tap("Begin");
    EXPECT_LT(static_cast<double>(std::clock() - before) / CLOCKS_PER_SEC, 1);
    EXPECT_GE(GetAllEnemyItems().size(), 2000u) << "all of them are remembered";
}
