/*
 * Checks the rules that apply while the game starts: how the loading counter climbs, which
 * tutorial steps count as done, and when a new day sends the player back to the title. Apart from
 * the counter, the tests work through the stored player data: they write items, stage, flags or
 * the last login, run the check and read the data back. The day change also shows in the active
 * scene, which takes frames to follow.
 */
#include "core/GameTest.h"
#include "core/records/MonsterItem.h"
#include "net/InternetLoadingHandler.h"
#include "screens/flow/startup/DayChangeHandler.h"
#include "screens/flow/startup/LoadingCounter.h"
#include "screens/flow/startup/TutorialFlags.h"

using namespace DataStorageHandler;

namespace {

class StartUpRulesTest : public GameTest {};

}  // namespace

TEST(LoadingCounterTest, ClimbsToWhatWasReachedAndOpensALittleAfterTheEnd) {
    LoadingCounter counter;
    counter.LoadingProgressMax = 15;
    // Fifteen steps reach the maximum long before the 40 frames are over. The counter then has to
    // wait there and must not report the end, since 15 isn't 100.
    for (int frame = 0; frame < 40; ++frame) EXPECT_FALSE(counter.Advance(1.0f / 60));
    EXPECT_EQ(counter.LoadingProgress, 15);

    counter.LoadingProgressMax = 100;
    // Starts at 1 because the call that returns true ends the loop without being counted in it.
    int frames = 1;
    while (!counter.Advance(1.0f / 60)) ++frames;
    EXPECT_EQ(counter.LoadingProgress, 100);
    EXPECT_EQ(frames, 85 + 3);  // a step a frame, the last of which counts for the delay, too

    LoadingCounter fast{.LoadingProgressMax = 100};
    fast.Advance(0.011f);
    EXPECT_EQ(fast.LoadingProgress, 0) << "not before the interval is over";
    // The time of both calls adds up: 0.011 s is too short for a step, 0.022 s makes exactly one.
    fast.Advance(0.011f);
    EXPECT_EQ(fast.LoadingProgress, 1);
}

TEST_F(StartUpRulesTest, StepsComeBackWithTheirMarkers) {
    struct Case {
        int item, stage;
        bool (*step)();
        bool isDone;
    };
    // Rows with item 0 test the stage number alone, the others a marker at stage 1. Stages 39 and
    // 40 lie on both sides of the border for PvP, and rows with false make sure that a rule
    // doesn't reach too far.
    const Case cases[] = {
        {800000, 1, GetHasPlayerChosenInitialMonster, true},
        {800002, 1, GetHasUnlockMonsterScene, true},
        {900003, 1, GetHasPatrolIntroOver, true},
        {900008, 1, GetHasHeadHuntingChooseEnemyOver, true},
        {900009, 1, GetHasUnlockTalent, true},
        {900009, 1, GetHasTalentIntroOver, true},
        {900011, 1, GetHasFloor2TurtorialOver, true},
        {900012, 1, GetHasUnlockMarket, true},
        {0, 16, GetHasUnlockMarket, false},
        {0, 17, GetHasBlackMarketTurtorialOver, true},
        {0, 39, GetHasUnlockPvP, false},
        {0, 40, GetHasUnlockPvP, true},
        {900003, 1, GetHasUnlockOnlineMode, false},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(testing::Message() << each.item << ", stage " << each.stage);
        // Flags stay in the store once set, so without this a later case could pass on what an
        // earlier one left behind.
        Store::Player().DeleteAll();
        SetItemDictionary({{each.item, 1}});
        SetBossBattleStageNo(each.stage);
        TutorialFlags::CheckTutorial();
        EXPECT_EQ(each.step(), each.isDone);
    }
}

TEST_F(StartUpRulesTest, AStepThatWasTakenLeavesItsFollowersAlone) {
    SetItemDictionary({{900005, 1}, {900007, 1}, {900009, 1}});
    // These steps are set by hand before the check, as if taken in play. The items may then no
    // longer be read as proof that the introduction to the online mode is over.
    SetHasUnlockBattleScene();
    SetHasUnlockOnlineMode();
    SetHasUnlockChallengeMode();
    TutorialFlags::CheckTutorial();
    EXPECT_FALSE(GetHasOnlineModeIntroOver());
    EXPECT_TRUE(GetHasUnlockTalent()) << "has a marker of its own";
    EXPECT_TRUE(GetHasUnlockRobbery()) << "the player may have closed the game before the field opened it";
}

TEST_F(StartUpRulesTest, WhereThePlayerHasBegunNothingCountsAsLearned) {
    SetHasPlayerChosenInitialMonster();
    SetItemDictionary({{800005, 1}, {900003, 1}, {900007, 1}, {900009, 1}});
    SetHasUnlockChallengeMode();
    SetBossBattleStageNo(17);
    TutorialFlags::CheckTutorial();
    // The first choice of a monster was already made, so the same kind of markers as above must
    // set none of these flags. The unlocking is announced instead.
    EXPECT_FALSE(GetHasMoveMonsterTurtorialOver() || GetHasUnlockPatrolMode() || GetHasUnlockRobbery() ||
                 GetHasUnlockMarket());
    constexpr std::size_t kPatrol = 2, kRobbery = 6, kMarket = 11;
    UnlockAnimations news{};
    news[kPatrol] = news[kRobbery] = news[kMarket] = true;
    // Compares the whole set, so an announcement too many fails just as a missing one does.
    EXPECT_EQ(GetPlayTutorialAnimation(), news);
}

TEST_F(StartUpRulesTest, WhoHasMonstersNeedsNoFirstTeam) {
    // The check on an empty store comes first, to show that the flag is set because of the monster
    // and not anyway.
    TutorialFlags::CheckTutorial();
    EXPECT_FALSE(GetHasPlayerChosenInitialMonster());
    MonsterItem monster;
    monster.BagIndex = 4;
    monster.MonsterNo = 8;
    SetMonsterItem(monster, true);
    // The highest bag index is stored apart from the monsters and has to cover the one at index 4.
    SetMonsterItemsMaxBagIndex(4);
    TutorialFlags::CheckTutorial();
    EXPECT_TRUE(GetHasPlayerChosenInitialMonster());
}

TEST_F(StartUpRulesTest, ANewDayWaitsForWhatWasAskedFor) {
    Scenes::Load("Showroom");
    Frames(1);
    SceneObject& object = NewObject();
    auto& requests = object.Add<InternetLoadingHandler>().requests;
    // One open request is enough to hold back the new day, though the time from 15:00 to 17:00
    // passes the change at 16:00.
    requests.push_back({.request_id = 1});
    SetUserLastLoginTime("2025-02-13 15:00:00");
    object.Add<DayChangeHandler>().SetDayChange(*Dates::ReadExact("2025-02-13 17:00:00"));
    Frames(9);
    EXPECT_EQ(Scenes::ActiveName(), "Showroom");
    EXPECT_EQ(GetUserLastLoginTime(), "2025-02-13 15:00:00") << "who closes the game now is told at the next start";
    // The list is the handler's own, held by reference, so clearing it here lets the waiting day
    // change go on.
    requests.clear();
    Frames(2);
    EXPECT_EQ(Scenes::ActiveName(), "TitleScene");
}

TEST_F(StartUpRulesTest, TheDayChangesAtSixteenHours) {
    struct Case {
        const char* last;
        const char* now;
        bool isNewDay;
    };
    // The border belongs to the new day: 15:59:59 to 16:00:00 is a change, while 16:00:00 to
    // 15:59:59 on the next day is not. A last time that is empty, unreadable or later than now
    // brings no new day.
    const Case cases[] = {
        {"", "2025-02-13 12:00:00", false},
        {"2025-02-13 15:59:59", "2025-02-13 16:00:00", true},
        {"2025-02-13 16:00:00", "2025-02-13 23:00:00", false},
        {"2025-02-13 16:00:00", "2025-02-14 15:59:59", false},
        {"2025-02-10 10:00:00", "2025-02-13 09:00:00", true},
        {"2025-02-13 10:00:00", "2025-02-12 10:00:00", false},  // a clock that was set back
        {"yesterday", "2025-02-13 10:00:00", false},
    };
    for (const auto& [last, now, isNewDay] : cases) {
        SCOPED_TRACE(testing::Message() << last << " to " << now);
        // Loaded anew for each case, since a new day in the one before has left the title scene
        // active.
        Scenes::Load("Showroom");
        Frames(1);
        SetUserLastLoginTime(last);
        NewObject().Add<DayChangeHandler>().SetDayChange(*Dates::ReadExact(now));
        // With no request open the time is stored at once, before a frame has run, and also where
        // no new day begins.
        EXPECT_EQ(GetUserLastLoginTime(), now);
        Frames(1);
        EXPECT_EQ(Scenes::ActiveName(), isNewDay ? "TitleScene" : "Showroom");
    }
}
