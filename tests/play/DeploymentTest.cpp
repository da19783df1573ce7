/*
 * Places, replaces and removes monsters by tapping cards in the bag, and checks the stored floors
 * after each step. The tests cover the ruler's floor, the other floors and the home dungeon, where
 * wounds and rest come in. Much depends on timing: some taps wait until the last one is settled,
 * others come early on purpose, while a card is being hidden or a request is open.
 */
#include <gtest/gtest.h>

#include "cards/SearchHandler.h"
#include "combat/CharacterCore.h"
#include "core/DataStorageHandler.h"
#include "home/RoomManager.h"
#include "platform/web/Web.h"
#include "play/NewPlayer.h"
#include "screens/rooms/bag/EditBattleMonsterSlot.h"
#include "screens/rooms/bag/FloatingBagManager.h"
#include "wallet/GetItemHandler.h"

namespace {

/// Who stands on the ruler's floor, by their places in the bag.
std::string Floor() {
    // Takes what follows the comma of each entry: "7,1;7,2;-1,-1" becomes "1 2 -1 ".
    std::string places;
    for (const std::string& entry : Split(DataStorageHandler::GetMainBattleModeRoomMonsterInfo(0), ";"))
        places += entry.substr(entry.find(',') + 1) + ' ';
    return places;
}

}  // namespace

TEST(DeploymentTest, MonstersArePlacedReplacedAndTakenOff) {
    Player player("Showroom");
    NewPlayer::Prepare(player);
    DataStorageHandler::SetHasTutorialOver();
    player.GoTo("GameScene_MainBattle");
    player.Seconds(1);
    player.Tap("Bag");
    // The pauses on both sides make each tap count on its own and let its change reach the storage
    // before it is compared.
    const auto tap = [&](std::string_view name) {
        player.Seconds(0.4f);
        player.Tap(name);
        player.Seconds(0.4f);
    };
    tap("Monster1");
    EXPECT_EQ(Floor(), "1 -1 -1 -1 -1 ");
    tap("Monster2");
    EXPECT_EQ(Floor(), "1 2 -1 -1 -1 ") << "the next place is chosen by itself";

    tap("Monster1");
    tap("Monster1");
    EXPECT_EQ(Floor(), "1 2 -1 -1 -1 ") << "the first taps choose its place and ask for one more";
    tap("Monster1");
    EXPECT_EQ(Floor(), "-1 2 -1 -1 -1 ");

    // The first tap chooses the place where the monster stands, and the second puts the other one
    // there.
    tap("Monster2");
    tap("Monster1");
    EXPECT_EQ(Floor(), "-1 1 -1 -1 -1 ") << "it takes the place of the other";
    player.Picture("bag-replaced");

    player.Tap("Monster2");
    // The filter is called directly, so it hides the card right after the tap. The card must not
    // stay locked when it is shown again.
    SearchHandler::Instance()->Btn_Selected("Melee");  // another thumb is quicker
    player.Seconds(0.5f);
    ASSERT_FALSE(player.Sees("Monster2"));
    SearchHandler::Instance()->Btn_Selected("All");
    tap("Monster2");
    EXPECT_EQ(Floor(), "-1 1 2 -1 -1 ") << "a card that was hidden at once can be tapped again";
    tap("BagDone");
    player.WaitFor([&] { return !player.Sees("BagPanel"); }, "the closed bag");
}

TEST(DeploymentTest, WorksOnTheFloorInView) {
    Player player("Showroom");
    NewPlayer::Prepare(player);
    DataStorageHandler::SetHasTutorialOver();
    DataStorageHandler::SetItemDictionary({{200, 1}, {201, 1}});
    DataStorageHandler::SetIdleModeRoomID(1, 3);
    player.GoTo("GameScene_MainBattle");
    player.Seconds(1);
    player.Tap("Floor2");
    player.Seconds(1);
    player.Tap("Bag");
    player.Seconds(0.4f);
    player.Picture("bag-floor-2");
    player.Tap("Monster1");
    player.Seconds(0.4f);
    player.Tap("Floor3");
    player.Seconds(1);
    player.Picture("bag-floor-3");
    player.Tap("Monster2");
    player.Seconds(0.4f);
    // The buttons count floors from one, the storage from zero, so "Floor2" is floor 1 here. Only
    // the bag index and the four empty places are compared, whatever the monster's number.
    EXPECT_TRUE(DataStorageHandler::GetMainBattleModeRoomMonsterInfo(1).ends_with(",1;-1,-1;-1,-1;-1,-1;-1,-1"));
    EXPECT_TRUE(DataStorageHandler::GetMainBattleModeRoomMonsterInfo(2).ends_with(",2;-1,-1;-1,-1;-1,-1;-1,-1"));
}

TEST(DeploymentTest, WhoLeavesTheHomeDungeonWoundedGoesToRest) {
    Player player("Showroom", true);
    NewPlayer::Prepare(player);
    DataStorageHandler::SetHasTutorialOver();
    player.GoTo("GameScene");
    player.Seconds(1);
    player.Tap("Bag");
    player.Seconds(0.5f);
    auto* card = player.Find("Monster1").Get<EditBattleMonsterSlot>();
    // Direct calls leave no frame between the two clicks, so the second comes before the first can
    // be answered.
    for (int tap = 0; tap < 2; ++tap) card->Btn_Click();
    player.Seconds(0.5f);
    player.Picture("bag-home");
    EXPECT_TRUE(DataStorageHandler::GetIdleModeRoomMonsterInfo(0).ends_with(",1;-1,-1;-1,-1;-1,-1;-1,-1"))
        << "two quick taps place it once";
    const auto monster = DataStorageHandler::GetMonsterItem(1);
    CharacterCore* character = RoomManager::Instance()->GetCharacterCoreInRooms(*monster);
    ASSERT_TRUE(character);
    character->LoseHealth(character->baseAbility.MaxHealthpoint / 2, nullptr);

    // The tap chooses the place of the wounded monster, and the next card takes it. That sends the
    // first one to rest.
    player.Tap("Place1");
    player.Seconds(0.5f);
    player.Tap("Monster2");
    player.Seconds(1);
    EXPECT_TRUE(DataStorageHandler::GetIdleModeRoomMonsterInfo(0).find(",2;") != std::string::npos);
    // The record is fetched again, since the health of the character in the room is written to it
    // only when it leaves. Half of its health was taken, so the rate must be near 0.5.
    const auto resting = DataStorageHandler::GetMonsterItem(1);
    EXPECT_NEAR(resting->HealthPointRate, 0.5f, 0.05f);
    EXPECT_GT(resting->TimeRemaining, 0);
    // A resting monster isn't placed at once: a question comes first.
    player.Tap("Monster1");
    player.WaitForShown("Yes");
    player.Picture("bag-resting");

    constexpr int kPotion = 33;
    GetItemHandler::Instance()->PHP_SetItem(kPotion, 2);
    // The potions have to be in storage before the question is answered, as one of the two is used
    // up by it.
    player.WaitFor([] { return DataStorageHandler::GetItemValue(kPotion) == 2; }, "two potions");
    // Meanwhile the bag is filled anew.
    FloatingBagManager::Instance()->OnPause(false);
    player.Seconds(0.5f);
    // The question was asked before the bag was refilled, and the answer must still find its
    // monster and the chosen place.
    player.Tap("Yes");
    player.Seconds(1);
    EXPECT_EQ(DataStorageHandler::GetItemValue(kPotion), 1);
    EXPECT_TRUE(DataStorageHandler::GetIdleModeRoomMonsterInfo(0).find(",1;") != std::string::npos)
        << "the healed monster takes the chosen place";

    // These two taps choose the place and ask for one more. The third one below removes the
    // monster.
    for (int tap = 0; tap < 2; ++tap) {
        player.Tap("Monster1");
        player.Seconds(0.4f);
    }
    player.Tap("Monster1");
    // Closing the bag must fall between the request and its answer, so this waits until the
    // request is on its way.
    player.WaitFor([] { return Web::IsBusy(); }, "the request");
    FloatingBagManager::Instance()->Btn_CloseBagPanel();
    player.Seconds(0.5f);
    EXPECT_TRUE(DataStorageHandler::GetIdleModeRoomMonsterInfo(0).find(",1;") == std::string::npos)
        << "it leaves, though the bag was closed before the answer";
}
