/*
 * Checks the offers of the raid screens up to the texts and buttons of the shared popup. A button
 * method of the screen opens the popup, the test reads what it says, and a click on OK carries the
 * offer out.
 */
#include <gtest/gtest.h>

#include "core/GameTest.h"
#include "core/popups/PopUp.h"
#include "core/popups/PopUpManager.h"
#include "modes/attack/HireEnemy.h"
#include "modes/attack/PVP.h"
#include "platform/assets/Templates.h"
#include "platform/draw/Text.h"
#include "platform/ui/Button.h"

class OffersTest : public GameTest {
protected:
    // The popup manager comes with this template, so it must exist before a test opens an offer.
    OffersTest() { Templates::Create("scene-services", Scenes::Root()); }

    // The same popup serves different offers, so read it after the button method that fills it.
    static PopUp& Box() { return *PopUpManager::Instance()->popup; }
};

TEST_F(OffersTest, AHireIsConfirmedAndThenShown) {
    auto& hire = NewObject().Add<HireEnemy>();
    // The views are blank objects tied on by hand, since no screen is loaded here.
    for (auto* view : {&hire.HirePopUp, &hire.HireResult, &hire.AllEnemy, &hire.Buttons}) *view = &NewObject();
    // The first frame puts the views into their opening state; before it nothing is known about
    // what is shown.
    Frames(1);
    EXPECT_TRUE(hire.Buttons->IsShown());
    EXPECT_FALSE(hire.HireResult->IsShown());
    hire.Btn_OpenSpeedEnemyPopUp();
    EXPECT_EQ(Box().Title->text, "速属性の英雄を\nランダムで雇います");
    // The click runs the action that came with the offer, and the views must not change before it.
    Box().OkButton->Get<Button>()->Click();
    EXPECT_FALSE(hire.Buttons->IsShown());
    EXPECT_FALSE(hire.HirePopUp->IsShown());
    EXPECT_TRUE(hire.HireResult->IsShown());
    hire.Btn_ShowButtons();
    EXPECT_FALSE(hire.HireResult->IsShown());
}

TEST_F(OffersTest, EachPartnerIsAskedByName) {
    auto& partners = NewObject().Add<PVP>();
    partners.Btn_OpenDruvan9PopUp();
    EXPECT_EQ(Box().Title->text, "ドルヴァンけけけけけ");
    EXPECT_EQ(Box().Content->text, "pvpを開始しますか?");
}
