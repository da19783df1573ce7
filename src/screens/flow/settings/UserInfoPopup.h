#pragma once

#include "platform/draw/Text.h"
#include "platform/object/SceneObject.h"
#include "platform/ui/InputField.h"

/// Who the player is, and a field for another name.
class UserInfoPopup : public Component {
public:
    Ref<Text> Text_UserName;
    Ref<InputField> InputField_UserName;

    void OnShow() override;

    void Btn_Close();
    void Btn_UploadInfo();

private:
    void ShowName();

    bool isSending = false;
};
