/*
 * Creates an explaining box from a named template on the pop-up canvas, and destroys it through
 * the callback of its closing motion.
 */
#include "cards/InfoPopup.h"

#include "core/popups/PopUpManager.h"
#include "core/popups/PopupMotion.h"

SCENE_COMPONENT(InfoPopup, Popup, Btn_ClosePopup)

SceneObject& InfoPopup::Open(std::string_view templateName) {
    SceneObject& box = Templates::Create(templateName, *PopUpManager::Instance()->TargetCanvas);
    PopupMotion::Open(*box.Get<InfoPopup>()->Popup);
    return box;
}

void InfoPopup::Btn_ClosePopup() {
    PopupMotion::Close(*Popup, [this] { Object().Destroy(); });
}
