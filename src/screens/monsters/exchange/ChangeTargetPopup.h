/*
 * Declares the target chooser, which Open ties to one exchange window and whose result goes back
 * there on confirmation.
 */
#pragma once

#include "platform/assets/Templates.h"
#include "platform/draw/Text.h"

class ChangeTargetItem;
class ExchangePopup;

/// Lets the player choose what an exchange is to bring.
class ChangeTargetPopup : public Component {
public:
    Ref<SceneObject> Panel;
    Ref<SceneObject> Content;
    TemplateName Item;
    Ref<Text> HintText;
    Ref<SceneObject> SureBtn;

    void Open(ExchangePopup& newExchange);
    void Select(ChangeTargetItem& item);

    void Btn_SureSelect();
    void Btn_ClosePopup();

private:
    // Set by Open, so Open must run before a choice is confirmed.
    Ref<ExchangePopup> exchange;
    // An item number, meaningful once Select has run for the current list.
    int chosen = 0;
};
