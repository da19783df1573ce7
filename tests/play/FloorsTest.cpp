/*
 * Checks which floor of the dungeon the camera shows, and why it changes: swipes, floor buttons, a
 * second finger, the course of a battle and the fall of the ruler. Each test prepares an account,
 * gives it extra floors through the item dictionary and enters the battle scene. The result is
 * read from the LookingRoomIndex of the finger handler, where 0 is the uppermost floor, or from
 * the height of the camera.
 */
#include <gtest/gtest.h>

#include "combat/BattleRoster.h"
#include "combat/CharacterCore.h"
#include "core/DataStorageHandler.h"
#include "platform/draw/Camera.h"
#include "platform/object/Scenes.h"
#include "play/NewPlayer.h"
#include "rooms/CharacterStandBase.h"
#include "rooms/IRoomManager.h"
#include "rooms/Room.h"
#include "screens/rooms/finger/CustomizedFingerEvent.h"

namespace {

// The swipes start here, and they have to begin on a spot where nothing else takes the touch.
constexpr Vec2 kFreeFloor{-200, -300};

}  // namespace

TEST(FloorsTest, TheCameraGlidesFromFloorToFloor) {
    Player player("Showroom");
    NewPlayer::Prepare(player);
    // The two items add two floors to the first one, so the indices run from 0 to 2. The tests
    // below that give only item 200 have two floors.
    DataStorageHandler::SetItemDictionary({{200, 1}, {201, 1}});
    player.GoTo("GameScene_MainBattle");
    const auto height = [] { return Scenes::Find("Main Camera")->Position().y; };
    // The floors lie 18 units apart: index 0 is seen from -4.35 and index 1 from -22.35.
    EXPECT_FLOAT_EQ(height(), -4.35f);

    player.DragFrom(kFreeFloor, {0, 120});
    // After a few frames the camera must have left -4.35 without a jump. The check a second later
    // is for the place where it stops.
    player.Frames(6);
    EXPECT_LT(height(), -5) << "on its way";
    player.Seconds(1);
    EXPECT_FLOAT_EQ(height(), -22.35f);
    // The first drag goes upward but is too short, and the second goes further sideways than up.
    // Neither may change the floor, so the index stays 1.
    player.DragFrom(kFreeFloor, {0, 30});
    player.DragFrom(kFreeFloor, {150, 60});
    EXPECT_EQ(CustomizedFingerEvent::Instance()->LookingRoomIndex, 1) << "neither was a swipe upward";

    player.Tap("Floor3");
    player.DragFrom(kFreeFloor, {0, 120});
    EXPECT_EQ(CustomizedFingerEvent::Instance()->LookingRoomIndex, 2) << "there is no fourth floor";
    // Two swipes downward lead from index 2 back to index 0.
    player.DragFrom(kFreeFloor, {0, -120});
    player.DragFrom(kFreeFloor, {0, -120});
    player.Seconds(1);
    EXPECT_FLOAT_EQ(height(), -4.35f);
}

TEST(FloorsTest, WhatOneHandHoldsStaysOnItsFloorWhileTheOtherTurnsTheView) {
    Player player("Showroom");
    NewPlayer::Prepare(player);
    DataStorageHandler::SetItemDictionary({{200, 1}});
    player.GoTo("GameScene_MainBattle");
    player.Seconds(1);
    const Room& floor = *RoomManagerResolver::CurrentRoomManager()->Rooms().front();
    const SceneObject& circle = floor.CharacterStandBases.at(1)->Object();
    // Touches are given in layout coordinates, so the place of the circle in the world is
    // converted through the camera first.
    const Vec2 hand = Camera::Main()->ToLayout(circle.WorldPosition());
    // The touches are injected one by one, because this finger must stay down while another,
    // numbered 1, presses and releases the floor button.
    Input::InjectPress(hand);
    player.Frames(3);
    Input::InjectMove(hand + Vec2{60, 80});
    const SceneObject& button = player.Find("Floor2");
    const Vec2 other = button.World() * button.Box().Centre();
    Input::InjectPress(other, 1);
    player.Frames(3);
    Input::InjectRelease(other, 1);
    player.Seconds(1);
    EXPECT_EQ(CustomizedFingerEvent::Instance()->LookingRoomIndex, 1);
    Input::InjectRelease(hand + Vec2{60, 80});
    player.Seconds(1);
    // Inside has to leave the position almost unchanged, which means the circle is still within
    // its own floor. Had it followed the view down by 18 units, the distance would be far above
    // 0.1.
    EXPECT_LT(Distance(circle.WorldPosition(), floor.Inside(circle.WorldPosition())), 0.1f);
}

TEST(FloorsTest, TheViewGoesWhereBothSidesMeet) {
    Player player("Showroom");
    NewPlayer::Prepare(player);
    DataStorageHandler::SetItemDictionary({{200, 1}});
    const auto monster = DataStorageHandler::GetMonsterItem(1);
    monster->Level = 60;
    DataStorageHandler::SetMonsterItem(*monster, true);
    NewPlayer::PlaceMonster();
    player.GoTo("GameScene_MainBattle");
    player.Tap("Start");
    // A reference, so the checks and the wait below read the current floor each time and not the
    // one at the start.
    const int& shown = CustomizedFingerEvent::Instance()->LookingRoomIndex;
    player.Seconds(3);
    EXPECT_EQ(shown, 1) << "the heroes come in below";
    player.WaitFor([&] { return shown == 0; }, "the ruler's floor", 60);
    player.Seconds(1);
    player.Picture("battle-upstairs");
    // After a floor is chosen by hand, the view must not jump back to the fight upstairs during
    // the next two seconds.
    player.Tap("Floor2");
    player.Seconds(2);
    EXPECT_EQ(shown, 1) << "the player looks around";
}

TEST(FloorsTest, NobodyMissesTheFallOfTheRuler) {
    Player player("Showroom");
    NewPlayer::Prepare(player);
    DataStorageHandler::SetItemDictionary({{200, 1}});
    NewPlayer::PlaceMonster(1);
    player.GoTo("GameScene_MainBattle");
    player.Tap("Start");
    const BattleRoster& battle = *BattleRoster::Current();
    player.WaitFor([&] { return !battle.Enemies.empty(); }, "the first hero");
    player.Seconds(3);
    CharacterCore& hero = *battle.Enemies.front();
    // The hero is set down near the ruler instead of walking there, so that the rest are still on
    // the floor below and the view has to choose between two fights.
    SetEnemyToOtherRoom(hero);
    hero.SetPosition({0, -0.4f});
    // The view and the sign are checked at the moment the attack has passed 0.4, with no further
    // wait, so both must have changed before the ruler falls.
    player.WaitFor([&] { return hero.AI.AttackOnDruvan() > 0.4f; }, "the attack on the ruler");
    EXPECT_EQ(CustomizedFingerEvent::Instance()->LookingRoomIndex, 0) << "though others still fight below";
    EXPECT_TRUE(player.Sees("LastStand"));
    player.Picture("battle-last-stand");
    player.WaitFor([&] { return battle.IsDecided(); }, "its fall", 5);
    EXPECT_GT(battle.LastFall.y, 0) << "the view comes nearer to the throne";
}
