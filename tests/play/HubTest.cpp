/*
 * Plays the hub, the BattleScene from which the player goes to head hunting, robbery and the
 * market. Each test first sets what is unlocked, announced or remembered from the last visit, then
 * enters and watches which page shows. The HubReturn flags are shared state outside the scene and
 * are used up by the visit that reads them.
 */
#include <gtest/gtest.h>

#include "core/DataStorageHandler.h"
#include "flow/Errand.h"
#include "flow/HubReturn.h"
#include "modes/hub/HubEntry.h"
#include "platform/draw/Sprite.h"
#include "platform/ui/Button.h"
#include "play/GoBetween.h"
#include "play/GrownRuler.h"
#include "play/NewPlayer.h"
#include "protocol/Reply.h"
#include "wallet/GetItemHandler.h"

using namespace DataStorageHandler;

namespace {

class HubTest : public testing::Test {
protected:
    // Stages and level are chosen so that Hunt1 is open while Hunt2 is still locked. Head hunting
    // itself stays closed here; tests unlock or announce it before entering.
    HubTest() {
        NewPlayer::Prepare(player);
        SetHasTutorialOver();
        SetHasUnlockBattleScene();
        SetHasUnlockRobbery();
        WinStages(player, Scenes::Root().AddChild("Victories").Add<GetItemHandler>(), 22);
        SetDruvanLevel(11);
    }
    void Enter() {
        player.GoTo("BattleScene");
        player.Seconds(0.3f);
    }

    Player player{"Showroom", true};
};

}  // namespace

TEST_F(HubTest, ANewPlaceOpensBeforeThePlayersEyes) {
    HubEntry::Announce(HubPlace::HeadHunting);
    Enter();
    EXPECT_TRUE(player.Sees("Opening"));
    player.Picture("hub-opening");
    const SceneObject& place = player.Find("HeadHunting");
    // With the 0.3 seconds of Enter this is about 0.9 into the opening, and the shade is still
    // there. At about 1.3 both shade and opening have to be gone.
    player.Seconds(0.6f);
    EXPECT_TRUE(place.FindBelow("Shade")->IsShown()) << "it stays dark while its lock springs";
    player.Seconds(0.4f);
    EXPECT_FALSE(place.FindBelow("Shade")->IsShown());
    EXPECT_FALSE(player.Sees("Opening"));
    EXPECT_TRUE(GetHasUnlockHeadHunting());
    player.Picture("hub");

    player.Tap("Market");
    player.WaitForShown("PopUp");
    EXPECT_EQ(Scenes::ActiveName(), "BattleScene") << "the market is still closed";
}

TEST_F(HubTest, APlaceThatOpenedStaysOpenForWhoLookedAway) {
    HubEntry::Announce(HubPlace::HeadHunting);
    Enter();
    player.Tap("Robbery");
    player.Seconds(1);
    player.Tap("Overview");
    player.Seconds(1);
    EXPECT_FALSE(player.Sees("Opening"));
}

TEST_F(HubTest, WhatIsAskedForComesBeforeTheWayBack) {
    SetHasUnlockHeadHunting();
    // The flag points to robbery and the errand to head hunting. The errand wins, and the flag is
    // cleared all the same.
    HubReturn::isRobberyUIBackBtnPressed = true;
    Errand::Go("BattleScene", "HeadHunting");
    player.WaitForShown("HuntingContent");
    EXPECT_FALSE(HubReturn::isRobberyUIBackBtnPressed) << "the next visit begins anew";
}

TEST_F(HubTest, ThePlayerComesBackToWhereItLeft) {
    SetHasUnlockHeadHunting();
    HubReturn::isHuntingUIBackBtnPressed = true;
    Enter();
    player.WaitForShown("HuntingContent");
    player.Seconds(0.5f);
    player.Picture("hub-hunting");
    EXPECT_FALSE(HubReturn::isHuntingUIBackBtnPressed);
    EXPECT_TRUE(player.Find("Hunt2").FindBelow("Lock")->IsShown());
    EXPECT_FALSE(player.Find("Hunt1").FindBelow("Lock")->IsShown());
    EXPECT_EQ(player.Find("Hunt2").FindBelow("Body")->Get<Sprite>()->colour, (Colour{0, 0, 0, 1})) << "who is it?";
    player.Tap("Hunt2");
    player.Seconds(1);
    EXPECT_EQ(Scenes::ActiveName(), "BattleScene") << "the ruler is too young";
    player.Tap("Overview");
    player.Tap("Robbery");
    player.Seconds(0.3f);
    player.Picture("hub-robbery");
    player.Tap("Overview");
    player.Tap("HeadHunting");
    player.WaitForShown("Hunt1");
    player.Tap("Hunt1");
    player.WaitForScene("GameScene_HeadHunting");
    player.Seconds(1);
    player.Tap("HubBack");
    player.WaitForScene("BattleScene");
    player.WaitForShown("HuntingContent");
}

TEST_F(HubTest, ASlowPageDoesntPushAsideAnother) {
    SetHasUnlockHeadHunting();
    Enter();
    // Both clicks come before any time passes, so the first page may be ready after the second.
    // The last one asked for has to stay.
    for (const char* entry : {"HeadHunting", "Robbery"}) player.Find(entry).Get<Button>()->Click();
    player.Seconds(1);
    EXPECT_TRUE(player.Sees("CoinChests"));
}

TEST_F(HubTest, ARobberyThatCantBeReadIsAskedForAgain) {
    HubReturn::isRobberyUIBackBtnPressed = true;
    Enter();
    const std::vector<std::string> unreadable = {"StageNo twelve", ""};
    // Answers the request for the stages in the server's place with a success that can't be
    // parsed. The second tap reaches the scene only if that answer isn't kept and the button isn't
    // left waiting.
    const GoBetween liar(player.Server(), "get_stage_info", Protocol::SuccessReply(unreadable));
    player.Tap("CoinChests");
    player.WaitFor([&] { return liar.HasLied(); }, "the unreadable stages");
    player.Seconds(1);
    player.Tap("CoinChests");
    player.WaitForScene("GameScene_Robbery");
}
