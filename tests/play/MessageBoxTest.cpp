/*
 * Shows each kind of box in the running game, taps beside it and checks whether a popup is still
 * there.
 */
#include <gtest/gtest.h>

#include "core/popups/PopUpManager.h"
#include "core/popups/PopUpTemplate.h"
#include "play/Player.h"

TEST(MessageBoxTest, ATapBesideClosesAMessageButNoQuestion) {
    Player player;
    player.WaitForShown("Start");
    PopUpManager& boxes = *PopUpManager::Instance();
    // Waits a second before the tap so the box can open, and another so a closing one can go.
    const auto staysAfterATapBeside = [&] {
        player.Seconds(1);
        player.TapAt({0, 1000});
        player.Seconds(1);
        return boxes.popup != nullptr;
    };
    boxes.SetPopup(PopUpTemplate::Instance()->MessagePopUp("Done", {}));
    EXPECT_FALSE(staysAfterATapBeside());
    boxes.SetPopup(PopUpTemplate::Instance()->MakeSurePopUp("Sure?", {}, {}));
    EXPECT_TRUE(staysAfterATapBeside());
}
