/*
 * Runs the account popups and the three requests behind them: storing a backup, fetching one and
 * deleting the account. A fetched backup replaces this device's account and leads to the title
 * scene; a deletion forgets the account and quits. Both go through a message first, with the next
 * step handed to it. The flag set by SetIsAccountLeaving spans the deletion request and outlives a
 * missing answer. The two routine handles let a repeated tap stop what the earlier one began.
 */
#include "screens/flow/settings/DataOptionHandler.h"

#include <algorithm>

#include "core/popups/Message.h"
#include "core/popups/PopUpManager.h"
#include "core/popups/PopUpTemplate.h"
#include "core/state/Values.h"
#include "net/ServerRequest.h"
#include "net/SupportPage.h"
#include "net/URLCommon.h"
#include "platform/Log.h"
#include "platform/engine/Engine.h"
#include "platform/object/Scenes.h"
#include "platform/services/Device.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "screens/flow/settings/AccountRules.h"
#include "screens/flow/settings/CopiedNote.h"
#include "screens/flow/startup/NewAccount.h"

SCENE_COMPONENT(DataOptionHandler, DataOptionPopup, DataTransferPopup, SaveDataPopup, PasswordInput_SaveDataPopup,
                UserID_SaveDataPopup, UserID, UploadButton, CopyCompleteText, LoadDataPopup, IDInput_LoadDataPopup,
                PasswordInput_LoadDataPopup, SureDeletePopup, YesBtn, Btn_OpenDataOptionPopup, Btn_CloseDataOptionPopup,
                Btn_OpenDataTransferPopup, Btn_CloseDataTransferPopup, Btn_OpenSaveDataPopup, Btn_CloseSaveDataPopup,
                Btn_OpenLoadDataPopup, Btn_CloseLoadDataPopup, Btn_SetPassword, Btn_LoadData, Btn_CopyUserID,
                Btn_Support, Btn_DeleteAccount, Btn_CancelDeleteAccount, Btn_SureToDeleteAccount)

using namespace DataStorageHandler;

namespace {

constexpr float kThinkingSeconds = 5;  // before an account can be deleted

/// The server's own words, in which "/" begins a new line.
std::string MessageOf(const ServerReply& reply, std::string_view code) {
    // An unknown account gets a fixed text, whatever the server wrote. An empty message becomes
    // the general error with the caller's code in place of "xx".
    if (reply.IsFromUnknownAccount()) return Terms::Find("Account/Gone");
    std::string message = reply.Message();
    if (message.empty()) return Terms::Fill("Error", "xx", code);
    std::ranges::replace(message, '/', '\n');
    return message;
}

void ShowThen(std::string text, std::function<void()> call) {
    PopUpManager::Instance()->SetPopup(PopUpTemplate::Instance()->MessagePopUp(std::move(text), std::move(call)));
}

}  // namespace

void DataOptionHandler::Btn_OpenDataOptionPopup() {
    // Without a registered account nothing opens.
    if (!GetUserHasRegistered()) return;
    DataOptionPopup->SetShown(true);
    UserID->text = fmt::format("ID: {}", GetUserID());
    // A successful upload leaves the button disabled; opening this popup again is what frees it.
    UploadButton->interactable = true;
}

void DataOptionHandler::Btn_OpenSaveDataPopup() {
    SaveDataPopup->SetShown(true);
    // Copies the text that Btn_OpenDataOptionPopup filled in, "ID: " included, so that popup must
    // have been opened before.
    UserID_SaveDataPopup->text = UserID->text;
    PasswordInput_SaveDataPopup->SetValue("");
}

void DataOptionHandler::Btn_OpenLoadDataPopup() {
    LoadDataPopup->SetShown(true);
    IDInput_LoadDataPopup->SetValue("");
    PasswordInput_LoadDataPopup->SetValue("");
}

void DataOptionHandler::Btn_SetPassword() {
    const std::string password = PasswordInput_SaveDataPopup->Value();
    // A password with a fault is never sent, and the button stays usable for another try.
    if (const auto fault = AccountRules::PasswordFault(password); !fault.empty())
        return Message::Show(Terms::Find(fault));
    // Disabled before sending, so that a second tap can't start another upload.
    UploadButton->interactable = false;
    PHP_BackupUpload(password);
}

void DataOptionHandler::PHP_BackupUpload(const std::string& password) {
    ServerRequest(URLCommon::URL_BackupUpload, {{"pw", password}})
        .Any([this](const ServerReply& reply) {
            if (reply.IsSuccess()) return Message::Show(Terms::Find("Account/Stored"));
            // After a failure the player may try again. A reply without text brings no message
            // from here.
            UploadButton->interactable = true;
            if (!reply.text.empty()) Message::Show(MessageOf(reply, "71-4"));
        })
        .Send(*this);
}

void DataOptionHandler::Btn_LoadData() {
    PHP_BackupDownload(IDInput_LoadDataPopup->Value(), PasswordInput_LoadDataPopup->Value());
}

void DataOptionHandler::PHP_BackupDownload(const std::string& user, const std::string& password) {
    ServerRequest(URLCommon::URL_BackupDownload, {{"backup_user_id", user}, {"pw", password}})
        .Once()
        .HoldsScreen()  // who goes on with the old dungeon meanwhile would never get the new one
        .Any([this](const ServerReply& reply) {
            if (reply.IsSuccess()) return RestoreAccount(reply);
            if (!reply.text.empty()) Message::Show(MessageOf(reply, "72-4"));
        })
        .Send(*this);
}

void DataOptionHandler::RestoreAccount(const ServerReply& reply) {
    std::string user, uuid;
    try {
        // The reply is "number,uuid": "1,abc" gives the user ID "3b9ac9ff" and the uuid "abc".
        // With fewer than two parts at() throws. Both parts are read before anything is replaced,
        // so such a reply leaves the present account as it was.
        const auto identity = Split(reply.Only(), ",");
        user = AccountRules::UserIdOf(Numbers::Int(identity.at(0)));
        uuid = identity.at(1);
    } catch (const std::exception&) {
        return Message::Show(Terms::Fill("Error", "xx", "72-3"));
    }
    // At once: the device that the account was on is already shut out.
    NewAccount::Replace(user, uuid);
    Log::Info("2024-10-18 データ移行が成功しました -> backup_user_id = {}", user);
    ShowThen(Terms::Find("Popup/Popup_TitleScene_LoadDataComplete"), [] { Scenes::Load("TitleScene"); });
}

void DataOptionHandler::Btn_CopyUserID() {
    // Takes the bare ID from the state, since the text on screen begins with "ID: ".
    Device::CopyToClipboard(GetUserID());
    // Otherwise the earlier run would hide the note while the new one is still showing.
    copied.Stop();
    copied = Run(CopiedNote::Show(*CopyCompleteText));
}

void DataOptionHandler::Btn_Support() {
    SupportPage::Open();
}

void DataOptionHandler::Btn_DeleteAccount() {
    SureDeletePopup->SetShown(true);
    YesBtn->interactable = false;
    // Without this, opening at second 0, cancelling and opening again at second 3 would free the
    // button at second 5, after only two seconds of thought.
    thinkingTime.Stop();
    thinkingTime = AfterReal(kThinkingSeconds, [this] { YesBtn->interactable = true; });
}

void DataOptionHandler::Btn_CancelDeleteAccount() {
    // The flag may still stand from a request that got no answer; cancelling takes it back.
    SetIsAccountLeaving(false);
    SureDeletePopup->SetShown(false);
}

void DataOptionHandler::Btn_SureToDeleteAccount() {
    YesBtn->interactable = false;
    PHP_DeleteAccount();
}

void DataOptionHandler::PHP_DeleteAccount() {
    // Set before sending, so that it already holds if the answer is lost.
    SetIsAccountLeaving(true);
    ServerRequest(URLCommon::URL_DeleteAccount, {{"user_check", "1"}})
        .HoldsScreen()
        .Quiet()  // whoever wasn't heard is asked again, and may have thought better of it
        .Any([this](const ServerReply& reply) {
            YesBtn->interactable = true;
            // No answer leaves open whether the server deleted the account, so the flag stays. The
            // popup stays too, and the button is free for another try.
            if (reply.text.empty()) return Message::Show(Terms::Fill("ServerConnectError", "xx", "77-1"));
            const bool wasGone = reply.IsFromUnknownAccount();
            // A clear refusal means that the account lives on, so the flag is cleared. An account
            // that the server no longer knows counts as deleted instead.
            if (!wasGone && !reply.IsSuccess()) {
                SetIsAccountLeaving(false);
                return Message::Show(reply.Message());
            }
            ShowThen(wasGone ? Terms::Find("Account/Gone") : reply.Message(), [] {
                // Must come before Quit, or the next start would still find the old account.
                NewAccount::Forget();
                Engine::Quit();
            });
        })
        .Send(*this);
}
