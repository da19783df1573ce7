#include "tutorials/OnlineModeTutorial.h"

#include "core/DataStorageHandler.h"
#include "tutorials/Guide.h"

SCENE_COMPONENT(OnlineModeTutorial)

void OnlineModeTutorial::OnStart() {
    if (DataStorageHandler::GetHasOnlineModeIntroOver()) return;
    DataStorageHandler::SetHasOnlineModeIntroOver();
    Run(Guide::Say("Tutorial/OnlineMode", "icon/online"));
}
