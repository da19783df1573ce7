/*
 * Decides which buttons the main scene shows and carries out their taps. During the guided
 * beginning it first sets the buttons as for everybody else and then takes some back, so that
 * order matters. The number of the next boss stage drives the main battle: it is raised to 1 where
 * needed, and beyond the last stage the popup for having won them all replaces the battle. A
 * battle starts only after its stage has been fetched.
 */
#include "modes/hub/MainSceneButtons.h"

#include <algorithm>

#include "core/popups/Message.h"
#include "core/state/Items.h"
#include "core/state/Values.h"
#include "flow/GuidedBeginning.h"
#include "flow/PlayMode.h"
#include "flow/PlayState.h"
#include "flow/Shown.h"
#include "modes/hub/EventInfoHandler.h"
#include "net/LoginResults.h"
#include "platform/draw/Text.h"
#include "platform/object/Scenes.h"
#include "protocol/Unlocks.h"
#include "screens/missions/MainMissionHandler.h"
#include "screens/missions/MissionHandler.h"
#include "screens/shop/PremiumPassinfo.h"
#include "screens/stages/choice/ChallengeStageHandler.h"
#include "screens/stages/choice/MainBattleClearStageHandler.h"
#include "stages/StageDownload.h"
#include "wallet/LifeCalculateHandler.h"

using namespace DataStorageHandler;

SCENE_COMPONENT(MainSceneButtons, Button_Mission, ButtonLock_Mission, Button_BeginnerMission, Button_Patrol,
                Button_PremiumPass, AlreadyBuyPremiumPassText, DruvanTalk, OnlineBtn, BossBattleBtn, ChallengeBtn,
                ItemBagRedPoint, MainBattleStageNo, MainBattleStageInfoHandler, Button_InMenu, Button_LoginBonus,
                Btn_MainBattle, Btn_MainBattleInfo, Btn_ShowChallengeContent, Btn_OnlineMode, Btn_PremiumPass)

namespace {

constexpr int kFirstStage = 1;
constexpr int kLastStage = 140;

void ShowAllStagesWon() {
    if (MainBattleClearStageHandler* thanks = MainBattleClearStageHandler::Instance())
        thanks->ShowMainBattleClearPopup();
}

}  // namespace

void MainSceneButtons::SetButtonsOfScene() {
    if (GuidedBeginning::IsOver()) {
        SetMainSceneButtons();
        Show(Button_Patrol, GetHasUnlockPatrolMode());
    } else {
        // Menu and login bonus wait until both tutorials are over, the boss battle and the
        // levelling of monsters.
        const bool knowsMonsters = GetHasBossBattleTutorialOver() && GetHasMonsterLevelingUpTutorialOver();
        // Has to come first: it shows the menu and the login bonus and hides the lock, which the
        // lines below override.
        SetMainSceneButtons();
        Show(Button_InMenu, knowsMonsters);
        Show(Button_LoginBonus, knowsMonsters);
        Show(Button_Mission);
        Show(ButtonLock_Mission);
        Hide(Button_Patrol);
    }
    // SetMainSceneButtons can only show this button; here it is also hidden from those who are no
    // longer beginners.
    Show(Button_BeginnerMission, MissionHandler::IsBeginner());
    // These two follow later changes while the scene is open; their first state comes from
    // SetMainSceneButtons.
    LoginResults::PremiumPassChanged().Subscribe(*this, [this] { Show(AlreadyBuyPremiumPassText, GetPremiumPass()); });
    AddNewItemChanged().Subscribe(*this, [this](bool isNew) { Show(ItemBagRedPoint, isNew); });
}

void MainSceneButtons::SetMainSceneButtons() {
    Hide(ButtonLock_Mission);
    const MainMissionHandler* chain = MainMissionHandler::Instance();
    // Without the chain of missions in the scene, or with the whole chain done, there is no
    // button.
    Show(Button_Mission, chain && !chain->CheackMainMissionAllComplete());
    if (MissionHandler::IsBeginner()) Show(Button_BeginnerMission);
    Show(Button_PremiumPass);
    Show(AlreadyBuyPremiumPassText, GetPremiumPass());
    Show(Button_InMenu);
    Show(Button_LoginBonus);
    Show(ItemBagRedPoint, GetAddNewItem());
    if (MainBattleStageNo)
        MainBattleStageNo->text = std::to_string(std::clamp(GetBossBattleStageNo(), kFirstStage, kLastStage));
}

void MainSceneButtons::Btn_MainBattle() {
    if (is_click_button) return;
    LifeCalculateHandler* life = LifeCalculateHandler::Instance();
    // Comes before the check for the last stage, so a refusal for want of lives is what such a
    // player sees even with everything won.
    if (life && life->RefuseBattle()) return;
    if (GetBossBattleStageNo() > kLastStage) return ShowAllStagesWon();
    // Set after the refusals, so a refused tap doesn't block the button. Success leaves it set,
    // since the battle begins; a failure clears it.
    is_click_button = true;
    StageDownload::HTTP_GetStageInfo(
        *this, StageType::BOSS_BATTLE, std::max(GetBossBattleStageNo(), 1),
        [this](const StageDownload::Result&) { GoToMainBattle(); }, [this] { is_click_button = false; });
}

void MainSceneButtons::Btn_MainBattleInfo() {
    if (GetBossBattleStageNo() > kLastStage) return ShowAllStagesWon();
    // Looking at the stage neither asks for lives nor blocks the battle button.
    MainBattleStageInfoHandler->Open(StageType::BOSS_BATTLE, std::max(GetBossBattleStageNo(), 1));
}

void MainSceneButtons::GoToMainBattle() {
    for (const auto& button : {Button_InMenu, Button_LoginBonus, Button_Mission, Button_BeginnerMission, Button_Patrol,
                               Button_PremiumPass, BossBattleBtn, OnlineBtn, ChallengeBtn, DruvanTalk})
        Hide(button);
    // The banner belongs to another component, which may be absent from the scene.
    if (EventInfoHandler* events = EventInfoHandler::Instance()) Hide(events->EventUIBanner);
    PlayState::Instance()->SwitchToStageMode();
}

void MainSceneButtons::Btn_ShowChallengeContent() {
    if (!GetHasUnlockChallengeMode()) return Message::ShowUnlockCondition(Unlocks::kChallenges.stage);
    // The menu fetches its stages itself; without it in the scene the tap has no effect.
    if (ChallengeStageHandler* menu = ChallengeStageHandler::Instance()) menu->GetAllStageInfo();
}

void MainSceneButtons::Btn_OnlineMode() {
    if (!GetHasUnlockOnlineMode())
        Message::ShowUnlockCondition(Unlocks::kIdleDungeon.stage);
    else
        Scenes::Load(PlayMode::Of(GameStageMode::IdleMode).scene);
}

void MainSceneButtons::Btn_PremiumPass() {
    PremiumPassinfo::Open();
}
