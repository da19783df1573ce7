#pragma once

#include "core/SingletonTool.h"

/// Thanks a player who has won every stage of the main battle.
class MainBattleClearStageHandler : public SingletonTool<MainBattleClearStageHandler> {
public:
    Ref<SceneObject> MainBattleClearPopup;
    Ref<SceneObject> BG;
    Ref<SceneObject> TouchToClose;

    void ShowMainBattleClearPopup();
    void Btn_ClosePopup();
};
