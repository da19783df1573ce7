#pragma once

#include "core/SingletonTool.h"
#include "flow/GameState.h"
#include "platform/draw/Picture.h"

class Image;
class StageInfoPopup;
class Text;

/// The buttons of the main scene and of every scene with a dungeon: which of them stand there in which state, the
/// panels that slide in and out, and where the main scene's buttons lead. A scene sets the objects that it has.
class GameSceneButtonsController : public SingletonTool<GameSceneButtonsController> {
public:
    // The main scene
    Ref<SceneObject> Button_Mission;
    Ref<SceneObject> ButtonLock_Mission;
    Ref<SceneObject> Button_BeginnerMission;
    Ref<SceneObject> Button_Patrol;
    Ref<SceneObject> Button_PremiumPass;
    Ref<SceneObject> AlreadyBuyPremiumPassText;
    Ref<SceneObject> DruvanTalk;
    Ref<SceneObject> OnlineBtn;
    Ref<SceneObject> BossBattleBtn;
    Ref<SceneObject> ChallengeBtn;
    Ref<Text> MainBattleStageNo;
    Ref<StageInfoPopup> MainBattleStageInfoHandler;

    // Scenes with a dungeon
    Ref<SceneObject> Button_BackToMainScene;
    Ref<SceneObject> Button_Menu;
    Ref<SceneObject> Button_InMenu;
    Ref<SceneObject> ItemBagRedPoint;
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
    void SetMainSceneButtons();
    void SetChooseFloorPanels();
    /// Opens or closes the editor of rooms.
    void EditFloor(bool is_edit_floor);

    void Btn_Menu() { Is_open_menu(!is_open_menu); }
    void Btn_EditRoomMenu() { Is_edit_room(!is_edit_room); }
    void Btn_ChooseFloor() { Is_Choose_Floor(!is_choose_floor); }
    void Btn_OpenTypeInfo();
    /// Opens the trap bag.
    void Btn_EditTrap();
    void Btn_Pause();
    void Btn_GoToMainScene();
    void Btn_GotoTitleScene();

    void Btn_MainBattle();
    /// First tells what awaits the player.
    void Btn_MainBattleInfo();
    void Btn_ShowChallengeContent();
    void Btn_OnlineMode();
    void Btn_PremiumPass();

private:
    void OnGameStateChanged(GameState state);
    void SetButtonsOfScene(std::string_view scene);
    void SetEditButtons();
    void SetBattleButtons();
    void StartMainScene();
    void GoToMainBattle();

    bool is_open_menu = false;
    bool is_edit_room = false;
    bool is_choose_floor = false;
    bool is_start_battle = false;
    /// The main battle was tapped and its stage is on its way.
    bool is_click_button = false;
};
