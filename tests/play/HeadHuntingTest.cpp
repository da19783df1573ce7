/*
 * Plays raids of collected heroes against the stages of the hunt, from choosing a team to the
 * spoils or the loss. The fixture builds an account with heroes, tickets and enough victories, and
 * Enter loads the details of a stage before it opens the scene. The tests then go through the same
 * windows: Next leads to the team and Start to the raid. They look at the state of the game, the
 * floor in view and what the account has gained or lost.
 */
#include <gmock/gmock.h>

#include "core/DataStorageHandler.h"
#include "modes/GameCoreSystem.h"
#include "modes/hunt/HeadHuntDetailStageLoadingHandler.h"
#include "modes/hunt/HeadHuntingManager.h"
#include "pictures/Legible.h"
#include "platform/draw/Text.h"
#include "platform/ui/Toggle.h"
#include "play/GrownRuler.h"
#include "play/NewPlayer.h"
#include "rooms/IRoomManager.h"
#include "rooms/Room.h"
#include "screens/rooms/finger/CustomizedFingerEvent.h"
#include "wallet/GetItemHandler.h"

using namespace DataStorageHandler;

namespace {

class HeadHuntingTest : public testing::Test {
protected:
    // The gift handler comes before the victories, because their requests run as a routine on it.
    // Nine kinds of heroes with three of each are enough to fill a team.
    HeadHuntingTest() {
        NewPlayer::Prepare(player);
        SetHasTutorialOver();
        SetHasUnlockRobbery();
        SetDruvanLevel(12);
        for (const int hero : {1, 2, 3, 5, 7, 9, 17, 22, 29}) SetNewEnemyQuantity(hero, 3);
        gifts = &Scenes::Root().AddChild("Gifts").Add<GetItemHandler>();
        gifts->PHP_SetItem(24, 5);
        WinStages(player, *gifts, 22);
    }
    // The scene is opened only after the details of the stage have arrived. The flag is caught by
    // reference, and the wait keeps it alive until the answer has set it.
    void Enter(int stage) {
        bool isReady = false;
        HeadHuntingStage chosen;
        chosen.StageNo = stage;
        HeadHuntDetailStageLoadingHandler::HTTP_GetHeadHuntingStageDetail(*gifts, chosen, [&] { isReady = true; });
        player.WaitFor([&] { return isReady; });
        player.GoTo("GameScene_HeadHunting");
        player.Seconds(1);
    }

    Player player{"Showroom", true};
    Ref<GetItemHandler> gifts;
};

}  // namespace

TEST_F(HeadHuntingTest, TheFirstTeamIsALesson) {
    // Without this mark the account counts as one that has never chosen a team, so the lesson
    // starts.
    Store::Player().Delete(GetUserInfoKey("HasHeadHuntingChooseEnemyOver"));
    Enter(1);
    player.Tap("Next");
    player.WaitForShown("GoOn");
    player.TapAt({0, -1000});
    // The hand leads through these three buttons in this order, and the raid begins with the last
    // one.
    for (const char* button : {"FillTeam", "BestTeam", "Start"}) {
        player.WaitForShown("Hand");
        player.Seconds(0.7f);
        player.Picture(fmt::format("hunt-lesson-{}", button));
        player.Tap(button);
    }
    player.WaitFor([] { return GameCoreSystem::Instance()->State() == GameState::HeadHunting_Battle; }, "the raid");
    EXPECT_TRUE(GetHasHeadHuntingChooseEnemyOver());
}

TEST_F(HeadHuntingTest, HeroesRaidAStage) {
    Enter(1);
    player.Picture("hunt-difficulty");
    player.Tap("Next");
    player.Seconds(0.5f);
    player.Picture("hunt-team-empty");
    player.Tap("FillTeam");
    player.Seconds(0.5f);
    player.Picture("hunt-templates");
    player.Tap("BestTeam");
    player.Seconds(0.5f);
    player.Picture("hunt-team");
    player.Tap("Open");
    player.Seconds(0.5f);
    player.Picture("hunt-bag");
    // Narrows the bag to one kind of hero. It is then closed and opened again to see that the
    // choice is not kept.
    player.Tap("SpeedHeroes");
    player.Tap("BagClose");
    player.Tap("Open");
    EXPECT_TRUE(player.Find("Types").GetBelow<Toggle>()->IsOn()) << "the bag shows all heroes again";
    player.Tap("BagClose");
    player.Tap("Start");
    for (int i = 0; i < 5; ++i) {
        player.Seconds(2.5f);
        player.Picture(fmt::format("hunt-raid-{}", i));
    }
    player.WaitFor([] { return HeadHuntingManager::Instance()->IsWin; }, "the victory");
    // Checked as soon as the victory is known, before the result is shown: in between, the player
    // could otherwise still leave.
    EXPECT_FALSE(player.Sees("Pause")) << "nobody leaves without the spoils";
    player.WaitForShown("Ok");
    player.Seconds(1);
    player.Picture("hunt-result");
    EXPECT_TRUE(GetHasClearHeadHuntingDifficult(1, 1));
    player.Tap("Ok");
    player.Seconds(3);
    player.Picture("hunt-rewards");
}

TEST_F(HeadHuntingTest, TheViewIsWithTheFirstWhoReachTheBoss) {
    Enter(3);
    player.Tap("Next");
    player.Tap("FillTeam");
    player.Tap("BestTeam");
    player.Tap("Start");
    // The first of the rooms is the boss's floor, with index 0 for the view, and the last is the
    // one where heroes are still walking.
    const auto& floors = RoomManagerResolver::CurrentRoomManager()->Rooms();
    player.WaitFor([&] { return floors.front()->IsEnemyExist(); }, "the first hero at the boss", 60);
    player.Seconds(1);
    // Both floors have heroes at this moment, so the view had to choose and did not just follow
    // the only group.
    EXPECT_TRUE(floors.back()->IsEnemyExist()) << "others still walk below";
    EXPECT_EQ(CustomizedFingerEvent::Instance()->LookingRoomIndex, 0);
}

TEST_F(HeadHuntingTest, WhoFallsOnARaidIsLost) {
    // Sends hero 1 alone, and the places with 0 stay empty, so the raid is lost.
    SetHeadHuntingEnemyTeam(1, std::vector{1, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0});
    Enter(1);
    player.Tap("Next");
    player.Seconds(0.5f);
    player.Tap("Start");
    player.WaitForShown("Ok");
    player.Picture("hunt-lost");
    EXPECT_FALSE(GetHasClearHeadHuntingDifficult(1, 1));
    EXPECT_EQ(GetNewEnemyQuantity(1), 2) << "of three";
    // Five were given by the fixture, five came with the victory at stage 20, and this raid cost
    // one, which leaves nine. A lost raid is not paid back.
    EXPECT_EQ(GetItemValue(24), 5 + 5 - 1) << "those that were given and those of stage 20";
    player.Tap("Ok");
    player.WaitForScene("BattleScene");
}

TEST_F(HeadHuntingTest, NobodyGoesWithoutATeamOrATicket) {
    Enter(1);
    Text& boss = *player.Find("StageName").GetBelow<Text>();
    // The name is replaced by the longest one, so the check does not depend on which boss this
    // stage has.
    boss.text = "Grash Three-cuts the Furious";
    EXPECT_TRUE(IsLegible(boss, 1)) << "the longest name has room on the ribbon";
    player.Tap("Next");
    player.Seconds(0.5f);
    // Start has to bring up a window, and after it is closed the game must still be in the state
    // where the team is edited.
    const auto isRefused = [this] {
        player.Tap("Start");
        player.WaitForShown("PopUp");
        player.Seconds(0.5f);
        player.Tap("Ok");
        player.Seconds(1);
        return GameCoreSystem::Instance()->State() == GameState::HeadHunting_Edit;
    };
    // The team is still empty here, while there are tickets. Below it is the other way round, so
    // each refusal has one cause.
    EXPECT_TRUE(isRefused());
    player.Tap("FillTeam");
    player.Tap("EachStyle");
    SetItemValue(24, 0);
    EXPECT_TRUE(isRefused());
}
