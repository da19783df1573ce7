#include <gtest/gtest.h>

#include "core/DataStorageHandler.h"
#include "platform/object/Scenes.h"
#include "play/NewPlayer.h"
#include "screens/rooms/finger/CustomizedFingerEvent.h"

namespace {

constexpr Vec2 kFreeFloor{-200, -300};

}  // namespace

TEST(FloorsTest, TheCameraGlidesFromFloorToFloor) {
    Player player("Showroom");
    NewPlayer::KnowEverything();
    DataStorageHandler::SetItemDictionary({{200, 1}, {201, 1}});
    Scenes::Load("GameScene_MainBattle");
    player.WaitForScene("GameScene_MainBattle");
    const auto height = [] { return Scenes::Find("Main Camera")->Position().y; };
    EXPECT_FLOAT_EQ(height(), -4.35f);

    player.DragFrom(kFreeFloor, {0, 120});
    player.Frames(6);
    EXPECT_LT(height(), -5) << "on its way";
    player.Seconds(1);
    EXPECT_FLOAT_EQ(height(), -22.35f);
    player.DragFrom(kFreeFloor, {0, 30});
    player.DragFrom(kFreeFloor, {150, 60});
    EXPECT_EQ(CustomizedFingerEvent::Instance()->LookingRoomIndex, 1) << "neither was a swipe upward";

    player.Tap("Floor3");
    player.DragFrom(kFreeFloor, {0, 120});
    EXPECT_EQ(CustomizedFingerEvent::Instance()->LookingRoomIndex, 2) << "there is no fourth floor";
    player.DragFrom(kFreeFloor, {0, -120});
    player.DragFrom(kFreeFloor, {0, -120});
    player.Seconds(1);
    EXPECT_FLOAT_EQ(height(), -4.35f);
}
