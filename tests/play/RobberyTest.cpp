/*
 * Plays one treasure robbery from the hub to its spoils, by taps on named objects. Storage setters
 * come first, because they open the locked features and raise two monsters to level 60 before any
 * scene is loaded. After that the order of taps is the game's own: difficulty, lives, bag, fight,
 * result, spoils. Waits bridge the steps of unknown length, and fixed pauses give windows time to
 * settle before a picture.
 */
#include <gtest/gtest.h>

#include "core/DataStorageHandler.h"
#include "core/records/MonsterItem.h"
#include "flow/HubReturn.h"
#include "modes/robbery/RobberyBattleModeManager.h"
#include "platform/draw/Text.h"
#include "platform/object/Time.h"
#include "play/NewPlayer.h"
#include "wallet/LifeCalculateHandler.h"

using namespace DataStorageHandler;

TEST(RobberyTest, MonstersFightForTheTreasures) {
    Player player("Showroom", true);
    NewPlayer::Prepare(player);
    SetHasTutorialOver();
    SetHasUnlockBattleScene();
    SetHasUnlockRobbery();
    for (const int bagIndex : {1, 2}) {
        auto monster = GetMonsterItem(bagIndex);
        monster->Level = 60;
        SetMonsterItem(*monster, true);
    }
    HubReturn::isRobberyUIBackBtnPressed = true;
    player.GoTo("BattleScene");
    player.Seconds(0.5f);
    player.Tap("Treasures");
    player.WaitForScene("GameScene_Robbery");
    player.Seconds(1);
    player.Picture("robbery-difficulty");
    EXPECT_FALSE(player.Sees("Pause")) << "nobody fights yet";
    SetLifeAdsQuantity(3);
    // With four lives the first "Next" opens AddLife instead of leading on, so "Next" is tapped
    // again once the video has filled them up.
    LifeCalculateHandler::Instance()->local_life = 4;
    player.Tap("Next");
    player.WaitForShown("AddLife");
    player.Seconds(0.5f);
    player.Tap("AdsButton");
    player.WaitFor([&] { return !player.Sees("AddLife"); }, "the lives for a video", 60);
    player.Tap("Next");
    player.Seconds(0.5f);
    player.Tap("Bag");
    player.Seconds(0.5f);
    player.Tap("Monster1");
    player.Seconds(0.5f);
    player.Tap("Monster2");
    player.Seconds(0.5f);
    player.Picture("robbery-bag");
    player.Tap("BagDone");
    player.Seconds(0.7f);
    player.Picture("robbery-placed");
    player.Tap("Start");
    player.Seconds(8);
    player.Picture("robbery-fight");
    EXPECT_FLOAT_EQ(Time::Scale(), 0.9f) << "as fast as the speed button says";
    // A cast to a reference throws if another mode is running, so the test can't read the flags of
    // a wrong referee.
    const auto& referee = dynamic_cast<RobberyBattleModeManager&>(*BattleRoster::Current());
    // Either outcome ends the wait, so a lost fight fails at the next line and not as a timeout.
    player.WaitFor([&] { return referee.IsWin || referee.IsLose; }, "the end", 100);
    EXPECT_TRUE(referee.IsWin);
    player.WaitForShown("Ok");
    player.Seconds(1);
    player.Picture("robbery-result");
    player.Tap("ShowTeams");
    player.Seconds(0.5f);
    player.Picture("robbery-fought-team");
    EXPECT_EQ(player.Find("TeamsWindow").Find("Trim/Title")->GetBelow<Text>()->text, "Treasure robbery");
    player.Tap("Close");
    player.Seconds(0.5f);
    // Read before "Ok" is tapped: the clear must be stored by the time the result is shown.
    EXPECT_TRUE(GetHasClearRobberyDifficult(StageType::ROBBERY_TREASURE, 1));
    player.Tap("Ok");
    player.WaitForShown("TapToClose");
    player.Picture("robbery-spoils");
    player.TapAt({0, -900});
    player.WaitForScene("BattleScene");
    player.WaitForShown("RobberyContent");
}
