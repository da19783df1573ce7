/*
 * Plays the game through a scripted Player and checks that its lessons appear, lead on and are
 * remembered, even when he strays from them. The LessonsTest fixture starts from a prepared
 * player, forgets single steps in his store and then waits for what the game shows: GoOn with a
 * text to read, Hand over something to press, NewsTap with an announcement. Pupil has no script:
 * from the title scene on he follows the hand or looks for a button until a condition holds, while
 * kMishaps disturbs him at new steps. What a lesson depends on is stored before its scene is
 * entered, so the order of set-up and GoTo matters.
 */
#include <gtest/gtest.h>

#include <cmath>
#include <cstdlib>
#include <set>

#include "core/popups/Message.h"
#include "flow/PlayState.h"
#include "modes/hub/HubEntry.h"
#include "net/InternetLoadingHandler.h"
#include "platform/draw/View.h"
#include "play/Buttons.h"
#include "play/GrownRuler.h"
#include "play/NewPlayer.h"
#include "play/Opening.h"
#include "rooms/IRoomManager.h"
#include "rooms/Room.h"
#include "screens/missions/mail/NotificationManager.h"
#include "screens/rooms/traps/TrapBagHandler.h"
#include "screens/shop/gacha/GachaResultAnimation.h"
#include "stages/StageInfoHandler.h"
#include "tutorials/Guide.h"
#include "tutorials/MainBattleTutorialHandler.h"
#include "tutorials/RequestedLessons.h"
#include "wallet/GetItemHandler.h"

using namespace DataStorageHandler;

namespace {

/// A player who has learned everything but what the test makes him forget.
class LessonsTest : public testing::Test {
protected:
    // player is declared at the end of the class but is ready here, because members are
    // initialised before the body runs.
    LessonsTest() { NewPlayer::Prepare(player); }

    // Deletes the entry instead of storing false, so the step looks as if it had never been
    // recorded. The name has to be spelled as the game stores it, Turtorial included.
    static void Forget(std::string_view step) { Store::Player().Delete(GetUserInfoKey(step)); }
    // Writes a whole new set of flags with just this one raised, so news still pending from before
    // is dropped. at() throws if the number lies beyond the set.
    static void Announce(std::size_t news) {
        UnlockAnimations pending{};
        pending.at(news) = true;
        SetPlayTutorialAnimation(pending);
    }

    // The popup is covered by nothing else only when this has run, so it comes before a test looks
    // for other things in the main scene.
    void TakeDailyGift() {
        player.WaitForShown("LoginBonusPopup");
        player.Seconds(1);
        player.Tap("Gift1");
        player.WaitForShown("TapToClose");
        player.TapAt({0, -900});
        player.Seconds(1);
    }
    // The picture is taken before the tap, because the tap takes the text away. The tap goes to a
    // fixed point, not to GoOn itself.
    void Read(std::string_view picture) {
        player.WaitForShown("GoOn");
        player.Picture(picture);
        player.TapAt({0, -1000});
        player.Seconds(0.7f);
    }
    // Presses whatever lies under the hand instead of a button known by name, so a hand that
    // points at the wrong place makes the following steps fail.
    void TapHand(std::string_view picture) {
        player.WaitForShown("Hand");
        player.Seconds(0.7f);
        const Guide& guide = *Guide::Instance();
        const TouchMask& target = *guide.GuideMask;
        // Words and window don't overlap in height if their centres are at least half the sum of
        // their heights apart: words 300 high and a window 200 high need 250. A failure is only
        // noted, so the lesson is still followed to its end.
        if (guide.Speech->IsShownInTree())
            EXPECT_GE(std::abs(guide.Speech->WorldPosition().y - target.windowCentre.y),
                      (guide.Speech->Size().y + target.windowSize.y) / 2)
                << picture << ": the words hide what is to be pressed";
        player.Picture(picture);
        // The hand is looked up again only after the wait, so the tap goes to where it has come to
        // rest.
        player.TapAt(player.Find("Hand").WorldPosition());
    }

    Player player{"Showroom", true};
};

// What can go wrong, as functions that get the player and the place of the hand. Pupil goes
// through them in turn and starts over after the last, so a new entry needs no change elsewhere,
// but it shifts which mishap falls on which step.
constexpr void (*kMishaps[])(Player& player, Vec2 hand) = {
    [](Player&, Vec2 hand) {
        // Scrolls at the very place that the hand points at, so a list can carry the button away
        // from under it.
        for (int notch = 0; notch < 10; ++notch) Input::InjectWheel(hand, -1);
    },
    [](Player& player, Vec2 hand) { player.DragFrom(hand, {0, 700}); },
    [](Player& player, Vec2) {
        // For three seconds requests find no server; afterwards the lesson has to go on without a
        // restart.
        player.StopServer();
        player.Seconds(3);
        player.StartServer();
    },
    [](Player& player, Vec2) {
        // The restart ends at the title. Start is tapped here because GoOn doesn't have it among
        // its ways and would press it only if it were the sole button.
        player.Restart();
        player.WaitForShown("Start");
        player.Tap("Start");
    },
    [](Player&, Vec2) { Input::InjectPress({-400, 850}, 1); },  // a palm that stays
    [](Player&, Vec2) { View::SetWindow(1900, 500); },
    [](Player& player, Vec2) {
        // Where there is no way back nothing happens, but the mishap is used up all the same.
        if (const Button* way = WayBack()) player.TapAt(Middle(*way));
    },
};

/// Does only what he is shown; but the first time that the hand points at something, a mishap comes first.
class Pupil {
public:
    // The number is the index of the first mishap. With seven of them, pupil 0 begins with the
    // wheel and pupil 6 with the way back, followed by the wheel.
    explicit Pupil(int number) : mishap(static_cast<std::size_t>(number)) {
        GoToTeams(player);
        player.Tap("Choose");
    }
    // The window isn't part of the player: without this the wide one from the mishap would remain
    // for the next pupil and for later tests.
    ~Pupil() { View::SetWindow(540, 1140); }

    // Acts once per round, by the hand if there is one and by GoOn if not, and asks isOver before
    // each action. It throws instead of using an assertion, so that it leaves the whole test and
    // not just this method.
    void Learn(bool (*isOver)()) {
        constexpr int kPatience = 150;  // a battle takes a while
        for (int patience = kPatience; !isOver(); --patience) {
            const std::string step = player.Sees("Hand") ? FollowTheHand() : GoOn();
            // Only a step not met before renews the patience; after one, the 150th action in a row
            // without another new step throws. The step is inserted after FollowTheHand has
            // returned, which is how that method can still tell that it is new.
            if (steps.insert(step).second) patience = kPatience;
            if (patience == 0) throw std::runtime_error("stuck in " + Scenes::ActiveName());
        }
    }

private:
    // Returns the scene and the name of what lies under the hand, such as MainScene/MainBattle, as
    // the name of the step.
    std::string FollowTheHand() {
        player.Seconds(0.7f);
        // The hand may have gone during the wait, and Find would then look for something that
        // isn't shown.
        if (!player.Sees("Hand")) return "";
        const Vec2 hand = player.Find("Hand").WorldPosition();
        // Asks what a touch at this point would really hit. That can be nothing, and then the step
        // is named by its scene alone.
        const SceneObject* target = PointerRouting::HitAt(hand);
        const std::string step = Scenes::ActiveName() + '/' + (target ? target->name : "");
        // exchange stores the new step and returns the one before, so tries counts repetitions in
        // a row: 0, 1, 2 for the same step three times, and 0 again as soon as another comes
        // between.
        tries = std::exchange(lastStep, step) == step ? tries + 1 : 0;
        idle = 0;
        // A new step gets a mishap in place of the tap; the hand is followed when the step comes
        // round again. With the trap bag open, a trap is dragged out at the height of the first
        // slot. Otherwise he taps, but when tries is 2, 5, 8 and so on he drags sideways, since a
        // slider doesn't answer to taps.
        if (!steps.contains(step))
            kMishaps[mishap++ % std::size(kMishaps)](player, hand);
        else if (player.Sees("TrapSlots"))
            player.DragFrom({hand.x, player.Find("TrapSlots").Child(0).WorldPosition().y}, {0, 900});
        else if (tries % 3 == 2)
            player.DragFrom(hand, {300, 0});  // as a slider asks for
        else
            player.TapAt(hand);
        return step;
    }
    /// Where nothing leads him he closes what is open, and looks for the next lesson.
    std::string GoOn() {
        // The names that he may press where he has a choice. Other buttons, which might lead him
        // in circles, are left alone unless they are the only one.
        static const std::set<std::string_view> kWays = {"Ok",       "Gift1",    "Skip",     "Close",    "Confirm",
                                                         "Monster2", "Monster3", "Monster4", "Monster5", "BagDone"};
        if (player.Sees("TapToClose")) player.TapAt({0, -1000});
        // Collected after the tap above, so that what it has closed or opened is taken into
        // account.
        const auto buttons = Reachable();
        for (const Button* button : buttons) {
            // A copy, because the tap may destroy the button and the name is still returned
            // afterwards.
            const std::string name = button->Object().name;
            // A sole button is pressed whatever it is called. Among several, the name has to be in
            // kWays and not yet pressed in this round; the order of the conditions keeps foreign
            // names out of pressed.
            if (buttons.size() > 1 && !(kWays.contains(name) && pressed.insert(name).second)) continue;
            player.TapAt(Middle(*button));
            player.Seconds(0.5f);
            return name;
        }
        player.Seconds(1);
        // Comes here only when nothing was pressed. The second idle pass lets him press the same
        // buttons again, and the fourth also sends him to another scene; only FollowTheHand sets
        // the count back to 0.
        if (++idle % 2 == 0) pressed.clear();
        // Allows is asked only once PlayState is initialised, which it needn't be outside a
        // battle.
        const bool isFighting = PlayState::isInitialized() && PlayState::Allows(Play::Fight);
        // He changes scenes only if something can be touched and no fight is on, so that neither a
        // loading screen nor a battle is broken off. From the main scene he goes to the battle,
        // from anywhere else home.
        if (idle % 4 == 0 && !buttons.empty() && !isFighting)
            player.GoTo(Scenes::ActiveName() == "MainScene" ? "GameScene_MainBattle" : "MainScene");
        return "";
    }

    Player player{"TitleScene", true};
    std::size_t mishap;
    // tries counts repetitions of lastStep, idle the passes of GoOn that found nothing to press.
    int tries = 0, idle = 0;
    std::string lastStep;
    // steps is kept for the pupil's whole life, over several calls of Learn, so a mishap doesn't
    // strike twice at the same step; pressed is emptied again and again.
    std::set<std::string> steps, pressed;
};

}  // namespace

/// DRUVAN_PUPILS: so many, who have other mishaps at each step.
TEST(UnluckyPupilTest, LearnsAllTheSame) {
    // Without the variable a single pupil learns. Seven are needed for each mishap to be the first
    // one once.
    const char* pupils = std::getenv("DRUVAN_PUPILS");
    for (int number = 0; number < (pupils ? std::atoi(pupils) : 1); ++number) {
        SCOPED_TRACE(number);
        // Built anew in each round, so that no progress, mishap or window size passes from one
        // pupil to the next.
        Pupil pupil(number);
        pupil.Learn(GetHasFirstClickMainMission);
        UnlockAnimations all;
        // Once the first lessons are over, everything else is made pending together, and the same
        // pupil has to work it off; a negative NextOf means that nothing is left.
        all.fill(true);
        SetPlayTutorialAnimation(all);
        GetItemHandler::SetItem(5, 3);  // traps
        pupil.Learn([] { return MainBattleTutorialHandler::NextOf(GetPlayTutorialAnimation()) < 0; });
    }
}

TEST_F(LessonsTest, HelpAnswersWhileAHandPoints) {
    SetHasUnlockDruvanScene();
    Forget("HasTreasureTutorialOver");
    player.GoTo("DruvanInfoScene");
    Read("lesson-treasures");
    player.WaitForShown("Hand");
    // The hand is pointing at something else. The help has to open in spite of it, and closing the
    // help has to bring the hand back instead of ending the lesson.
    player.Tap("AboutTreasures");
    player.WaitForShown("GoOn");
    player.Seconds(1);
    player.TapAt({0, -1000});
    player.WaitForShown("Hand");
}

/// On the way to the first battle something lies over the button: a box, a slow answer, another window.
TEST_F(LessonsTest, TheHandPointsAgainWhenNothingLiesOverTheButton) {
    for (const char* step : {"HasTutorialOver", "HasBossBattleTutorialOver"}) Forget(step);
    player.GoTo("MainScene");
    player.WaitForShown("Hand");
    Message::Show("The dungeon can't reach the outside world.");
    player.Seconds(2);
    EXPECT_FALSE(player.Sees("Hand"));
    player.Tap("Ok");
    player.Seconds(1);
    EXPECT_TRUE(player.Sees("Hand"));
    // Holds the game as a slow answer would, until End is called. Without End the rest of the test
    // would be held as well.
    auto request = InternetLoadingHandler::BeginHolding();
    player.Seconds(2);
    request.End();
    player.Seconds(1);
    EXPECT_TRUE(player.Sees("Hand"));
    // Called directly, since the lesson is holding the player to another button at this moment.
    NotificationManager::Instance()->Btn_OpenPopup();
    player.Seconds(2);
    EXPECT_FALSE(player.Sees("GuideMask")) << "he can't close the window";
    NotificationManager::Instance()->Btn_ClosePopup();
    player.Seconds(1);
    EXPECT_TRUE(player.Sees("Hand"));
}

/// He presses the next button before the hand points at it.
TEST_F(LessonsTest, AQuickPupilIsNotLockedIn) {
    for (const char* step : {"HasTutorialOver", "HasMonsterLevelingUpTutorialOver"}) Forget(step);
    player.GoTo("MonsterInfoScene");
    Read("lesson-growth");
    player.WaitForShown("Hand");
    player.Seconds(1);
    // The hand points for the first tap only; Grow follows at once, before the lesson can move on
    // to it. The lesson then has to catch up with him.
    player.Tap("MonsterCard");
    player.Tap("Grow");
    player.Seconds(3);
    EXPECT_TRUE(player.Sees("Hand")) << "nothing can be tapped any more";
}

/// A finger carries the list away, while its scene opens and by the very button; then the button is nowhere.
TEST_F(LessonsTest, NobodyIsHeldWhileTheButtonIsOutOfReach) {
    for (const char* step : {"HasTutorialOver", "HasBeginningThreeMonster"}) Forget(step);
    // Loaded directly and dragged after two frames, so that the finger moves the list while the
    // scene is still being set up.
    Scenes::Load("ShopScene");
    player.Frames(2);
    player.DragFrom({200, -300}, {0, 700});
    player.Seconds(1);
    EXPECT_TRUE(player.Sees("Hand")) << "the button doesn't come back";
    // The finger starts on the button itself, once for a long way and once for a short one.
    // Neither may count as a press, and both times the hand has to find the button again.
    for (const float way : {700, 40}) {
        player.Drag("GoSummon", {0, way});
        player.Seconds(1);
        EXPECT_TRUE(player.Sees("Hand")) << "after " << way;
    }
    // So far out that no scrolling brings it back. The mask has to go then, or the player could
    // touch neither the button nor anything else.
    player.Find("GoSummon").SetPosition({5000, 0});
    player.Seconds(1);
    EXPECT_FALSE(player.Sees("GuideMask")) << "nothing else can be touched";
}

TEST_F(LessonsTest, WhatOpensIsAnnouncedAndOpens) {
    // The news is the index of the flag that Announce raises. A null scene means that no hand
    // follows the announcement.
    const struct {
        std::size_t news;
        bool (*isOpen)();
        const char* scene;  ///< to which the hand leads
    } cases[] = {
        {2, GetHasUnlockPatrolMode, nullptr},
        {4, GetHasUnlockOnlineMode, nullptr},
        {5, GetHasUnlockDruvanScene, "DruvanInfoScene"},
        {6, GetHasUnlockBattleScene, "BattleScene"},
        {8, GetHasUnlockChallengeMode, nullptr},
    };
    for (const auto& [news, isOpen, scene] : cases) {
        SCOPED_TRACE(news);
        Announce(news);
        player.GoTo("MainScene");
        player.WaitForShown("NewsTap");
        player.Picture(fmt::format("news-{}", news));
        // The place opens by the tap on the news and not by its mere appearance, so it has to be
        // closed here and open after the tap.
        EXPECT_FALSE(isOpen());
        player.TapAt({0, -1000});
        player.Seconds(2.5f);
        EXPECT_TRUE(isOpen());
        if (!scene) continue;
        TapHand(fmt::format("news-{}-hand", news));
        player.WaitForScene(scene);
    }
    player.GoTo("MainScene");
    // Long enough for a late announcement to show up before its absence is checked.
    player.Seconds(5);
    EXPECT_FALSE(player.Sees("NewsTap")) << "everything is announced once";
}

TEST_F(LessonsTest, MonstersLeaveAndSkillsGrow) {
    for (const char* step : {"HasDeleteMonsterTurtorialOver", "HasMonsterSkillLevelupTurtorialOver"}) Forget(step);
    Announce(0);
    player.GoTo("MainScene");
    TapHand("discard-1");
    player.WaitForScene("MonsterInfoScene");
    Read("discard-2");
    // The lesson counts as learned once its text is read, before any monster has been dismissed.
    EXPECT_TRUE(GetHasDeleteMonsterTurtorialOver());
    TapHand("discard-3");
    player.Seconds(0.6f);
    TapHand("discard-4");
    player.Seconds(0.6f);
    player.Tap("Confirm");
    player.WaitForShown("TapToClose");
    player.TapAt({0, -1000});
    player.Seconds(2);
    // Opening another monster after the dismissal is what brings up the lesson about skills.
    player.Tap("MonsterCard");
    Read("skills");
    EXPECT_TRUE(GetHasMonsterSkillLevelupTurtorialOver());
    player.TapAt({0, 1000});
    player.Seconds(1);
    player.Tap("HowTo");
    player.Picture("how-to-monsters");
    player.Tap("LevelupBtn");
    player.Picture("how-to-level");
    player.Tap("NextPage");
    // The help has turned to its last page: there is no way forward, only back.
    EXPECT_FALSE(player.Sees("NextPage"));
    EXPECT_TRUE(player.Sees("LastPage"));
}

TEST_F(LessonsTest, WhoDismissesSeveralLearnsAboutSkills) {
    Forget("HasMonsterSkillLevelupTurtorialOver");
    player.GoTo("MonsterInfoScene");
    player.Seconds(0.3f);
    // Dismisses by the quick way, where the cards are chosen first and confirmed together. Unlike
    // in the test before, a hand then has to lead to the skills.
    for (const char* button : {"QuickDiscard", "MonsterCard", "DiscardChosen"}) player.Tap(button);
    player.WaitForShown("TapToClose");
    player.TapAt({0, -1000});
    TapHand("skills-way");
    Read("skills-after-several");
}

/// A player who doesn't do what he is shown isn't led back to it for ever.
TEST_F(LessonsTest, WhoHasSeenAWayIsFreeToLeaveIt) {
    for (const char* step : {"HasDeleteMonsterTurtorialOver", "HasGoToDiamondTurtorialOver"}) Forget(step);
    // Only the monster with BagIndex 1 stays, and it is placed below, so there is nobody whom he
    // could dismiss when the lesson asks for it.
    for (const auto& monster : GetAllMonsterItems())
        if (monster->BagIndex != 1) RemoveMonsterItem(*monster);
    NewPlayer::PlaceMonster();
    // Raises the first two flags, the ways to the monsters and to the shop; the others are false.
    SetPlayTutorialAnimation({true, true});
    player.GoTo("MainScene");
    TapHand("way-to-monsters");
    player.WaitForScene("MonsterInfoScene");
    Read("way-monsters");
    Read("way-nobody");
    player.WaitForShown("Hand");
    EXPECT_FALSE(player.Sees("GuideMask")) << "he may stay";
    TapHand("way-home");
    player.WaitForScene("MainScene");
    TapHand("way-to-shop");
    player.WaitForScene("ShopScene");
    TapHand("way-to-circle");
    player.WaitForScene("GachaScene_New");
    // He leaves without a draw. Both ways have been shown by now, so no hand may call him back.
    player.GoTo("MainScene");
    player.Seconds(3);
    EXPECT_FALSE(player.Sees("Hand"));
}

TEST_F(LessonsTest, EachPlaceTellsAgainWhatItIsFor) {
    // The places in the table below are closed at first, and a closed one would answer the tap
    // without showing its help.
    for (void (*open)() : {SetHasUnlockPatrolMode, SetHasUnlockChallengeMode, SetHasUnlockDruvanScene,
                           SetHasUnlockBattleScene, SetHasUnlockRobbery, SetHasUnlockHeadHunting, SetHasUnlockTalent})
        open();
    // Hangs on the persistent root so that it outlasts the change of scenes in the loop.
    Scenes::PersistentRoot().AddChild("Stages").Add<StageInfoHandler>();
    const struct {
        const char* scene;
        const char* place;  ///< what is tapped to get there
        const char* help;
    } cases[] = {
        {"MainScene", "Patrol", "AboutPatrol"},
        {"MainScene", "Challenge", "AboutChallenges"},
        {"BattleScene", "Robbery", "AboutRobbery"},
        {"BattleScene", "HeadHunting", "AboutHunting"},
        {"BlackMarketScene", "Shards", "AboutShards"},
        {"GameScene", nullptr, "HowTo"},
        {"DruvanInfoScene", "TreasuresTab", "AboutTreasures"},
        {"DruvanInfoScene", "TalentsTab", "AboutTalents"},
    };
    for (const auto& [scene, place, help] : cases) {
        SCOPED_TRACE(help);
        player.GoTo(scene);
        player.Seconds(1);
        // Without a place the help button is on the scene itself.
        if (place) player.Tap(place);
        player.WaitForShown(help);
        player.Seconds(0.5f);
        player.Picture(fmt::format("help-{}", help));
        player.Tap(help);
        Read(fmt::format("again-{}", help));
        // The help is a single text, so one tap has to close it.
        EXPECT_FALSE(player.Sees("GoOn"));
    }
}

/// Each time the program ends before the player is told: first before it heard what the last victories had opened.
TEST_F(LessonsTest, NothingIsMissedByClosingTheGame) {
    SetHasPlayerChosenInitialMonster();
    for (const char* step :
         {"HasFirstClickMainMission", "HasMoveMonsterTurtorialOver", "HasDeleteMonsterTurtorialOver"})
        Forget(step);
    // The rows stand in the order in which the game is expected to bring them up, since each learn
    // clears the way for the next. 900007 has two rows because one victory opens two things: first
    // the news, then a hand. The flags of the news run along with the markers: patrol mode is 2
    // there and 900003 here, challenge mode 8 and 900009.
    const struct {
        int marker;
        std::vector<const char*> way;  ///< scenes
        const char* shown;
        void (*learn)();
    } cases[] = {
        {800005, {"GameScene_MainBattle"}, "GoOn", SetHasMoveMonsterTurtorialOver},
        {900001, {"MainScene"}, "Hand", SetHasDeleteMonsterTurtorialOver},
        {900002, {"MainScene"}, "Hand", SetHasGoToDiamondTurtorialOver},
        {900003, {"MainScene"}, "NewsTap", SetHasUnlockPatrolMode},
        {900004, {"MainScene", "GameScene_MainBattle"}, "GoOn", SetHasTrapTurtorialOver},
        {900005, {"MainScene"}, "NewsTap", SetHasUnlockOnlineMode},
        {900006, {"MainScene"}, "NewsTap", SetHasUnlockDruvanScene},
        {900007, {"MainScene"}, "NewsTap", SetHasUnlockBattleScene},
        {900007, {"MainScene"}, "Hand", SetHasUnlockRobbery},
        {900008, {"MainScene"}, "Hand", SetHasUnlockHeadHunting},
        {900009, {"MainScene"}, "NewsTap", SetHasUnlockChallengeMode},
        {900010, {"MainScene", "GameScene_MainBattle"}, "GoOn", SetHasFloor1TurtorialOver},
        {900011, {"MainScene", "GameScene_MainBattle"}, "GoOn", SetHasFloor2TurtorialOver},
        {900012, {"MainScene"}, "Hand", SetHasUnlockMarket},
        {900013, {"MainScene"}, "Hand", SetHasUnlockPvP},
        {800003, {"MainScene"}, "Hand", SetHasFirstClickMainMission},
    };
    GetItemHandler& gifts = Scenes::Root().AddChild("Gifts").Add<GetItemHandler>();
    // All victories are granted at once and the game is restarted before any lesson can be shown
    // for them.
    for (const auto& each : cases) gifts.PHP_SetItem(each.marker, 1);
    player.Frames(2);
    player.Restart();
    player.WaitForShown("Start");
    player.GoTo("MainScene");
    // Taken once before the loop, so that it doesn't lie over what the loop waits for.
    TakeDailyGift();
    for (const auto& [marker, way, shown, learn] : cases) {
        SCOPED_TRACE(marker);
        // This restart is the point of the test: what was pending but not yet learned has to
        // appear again.
        player.Restart();
        player.WaitForShown("Start");
        for (const char* scene : way) player.GoTo(scene);
        player.WaitForShown(shown);
        // Marks the lesson as learned without playing it, so that the next round finds the
        // following one.
        learn();
    }
}

TEST_F(LessonsTest, TheMainBattleTeachesOneThingAtATime) {
    for (const char* step : {"HasTrapTurtorialOver", "HasFloor1TurtorialOver", "HasMoveMonsterTurtorialOver"})
        Forget(step);
    GetItemHandler::SetItem(800005, 1);
    for (const int trap : {5, 6}) GetItemHandler::SetItem(trap, 3);
    GetItemHandler::SetItem(200, 1);
    SetHasUnlockTrap();
    // Both lessons are requested together with the one about moving, yet one visit may teach only
    // one: moving first, then the traps, then the floor.
    RequestedLessons::IsGoingToTrapTutorial = RequestedLessons::IsGoingToFloor1Tutorial = true;

    player.GoTo("GameScene_MainBattle");
    Read("move");
    EXPECT_TRUE(GetHasMoveMonsterTurtorialOver());
    player.GoTo("GameScene_MainBattle");
    Read("trap-1");
    TapHand("trap-2");
    Read("trap-3");
    player.WaitForShown("Hand");
    // Closing the bag in the middle must not lose the lesson: when he opens it again, the hand has
    // to be back.
    TrapBagHandler::Instance()->Btn_CloseTrapBag();  // he looks at the floor first
    player.Seconds(1);
    player.Tap("Traps");
    player.WaitForShown("Hand");
    player.Seconds(0.7f);
    player.Picture("trap-4");
    player.DragFrom(player.Find("TrapSlots").Child(1).WorldPosition(), {0, 100});  // back into the bag
    player.Seconds(1);
    EXPECT_TRUE(player.Sees("Hand"));
    player.DragFrom(player.Find("TrapSlots").Child(2).WorldPosition(), {0, 900});  // not the one that it points at
    // Exactly one trap lies in the room: the short drag has placed none, and the long one counts
    // although the hand pointed at another slot.
    EXPECT_EQ(RoomManagerResolver::CurrentRoomManager()->Rooms().front()->Traps.size(), 1u);
    player.Seconds(0.2f);
    EXPECT_FALSE(player.Sees("Hand"));
    EXPECT_TRUE(GetHasTrapTurtorialOver());
    player.GoTo("GameScene_MainBattle");
    Read("floor");
    EXPECT_TRUE(GetHasFloor1TurtorialOver());
    player.Tap("HowTo");
    player.Seconds(0.6f);
    player.Picture("how-to-battle");
}

TEST_F(LessonsTest, DrawsAndTheirLevelAreExplainedOnce) {
    for (const char* step : {"HasCoinGachaIntro", "HasFromDiamondSceneToMainScene"}) Forget(step);
    // Set by hand in place of a real draw. The lesson about draws still comes first, and the one
    // about their level waits for the next visit.
    GachaResultAnimation::IsGoingToGachaLevelTutorial = true;
    player.GoTo("GachaScene_New");
    Read("draws");
    EXPECT_TRUE(GetHasCoinGachaIntro());
    player.GoTo("GachaScene_New");
    Read("draw-level");
    // The text has been read, but the hand not followed. The next visit goes straight to the hand,
    // without the text.
    GachaResultAnimation::IsGoingToGachaLevelTutorial = true;  // another draw, before the hand is followed
    player.GoTo("GachaScene_New");
    TapHand("draw-chances");
    EXPECT_TRUE(GetHasCoinGachaLevelIntro());
    player.Seconds(0.6f);
    player.Picture("draw-chances-open");
    // Forgotten only now, so that this lesson doesn't mix with the two before.
    Forget("HasDiamondGachaIntro");
    player.GoTo("GachaScene_New");
    Read("draw-diamonds");
    EXPECT_TRUE(GetHasDiamondGachaIntro());
}

TEST_F(LessonsTest, PlacesOfTheHubIntroduceThemselves) {
    Forget("HasRobberyIntroOver");
    // Both are needed: the first opens the scene, the second the place in it.
    SetHasUnlockBattleScene();
    SetHasUnlockRobbery();
    player.GoTo("BattleScene");
    player.Tap("Robbery");
    Read("robbery");
    EXPECT_TRUE(GetHasRobberyIntroOver());
}

TEST_F(LessonsTest, TheFirstTreasureIsPutTogetherAndPlaced) {
    Forget("HasTreasureTutorialOver");
    SetHasUnlockDruvanScene();
    GetItemHandler& gifts = Scenes::Root().AddChild("Gifts").Add<GetItemHandler>();
    // 501 to 532 are 32 treasures, with 50 of each, so that there is enough to put one together.
    for (int treasure = 501; treasure <= 532; ++treasure) gifts.PHP_SetItem(treasure, 50);
    player.Frames(2);
    player.Restart();  // the title fetches the treasures
    player.WaitForShown("Start");
    NewPlayer::KnowEverything();
    // Forgotten a second time, because KnowEverything has just marked this lesson as learned too.
    Forget("HasTreasureTutorialOver");
    player.GoTo("DruvanInfoScene");
    Read("treasure-1");
    player.DragFrom({0, -600}, {0, 600}, 1);
    player.Seconds(1);
    // A quick flick, unlike the slow drag before, leaves the list rolling when the hand appears.
    // The tap below is made at once and not by TapHand, whose wait would let the list come to
    // rest.
    player.DragFrom({0, -600}, {0, -250}, 0.15f);
    player.WaitForShown("Hand");
    player.TapAt(player.Find("Hand").WorldPosition());
    EXPECT_TRUE(player.Sees("Hand")) << "the tap has only stopped the list";
    for (const char* picture : {"treasure-2", "treasure-3"}) {
        TapHand(picture);
        player.Seconds(0.7f);
    }
    player.WaitForShown("Hand");
    player.Picture("treasure-4");
    // He leaves while the hand points at the next step. The lesson has to take up where the
    // treasure stands, merged but without a place.
    player.GoTo("DruvanInfoScene");  // it was merged, but has no place yet
    player.Seconds(1);
    player.Tap("TreasureCell");
    TapHand("treasure-5");
    player.Seconds(1);
    EXPECT_TRUE(GetHasTreasureTutorialOver());
}

TEST_F(LessonsTest, WhoKeepsLosingIsGivenAdviceOnceADay) {
    SetMainBattleLoseCount(2);
    // Stage 30 is just past the advice and 29 still gets it, with the same number of defeats.
    SetBossBattleStageNo(30);
    player.GoTo("MainScene");
    player.Seconds(3);
    EXPECT_FALSE(player.Sees("GoOn")) << "by now he knows";
    SetBossBattleStageNo(29);
    player.GoTo("MainScene");
    Read("advice");
    // The same day, the same stage and the same defeats: only the advice already given can keep it
    // away.
    player.GoTo("MainScene");
    player.Seconds(3);
    EXPECT_FALSE(player.Sees("GoOn"));
}
