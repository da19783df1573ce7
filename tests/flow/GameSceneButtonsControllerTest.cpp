/*
 * Checks that the buttons controller shows the floor panel that fits the player's items, and that
 * its buttons glide to their places over a number of frames.
 */
#include "core/GameTest.h"
#include "screens/flow/GameSceneButtonsController.h"

namespace {

class GameSceneButtons : public GameTest {
protected:
    GameSceneButtons() {
        for (int i = 0; i < 2; ++i) buttons.ChooseFloorPanels.emplace_back(&NewObject());
        buttons.Button_InMenu = &NewObject();
        buttons.Button_BackToMainScene = &NewObject();
    }

    // Initialised before the constructor's body runs, which is why the body can already fill in
    // the panels and buttons.
    GameSceneButtonsController& buttons = NewObject().Add<GameSceneButtonsController>();
};

}  // namespace

TEST_F(GameSceneButtons, AFloorPanelForEachSizeOfTheDungeon) {
    const struct {
        // Item 200 alone brings the first panel. With 201 as well the second one replaces it, so
        // the two are never shown together.
        DataStorageHandler::ItemDictionary items;
        bool two, three;
    } cases[] = {{{}, false, false}, {{{200, 1}}, true, false}, {{{200, 1}, {201, 1}}, false, true}};
    for (const auto& [items, two, three] : cases) {
        DataStorageHandler::SetItemDictionary(items);
        buttons.SetChooseFloorPanels();
        EXPECT_EQ(buttons.ChooseFloorPanels[0]->IsShown(), two);
        EXPECT_EQ(buttons.ChooseFloorPanels[1]->IsShown(), three);
    }
}

TEST_F(GameSceneButtons, PanelsGlideToTheirPlaces) {
    Frames(2);
    buttons.Btn_Menu();
    buttons.Is_Start_Battle(true);
    Frames(32);
    EXPECT_FLOAT_EQ(buttons.Button_InMenu->AnchoredPosition().y, 532);
    EXPECT_FLOAT_EQ(buttons.Button_BackToMainScene->AnchoredPosition().x, -666);
    buttons.Btn_Menu();
    Frames(15);
    // Fifteen frames are about half the glide, so the button is near 266, half of 532; a jump
    // would fail here.
    EXPECT_NEAR(buttons.Button_InMenu->AnchoredPosition().y, 266, 40);
    Frames(17);
    EXPECT_FLOAT_EQ(buttons.Button_InMenu->AnchoredPosition().y, 0);
}
