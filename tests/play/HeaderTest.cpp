/*
 * Tests the bar at the top of the main scene with its counters, lives, name and settings, and the
 * windows that open from it. The fixture prepares a new player and enters the scene, so each test
 * begins with the bar in view. A rule runs through many of them: the account changes at once,
 * while the bar keeps the old number until the coins or diamonds have flown to it. Waits therefore
 * stand between the two checks. Where the server should refuse something, a GoBetween replaces a
 * single answer.
 */
#include <gtest/gtest.h>

#include "flow/UserName.h"
#include "home/PickUpCoin.h"
#include "net/URLCommon.h"
#include "platform/draw/Text.h"
#include "platform/sound/Sound.h"
#include "play/GoBetween.h"
#include "play/NewPlayer.h"
#include "rewards/GetItemPopup.h"
#include "screens/flow/DruvanLevelUpAnimation.h"
#include "server/GameServer.h"
#include "server/ServerClock.h"
#include "wallet/CurrencyManager.h"
#include "wallet/GameProgressManager.h"
#include "wallet/LifeCalculateHandler.h"

namespace {

/// A new player in the main scene.
class Header : public testing::Test {
protected:
    // The account is prepared before the scene loads, because the bar fills itself from it.
    Header() : player("Showroom") {
        NewPlayer::Prepare(player);
        Enter();
    }

    // Tests also call this to come back to the scene, for example to meet a level that was gained
    // by requests. The two seconds let the bar finish moving in.
    void Enter() {
        Scenes::Load("MainScene");
        player.Frames(2);
        player.WaitForShown("Header");
        player.Seconds(2);
    }

    /// By requests alone, so that nobody has to fight.
    void WinStages(int count) {
        // Stages are reported in order from the first. The requests need the CurrencyManager of a
        // loaded scene to send them, and the frames after each one let its answer be handled
        // before the next goes out.
        for (int stage = 1; stage <= count; ++stage) {
            ServerRequest(URLCommon::URL_GetStageResult, {{"stage_type", "0"},
                                                          {"stage_no", std::to_string(stage)},
                                                          {"clear_time", "30"},
                                                          {"hero_list", ""},
                                                          {"trap_list", ""}})
                .Send(*CurrencyManager::Instance());
            player.Frames(2);
        }
    }

    // Takes a name or a path. A path is needed where several objects share a name, as the amounts
    // of coins and diamonds do.
    std::string TextOf(std::string_view name) const { return player.Find(name).GetBelow<Text>()->text; }

    Player player;
};

}  // namespace

TEST_F(Header, WhatWasReceivedFliesToTheCounters) {
    const int coins = DataStorageHandler::GetCurrencyCoin();
    // The description of item 13 has to be known, or its window below could not show the name.
    DataStorageHandler::SetItemInfo(Inventory("13,Experience Stone,Monsters lick it.,0,0,0,0,0"));
    Grant grant;
    grant.coins = 1500;
    grant.diamonds = 30;
    grant.experience = 120;
    // Coins, diamonds and experience come first as children 0 to 2. Of the items, 800001 is only a
    // marker and gets no place, so 13, 5010 and 5012 are children 3, 4 and 5. With item 97 and the
    // hero that makes eight.
    grant.items = {{MissionRewardType::Item, 13, 25},
                   {MissionRewardType::Item, 800001, 1},
                   {MissionRewardType::Item, 5010, 100},
                   {MissionRewardType::Item, 5012, 30},
                   {MissionRewardType::Item, 97, 5}};
    grant.heroes = {{7, 2}};
    // The account gets its new totals before the window opens. Only the bar still has to catch up.
    DataStorageHandler::ServerDataCheck_SetCurrency_Treasure(
        "1500;30", fmt::format("0;{};{}", coins + 1500, DataStorageHandler::GetCurrencyDiamond() + 30));
    EXPECT_EQ(DataStorageHandler::GetCurrencyCoin(), coins + 1500);
    GetItemPopup::Show(grant);
    player.WaitForShown("TapToClose");
    EXPECT_EQ(player.Find("Rewards").ChildCount(), 8) << "markers stay out of sight";
    EXPECT_EQ(DataStorageHandler::GetAddItmeInfo(), "13,5010,5012") << "lives never lie in the bag";
    player.Picture("items-received");
    // Child 3 is the Experience Stone, behind the three currencies.
    player.TapAt(player.Find("Rewards").Child(3).WorldPosition());
    player.Seconds(1);
    player.Picture("item-info");
    EXPECT_EQ(TextOf("ItemName"), "Experience Stone");
    player.Tap("Close");
    player.Seconds(1);
    // Child 5 is item 5012, a shard, which opens another kind of window than the stone does.
    player.TapAt(player.Find("Rewards").Child(5).WorldPosition());
    player.Seconds(1);
    EXPECT_TRUE(player.Sees("ShardItem"));
    EXPECT_FALSE(player.Sees("Merge")) << "only the bag leads to new monsters";
    player.Tap("Close");
    player.Seconds(1);
    player.Tap("List");
    player.Seconds(0.7f);
    // Checked shortly after the window was tapped away, while the coins are still flying. Two
    // seconds later the bar must show all 1500 more.
    EXPECT_EQ(TextOf("Canvas/Header/Coins/Amount"), std::to_string(coins)) << "they are on their way";
    player.Picture("coins-fly");
    player.Seconds(2);
    EXPECT_EQ(TextOf("Canvas/Header/Coins/Amount"), std::to_string(coins + 1500));
    EXPECT_FALSE(player.Sees("GetItemPopup"));
}

TEST_F(Header, CoinsFromTheDungeonFlyToTheCounter) {
    using namespace DataStorageHandler;
    const int coins = GetCurrencyCoin();
    // The account has the 50 coins from the start, but Counters::Count leaves the bar at the old
    // number until the coins arrive.
    SetCurrencies(coins + 50, GetCurrencyDiamond(), Counters::Count);
    PickUpCoin::Instance()->PickupCoin({-1.5f, -4});
    player.Seconds(0.5f);
    // The second coin starts half a second after the first, so the flights overlap. The old number
    // still has to stand three seconds later.
    PickUpCoin::Instance()->PickupCoin({1.5f, -4});
    player.Seconds(3);
    player.Picture("coins-from-the-dungeon");
    EXPECT_EQ(TextOf("Canvas/Header/Coins/Amount"), std::to_string(coins)) << "they are on their way";
    player.Seconds(4);
    EXPECT_EQ(TextOf("Canvas/Header/Coins/Amount"), std::to_string(coins + 50));
}

TEST_F(Header, TheRulerReachesALevel) {
    const int diamonds = DataStorageHandler::GetCurrencyDiamond();
    // Two victories are enough for level 2. The requests alone show nothing, so the scene is
    // entered again to celebrate it.
    WinStages(2);
    Enter();
    player.WaitForShown("LevelUpAnimation");
    player.Seconds(2);
    player.Picture("level-up");
    EXPECT_EQ(TextOf("NewLevel"), "2");
    EXPECT_EQ(TextOf("DruvanLevel"), "2");
    // The new level stands in the bar at once, but the diamonds wait until the feast is tapped
    // away and then rise by 20.
    EXPECT_EQ(TextOf("Canvas/Header/Diamonds/Amount"), std::to_string(diamonds)) << "they are still to fly";
    EXPECT_EQ(player.Find("LevelUp/LevelUpAnimation/GetItemMask/Rewards").ChildCount(), 2);
    player.Tap("LevelUp/LevelUpAnimation/feast-veil");
    player.Seconds(3);
    EXPECT_FALSE(DruvanLevelUpAnimation::Instance()->IsOpen());
    EXPECT_EQ(TextOf("Canvas/Header/Diamonds/Amount"), std::to_string(diamonds + 20));
}

TEST_F(Header, RewardsOfSeveralLevelsLeaveRoomForWords) {
    // Raises the event directly instead of winning many stages. The rewards are pairs of item and
    // amount, five in all, which is more than a single level brings.
    GameProgressManager::THIS()->LevelUp.Raise({10, "98,2500;99,120;13,19;27,4;401,1"});
    player.Seconds(2);
    const SceneObject& words = player.Find("LevelUp/LevelUpAnimation/TapToClose");
    // The lower corner of each reward has to lie above the upper edge of the words, so none of
    // them covers the text.
    for (const SceneObject* reward : player.Find("LevelUp/LevelUpAnimation/GetItemMask/Rewards").Children())
        EXPECT_GT((reward->World() * reward->Box().corner).y, (words.World() * words.Box().End()).y);
}

TEST_F(Header, ANewLevelWaitsForAPlayerInAHurry) {
    WinStages(2);
    // Loaded without Enter, whose waits would let the feast begin here. After 0.6 seconds the
    // player has moved on, and the next scene has to show it.
    Scenes::Load("MainScene");
    player.Seconds(0.6f);  // the answer is there, and the player goes on
    Scenes::Load("DruvanInfoScene");
    player.WaitForShown("LevelUpAnimation");
    player.Seconds(2);
    EXPECT_EQ(player.Find("LevelUp/LevelUpAnimation/GetItemMask/Rewards").ChildCount(), 2);
    player.Tap("LevelUp/LevelUpAnimation/feast-veil");
    player.Seconds(1);
    // The feast was seen in the other scene and must not come a second time.
    Enter();
    EXPECT_FALSE(player.Sees("LevelUpAnimation"));
}

TEST_F(Header, ANewLevelIsCelebratedBeforeTheNextLesson) {
    WinStages(2);
    // Makes a lesson due as well, so that both want to appear in the same scene.
    DataStorageHandler::SetPlayTutorialAnimation({false, true});
    Enter();
    player.WaitForShown("LevelUpAnimation");
    player.Seconds(2);
    // The hand has had two seconds to come and must still be waiting. It follows only after the
    // feast is tapped away.
    EXPECT_FALSE(player.Sees("Hand"));
    player.Tap("LevelUp/LevelUpAnimation/feast-veil");
    player.WaitForShown("Hand");
    EXPECT_FALSE(player.Sees("LevelUpAnimation"));
}

TEST_F(Header, LivesComeBackByTheServersClock) {
    auto* life = LifeCalculateHandler::Instance();
    // Five lives are spent, which leaves 25 of the 30 that a new player has.
    life->PHP_UpdateLifeInfo(-5, 0);
    player.Seconds(2);
    EXPECT_EQ(TextOf("Lives"), "25");
    // Forty-one minutes are worth two lives, so 25 becomes 27.
    player.Server().Clock().Advance(std::chrono::minutes(41));
    // Coming back from a pause makes the handler count the lives again, which saves the test from
    // waiting.
    life->OnPause(false);
    player.Seconds(2);
    EXPECT_EQ(TextOf("Lives"), "27");
    player.Server().Clock().Advance(std::chrono::hours(-48));
    life->OnPause(false);
    player.Seconds(2);
    EXPECT_EQ(TextOf("Lives"), "27") << "a clock that was set back takes nothing away";
}

TEST_F(Header, MoreLivesForDiamondsAndVideos) {
    // Starts the day's offers afresh, so that videos for lives are available.
    DataStorageHandler::BeginDay();
    LifeCalculateHandler::Instance()->PHP_UpdateLifeInfo(-5, 0);
    player.Seconds(2);
    const int diamonds = DataStorageHandler::GetCurrencyDiamond();
    player.Tap("Canvas/Header/LifeCounter/Plus");
    player.Seconds(1);
    player.Picture("add-life");
    player.Tap("AdsButton");
    player.WaitForShown("AdvertisementCard");
    // Closing the video before its end must give no lives and must leave the window open, since
    // the same button is tapped again.
    player.Tap("AdvertisementCard/close-button");
    player.Seconds(2);
    EXPECT_EQ(TextOf("Lives"), "25") << "who closes the video early gets nothing, but may try again";
    player.Tap("AdsButton");
    player.WaitForShown("AdvertisementCard");
    // This time the video runs to its end. It brings ten lives, from 25 to 35, and the window
    // closes by itself.
    player.Seconds(8);
    EXPECT_FALSE(player.Sees("AddLife"));
    EXPECT_EQ(TextOf("Lives"), "35");
    EXPECT_EQ(DataStorageHandler::GetLifeAdsQuantity(), 2);

    player.Tap("Canvas/Header/LifeCounter/Plus");
    player.Seconds(1);
    player.Tap("DiamondsButton");
    player.Seconds(2);
    // The diamonds buy 15 lives for 150, so 35 becomes 50.
    EXPECT_EQ(TextOf("Lives"), "50");
    EXPECT_EQ(DataStorageHandler::GetCurrencyDiamond(), diamonds - 150);

    player.Tap("Canvas/Header/LifeCounter/Plus");
    player.Seconds(1);
    // After the first purchase too few diamonds are left for another, so a window says so.
    player.Tap("DiamondsButton");
    player.Seconds(1);
    player.Picture("too-few-diamonds");
    EXPECT_TRUE(player.Sees("PopUp"));
}

TEST_F(Header, ARefusedOfferOfLivesIsToldAndTheLivesStayKnown) {
    DataStorageHandler::BeginDay();
    // The object has to live until the end of the test, because its destructor gives the game back
    // its real server. It replaces the next answer to this operation with a refusal.
    const GoBetween liar(player.Server(), "life_info", "0&no offer is left today&&");
    player.Tap("Canvas/Header/LifeCounter/Plus");
    player.Seconds(1);
    player.Tap("DiamondsButton");
    player.Seconds(2);
    player.Picture("no-lives-left");
    EXPECT_TRUE(player.Sees("PopUp"));
    // The refusal carries no numbers of lives, so the bar has to keep the 30 it knew before.
    EXPECT_EQ(TextOf("Lives"), "30");
}

TEST_F(Header, VideosThatWereWatchedElsewhereAreOfferedNoMore) {
    DataStorageHandler::BeginDay();
    DataStorageHandler::SetPremiumPass(true);  // no video comes before the lives
    const GoBetween liar(player.Server(), "set_reward_video_info", "0&no videos are left today&&");
    player.Tap("Canvas/Header/LifeCounter/Plus");
    player.Seconds(1);
    player.Tap("AdsButton");
    player.WaitForShown("Ok");
    // The count is of videos that are left. The refusal sets it to 0, so the offer is not made
    // again today.
    EXPECT_EQ(DataStorageHandler::GetLifeAdsQuantity(), 0);
}

TEST_F(Header, ThePlayerHasAName) {
    player.Tap("Ruler");
    player.Seconds(1);
    player.Tap("NewName");
    player.Type("Mortimer");
    player.Tap("Rename");
    player.Seconds(1);
    player.Picture("user-information");
    EXPECT_EQ(TextOf("PlayerName"), "Mortimer");
    EXPECT_EQ(TextOf("UserName"), "Mortimer");

    player.Tap("NewName");
    // Typed behind the present name. The semicolon, the ampersand and the at sign are dropped, and
    // the blank and the tag stay, which gives "Mortimer <b>".
    player.Type("; <b>&@");
    player.Tap("Rename");
    player.Seconds(1);
    EXPECT_EQ(TextOf("PlayerName"), "Mortimer <b>") << "no signs that the server's lists need";
    EXPECT_FALSE(player.Find("PlayerName").GetBelow<Text>()->rich) << "a name is no markup";

    player.Tap("NewName");
    // "Mortimer <b>" has twelve characters, so twelve strokes empty the field.
    for (int letter = 0; letter < 12; ++letter) player.Press(Key::Backspace);
    player.Type("  ");
    player.Tap("Rename");
    player.Seconds(1);
    EXPECT_EQ(TextOf("PlayerName"), "Mortimer <b>") << "blanks are no name";

    player.Tap("NewName");
    for (int letter = 0; letter < 12; ++letter) player.Press(Key::Backspace);
    // Twelve wide characters take more room than twelve Latin letters, which makes this the
    // hardest case for the bar.
    player.Type("魔王魔王魔王魔王魔王魔王");
    player.Tap("Rename");
    player.Seconds(1);
    player.Picture("user-information-long");  // as long as the field allows
    EXPECT_EQ(TextOf("UserName"), "魔王魔王魔王魔王魔王魔王");
    const SceneObject &name = player.Find("UserName"), &coin = player.Find("Canvas/Header/Coins/Icon");
    // The right end of the name may touch the left edge of the coin's icon but not pass it.
    EXPECT_LE((name.World() * name.Box().End()).x, (coin.World() * coin.Box().corner).x) << "it runs into the coins";
}

/// Who leaves a window while the answer is on its way has the new name all the same.
TEST_F(Header, ANameIsKeptWhoeverHearsTheAnswer) {
    SceneObject& window = Scenes::Root().AddChild("Window");
    UserName::Change(window.Add<Text>(), "Mortimer", [] { ADD_FAILURE() << "the window is gone"; });
    // Destroyed before a frame has passed, so the answer finds no window. The callback must not
    // run, but the new name still has to reach the account and the bar.
    window.Destroy();
    player.Frames(2);
    EXPECT_EQ(TextOf("UserName"), "Mortimer");
}

TEST_F(Header, SettingsOpenAnewEachTime) {
    player.Tap("Canvas/Header/Settings");
    player.Seconds(1);
    player.Tap("Copy");
    player.Seconds(1);
    EXPECT_TRUE(player.Sees("Copied"));
    player.Tap("Close");
    // Long enough for the window to be gone. When it opens again, the note about the copied text
    // must not still be there.
    player.Seconds(3);
    player.Tap("Canvas/Header/Settings");
    player.Seconds(1);
    EXPECT_FALSE(player.Sees("Copied"));
}

TEST_F(Header, SettingsAreKept) {
    // Both switches are set to known and opposite values, so each tap below has one right result:
    // music goes on and effects go off.
    DataStorageHandler::SetBgmSwitch(false);
    DataStorageHandler::SetSoundSwitch(true);
    player.Tap("Canvas/Header/Settings");
    player.Seconds(1);
    player.Picture("settings");
    player.Tap("Settings/window-frame/Content/Music/OnOff");
    EXPECT_TRUE(DataStorageHandler::GetBgmSwitch());
    player.Tap("Settings/window-frame/Content/Effects/OnOff");
    EXPECT_FALSE(DataStorageHandler::GetSoundSwitch());
    // The switch must change the sound that is playing, not only the stored setting.
    EXPECT_EQ(Sound::MusicVolume(), 1);
    player.Seconds(1);
    player.Picture("settings-switched");
    player.Tap("Close");
    EXPECT_FALSE(player.Sees("Copied"));
}
