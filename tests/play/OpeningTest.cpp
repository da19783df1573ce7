/*
 * Plays the way from the title through the story to the main scene, and then the same start under
 * bad conditions: a server that vanishes, replies that are refusals or nonsense, a program closed
 * halfway, a new version and a new day. A Player drives the real program against a real server; a
 * GoBetween placed before a Restart changes the reply to one operation. Deleting the player's
 * store before a Restart makes the next start that of a new player, while leaving it alone makes
 * it that of a registered one.
 */
#include <gtest/gtest.h>

#include "core/DataStorageHandler.h"
#include "core/records/MonsterItem.h"
#include "platform/draw/AlphaGroup.h"
#include "platform/draw/Text.h"
#include "platform/engine/Engine.h"
#include "platform/object/Scenes.h"
#include "platform/services/Device.h"
#include "platform/sound/Sound.h"
#include "play/GoBetween.h"
#include "play/Opening.h"
#include "play/Player.h"
#include "protocol/Reply.h"
#include "screens/flow/startup/DayChangeHandler.h"
#include "tutorials/TeamMemberAvatar.h"

using namespace DataStorageHandler;

namespace {

// Takes the team that is selected when the scene opens, as no banner is tapped.
void GoToMainScene(Player& player) {
    GoToTeams(player);
    player.Tap("Choose");
    player.WaitForScene("MainScene");
}

/// What a player does who wants to go on: he reads what he is told, and starts a game that has closed itself.
void GoOnUntilTheWayIsOpen(Player& player) {
    // Each round lasts at least a second of game time, and after 60 rounds the test gives up. A
    // restart comes when the game has closed itself, and otherwise in rounds 9, 19, 29 and so on,
    // for a start that hangs without a message.
    for (int patience = 0; !player.Sees("Start"); ++patience) {
        // ASSERT leaves only this function, so callers have to ask HasFatalFailure() themselves
        // before they go on.
        ASSERT_LT(patience, 60) << "the title never opens";
        if (Engine::IsQuitting() || patience % 10 == 9) player.Restart();
        // TapAt is used because Tap would throw if another object lay over the button, and several
        // messages may be open at once.
        if (player.Sees("Ok")) player.TapAt(player.Find("Ok").WorldPosition());  // of the uppermost message
        player.Seconds(1);
    }
}

}  // namespace

TEST(OpeningTest, LeadsANewPlayerToHisDungeonAndBack) {
    Player player;
    GoToTeams(player);
    EXPECT_EQ(Sound::MusicVolume(), 1) << "the first title and the story were silent";
    EXPECT_EQ(GetLifeTimerLifes(), 30) << "the ruler would lie on the floor when the player first comes home";
    player.Tap("BannerB");
    player.Seconds(1);
    std::vector<int> promised;
    // The monster numbers are read off the avatars after the other banner was tapped, and have to
    // be read before Choose leaves the scene.
    for (const TeamMemberAvatar* avatar : Scenes::FindShown<TeamMemberAvatar>()) promised.push_back(avatar->MonsterNo);
    player.Tap("Choose");
    player.WaitForScene("MainScene");
    std::vector<int> hired;
    for (const auto& monster : GetAllMonsterItems()) hired.push_back(monster->MonsterNo);
    // Comparing the vectors checks the order as well as the monsters.
    EXPECT_EQ(hired, promised);

    // A registered player with a team goes from the title straight to the main scene. The two
    // monsters must have outlasted the closing of the store.
    player.Restart();
    player.WaitForShown("Start");
    player.Tap("Start");
    player.WaitForScene("MainScene");
    EXPECT_EQ(GetAllMonsterItems().size(), 2u);
}

/// From then on a tap turns the page.
TEST(OpeningTest, AllPicturesOfTheStoryAreThereWhenATapIsAskedFor) {
    Player player("ComicScene");
    player.WaitForShown("NextButton");
    // The pictures grow into place, so a scale above one half means that they can already be made
    // out when the button appears. The second that follows lets them finish before the picture is
    // saved.
    for (const SceneObject* picture : player.Find("Page1").Children()) EXPECT_GT(picture->Scale().x, 0.5f);
    player.Seconds(1);
    player.Picture("story-1");
    player.TapAt({0, 0});
    player.Seconds(2);
    player.Picture("story-2");
}

TEST(OpeningTest, ATapTurnsAPageThatIsHalfThere) {
    Player player("ComicScene");
    // Compare with the next test: above an alpha of one half a tap turns the page, while shortly
    // after the start it completes the page instead.
    player.WaitFor([&player] { return player.Find("Page1").Get<AlphaGroup>()->alpha > 0.5f; });
    player.TapAt({0, 0});
    EXPECT_TRUE(player.Sees("Page2"));
}

/// Who taps earlier sees the whole page first.
TEST(OpeningTest, AnEarlyTapBringsAllPicturesOfTheStory) {
    Player player("ComicScene");
    for (const char* page : {"Page1", "Page2"}) {
        // After so few frames the page has barely begun to appear. The first tap must bring alpha
        // and scales to 1 at once and stay on the page; the second turns it, and on Page2 leads
        // out of the story.
        player.Frames(3);
        player.TapAt({0, 0});
        ASSERT_TRUE(player.Sees(page));
        EXPECT_FLOAT_EQ(player.Find(page).Get<AlphaGroup>()->alpha, 1);
        for (const SceneObject* picture : player.Find(page).Children()) EXPECT_FLOAT_EQ(picture->Scale().x, 1);
        player.TapAt({0, 0});
    }
    player.WaitForScene("TutorialScene_ChooseTeam");
}

// The choice was on the screen but never confirmed, so GoToMainScene has to find the comic scene
// behind Start once more.
TEST(OpeningTest, ClosedBeforeTheChoiceItBeginsWithTheStoryAgain) {
    Player player;
    GoToTeams(player);
    player.Restart();
    GoToMainScene(player);
}

/// The server goes away at one moment of the start after the other and comes back while the player looks at a message.
TEST(OpeningTest, SurvivesAServerThatGoesAway) {
    for (const bool isNew : {true, false}) {
        Player player;
        if (!isNew) GoToMainScene(player);
        // Five moments are tried: frames 0, 40, 80, 120 and 160. Player::Frames lets no time pass
        // while a request is out, so the same frame number means the same stage of the start in
        // every run.
        for (int frame = 0; frame < 200; frame += 40) {
            SCOPED_TRACE(fmt::format("{} player, frame {}", isNew ? "new" : "registered", frame));
            // Without this only the first round would register; the later ones would find the
            // account of the round before.
            if (isNew) Store::Player().DeleteAll();
            player.Restart();
            player.Frames(frame);
            player.StopServer();
            player.Seconds(2);
            player.StartServer();
            GoOnUntilTheWayIsOpen(player);
            // Stops here if the title never opened, because the expectations below would only
            // repeat that failure.
            ASSERT_FALSE(HasFatalFailure());
            EXPECT_TRUE(GetUserHasRegistered());
            EXPECT_FALSE(GetItemInfo(1).InventoryName.empty());
            // A new player has not chosen his team yet, while the registered one must still have
            // both monsters.
            EXPECT_EQ(GetAllMonsterItems().size(), isNew ? 0u : 2u);
        }
    }
}

/// Each operation of the start is answered wrongly once, and honestly when it is asked again.
TEST(OpeningTest, SurvivesRepliesThatCanNotBeUsed) {
    const std::string_view operations[] = {"register",
                                           "select_version_info",
                                           "login",
                                           "get_item",
                                           "get_online_room_info",
                                           "get_bossbattle_room_info",
                                           "get_dynamic_monster_item",
                                           "get_treasure",
                                           "get_online_spawn_enemy_info_test",
                                           "get_dynamic_hero_item",
                                           "get_static_item_data",
                                           "get_static_monster_data",
                                           "get_general_hero_info",
                                           "get_static_skill_info",
                                           "get_specific_hero_info",
                                           "get_specific_monster_info",
                                           "test_get_challenge_difficulty",
                                           "get_stage_info",
                                           "get_event_list"};
    Player player;
    bool isRefusal = false;
    for (const std::string_view operation : operations) {
        // The two kinds of wrong answer take turns: "register" is refused, "select_version_info"
        // gets a page of HTML, "login" is refused again.
        isRefusal = !isRefusal;
        SCOPED_TRACE(fmt::format("{} {}", operation, isRefusal ? "refuses" : "answers nonsense"));
        // Lives for one round, so that each operation is falsified alone. It must stand before
        // Restart, whose requests it is to catch.
        const GoBetween liar(player.Server(), operation, isRefusal ? "0&not today&&" : "<html>Free network</html>");
        Store::Player().DeleteAll();
        player.Restart();
        GoOnUntilTheWayIsOpen(player);
        ASSERT_FALSE(HasFatalFailure());
        // Proves that the start really asked for this operation. Otherwise a name that is no
        // longer requested would pass without testing anything.
        EXPECT_TRUE(liar.HasLied());
        EXPECT_GT(GetCurrencyCoin(), 0);
        EXPECT_FALSE(GetItemInfo(1).InventoryName.empty());
        EXPECT_EQ(GetItemValue(605), 1);
    }
}

/// It takes only so many new players a minute from one place.
TEST(OpeningTest, WhyTheServerTakesNobodyIsRead) {
    Player player;
    // The second field of a refusal is the text for the player, and it has to reach the message
    // unchanged.
    const GoBetween crowd(player.Server(), "register", "0&Try again in a minute.&&");
    Store::Player().DeleteAll();
    player.Restart();
    player.WaitForShown("PopUp");
    EXPECT_EQ(player.Find("ContentText").Get<Text>()->text, "Try again in a minute.");
}

TEST(OpeningTest, AClosedServerSaysSoAndEndsTheGame) {
    Player player;
    for (const std::string_view operation : {"register", "select_version_info", "login"}) {
        // Unlike a refusal with 0, a reply with -999 ends the game once its message is confirmed.
        // A slash in the text stands for a line break on the screen.
        const GoBetween closed(player.Server(), operation, "-999&Closed today/See you tomorrow&&");
        Store::Player().DeleteAll();
        player.Restart();
        player.WaitForShown("PopUp");
        EXPECT_EQ(player.Find("ContentText").Get<Text>()->text, "Closed today\nSee you tomorrow");
        // The game must wait for the player: half a second after the message it still runs, and
        // only the tap on Ok makes it quit.
        player.Seconds(0.5f);
        EXPECT_FALSE(Engine::IsQuitting());
        player.Tap("Ok");
        player.Seconds(0.2f);
        EXPECT_TRUE(Engine::IsQuitting());
    }
}

TEST(OpeningTest, AnAccountThatTheServerDoesNotKnowIsShownWithoutItsKey) {
    Player player;
    player.WaitForShown("Start");
    // The first start has registered the player, and his store is kept this time, so the restart
    // logs in with an account that the reply then rejects.
    const GoBetween forgetful(player.Server(), "login", "0&認証エラー&&");
    player.Restart();
    player.WaitForShown("PopUp");
    const std::string shown = player.Find("ContentText").Get<Text>()->text;
    // The ID lets the player name his account to somebody, whereas the UUID must not appear in the
    // text.
    EXPECT_NE(shown.find(GetUserID()), std::string::npos);
    EXPECT_EQ(shown.find(GetUserUUID()), std::string::npos);
    player.Seconds(5);
    EXPECT_FALSE(player.Sees("Start"));
}

TEST(OpeningTest, ANewerVersionIsObtainedInTheBrowser) {
    std::string opened;
    // The browser is set for the whole program and the lambda refers to a local string, so it is
    // taken away again at the end of the test.
    Device::SetBrowser([&](const std::string& address) {
        opened = address;
        return true;
    });
    Player player;
    // First the version on offer, then the address to open, which is why newer[1] is expected
    // below.
    const std::vector<std::string> newer = {"9.5", "https://example.com/druvan"};
    const GoBetween shop(player.Server(), "select_version_info", Protocol::SuccessReply(newer));
    player.Restart();
    player.Seconds(5);
    EXPECT_EQ(opened, newer[1]);
    EXPECT_FALSE(player.Sees("Start"));
    Device::SetBrowser({});
}

/// Closed at one moment after the other, it starts as if nothing had happened.
TEST(OpeningTest, MayBeClosedAtAnyMoment) {
    Player player;
    // Eight moments, from frame 0 to frame 175, each with a fresh store, so that the interruption
    // may fall into the registration or any download after it.
    for (int frame = 0; frame < 200; frame += 25) {
        SCOPED_TRACE(frame);
        Store::Player().DeleteAll();
        player.Restart();
        player.Frames(frame);
        player.Restart();
        player.WaitForShown("Start");
        EXPECT_GT(GetCurrencyCoin(), 0);
        EXPECT_EQ(GetIdleModeRoomID(1), 5);
    }
}

TEST(OpeningTest, ANewDayBeginsAtTheTitle) {
    Player player;
    GoToMainScene(player);
    player.Seconds(1);
    EXPECT_EQ(Scenes::ActiveName(), "MainScene");
    // Set to zero so that the refill of the new day can be told from what was left of the old one.
    SetLifeAdsQuantity(0);
    DayChangeHandler::Instance()->Btn_TestMinusTime();
    // Pausing and resuming plays a player who puts the program away and comes back to it after the
    // clock has changed.
    Engine::SetPaused(true);
    Engine::SetPaused(false);
    player.WaitForScene("TitleScene");
    player.WaitForShown("Start");
    player.Tap("Start");
    player.WaitForScene("MainScene");
    // The day must have changed just once; if it were still taken for new, these two seconds would
    // lead back to the title.
    player.Seconds(2);
    EXPECT_EQ(Scenes::ActiveName(), "MainScene");
    EXPECT_GT(GetLifeAdsQuantity(), 0) << "also on a day that a wrong clock has brought before";
}
