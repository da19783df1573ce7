/*
 * Plays through the developer tools the way a person would, with a Player tapping real buttons in
 * a prepared account. The first test puts the debug panel under the persistent root before it
 * enters the battle, taps its buttons and reads the effect from the stored account or the live
 * characters. The second sets talents in the ruler's scene and needs an environment variable for
 * that. Both take pictures on the way.
 */
#include <gtest/gtest.h>

#include "combat/CharacterCore.h"
#include "devtools/DebugPanelHandler.h"
#include "platform/assets/Templates.h"
#include "platform/object/Time.h"
#include "play/NewPlayer.h"
#include "rooms/IRoomManager.h"
#include "rooms/Room.h"

using namespace DataStorageHandler;

TEST(DeveloperToolsTest, ShowTheDungeonAndFillTheAccount) {
    Player player("Showroom", true);
    NewPlayer::Prepare(player);
    NewPlayer::PlaceMonster();
    Templates::Create("debug-panel", Scenes::PersistentRoot());
    player.GoTo("GameScene_MainBattle");
    player.Seconds(1);

    player.Tap("DebugOpen");
    for (int i = 0; i < 6; ++i) player.Tap(fmt::format("Switch{}", i));
    player.Picture("debug-panel");
    const Room& throne = *RoomManagerResolver::CurrentRoomManager()->Rooms().front();
    const CharacterCore* guard = throne.Characters(CharacterGroup::DRUVAN).front();
    EXPECT_EQ(guard->baseAbility.Defense.Rate(), 100);
    // The loop above has tapped this switch once already, so this tap turns it back and the
    // defence falls from 100 to 1.
    player.Tap("Switch2");
    EXPECT_EQ(guard->baseAbility.Defense.Rate(), 1);

    // One button steps through the speeds in this order. The round ends at 1.0, so the waits below
    // run at normal speed.
    for (const float scale : {1.5f, 0.15f, 0.5f, 1.0f}) {
        player.Tap("DebugTime");
        EXPECT_EQ(Time::Scale(), scale);
    }
    player.Tap("Coins300");
    player.WaitFor([] { return GetCurrencyCoin() == 3300; }, "the coins");
    player.Tap("Trap6");
    EXPECT_EQ(GetItemValue(6), 1);
    player.Tap("DigFloor");
    player.WaitFor([] { return GetMaxFloor() == 2; }, "the floor");
    // Read just before the tap, so that the difference shows only what FillAccount adds, whatever
    // the earlier buttons did.
    const int coins = GetCurrencyCoin();
    player.Tap("FillAccount");
    player.WaitFor([] { return GetItemValue(5062) >= 500; }, "the gifts");
    EXPECT_EQ(GetCurrencyCoin(), coins + 1'000'000);
    EXPECT_GT(GetLifeTimerLifes(), 999);
    player.Tap("DebugClose");
    player.Tap("Start");
    player.Seconds(6);
    player.Picture("debug-signs");
    const auto heroes = throne.Characters(CharacterGroup::ENEMY);
    ASSERT_FALSE(heroes.empty());
    const Ref<CharacterCore> hero = heroes.front();
    // Kept as a plain number, because the hero moves on after the key is pressed.
    const float height = hero->Position().y;
    player.Press(Key::H);
    player.Seconds(0.3f);
    EXPECT_LT(hero->Position().y, height) << "driven back";
}

TEST(DeveloperToolsTest, SetTalentsAtWill) {
    // Set before the player and the scene exist, and taken away at the end so that later tests of
    // this process run without it.
    setenv("DRUVAN_DEVELOPER", "1", 1);
    Player player("Showroom", true);
    NewPlayer::Prepare(player);
    SetHasUnlockTalent();
    Scenes::Load("DruvanInfoScene");
    player.WaitForShown("TalentsTab");
    player.Tap("TalentsTab");
    player.Seconds(0.5f);
    SetTalentAttackLevel(24);
    // From 24 three steps would lead to 27, so a result of 25 proves the limit.
    for (int i = 0; i < 3; ++i) player.Tap("DebugUp");
    player.Picture("debug-talents");
    EXPECT_EQ(GetTalentAttackLevel(), 25) << "the highest";
    player.Tap("DebugReset");
    EXPECT_EQ(GetTalentAttackLevel(), 0);
    unsetenv("DRUVAN_DEVELOPER");
}
