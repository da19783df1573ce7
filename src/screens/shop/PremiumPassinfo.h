#pragma once

#include "core/SingletonTool.h"
#include "platform/draw/Text.h"

class Button;

/// What the premium pass gives, and the button that buys it.
class PremiumPassinfo : public SingletonTool<PremiumPassinfo> {
public:
    Ref<SceneObject> Panel;
    Ref<Button> BuyBtn;
    Ref<Text> BtnTitleText;
    Ref<Text> BtnSecondText;

    static void Open();

    void OnStart() override;

    void Btn_BuyPremiumPass();
    void Btn_ClosePopup();

private:
    void SetPopupInfo();
};
