/*
 * Plays a new player's first hour in one go, from the title to the first missions, and does only
 * what the guide asks for. Pupil wraps the two kinds of lesson step, a text to read and an object
 * to press, around a shared Player. The steps depend on each other: each scene is awaited before
 * its lesson, and the stored tutorial marks are checked along the way. The whole course runs once
 * for each distance of the server.
 */
#include <gtest/gtest.h>

#include "core/DataStorageHandler.h"
#include "platform/engine/Engine.h"
#include "play/Opening.h"
#include "play/Player.h"
#include "screens/rooms/bag/FloatingBagManager.h"

using namespace DataStorageHandler;

namespace {

/// Follows the guide: reads what it says and taps where its hand points.
class Pupil {
public:
    // Only a reference is kept, so the player has to outlive the pupil.
    explicit Pupil(Player& newPlayer) : player(newPlayer) {}

    // The tap goes to a fixed point of the screen, since a text can be dismissed without hitting a
    // button. The pause afterwards lets the next step of the guide appear.
    void Read(std::string_view picture) {
        player.WaitForShown("GoOn");
        player.Picture(picture);
        player.WaitFor([&] { return !player.Sees("LoadingOverlay"); }, "the server");  // it takes the tap
        player.TapAt({0, -1000});
        player.Seconds(0.7f);
    }
    // Waits until the hand is shown and has had time to settle, then taps the object by its name.
    // A lesson whose hand never comes fails here, even if the object could already be tapped.
    void Press(std::string_view object, std::string_view picture) {
        player.WaitForShown("Hand");
        player.Seconds(0.7f);
        player.Picture(picture);
        player.Tap(object);
        player.Frames(5);
    }

private:
    Player& player;
};

}  // namespace

/// The server may be as far away as another continent.
class FirstHour : public testing::TestWithParam<float> {};

TEST_P(FirstHour, LeadsFromTheTitleToTheFirstMissions) {
    Player player;
    // Set before the first tap, so that the delay holds for the requests of the whole course.
    player.SetDistance(GetParam());
    Pupil pupil(player);
    GoToTeams(player);
    player.Tap("Choose");

    player.WaitForScene("MainScene");
    pupil.Read("lesson-welcome");
    pupil.Press("Canvas/Ways/Navigation/Buttons/Shop", "lesson-shop");
    player.WaitForScene("ShopScene");
    pupil.Press("GoSummon", "lesson-circle");
    player.WaitForScene("GachaScene_New");
    pupil.Press("TutorialGachaBtn", "lesson-first-draw");
    player.WaitForScene("TutorialGachaResultScene");
    player.WaitForShown("Skip");
    player.Tap("Skip");
    player.WaitForShown("Ok");
    player.Tap("Ok");
    player.WaitForScene("GachaScene_New");
    EXPECT_EQ(GetAllMonsterItems().size(), 5u);
    pupil.Press("Door", "lesson-home");

    player.WaitForScene("MainScene");
    pupil.Press("MainBattle", "lesson-main-battle");
    player.WaitForScene("GameScene_MainBattle");
    player.WaitForShown("Hand");
    player.Seconds(0.7f);
    player.Picture("lesson-stand-base");
    // There is no name to tap here, so the touch goes to the very place where the hand stands.
    player.TapAt(player.Find("Hand").WorldPosition());
    player.WaitForShown("BagPanel");
    player.WaitForShown("Hand");
    // Leaving and coming back in the middle of a lesson must not lose it: the next line still
    // expects the hand and the bag.
    Engine::SetPaused(true);  // he looks into another program
    Engine::SetPaused(false);
    pupil.Press("Monster1", "lesson-bag");
    pupil.Read("lesson-place-all");
    // Monster1 was placed by the guided press, so these are the other four of the five that the
    // account owns.
    for (const char* monster : {"Monster2", "Monster3", "Monster4", "Monster5"}) {
        player.Seconds(0.5f);
        player.Tap(monster);
    }
    pupil.Press("BagDone", "lesson-bag-done");
    pupil.Read("lesson-types");
    pupil.Press("Start", "lesson-start");
    pupil.Read("lesson-auto-battle");
    // A whole battle is fought here, so the wait gets a far longer limit than the others.
    player.WaitFor([&] { return player.Sees("Ok"); }, "the end of the battle", 200);
    player.Picture("lesson-battle-end");
    EXPECT_TRUE(GetHasBossBattleTutorialOver());
    player.Seconds(1);
    player.Tap("Ok");
    player.WaitForShown("TapToClose");
    player.TapAt({0, -900});

    player.WaitForScene("MainScene");
    player.WaitForShown("NewsTap");
    player.Picture("lesson-news");
    player.TapAt({0, -900});
    pupil.Press("Canvas/Ways/Navigation/Buttons/Monsters", "lesson-monsters");
    player.WaitForScene("MonsterInfoScene");
    pupil.Read("lesson-level");
    pupil.Press("MonsterCard", "lesson-card");
    pupil.Press("Grow", "lesson-grow");
    player.WaitForShown("Hand");
    player.Seconds(0.7f);
    player.Picture("lesson-slider");
    player.Drag("Bar", {300, 0});
    pupil.Press("Raise", "lesson-raise");
    // Two windows lie above each other, and the guide asks to close them one after the other. Both
    // are closed by a tap where the hand points.
    for (const char* picture : {"lesson-close-1", "lesson-close-2"}) {
        player.Seconds(1);
        player.WaitForShown("Hand");
        player.Seconds(0.7f);
        player.Picture(picture);
        player.TapAt(player.Find("Hand").WorldPosition());
    }
    pupil.Press("Door", "lesson-home-stronger");

    player.WaitForScene("MainScene");
    pupil.Read("lesson-over");
    EXPECT_TRUE(GetHasTutorialOver());
    player.WaitForShown("LoginBonusPopup");
    player.Seconds(1);
    player.Picture("lesson-gift");
    player.Tap("Gift1");
    player.WaitForShown("TapToClose");
    player.TapAt({0, -900});
    player.Seconds(1);
    for (int window = 0; window < 2; ++window) {  // the calendar, then the missions
        player.Seconds(1);
        player.Tap("Close");
    }
    player.WaitForShown("Hand");
    player.Tap("Mail");
    player.WaitForShown("Close");
    player.Seconds(0.5f);
    EXPECT_FALSE(player.Sees("Hand")) << "what it points at is covered";
    // Tapped by its position, so the touch meets whatever lies on top there. The mail window has
    // to take it, and the mark for the first click stays unset until the window is closed and the
    // button is pressed properly.
    player.TapAt(player.Find("MainMission").WorldPosition());
    player.Seconds(0.2f);
    EXPECT_FALSE(GetHasFirstClickMainMission());
    player.Tap("Close");
    player.Seconds(0.7f);
    pupil.Press("MainMission", "lesson-missions");
    EXPECT_TRUE(GetHasFirstClickMainMission());
}
// The second run delays the server, so that lessons have to cope with answers that come late.
INSTANTIATE_TEST_SUITE_P(Distances, FirstHour, testing::Values(0, 0.5f));
