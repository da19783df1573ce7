/*
 * Handles the buttons of the pause: continue, or leave after a second popup has asked.
 */
#include "stages/StagePausePopup.h"

#include "platform/object/Scenes.h"
#include "platform/object/Time.h"
#include "stages/MainBattleHandler.h"

SCENE_COMPONENT(StagePausePopup, Popup, ExitBattleMakeSurePopup, Btn_Continue, Btn_ExitBattle, Btn_CancelExit,
                Btn_SureExit)

void StagePausePopup::Btn_Continue() {
    Time::SetScale(1);
    Popup->SetShown(false);
}

void StagePausePopup::Btn_ExitBattle() {
    ExitBattleMakeSurePopup->SetShown(true);
}

void StagePausePopup::Btn_CancelExit() {
    // The pause popup stays open, and time isn't touched.
    ExitBattleMakeSurePopup->SetShown(false);
}

void StagePausePopup::Btn_SureExit() {
    // Leaving counts as a defeat unless the battle is won. This comes before the load, while the
    // battle's scene is still open.
    if (MainBattleHandler* battle = MainBattleHandler::Instance(); battle && !battle->IsWin) battle->SetStageLose();
    Scenes::Load("MainScene");
}
