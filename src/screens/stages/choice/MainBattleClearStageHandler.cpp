/*
 * Opens and closes the popup with a motion. The close area appears only after the opening has
 * ended and vanishes before the closing starts, so a tap can't interrupt either.
 */
#include "screens/stages/choice/MainBattleClearStageHandler.h"

#include "core/popups/PopupMotion.h"

SCENE_COMPONENT(MainBattleClearStageHandler, MainBattleClearPopup, BG, TouchToClose, ShowMainBattleClearPopup,
                Btn_ClosePopup)

void MainBattleClearStageHandler::ShowMainBattleClearPopup() {
    MainBattleClearPopup->SetShown(true);
    PopupMotion::Open(*BG, [this] { TouchToClose->SetShown(true); });
}

void MainBattleClearStageHandler::Btn_ClosePopup() {
    TouchToClose->SetShown(false);
    PopupMotion::Close(*BG, [this] { MainBattleClearPopup->SetShown(false); });
}
