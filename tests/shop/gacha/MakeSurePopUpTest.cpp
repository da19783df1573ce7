/*
 * Checks the small popups that ask before a draw: opening one locks the listed buttons, and
 * closing it frees them at once, although the popup itself stays shown for some frames more. The
 * fixture builds the component by hand from one button and four bare objects, whose state is read
 * as digits.
 */
#include "core/GameTest.h"
#include "platform/ui/Button.h"
#include "screens/shop/gacha/MakeSurePopUp.h"

namespace {

class SmallPopups : public GameTest {
protected:
    SmallPopups() {
        popups = &NewObject().Add<MakeSurePopUp>();
        popups->button = {&NewObject().Add<Button>()};
        for (int i = 0; i < 4; ++i) popups->PopUp.push_back(&NewObject());
        Frames(1);
    }
    std::string Shown() const {
        std::string shown;
        for (const auto& popup : popups->PopUp) shown += popup->IsShown() ? '1' : '0';
        return shown;
    }

    Ref<MakeSurePopUp> popups;
};

}  // namespace

TEST_F(SmallPopups, LockTheButtonsWhileTheyAreOpen) {
    EXPECT_EQ(Shown(), "0000");
    popups->Btn_SecondMakeSurePopUp();
    EXPECT_EQ(Shown(), "0100");
    EXPECT_FALSE(popups->button[0]->interactable);
    popups->Btn_SecondClosePopUp();
    EXPECT_TRUE(popups->button[0]->interactable);
    // The popup is still up here; only its hold on the buttons has ended.
    EXPECT_EQ(Shown(), "0100");
    Frames(30);
    EXPECT_EQ(Shown(), "0000");
}

TEST_F(SmallPopups, AClosedTextLeavesTheFirstTwo) {
    for (const auto& popup : popups->PopUp) popup->SetShown(true);
    popups->Btn_CloseText();
    Frames(20);
    EXPECT_EQ(Shown(), "1100");
}
