/*
 * Decides which buttons stand in a dungeon scene and slides its panels in and out. OnStart first
 * lets SetButtonsOfScene choose by the scene's play mode; from then on each change of the game's
 * state picks between the battle's two buttons and none. Each sliding panel has a flag with a
 * setter of the same name, which stores the flag and then starts the glide, and a tap flips that
 * flag. Scenes carry different sets of objects, so the setters store the flag even where the panel
 * is absent.
 */
#include "screens/flow/GameSceneButtonsController.h"

#include "core/state/Items.h"
#include "core/state/Values.h"
#include "flow/GuidedBeginning.h"
#include "flow/PlayMode.h"
#include "flow/PlayState.h"
#include "flow/Shown.h"
#include "platform/Log.h"
#include "platform/animation/Tween.h"
#include "platform/draw/Image.h"
#include "platform/object/Scenes.h"
#include "platform/object/Time.h"

using namespace DataStorageHandler;

SCENE_COMPONENT(GameSceneButtonsController, Button_BackToMainScene, Button_Menu, Button_InMenu, EditRoomMenu,
                open_edit_room_menu_sprite, close_edit_room_menu_sprite, ChooseFloorPanels, ChooseFloorBtn,
                open_choose_floor_menu_sprite, close_choose_floor_menu_sprite, EditRoom_ChooseRoom, FrontUI_ButtomBar,
                TypeInfoPopup, Button_EditMonster, Button_EditTrap, Button_Pause, Button_DoubleSpeed, PausePopup,
                Btn_Menu, EditFloor, Btn_OpenTypeInfo, Btn_EditRoomMenu, Btn_ChooseFloor, Btn_Pause, Btn_GoToMainScene,
                Btn_GotoTitleScene)

namespace {

constexpr float kSlideSeconds = 0.5f;
constexpr float kMenuHiddenY = 532;
// The edit menu has three places on X: open, closed by a tap, and further out while a battle runs.
constexpr float kEditMenuOpenX = 340;
constexpr float kEditMenuClosedX = 689;
constexpr float kEditMenuAwayX = 765;
constexpr float kFloorsOpenX = -416.14f;
constexpr float kFloorsClosedX = -591.7f;
constexpr float kBackShownX = -440;
constexpr float kBackAwayX = -666;

void SlideX(SceneObject& panel, float x) {
    Tween::AnchoredX(panel, x, kSlideSeconds).Ease(Ease::InOutSine);
}

}  // namespace

void GameSceneButtonsController::OnStart() {
    SetButtonsOfScene();
    Hide(PausePopup);
    if (PlayState* game = PlayState::Instance())
        game->GameStateChanged.Subscribe(*this, &GameSceneButtonsController::OnGameStateChanged);
    // The flags start out false, so the setters are called here to bring flags, places and
    // pictures into line: all three panels begin open.
    Is_open_menu(true);
    Is_edit_room(true);
    Is_Choose_Floor(true);
}

void GameSceneButtonsController::SetButtonsOfScene() {
    // The mode comes from the active scene's name. A scene without one logs an error and keeps its
    // buttons as they were laid out.
    const PlayMode* mode = PlayMode::OfScene(Scenes::ActiveName());
    if (!mode) return Log::Error("GameSceneButtonsController 被放到非指定的場景");
    DisableAllButtons();
    if (mode->mode != GameStageMode::StageMode) return;
    // During the guided beginning there is no way back and no edit menu. Later the menu still
    // stays hidden until a trap is unlocked.
    const bool isGuided = !GuidedBeginning::IsOver();
    if (isGuided) Hide(Button_BackToMainScene);
    if (EditRoomMenu && (isGuided || !GetHasUnlockTrap())) EditRoomMenu->Object().SetShown(false);
}

void GameSceneButtonsController::OnGameStateChanged(GameState state) {
    // Pause and double speed show only in states that allow Play::Slow. The guided beginning's
    // main battle is the exception: there all six buttons stay hidden.
    const bool isGuided = state == GameState::MainBattleMode_Battle && !GuidedBeginning::IsOver();
    PlayState::Allows(state, Play::Slow) && !isGuided ? SetBattleButtons() : DisableAllButtons();
}

void GameSceneButtonsController::DisableAllButtons() {
    for (const auto& button :
         {Button_Menu, Button_InMenu, Button_EditMonster, Button_EditTrap, Button_Pause, Button_DoubleSpeed})
        Hide(button);
}

// Static, so that callers need no instance; without one it does nothing.
void GameSceneButtonsController::AwaitResult() {
    if (auto* buttons = Instance()) buttons->DisableAllButtons();
}

void GameSceneButtonsController::SetBattleButtons() {
    DisableAllButtons();
    Show(Button_Pause);
    Show(Button_DoubleSpeed);
}

void GameSceneButtonsController::Is_open_menu(bool open) {
    is_open_menu = open;
    if (Button_InMenu) Tween::AnchoredY(*Button_InMenu, open ? 0 : kMenuHiddenY, kSlideSeconds).Ease(Ease::InOutSine);
}

void GameSceneButtonsController::Is_edit_room(bool open) {
    is_edit_room = open;
    if (!EditRoomMenu) return;
    SlideX(EditRoomMenu->Object(), open ? kEditMenuOpenX : kEditMenuClosedX);
    EditRoomMenu->picture = open ? close_edit_room_menu_sprite : open_edit_room_menu_sprite;
}

void GameSceneButtonsController::Is_Choose_Floor(bool open) {
    is_choose_floor = open;
    // Empty lists are fine, but each entry must be set, since it is used unchecked.
    for (const auto& panel : ChooseFloorPanels) SlideX(*panel, open ? kFloorsOpenX : kFloorsClosedX);
    for (const auto& button : ChooseFloorBtn)
        button->picture = open ? close_choose_floor_menu_sprite : open_choose_floor_menu_sprite;
}

// At the start of a battle the edit menu goes to 765, beyond its closed place at 689, without
// touching is_edit_room. At the end it comes back open, even if the player had closed it before.
void GameSceneButtonsController::Is_Start_Battle(bool begins) {
    is_start_battle = begins;
    if (Button_BackToMainScene) SlideX(*Button_BackToMainScene, begins ? kBackAwayX : kBackShownX);
    if (!begins) return Is_edit_room(true);
    if (!EditRoomMenu) return;
    SlideX(EditRoomMenu->Object(), kEditMenuAwayX);
    EditRoomMenu->picture = open_edit_room_menu_sprite;
}

void GameSceneButtonsController::SetChooseFloorPanels() {
    const auto floors = static_cast<std::size_t>(GetMaxFloor());
    // Panel 0 belongs to two floors and panel 1 to three: with floors = 3 only i = 1 fits. With
    // one floor none shows.
    for (std::size_t i = 0; i < ChooseFloorPanels.size(); ++i) ChooseFloorPanels[i]->SetShown(i + 2 == floors);
}

void GameSceneButtonsController::EditFloor(bool is_edit_floor) {
    Show(EditRoom_ChooseRoom, is_edit_floor);
    Show(FrontUI_ButtomBar, !is_edit_floor);
    // Done on opening and on closing alike, so that the panel fits the present number of floors.
    SetChooseFloorPanels();
}

void GameSceneButtonsController::Btn_OpenTypeInfo() {
    Show(TypeInfoPopup);
}

void GameSceneButtonsController::Btn_Pause() {
    Time::SetScale(0);
    Show(PausePopup);
}

void GameSceneButtonsController::Btn_GoToMainScene() {
    Scenes::Load("MainScene");
}

void GameSceneButtonsController::Btn_GotoTitleScene() {
    Scenes::Load("TitleScene");
}
