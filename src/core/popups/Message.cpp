/*
 * Turns texts and server replies into message boxes. PopUpTemplate describes the box and
 * PopUpManager shows it, so a scene needs both.
 */
#include "core/popups/Message.h"

#include "core/popups/PopUpManager.h"
#include "core/popups/PopUpTemplate.h"
#include "platform/object/Scenes.h"
#include "platform/text/Terms.h"
#include "protocol/ServerReply.h"

void Message::Show(std::string text) {
    PopUpManager* boxes = PopUpManager::Instance();
    const PopUpTemplate* kinds = PopUpTemplate::Instance();
    if (boxes && kinds) boxes->SetPopup(kinds->MessagePopUp(std::move(text), {}));
}

void Message::ShowRefusal(const ServerReply& reply) {
    // A refusal without a text stays silent, even one from an unknown account.
    if (reply.IsSuccess() || reply.text.empty()) return;
    Show(reply.IsFromUnknownAccount() ? Terms::Find("Account/Gone") : reply.Failure());
}

void Message::ShowUnusableReply(std::string_view code) {
    PopUpManager* boxes = PopUpManager::Instance();
    const PopUpTemplate* kinds = PopUpTemplate::Instance();
    // Without a box there is no button that could lead home, so the scene changes at once.
    // Otherwise it changes when the player confirms the message.
    if (!boxes || !kinds) return Scenes::Load("MainScene");
    boxes->SetPopup(
        kinds->MessagePopUp(Terms::Fill("ServerConnectError", "xx", code), [] { Scenes::Load("MainScene"); }));
}

std::string Message::UnlockCondition(int stage) {
    return Terms::Fill("Popup/UnlockCondition_MainBattle", "xx", std::to_string(stage));
}

void Message::ShowUnlockCondition(int stage) {
    Show(UnlockCondition(stage));
}
