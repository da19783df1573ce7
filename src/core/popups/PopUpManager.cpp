/*
 * Creates a box from the prefab for each request and fills it at once. The new box takes the place
 * of the older one in popup, so Btn_ClosePopUp no longer reaches that one.
 */
#include "core/popups/PopUpManager.h"

#include "core/SoundBase.h"

SCENE_COMPONENT(PopUpManager, popUpPrefab, TargetCanvas, ShardCanvas, Btn_ClosePopUp)

void PopUpManager::SetPopup(const PopUpArgs& popUpArgs) {
    popup = popUpPrefab.Create(*TargetCanvas).Get<PopUp>();
    popup->Show(popUpArgs);
}

void PopUpManager::Btn_ClosePopUp() {
    SoundBase::PlaySound(SoundBase::ButtonClick_01);
    if (popup) popup->Btn_CloseButton();
}
