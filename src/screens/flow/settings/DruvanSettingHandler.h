#pragma once

#include "platform/draw/Image.h"
#include "platform/draw/Text.h"
#include "platform/object/SceneObject.h"
#include "platform/ui/InputField.h"

/// The player's settings: name, music, effects, and the pages about the game.
class DruvanSettingHandler : public Component {
public:
    Ref<InputField> InputField_UserName;
    Ref<Text> UserID;
    /// Tells for a moment that the number was copied.
    Ref<Text> CopyComplete;
    Ref<SceneObject> BGM_Handler;
    Ref<SceneObject> Music_Handler;
    Ref<Image> BGM_OnOffText;
    Ref<Image> Music_OnOffText;
    Picture On_Sprite;
    Picture Off_Sprite;
    Ref<Image> DruvanIcon;

    void OnShow() override;

    void UpdateUserName_OnEndEdit();
    void Btn_BgmSwitch();
    void Btn_MusicSwitch();
    void Btn_CopyUserID();
    void Btn_ClosePopup();
    void Btn_BackToTitleScene();
    void Btn_OpenPrivacyPolicyPage();
    void Btn_OpenRulePage();
    void Btn_OpenSupportPage();

private:
    void SetUserNameUI();
    void ShowSwitch(bool isOn, Image& picture, SceneObject& knob, float seconds);

    RoutineHandle copied;
};
