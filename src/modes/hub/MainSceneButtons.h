#pragma once

#include "screens/flow/GameSceneButtonsController.h"

class StageInfoPopup;
class Text;

/// The buttons of the main scene and where they lead.
class MainSceneButtons : public GameSceneButtonsController {
public:
    Ref<SceneObject> Button_Mission;
    Ref<SceneObject> ButtonLock_Mission;
    Ref<SceneObject> Button_BeginnerMission;
    Ref<SceneObject> Button_Patrol;
    Ref<SceneObject> Button_PremiumPass;
    Ref<SceneObject> Button_LoginBonus;  // comes and goes with the menu on the other side
    Ref<SceneObject> AlreadyBuyPremiumPassText;
    Ref<SceneObject> DruvanTalk;
    Ref<SceneObject> OnlineBtn;
    Ref<SceneObject> BossBattleBtn;
    Ref<SceneObject> ChallengeBtn;
    Ref<SceneObject> ItemBagRedPoint;
    Ref<Text> MainBattleStageNo;
    Ref<StageInfoPopup> MainBattleStageInfoHandler;

    void SetMainSceneButtons();

    void Btn_MainBattle() override;
    /// First tells what awaits the player.
    void Btn_MainBattleInfo();
    void Btn_ShowChallengeContent() override;
    void Btn_OnlineMode();
    void Btn_PremiumPass();

protected:
    void SetButtonsOfScene() override;

private:
    void GoToMainBattle();

    /// The main battle was tapped and its stage is on its way.
    bool is_click_button = false;
};
