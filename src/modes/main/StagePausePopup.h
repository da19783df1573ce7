#pragma once

#include "platform/object/Component.h"

/// Holds a battle; the player goes on or, when sure, leaves it.
class StagePausePopup : public Component {
public:
    Ref<SceneObject> Popup;
    Ref<SceneObject> ExitBattleMakeSurePopup;

    bool IsExitingThisScene = false;

    void Btn_Continue();
    void Btn_ExitBattle();
    void Btn_CancelExit();
    void Btn_SureExit();
};
