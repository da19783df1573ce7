/*
 * Lists an exchange's targets and gives the chosen one back to the exchange window. Open builds
 * the list anew, Select notes a choice, and Btn_SureSelect passes it on.
 */
#include "screens/monsters/exchange/ChangeTargetPopup.h"

#include "core/popups/PopupMotion.h"
#include "platform/ui/Button.h"
#include "screens/monsters/exchange/ChangeTargetItem.h"
#include "screens/monsters/exchange/ExchangePopup.h"
#include "screens/monsters/exchange/ExchangeTexts.h"

SCENE_COMPONENT(ChangeTargetPopup, Panel, Content, Item, HintText, SureBtn, Btn_SureSelect, Btn_ClosePopup)

void ChangeTargetPopup::Open(ExchangePopup& newExchange) {
    exchange = &newExchange;
    Object().SetShown(true);
    HintText->text = ExchangeTexts::TargetHint(exchange->Current());
    // Stays off until Select runs, so a choice left over from an earlier opening can't be
    // confirmed.
    SureBtn->Get<Button>()->interactable = false;
    Content->DestroyChildren();
    for (const int target : exchange->Current().targets)
        Item.Create(*Content).Get<ChangeTargetItem>()->SetTarget(exchange->Current().kind, target);
    PopupMotion::Open(*Panel);
}

void ChangeTargetPopup::Select(ChangeTargetItem& item) {
    chosen = item.ItemNo;
    // Compares objects, so exactly the tapped entry is marked and an earlier mark goes away.
    for (SceneObject* each : Content->Children())
        each->Get<ChangeTargetItem>()->SetIsSelectItem(each == &item.Object());
    SureBtn->Get<Button>()->interactable = true;
}

void ChangeTargetPopup::Btn_SureSelect() {
    Object().SetShown(false);
    exchange->SetTarget(chosen);
}

// Leaves the exchange's target as it was, even if an entry has been tapped.
void ChangeTargetPopup::Btn_ClosePopup() {
    PopupMotion::Close(*Panel, [this] { Object().SetShown(false); });
}
