/*
 * Speaks its introduction unasked only at the first start, counted as given before the words
 * begin, and again whenever it is requested.
 */
#include "tutorials/OnlineModeTutorial.h"

#include "core/state/Values.h"
#include "tutorials/Guide.h"

SCENE_COMPONENT(OnlineModeTutorial, Btn_ShowOnlineModeIntro)

void OnlineModeTutorial::OnStart() {
    if (DataStorageHandler::GetHasOnlineModeIntroOver()) return;
    DataStorageHandler::SetHasOnlineModeIntroOver();
    Btn_ShowOnlineModeIntro();
}

void OnlineModeTutorial::Btn_ShowOnlineModeIntro() {
    Run(Guide::Say("Tutorial/OnlineMode", "icon/online"));
}
