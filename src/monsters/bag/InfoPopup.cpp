/*
 * Opens a popup made from a named template, and destroys the whole object only once its closing
 * motion has ended.
 */
#include "monsters/bag/InfoPopup.h"

#include "flow/popups/PopUpManager.h"
#include "flow/popups/PopupMotion.h"

SCENE_COMPONENT(InfoPopup, Popup, Btn_ClosePopup)

void InfoPopup::Open(std::string_view templateName) {
    PopupMotion::Open(
        *Templates::Create(templateName, *PopUpManager::Instance()->TargetCanvas).Get<InfoPopup>()->Popup);
}

void InfoPopup::Btn_ClosePopup() {
    PopupMotion::Close(*Popup, [this] { Object().Destroy(); });
}
