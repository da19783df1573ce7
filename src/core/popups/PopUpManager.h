#pragma once

#include "core/SingletonTool.h"
#include "core/popups/PopUp.h"
#include "platform/assets/Templates.h"

/// Shows every message box and question of its scene.
class PopUpManager : public SingletonTool<PopUpManager> {
public:
    TemplateName popUpPrefab;
    Ref<SceneObject> TargetCanvas;
    /// Where other screens put dialogs of their own.
    Ref<SceneObject> ShardCanvas;
    /// The newest box; older ones stay on the screen beneath it.
    Ref<PopUp> popup;

    void SetPopup(const PopUpArgs& popUpArgs);
    /// Closes the newest box.
    void Btn_ClosePopUp();
};
