/*
 * Plays the life of a monster from its first level to its discarding: growth, skills, merging,
 * shards and its place among the defenders. The fixture gives the player items and coins through
 * the server, and the tests compare what is left with these amounts. Most steps are taps on named
 * objects, followed by a pause for the screen to settle. Some tests call the handlers or the
 * server directly, either to prepare a state quickly or to reach orders of events that taps would
 * hardly hit. An answer needs frames to arrive, so player.Frames stands between a request and the
 * values it changes.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "cards/SkillSlot.h"
#include "core/BaseDataLoadingHandler.h"
#include "core/DataStorageHandler.h"
#include "core/InventoryManager.h"
#include "core/ItemManager.h"
#include "monsters/MonsterStats.h"
#include "net/URLCommon.h"
#include "pictures/Legible.h"
#include "platform/assets/Templates.h"
#include "platform/draw/Text.h"
#include "platform/text/Terms.h"
#include "play/NewPlayer.h"
#include "rewards/GetItem.h"
#include "rooms/DefaultLayouts.h"
#include "screens/monsters/bag/AlbumSlot.h"
#include "screens/monsters/bag/MonsterInfo.h"
#include "screens/monsters/growth/GrowthRequests.h"
#include "screens/monsters/growth/MonsterDelete.h"
#include "skills/SkillManager.h"
#include "skills/SkillText.h"
#include "wallet/CurrencyManager.h"
#include "wallet/GetItemHandler.h"

using namespace DataStorageHandler;

namespace {

/// A player with two monsters and everything that they need to grow.
class MonstersTest : public testing::Test {
protected:
    // NewPlayer::Prepare has to come first, since Shard reads the number of the first monster.
    // Each listed item gets 200, from which later expectations count: 195 shards are left after a
    // cost of 5, and 180 after a cost of 20.
    MonstersTest() {
        NewPlayer::Prepare(player);
        RoomPathingHelper::ResetRoomMonsterInfo();
        RoomPathingHelper::ResetRoomMonsterPosInfo();
        SetHasTutorialOver();
        SetMaxBagNumCount(50);
        auto& gifts = Scenes::Root().AddChild("Gifts").Add<GetItemHandler>();
        for (const int item : {13, 14, 15, 16, 17, 300, 305, Shard()}) gifts.PHP_SetItem(item, 200);
        Scenes::Root().AddChild("Coins").Add<CurrencyManager>().AddCoin(100'000, 99);
        // Lets the server's answers for items and coins arrive before a test reads them.
        player.Frames(2);
    }

    void GoTo(const char* scene) {
        player.GoTo(scene);
        player.Seconds(0.5f);
    }
    void TapAndLook(const char* name, const char* picture, float seconds = 0.7f) {
        player.Tap(name);
        player.Seconds(seconds);
        player.Picture(picture);
    }

    /// By the server's operations alone.
    void RaiseFirstTo(int level) {
        // Sends one request per round until the level is reached, and needs enough items for all
        // of them. It goes in whole bands, so the target should be a multiple of ten or one more:
        // a target of 15 would end at 20.
        auto& trainer = *GetItemHandler::Instance();
        while (First()->Level < level) {
            // Goes to the end of the band, or takes the single step beyond it. Level 1 rises by 9
            // to 10, level 10 by 1 to 11, and level 11 by 9 to 20. Level 50 is reached after nine
            // requests.
            const int steps = First()->Level % 10 == 0 ? 1 : 10 - First()->Level % 10;
            // The stored monster only changes when the reply is written back, and the loop's
            // condition depends on that. A failure throws, because the level would stay as it is
            // and the loop would go on asking.
            ServerRequest(URLCommon::URL_SetMonsterLevel,
                          {{"bag_index", "1"}, {"add_level", std::to_string(steps)}, {"use_item_quantity", "0"}})
                .Success(
                    [](const ServerReply& reply) { SetMonsterItem(*JsonConverter::GetMonsterItem(reply[3]), true); })
                .Failure([] { throw std::runtime_error("the monster can't grow"); })
                .Send(trainer);
            player.Frames(2);
        }
    }

    // Is null once the monster at bag index 1 has gone, and Shard, which reads through it, must
    // not be called from then on.
    static std::shared_ptr<MonsterItem> First() { return GetMonsterItem(1); }
    // The shards of a monster are the item 5000 above its number, so monster 12 has item 5012.
    static int Shard() { return 5000 + First()->MonsterNo; }

    Player player{"Showroom", true};
};

}  // namespace

/// Nothing is there to be advised.
TEST_F(MonstersTest, TheSceneHearsTheFirstTap) {
    // Uses the player's own GoTo, which leaves out the fixture's half second, so that the tap
    // comes early.
    player.GoTo("MonsterInfoScene");
    player.Seconds(0.3f);
    player.Tap("MonsterCard");
    player.Seconds(1);
    EXPECT_TRUE(Scenes::Find<MonsterInfo>());
}

TEST_F(MonstersTest, AMonsterGrowsToItsLimitAndBeyond) {
    GoTo("MainScene");
    player.Tap("Monsters");
    player.WaitForScene("MonsterInfoScene");
    player.Seconds(0.5f);
    player.Picture("monsters");
    TapAndLook("MonsterCard", "monster-details");
    TapAndLook("Grow", "monster-growth");
    // Pulls the bar far to the right to choose as many levels as possible. The limit of the band
    // stops it at 10, as the check after Raise shows.
    player.Drag("Bar", {400, 0});
    player.Picture("monster-growth-chosen");
    TapAndLook("Raise", "monster-growth-done", 0.2f);
    EXPECT_EQ(First()->Level, 10);
    player.Seconds(1);
    player.Picture("monster-limit");
    const int crystals = GetItemValue(14);
    // Takes away the crystals for one attempt and keeps their number, which is put back before
    // Break is tried again.
    SetItemValue(14, 0);
    TapAndLook("Break", "monster-without-crystals");
    EXPECT_EQ(player.Find("Missing").Get<Text>()->text, "Not enough " + GetItemInfo(14).InventoryName);
    EXPECT_TRUE(InventoryManager::GetIcon(Shard())) << "which later ones cost, too";
    player.TapAt({0, -1100});  // beside the window
    player.Seconds(0.6f);
    SetItemValue(14, crystals);
    // The short pause catches the picture while the breakthrough is still showing. The values are
    // already checked then, and the next picture waits for a second more.
    TapAndLook("Break", "monster-broken-through", 0.2f);
    EXPECT_EQ(First()->Level, 11);
    EXPECT_LT(GetItemValue(14), crystals);
    player.Seconds(1);
    player.Picture("monster-next-band");
}

TEST_F(MonstersTest, SkillsAreLearntAndPersonalitiesChange) {
    GoTo("MonsterInfoScene");
    player.Tap("MonsterCard");
    player.Seconds(0.6f);
    TapAndLook("Third", "skill-growth");
    TapAndLook("Raise", "skill-growth-done", 0.4f);
    // Third raised the last of three skills from 1 to 2, at the cost of 5 of the 200 shards.
    EXPECT_EQ(First()->SkillLevels, (std::vector{1, 1, 2}));
    EXPECT_EQ(GetItemValue(Shard()), 195);

    TapAndLook("Hammer", "hammers");
    player.Tap("HammerSlot");
    TapAndLook("Use", "hammer-blow", 0.45f);
    player.Seconds(2);
    player.Picture("hammer-done");
    // The hammer exchanges the skill itself but keeps the level that was paid for, and one hammer
    // is used up.
    EXPECT_EQ(First()->SkillSerialNumbers[2], 56);
    EXPECT_EQ(First()->SkillLevels[2], 2);
    EXPECT_EQ(GetItemValue(300), 199);
}

TEST_F(MonstersTest, EverySkillCanBeReadInItsPlace) {
    for (const char* language : {"en", "zh-TW"}) {
        Terms::SetLanguage(language);
        // Prepared anew for each language, after it is set, so that the game's data is read in
        // that language.
        NewPlayer::Prepare(player);
        GoTo("MonsterInfoScene");
        SkillManager& manager = *SkillManager::Instance();
        // Cleared so that the skills are loaded again. The check for an empty list matters because
        // the loop below would otherwise pass without reading a single text.
        manager.LoadingComplete = false;
        manager.LoadSkillInfo();
        ASSERT_FALSE(manager.skills.empty());
        SceneObject& screen = Templates::Create("screen", Scenes::Root());
        // One slot serves for all skills. Each text replaces the one before it and is measured in
        // the place it has on the screen.
        auto& slot = *Templates::Create("skill-slot", screen).Get<SkillSlot>();
        for (const auto& skill : manager.skills) {
            slot.ShowText({}, skill->SkillName, SkillText::InColour(skill->SkillDescription, "#FFFFFF"));
            EXPECT_TRUE(IsLegible(*slot.SkillName, 0) && IsLegible(*slot.SkillInfo, 0))
                << skill->SkillName << ": " << skill->SkillDescription;
        }
    }
    // The language is shared by the whole program, so later tests would otherwise run in the last
    // one of the loop.
    Terms::SetLanguage("en");
}

TEST_F(MonstersTest, AMonsterJoinsTheDefendersAndLeavesThem) {
    GoTo("MonsterInfoScene");
    player.Tap("MonsterCard");
    player.Seconds(0.6f);
    TapAndLook("Deploy", "team-deployment");
    player.TapAt(player.Find("MonsterCard").WorldPosition());
    player.Seconds(0.6f);
    EXPECT_FALSE(player.Sees("Discard")) << "its details are open again while it waits for a place";
    TapAndLook("Place3", "team-deployed");
    // The room is written as five places, each with a monster's number and its bag index, and
    // -1,-1 for an empty one. Place3 is the third of them.
    EXPECT_EQ(GetMainBattleModeRoomMonsterInfo(0), fmt::format("-1,-1;-1,-1;{},1;-1,-1;-1,-1", First()->MonsterNo));
    const auto strength = [this] { return player.Find("Strength").Get<Text>()->text; };
    const std::string before = strength();
    // Raised through the server while the deployment stays open, so the strength on the screen has
    // to follow by itself.
    GrowthRequests::PHP_SetMonsterLevel(First(), 9);
    player.Frames(3);
    const auto kind = BaseDataLoadingHandler::Instance()->GetMonsterBaseData(First()->MonsterNo);
    EXPECT_THAT(strength(), testing::EndsWith(std::to_string(MonsterStats::Of(*kind, *First()).CombatPower())));
    // Together with the line above, this shows that the text was written anew and wasn't right by
    // chance.
    EXPECT_NE(strength(), before);
    player.Tap("TeamPage");
    player.Seconds(0.6f);
    player.Tap("Disband");
    player.Seconds(0.6f);
    EXPECT_EQ(GetMainBattleModeRoomMonsterInfo(0), kEmptyRoomMonsterInfo);
}

TEST_F(MonstersTest, AMonsterOnlyJoinsWhereTheRoomHasAPlace) {
    SetItemDictionary({{200, 1}});
    // The next floor gets a room without a third place. The fixture's first floor, used in the
    // test before, has one.
    SetIdleModeRoomID(1, 3);
    GoTo("MonsterInfoScene");
    player.Tap("MonsterCard");
    player.Seconds(0.6f);
    player.Tap("Deploy");
    player.Seconds(0.7f);
    TapAndLook("NextFloor", "team-deployment-floor");
    EXPECT_FALSE(player.Sees("Place3"));
    player.Tap("Place2");
    player.Seconds(0.6f);
    // The layout still has five entries although the room offers fewer places. Index 1 is the
    // floor that NextFloor led to.
    EXPECT_EQ(GetMainBattleModeRoomMonsterInfo(1), fmt::format("-1,-1;{},1;-1,-1;-1,-1;-1,-1", First()->MonsterNo));
}

TEST_F(MonstersTest, MonstersLeaveTheirRefund) {
    GoTo("MonsterInfoScene");
    player.Tap("MonsterCard");
    player.Seconds(0.6f);
    // The first round opens the question and keeps the monster, so the second, through
    // QuickDiscard, still finds it in the bag.
    TapAndLook("Discard", "monster-discard");
    player.Tap("Keep");
    player.Seconds(0.6f);
    player.Tap("Close");
    player.Seconds(0.6f);
    player.Tap("QuickDiscard");
    TapAndLook("MonsterCard", "monsters-chosen");
    // Both values are read while the first monster exists, because Shard can't be asked after it
    // has gone.
    const int shards = GetItemValue(Shard()), shard = Shard();
    TapAndLook("DiscardChosen", "monsters-refund", 2);
    EXPECT_FALSE(First());
    EXPECT_EQ(GetItemValue(shard), shards + 10);
    player.TapAt({0, -900});
    player.Seconds(1);
    player.Picture("monsters-left");
}

TEST_F(MonstersTest, ADismissedMonsterTakesItsDetailsAlong) {
    GoTo("MonsterInfoScene");
    player.Tap("MonsterCard");
    player.Seconds(0.6f);
    player.Tap("Discard");
    player.Seconds(0.6f);
    auto* question = Scenes::Find<MonsterDelete>();
    // Both calls come within one frame, so the question is closed before the server has answered.
    // The details must go all the same when the answer arrives.
    question->Btn_DeleteMonsters();
    question->Btn_ClosePopUp();
    player.Seconds(1);
    EXPECT_FALSE(First());
    EXPECT_FALSE(Scenes::Find<MonsterInfo>());
}

TEST_F(MonstersTest, ShardsOfTheItemBagBecomeAMonsterOfTheAlbum) {
    GoTo("MainScene");
    TapAndLook("ItemBag", "item-bag");
    player.Tap("MonsterShard");
    TapAndLook("ItemSlot", "item-info");
    TapAndLook("Merge", "shard-merge");
    player.Tap("Merge");
    player.Seconds(1.2f);
    player.Picture("shard-merge-monster");
    player.Seconds(2);
    player.Picture("shard-merge-born");
    // The two monsters from the start have the bag indexes 1 and 2, so the new one is found at 3.
    ASSERT_TRUE(GetMonsterItem(3));
    EXPECT_EQ(GetMonsterItem(3)->MonsterNo, First()->MonsterNo);
    EXPECT_EQ(GetItemValue(Shard()), 180);
    player.Tap("Welcome");
    player.Seconds(0.7f);
    player.Tap("Close");
    player.Seconds(0.7f);
    TapAndLook("Album", "album");
    for (AlbumSlot* kind : Scenes::FindShown<AlbumSlot>()) {
        // Gives the slot of this kind a name that Tap can find, as the slots are told apart only
        // by their MonsterID.
        if (kind->MonsterID == First()->MonsterNo) kind->Object().name = "Met";
    }
    TapAndLook("Met", "album-monster");
}

TEST_F(MonstersTest, ADoubleTapAsksBeforeItSummons) {
    GoTo("MainScene");
    for (const char* name : {"ItemBag", "MonsterShard", "ItemSlot"}) {
        player.Tap(name);
        player.Seconds(0.7f);
    }
    // The first tap opens the question and the second may fall on it. All 200 shards must still be
    // there, where a merge would have left 180.
    player.TapTwice("Merge");
    player.Seconds(1);
    EXPECT_EQ(GetItemValue(Shard()), 200) << "the question was never answered";
}

TEST_F(MonstersTest, TwoMonstersBecomeANewOne) {
    constexpr int kMaterial = 12, kResult = 23;  // what the first monster takes up, and what it becomes
    GetItemHandler& gifts = *GetItemHandler::Instance();
    gifts.PHP_SetItem(5000 + kMaterial, 20);
    // The shards must have arrived before the composition is asked for, since it uses them up.
    player.Frames(2);
    ServerRequest(URLCommon::URL_SetMonsterItemComposition, {{"item_id", std::to_string(5000 + kMaterial)}})
        .Success([](const ServerReply& reply) {
            ItemManager::CreateMonsterItemInfo(*JsonConverter::GetMonsterItem(reply[3]));
        })
        .Send(gifts);
    player.Frames(2);
    // Makes sure of the material at bag index 3 before the merge is played, or the later failures
    // would be hard to read.
    ASSERT_EQ(GetMonsterItem(3)->MonsterNo, kMaterial);

    GoTo("MonsterInfoScene");
    player.Tap("MonsterCard");
    player.Seconds(0.6f);
    TapAndLook("Merge", "monster-merge");
    player.Tap("MergeNow");
    player.Seconds(0.5f);
    EXPECT_TRUE(First()) << "nothing happens before a monster was chosen";
    player.Tap("Ok");
    player.Seconds(0.7f);
    TapAndLook("Auto", "monster-merge-chosen", 0.2f);
    TapAndLook("MergeNow", "monster-merge-birth", 1.2f);
    player.Seconds(1.8f);
    player.Picture("monster-merged");
    EXPECT_FALSE(First());
    // The first monster is used up, and the new one is found where its material was.
    EXPECT_EQ(GetMonsterItem(3)->MonsterNo, kResult);
    EXPECT_EQ(GetCurrencyCoin(), 102'900);
    player.Tap("Welcome");
    player.Seconds(0.7f);
    player.Picture("monster-merge-done");
}

TEST_F(MonstersTest, ShardsLeadToThoseThatCanBreakThrough) {
    GetItemHandler::Instance()->PHP_SetItem(13, 20'000);
    GetItemHandler::Instance()->PHP_SetItem(14, 2'000);
    player.Frames(2);
    // Level 50 is the end of a band, so the monster can only go on by breaking through, which the
    // list is for.
    RaiseFirstTo(50);
    GoTo("MainScene");
    player.Tap("ItemBag");
    player.Seconds(0.6f);
    player.Tap("MonsterShard");
    player.Tap("ItemSlot");
    player.Seconds(0.6f);
    TapAndLook("BreakThough", "break-through-list");
    TapAndLook("MonsterCard", "break-through");
    player.Tap("Break");
    player.Seconds(3);
    EXPECT_EQ(First()->Level, 51);
    EXPECT_FALSE(player.Sees("MonsterCard")) << "the list is done with it";
    // The item's slot lies below the list and must show the number that is left after the
    // breakthrough.
    EXPECT_EQ(player.Find("ItemSlot").GetBelow<GetItem>()->Quantity->text, std::to_string(GetItemValue(Shard())));
    player.Picture("break-through-done");
}

TEST_F(MonstersTest, WhatIsMissingCanBeFound) {
    auto& items = *GetItemHandler::Instance();
    ServerRequest(URLCommon::URL_SetMonsterItemComposition, {{"item_id", std::to_string(Shard())}})
        .Success([](const ServerReply& reply) {
            ItemManager::CreateMonsterItemInfo(*JsonConverter::GetMonsterItem(reply[3]));
        })
        .Send(items);
    player.Frames(2);  // the server takes requests in any order
    // The composition took 20 of the 200 shards, so 180 more bring them to 0. A third monster of
    // the same kind remains, which can be turned into shards later.
    items.PHP_SetItem(Shard(), -180);
    items.PHP_SetItem(13, -220);
    player.Frames(2);
    ASSERT_EQ(GetItemValue(13), 0);
    ASSERT_EQ(GetItemValue(Shard()), 0);

    GoTo("MonsterInfoScene");
    player.Tap("MonsterCard");
    player.Seconds(0.6f);
    player.Tap("Grow");
    player.Seconds(0.6f);
    TapAndLook("Raise", "not-enough");
    EXPECT_TRUE(player.Sees("Missions"));
    player.TapAt({0, 1000});
    player.Seconds(0.6f);
    player.TapAt({0, 1000});
    player.Seconds(0.6f);

    // This is the button of the first skill, whose level is checked as SkillLevels[0] below.
    player.Tap("First");
    player.Seconds(0.6f);
    TapAndLook("Raise", "monster-shards");
    player.Tap("All");
    player.Picture("monster-shards-chosen");
    player.Tap("Confirm");
    player.Seconds(2);
    player.TapAt({0, -900});
    player.Seconds(1);
    player.Picture("monster-shards-got");
    EXPECT_FALSE(GetMonsterItem(3));
    // The third monster gave 10 shards, the same refund as in the discarding test, and these pay
    // for the skill.
    EXPECT_EQ(GetItemValue(Shard()), 10);
    player.Tap("Raise");
    player.Seconds(0.5f);
    EXPECT_EQ(First()->SkillLevels[0], 2);
    TapAndLook("MoreShards", "monster-shards-elsewhere");
    EXPECT_TRUE(player.Sees("None"));
}

TEST_F(MonstersTest, WhatTheServerDidCountsWhenNobodyWaitsForItAnyMore) {
    GoTo("MonsterInfoScene");
    const auto second = GetMonsterItem(2);
    ASSERT_TRUE(second);
    // The box owns the asker and is destroyed before a frame has passed, so two of the requests
    // lose the one who sent them.
    SceneObject& box = Scenes::Root().AddChild("Box");
    auto& asker = box.Add<GetItemHandler>();
    // Given as callbacks that must not run once their box is gone. The stored values below have to
    // change without them.
    const auto fail = [] { FAIL() << "the box is gone"; };
    GrowthRequests::PHP_SetMonsterLevel(First(), 3);
    GrowthRequests::PHP_DeleteMonster(asker, {second}, fail);
    asker.PHP_SetItem(24, 5, fail, fail);
    box.Destroy();
    player.Frames(2);
    // Three levels were added to level 1.
    EXPECT_EQ(First()->Level, 4);
    EXPECT_LT(GetCurrencyCoin(), 103'000);
    EXPECT_FALSE(GetMonsterItem(2));
    EXPECT_EQ(GetItemValue(24), 5);
}
