/*
 * Shows the stored name as text and in the input field, and hands what is typed there to
 * UserName::Change.
 */
#include "screens/flow/settings/UserInfoPopup.h"

#include "core/state/Values.h"
#include "flow/UserName.h"

SCENE_COMPONENT(UserInfoPopup, Text_UserName, InputField_UserName, Btn_Close, Btn_UploadInfo)

void UserInfoPopup::OnShow() {
    ShowName();
}

void UserInfoPopup::ShowName() {
    UserName::Show(*Text_UserName, DataStorageHandler::GetUserName());
    InputField_UserName->SetValue(DataStorageHandler::GetUserName());
}

void UserInfoPopup::Btn_Close() {
    Object().SetShown(false);
}

void UserInfoPopup::Btn_UploadInfo() {
    // A second press does nothing until the callback below has cleared the flag.
    if (std::exchange(isSending, true)) return;
    UserName::Change(*this, InputField_UserName->Value(), [this] {
        isSending = false;
        ShowName();
    });
}
