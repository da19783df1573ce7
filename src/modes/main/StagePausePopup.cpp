/*
 * Resumes a held battle or leaves it after a second question. IsExitingThisScene is set while that
 * question is open and cleared by cancelling.
 */
#include "modes/main/StagePausePopup.h"

#include "flow/SceneGate.h"
#include "modes/main/MainBattleHandler.h"
#include "platform/object/Scenes.h"
#include "screens/flow/BattleSpeed.h"

SCENE_COMPONENT(StagePausePopup, Popup, ExitBattleMakeSurePopup, Btn_Continue, Btn_ExitBattle, Btn_CancelExit,
                Btn_SureExit)

void StagePausePopup::Btn_Continue() {
    BattleSpeed::Resume();
    Popup->SetShown(false);
}

void StagePausePopup::Btn_ExitBattle() {
    // The exchange sets the flag and returns its old value, so a second press does nothing until
    // Btn_CancelExit clears it.
    if (std::exchange(IsExitingThisScene, true)) return;
    ExitBattleMakeSurePopup->SetShown(true);
}

void StagePausePopup::Btn_CancelExit() {
    IsExitingThisScene = false;
    ExitBattleMakeSurePopup->SetShown(false);
}

void StagePausePopup::Btn_SureExit() {
    const auto leave = [] { SceneGate::GoTo("MainScene"); };
    if (MainBattleHandler* battle = MainBattleHandler::Instance()) {
        // Whoever leaves has lost, unless the battle was won before. Time stands still until the server knows.
        return battle->IsWin ? battle->SetStageWin(leave, 0) : battle->SetStageLose(leave, 0);
    }
    // Battles of other modes are broken off, and the scene changes without waiting for a result.
    if (BattleRoster* battle = BattleRoster::Current()) battle->BreakOff();
    leave();
}
