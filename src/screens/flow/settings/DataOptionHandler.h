#pragma once

#include "core/SingletonTool.h"
#include "platform/draw/Text.h"
#include "platform/ui/Button.h"
#include "platform/ui/InputField.h"

class ServerReply;

/// What the player can do with his account: keep it on the server under a password, fetch it to this device, get help,
/// or delete it.
class DataOptionHandler : public SingletonTool<DataOptionHandler> {
public:
    Ref<SceneObject> DataOptionPopup;
    Ref<SceneObject> DataTransferPopup;
    Ref<SceneObject> SaveDataPopup;
    Ref<Text> UserID_SaveDataPopup;
    Ref<InputField> PasswordInput_SaveDataPopup;
    Ref<Text> UserID;
    Ref<Button> UploadButton;
    Ref<Text> CopyCompleteText;
    Ref<SceneObject> LoadDataPopup;
    Ref<InputField> IDInput_LoadDataPopup;
    Ref<InputField> PasswordInput_LoadDataPopup;
    Ref<SceneObject> SureDeletePopup;
    Ref<Button> YesBtn;

    void Btn_OpenDataOptionPopup();
    void Btn_CloseDataOptionPopup() { DataOptionPopup->SetShown(false); }
    void Btn_OpenDataTransferPopup() { DataTransferPopup->SetShown(true); }
    void Btn_CloseDataTransferPopup() { DataTransferPopup->SetShown(false); }
    void Btn_OpenSaveDataPopup();
    void Btn_CloseSaveDataPopup() { SaveDataPopup->SetShown(false); }
    void Btn_OpenLoadDataPopup();
    void Btn_CloseLoadDataPopup() { LoadDataPopup->SetShown(false); }

    void Btn_SetPassword();
    void Btn_LoadData();
    void Btn_CopyUserID();
    void Btn_Support();
    void Btn_DeleteAccount();
    void Btn_CancelDeleteAccount();
    void Btn_SureToDeleteAccount();

private:
    void PHP_BackupUpload(const std::string& password);
    void PHP_BackupDownload(const std::string& user, const std::string& password);
    /// The account on this device is another one from now on.
    void RestoreAccount(const ServerReply& reply);
    void PHP_DeleteAccount();

    RoutineHandle copied;
    RoutineHandle thinkingTime;
};
