#pragma once

#include "core/SingletonTool.h"
#include "flow/GameState.h"
#include "platform/draw/Picture.h"

class Image;

/// The buttons of every scene with a dungeon: which of them stand there in which state, and the panels that slide in
/// and out. A scene sets the objects that it has. The main scene has a child of its own.
class GameSceneButtonsController : public SingletonTool<GameSceneButtonsController> {
public:
    Ref<SceneObject> Button_BackToMainScene;
    Ref<SceneObject> Button_Menu;
    Ref<SceneObject> Button_InMenu;
    Ref<Image> EditRoomMenu;
    Picture open_edit_room_menu_sprite;
    Picture close_edit_room_menu_sprite;
    /// For a dungeon of two floors, and for one of three.
    std::vector<Ref<SceneObject>> ChooseFloorPanels;
    std::vector<Ref<Image>> ChooseFloorBtn;
    Picture open_choose_floor_menu_sprite;
    Picture close_choose_floor_menu_sprite;
    Ref<SceneObject> EditRoom_ChooseRoom;
    /// Makes room for the editor.
    Ref<SceneObject> FrontUI_ButtomBar;
    Ref<SceneObject> TypeInfoPopup;
    Ref<SceneObject> Button_EditMonster;
    Ref<SceneObject> Button_EditTrap;
    Ref<SceneObject> Button_Pause;
    Ref<SceneObject> Button_DoubleSpeed;
    Ref<SceneObject> PausePopup;

    void OnStart() override;

    // Each glides to its new place.
    bool Is_open_menu() const { return is_open_menu; }
    void Is_open_menu(bool open);
    bool Is_edit_room() const { return is_edit_room; }
    void Is_edit_room(bool open);
    bool Is_Choose_Floor() const { return is_choose_floor; }
    void Is_Choose_Floor(bool open);
    bool Is_Start_Battle() const { return is_start_battle; }
    void Is_Start_Battle(bool begins);

    void DisableAllButtons();
    /// A battle is decided. Whoever left before the server knows would lose the spoils.
    static void AwaitResult();
    void SetChooseFloorPanels();
    /// Opens or closes the editor of rooms.
    void EditFloor(bool is_edit_floor);

    void Btn_Menu() { Is_open_menu(!is_open_menu); }
    void Btn_EditRoomMenu() { Is_edit_room(!is_edit_room); }
    void Btn_ChooseFloor() { Is_Choose_Floor(!is_choose_floor); }
    void Btn_OpenTypeInfo();
    void Btn_Pause();
    void Btn_GoToMainScene();
    void Btn_GotoTitleScene();

    // Ways that only the main scene has.
    virtual void Btn_MainBattle() {}
    virtual void Btn_ShowChallengeContent() {}

protected:
    /// When the scene starts.
    virtual void SetButtonsOfScene();

private:
    void OnGameStateChanged(GameState state);
    void SetBattleButtons();

    bool is_open_menu = false;
    bool is_edit_room = false;
    bool is_choose_floor = false;
    bool is_start_battle = false;
};
