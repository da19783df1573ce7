/*
 * Plays a new ruler's days against a server, tapping through missions, mail, patrol and events as
 * a player would. The fixture logs in and reports five stage results before a test begins. Tests
 * then reach the main scene through Enter, or through GoTo when they need to change something
 * before the daily gift. Expectations read the stored values and the handlers' instances, and
 * pictures are taken along the way. Where hours or days must pass, a test moves the server's clock
 * by hand.
 */
#include <gtest/gtest.h>

#include "core/DataStorageHandler.h"
#include "core/ItemManager.h"
#include "modes/attack/PvPRevengeHandler.h"
#include "net/URLCommon.h"
#include "platform/engine/Engine.h"
#include "platform/ui/Button.h"
#include "platform/ui/PointerRouting.h"
#include "play/GoBetween.h"
#include "play/NewPlayer.h"
#include "rooms/DefaultLayouts.h"
#include "screens/missions/MainMissionHandler.h"
#include "screens/missions/MissionHandler.h"
#include "screens/missions/mail/NotificationItem.h"
#include "screens/missions/mail/NotificationManager.h"
#include "screens/missions/patrol/PatrolHandler.h"
#include "server/GameServer.h"
#include "server/ServerClock.h"

using namespace DataStorageHandler;

namespace {

/// A player on the first day, with everything that missions lead to.
class MissionsPlayTest : public testing::Test {
protected:
    // The login count and the day are set before the login is sent. The body returns only when
    // Steps has set isReady, so no test starts while a stage result is still on its way.
    MissionsPlayTest() {
        NewPlayer::Prepare(player);
        RoomPathingHelper::ResetRoomMonsterInfo();
        RoomPathingHelper::ResetRoomMonsterPosInfo();
        SetHasTutorialOver();
        SetUserLoginCount(1);
        BeginDay();
        auto& way = Scenes::Root().AddChild("Way").Add<Steps>();
        way.Run(way.Go());
        player.WaitFor([&] { return way.isReady; }, "the first stages");
    }

    class Steps : public Component {
    public:
        // Each request is awaited before the next one goes out, so the server hears of the login
        // first and then of stages 1 to 5 in order. The flag is set after the last answer.
        Routine Go() {
            co_await ServerRequest(URLCommon::URL_Login, {{"os", ""}, {"app_version", ""}}).Sent();
            for (int stage = 1; stage <= 5; ++stage)
                co_await ServerRequest(URLCommon::URL_GetStageResult, {{"stage_type", "0"},
                                                                       {"stage_no", std::to_string(stage)},
                                                                       {"clear_time", "9"},
                                                                       {"hero_list", ""},
                                                                       {"trap_list", ""}})
                    .Sent();
            isReady = true;
        }
        bool isReady = false;
    };

    void TapAndLook(const char* name, const char* picture, float seconds = 0.7f) {
        player.Tap(name);
        player.Seconds(seconds);
        player.Picture(picture);
    }
    // Needs a reward window that is open or about to open: the wait is for TapToClose, and the tap
    // goes to a place away from the middle. The two seconds let the window leave before the next
    // tap.
    void TakeRewards() {
        player.WaitForShown("TapToClose");
        player.TapAt({0, -900});
        player.Seconds(2);
    }
    void GoTo(const char* scene) {
        player.GoTo(scene);
        // The exchange returns the old value, so the first call goes on to the level-up and later
        // calls return here. Without it, a second GoTo in the same test would wait for a
        // LevelUpAnimation that has already been seen.
        if (std::exchange(hasSeenLevel, true)) return;
        SeeLevelUp();
    }
    /// What battles and patrols are worth shows over everything else.
    void SeeLevelUp() {
        player.WaitForShown("LevelUpAnimation");
        player.Seconds(3);
        player.TapAt({0, -900});
        player.Seconds(2);
    }
    // Expects the star rewards to be open. The purchase is confirmed with Yes, and the last tap
    // closes what shows afterwards, so the caller is back at the rewards.
    void BuyPass() {
        player.Tap("GetPass");
        player.Seconds(0.7f);
        player.Tap("BuyPass");
        player.WaitForShown("Yes");
        player.Tap("Yes");
        player.Seconds(1);
        player.TapAt({0, -1000});
        player.Seconds(0.7f);
    }
    // The gift is taken by a tap beside the calendar, not on Gift1. The calendar stays open after
    // the rewards and has to be closed by its own button.
    void TakeDailyGift() {
        player.WaitForShown("Gift1");
        player.Seconds(0.7f);
        player.Picture("login-bonus");
        player.TapAt({0, -1000});  // beside the calendar
        TakeRewards();
        player.Picture("login-bonus-claimed");
        player.Tap("Close");
    }
    // Ends with the missions open on the BeginnerPage. Tests that need the main scene itself tap
    // Close first.
    void Enter() {
        GoTo("MainScene");
        TakeDailyGift();
        player.WaitForShown("BeginnerPage");
        player.Seconds(0.7f);
    }

    // As a member, the player exists before the constructor's body runs, which already needs it
    // for NewPlayer::Prepare.
    Player player{"Showroom", true};
    bool hasSeenLevel = false;
};

}  // namespace

TEST_F(MissionsPlayTest, FromTheDailyGiftToTheFirstStars) {
    // Set before the scene opens, so that a gift which resets the count on its way would be
    // noticed.
    SetDailyFreeCoinCount(3);
    Enter();
    EXPECT_EQ(GetDailyFreeCoinCount(), 3) << "what was taken before the gift stays taken";
    player.Picture("missions-beginner");
    TapAndLook("DailyTab", "missions-daily");
    player.Tap("Claim");
    TakeRewards();
    player.Picture("missions-star");
    EXPECT_EQ(GetMissionRewardStar(1), 1);
    TapAndLook("StarRewards", "star-rewards");
    // Both later sums count from here: the first ClaimAll brings 500, and the one after the pass
    // 1000 more, which makes 1500.
    const int coins = GetCurrencyCoin();
    player.Tap("ClaimAll");
    TakeRewards();
    player.Picture("star-rewards-claimed");
    EXPECT_EQ(GetCurrencyCoin(), coins + 500);
    BuyPass();
    player.Picture("star-rewards-pass");
    player.Tap("ClaimAll");
    TakeRewards();
    EXPECT_EQ(GetCurrencyCoin(), coins + 1500) << "the pass has a reward of its own for every star";
    player.TapAt({0, -1000});
    player.Seconds(0.7f);
    TapAndLook("AchievementTab", "missions-achievements");
    player.Tap("Close");
    player.Seconds(0.7f);
    player.Picture("main-mission");
    // Kept as a number because MainMission holds the next mission once the reward is taken.
    const int fetched = MainMissionHandler::Instance()->MainMission.BonusID;
    player.Tap("MainMission");
    TakeRewards();
    player.Picture("main-mission-next");
    EXPECT_NE(MainMissionHandler::Instance()->MainMission.BonusID, fetched);
}

TEST_F(MissionsPlayTest, ChestsAnswerWhereTheyAreSeen) {
    Enter();
    for (const SceneObject* chest : player.Find("Boxes").Children()) {
        const SceneObject& picture = *chest->Find("Box");
        // Asks what a pointer would hit at the middle of the drawn chest. The hit may be a part of
        // the chest, but no hit at all, or something lying over it, fails.
        const SceneObject* hit = PointerRouting::HitAt(picture.World() * picture.Box().Centre());
        EXPECT_TRUE(hit && hit->IsWithin(*chest)) << "number " << chest->SiblingIndex() + 1;
    }
}

TEST_F(MissionsPlayTest, VeteransHearOfRaidsAfterTheDailyGift) {
    // Overrides the login count of 1 from the fixture. Enter isn't used, since it would go on to
    // wait for the BeginnerPage.
    SetUserLoginCount(20);
    SetBossBattleStageNo(41);
    GoTo("MainScene");
    auto& raids = *PvPRevengeHandler::Instance();
    // Filled after the scene has opened but before the gift is taken, because the popup has to
    // follow the gift.
    raids.PvPHistoryInfos = {"a raid"};
    TakeDailyGift();
    player.Seconds(1);
    EXPECT_TRUE(raids.PvPRevengePopup->IsShown());
    EXPECT_TRUE(GetHasShowTodayPvPRevengePopup());
}

TEST_F(MissionsPlayTest, ANewLevelCountsAtOnce) {
    GoTo("MainScene");
    const Mission* levels = MissionLists::Find(MissionHandler::Instance()->achievements_info_list, 311);
    // A level above 1 shows that the stages counted. Without this line, the comparison below would
    // also hold for a ruler who never rose.
    EXPECT_GT(levels->NowValue, 1);
    EXPECT_EQ(levels->NowValue, GetDruvanLevel());
}

TEST_F(MissionsPlayTest, WhatWasYesterdaysCanNoLongerBeClaimed) {
    Enter();
    player.Tap("DailyTab");
    // Nothing tells the client of the new day: the assertion below makes sure that it still
    // believes the reward to be claimable when the request goes out.
    player.Server().Clock().Advance(std::chrono::hours(24));
    MissionHandler& missions = *MissionHandler::Instance();
    // Looks the mission up anew at each call, so it never holds a pointer into a list that the
    // answer has replaced.
    const auto stateOfBattle = [&] { return MissionLists::Find(missions.dailybonus_info_list, 102)->GetCheck; };
    ASSERT_EQ(stateOfBattle(), RewardGetCheck::Claimable);
    missions.PHP_SetMissionInfo(BonusType::Mission, "102");
    player.Frames(5);
    EXPECT_EQ(stateOfBattle(), RewardGetCheck::Unachieved);
    // The cover against touches has to go after a refusal as well, or the screen would stay
    // blocked.
    EXPECT_FALSE(missions.AvoidToTouch->IsShown());
    player.Picture("missions-next-day");
}

TEST_F(MissionsPlayTest, EventsLeadToTheirMode) {
    player.Server().Clock().Stop(*Dates::Read("2030-03-08 12:00:00"));  // a Friday
    SetHasUnlockHeadHunting();
    SetHasUnlockBattleScene();
    // The event runs from the 7th to the 10th of March, so the stopped clock, at noon on the 8th,
    // lies within it.
    SetEventInfoList(std::vector{EventInfo("1,1,x,2030-03-07 16:00:00,2030-03-10 16:00:00,x,head-hunting.svg,x")});
    GoTo("ShopScene");  // where the game hears of the date
    player.SetDistance(0.5f);
    // Loaded directly, so that the test itself decides how few frames pass before the banner must
    // be seen.
    Scenes::Load("BattleScene");
    player.Frames(3);
    EXPECT_TRUE(player.Sees("EventBanner")) << "it would push the places away when they are tapped";
    player.Seconds(2);
    player.SetDistance(0);
    player.Picture("event-hub");
    player.Tap("EventBanner");
    player.WaitForShown("HuntingContent");
    player.Seconds(1);
    player.Picture("event-hunt");
    // The level-up was already seen on the way to the ShopScene, so Enter goes straight on to the
    // daily gift.
    Enter();
    player.Tap("Close");
    player.Seconds(0.7f);
    player.Picture("event-main");
    player.Tap("EventBanner");
    player.WaitForScene("BattleScene");
    player.WaitForShown("HuntingContent");
}

TEST_F(MissionsPlayTest, LettersBringGifts) {
    Enter();
    player.Tap("Close");
    player.Seconds(0.7f);
    TapAndLook("Mail", "mailbox");
    TapAndLook("LetterRow", "letter");
    EXPECT_EQ(player.Find("Gift").FindBelow("Quantity")->Get<Text>()->text, "1500");
    player.Tap("Receive");
    TakeRewards();
    player.Picture("mailbox-after");
    auto& mail = *NotificationManager::Instance();
    // This letter is put into the client's list by hand, and its row has to be created by hand as
    // well.
    mail.NotificationList.push_back(Notification("999,Expired,,0,0,0"));
    mail.NotificationItem.Create(*mail.NotificationContent)
        .Get<::NotificationItem>()
        ->SetInfo(mail.NotificationList.back());
    SceneObject& expired = mail.NotificationContent->Child(mail.NotificationContent->ChildCount() - 1);
    // Gives the new row, the last child, a name of its own, since Tap looks for names and other
    // rows may be called LetterRow.
    expired.name = "ExpiredLetter";
    player.Frames(2);
    player.Tap("ExpiredLetter");
    player.Seconds(0.5f);
    player.Tap("Receive");
    player.Seconds(0.5f);
    player.Tap("Ok");  // the letter is gone, and says so
    player.Seconds(0.5f);
    EXPECT_FALSE(player.Sees("Receive"));
    // This time the letter has no row. ReceiveAll must still clear it from the list along with the
    // others.
    mail.NotificationList.push_back(Notification("999,Expired,,0,0,0"));
    player.Tap("ReceiveAll");
    TakeRewards();
    EXPECT_TRUE(mail.NotificationList.empty());
    player.Picture("mailbox-empty");
}

TEST_F(MissionsPlayTest, GiftsAreAskedForOnceAndKept) {
    Enter();
    player.Server().Clock().Advance(std::chrono::hours(24));
    auto& missions = *MissionHandler::Instance();
    auto& mail = *NotificationManager::Instance();
    // The new day needs a login of its own. It is sent before the counter exists, so it isn't
    // meant to be counted.
    ServerRequest(URLCommon::URL_Login, {{"os", ""}, {"app_version", ""}}).Send(missions);
    player.Frames(1);

    const int stones = GetItemValue(13);
    std::atomic<int> requests = 0;
    // Stands between the game and the server, counts each request and passes it on with ask, so
    // the answers stay real.
    const GoBetween counter(player.Server(), [&](const std::string&, const GoBetween::Ask& ask) {
        ++requests;
        return ask();
    });
    // No frame passes between the two rounds, so the second asks while the first is unanswered.
    // Four calls must become two requests, one for the mission and one for the letter.
    for (int tap = 0; tap < 2; ++tap) {
        missions.PHP_SetMissionInfo(BonusType::Mission, "502");
        mail.PHP_SetNotification("2");
    }
    // Removed before a frame has passed, so the answer to the letter finds its asker gone.
    mail.Object().Remove(mail);
    player.Frames(5);
    EXPECT_EQ(requests, 2);
    EXPECT_GT(GetItemValue(13), stones) << "also when the mail is gone before the answer";
}

TEST_F(MissionsPlayTest, ThePatrolBringsItsSpoils) {
    SetHasUnlockPatrolMode();
    Enter();
    player.Tap("Close");
    player.Seconds(0.7f);
    player.Picture("patrol-waits");
    player.Server().Clock().Advance(std::chrono::hours(5));
    TapAndLook("Patrol", "patrol", 4);
    const int stones = GetItemValue(13);
    player.Tap("Collect");
    TakeRewards();
    // Called directly because GoTo shows the level-up only once, and the patrol's spoils bring
    // another one.
    SeeLevelUp();
    player.Picture("patrol-collected");
    EXPECT_TRUE(player.Sees("NothingYet"));

    const PatrolHandler& patrol = *PatrolHandler::Instance();
    // While the engine is paused, the server's clock moves to 800 milliseconds short of ten
    // minutes. A countdown that only added up frames would still have almost all of that time
    // left, and the button would stay locked.
    Engine::SetPaused(true);  // he looks into another program
    player.Server().Clock().Advance(std::chrono::minutes(10) - std::chrono::milliseconds(800));
    Engine::SetPaused(false);
    player.Seconds(2);
    EXPECT_TRUE(patrol.GetItemBtn->Get<Button>()->interactable) << patrol.PatrolTimeText->Shown();
    player.Tap("Collect");  // the countdown is over, on the server's clock almost
    TakeRewards();
    // Counted from before the first Collect, so both patrols together must bring at least 21.
    EXPECT_GE(GetItemValue(13), stones + 21);
    const auto& missions = MissionHandler::Instance()->dailybonus_info_list;
    EXPECT_EQ(MissionLists::Find(missions, 109)->GetCheck, RewardGetCheck::Claimable)
        << "the patrol was a mission, too";
    TapAndLook("QuickPatrol", "patrol-quick");
    player.Tap("ForLife");
    TakeRewards();
    EXPECT_EQ(GetLifeTimerLifes(), 15);
    player.Picture("patrol-quick-done");
}

TEST_F(MissionsPlayTest, LargeRewardsCanBeRead) {
    Enter();
    MissionHandler& missions = *MissionHandler::Instance();
    // The list is replaced before the bag opens, so the page is built from this one mission.
    missions.achievements_info_list = {Mission("Win 150 main battles,335,150,140,1,98,20000,0,11")};
    missions.Btn_OpenBag();
    player.Seconds(1);
    TapAndLook("AchievementTab", "missions-large-rewards");
}

/// Letters may bring a month of them.
TEST_F(MissionsPlayTest, ManyNewMonstersAskForTheListsOnce) {
    Enter();
    // Lets the requests that belong to entering the scene finish before counting begins.
    player.Seconds(1);
    std::atomic<int> asked = 0;
    const GoBetween counter(player.Server(), [&asked](const std::string& path, const GoBetween::Ask& ask) {
        // The comparison gives 1 for the mission lists and 0 for other paths, which pass through
        // uncounted.
        asked += int{path == Protocol::OperationPath("get_mission_info")};
        return ask();
    });
    // All ten monsters arrive without a frame in between. One request for each of them would make
    // ten, where one for all is enough.
    for (int i = 0; i < 10; ++i) ItemManager::CreateMonsterItemInfo(*GetMonsterItem(1));
    player.Seconds(1);
    EXPECT_EQ(asked, 1);
}
