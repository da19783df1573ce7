// The buttons of the main scene and where they lead.

#include <algorithm>

#include "core/DataStorageHandler.h"
#include "core/popups/Message.h"
#include "flow/GuidedBeginning.h"
#include "flow/PlayState.h"
#include "flow/Shown.h"
#include "modes/hub/EventInfoHandler.h"
#include "platform/draw/Text.h"
#include "platform/object/Scenes.h"
#include "screens/flow/GameSceneButtonsController.h"
#include "screens/missions/MainMissionHandler.h"
#include "screens/shop/PremiumPassinfo.h"
#include "screens/stages/choice/ChallengeStageHandler.h"
#include "screens/stages/choice/MainBattleClearStageHandler.h"
#include "shop/services/InAppPurchaseController.h"
#include "stages/StageDownload.h"
#include "wallet/LifeCalculateHandler.h"

using namespace DataStorageHandler;

namespace {

constexpr int kFirstStage = 1;
constexpr int kLastStage = 140;
constexpr int kLifeForABattle = 5;
constexpr int kBeginnerLogins = 9;
constexpr int kOnlineStage = 10;
constexpr int kChallengeStage = 25;

void ShowAllStagesWon() {
    if (MainBattleClearStageHandler* thanks = MainBattleClearStageHandler::Instance())
        thanks->ShowMainBattleClearPopup();
}

}  // namespace

void GameSceneButtonsController::StartMainScene() {
    if (GuidedBeginning::IsOver()) {
        SetMainSceneButtons();
        Show(Button_Patrol, GetHasUnlockPatrolMode());
    } else {
        const bool knowsMonsters = GetHasBossBattleTutorialOver() && GetHasMonsterLevelingUpTutorialOver();
        SetMainSceneButtons();
        Show(Button_InMenu, knowsMonsters);
        Show(Button_Mission);
        Show(ButtonLock_Mission);
        Hide(Button_Patrol);
    }
    Show(Button_BeginnerMission, GetUserLoginCount() <= kBeginnerLogins);
    InAppPurchaseController::Granted().Subscribe(
        *this, [this](int, const ServerReply&) { Show(AlreadyBuyPremiumPassText, GetPremiumPass()); });
}

void GameSceneButtonsController::SetMainSceneButtons() {
    DisableAllButtons();
    const MainMissionHandler* chain = MainMissionHandler::Instance();
    Show(Button_Mission, chain && !chain->CheackMainMissionAllComplete());
    if (GetUserLoginCount() <= kBeginnerLogins) Show(Button_BeginnerMission);
    Show(Button_PremiumPass);
    Show(AlreadyBuyPremiumPassText, GetPremiumPass());
    Show(Button_InMenu);
    if (GetAddNewItem()) Show(ItemBagRedPoint);
    if (MainBattleStageNo)
        MainBattleStageNo->text = std::to_string(std::clamp(GetBossBattleStageNo(), kFirstStage, kLastStage));
}

void GameSceneButtonsController::Btn_MainBattle() {
    if (is_click_button) return;
    LifeCalculateHandler* life = LifeCalculateHandler::Instance();
    if (life && life->local_life < kLifeForABattle) return life->PlusLife();
    if (GetBossBattleStageNo() > kLastStage) return ShowAllStagesWon();
    is_click_button = true;
    StageDownload::HTTP_GetStageInfo(
        *this, StageType::BOSS_BATTLE, std::max(GetBossBattleStageNo(), 1),
        [this](const StageDownload::Result&) { GoToMainBattle(); }, [this] { is_click_button = false; });
}

void GameSceneButtonsController::Btn_MainBattleInfo() {
    if (GetBossBattleStageNo() > kLastStage) return ShowAllStagesWon();
    MainBattleStageInfoHandler->Open(StageType::BOSS_BATTLE, std::max(GetBossBattleStageNo(), 1));
}

void GameSceneButtonsController::GoToMainBattle() {
    for (const auto& button : {Button_InMenu, Button_Mission, Button_BeginnerMission, Button_Patrol, Button_PremiumPass,
                               BossBattleBtn, OnlineBtn, ChallengeBtn, DruvanTalk})
        Hide(button);
    if (EventInfoHandler* events = EventInfoHandler::Instance()) Hide(events->EventUIBanner);
    PlayState::Instance()->SwitchToStageMode();
}

void GameSceneButtonsController::Btn_ShowChallengeContent() {
    if (!GetHasUnlockChallengeMode()) return Message::ShowUnlockCondition(kChallengeStage);
    if (ChallengeStageHandler* menu = ChallengeStageHandler::Instance()) menu->GetAllStageInfo();
}

void GameSceneButtonsController::Btn_OnlineMode() {
    if (!GetHasUnlockOnlineMode())
        Message::ShowUnlockCondition(kOnlineStage);
    else
        Scenes::Load("GameScene");
}

void GameSceneButtonsController::Btn_PremiumPass() {
    PremiumPassinfo::Open();
}
