/*
 * Downloads the player's letters, lists them and receives one or all of them. SetRows draws
 * everything from NotificationList, so it has to run after each change of the list. The handlers
 * for success and failure both download the list again, so received and expired letters disappear
 * without being removed here.
 */
#include "screens/missions/mail/NotificationManager.h"

#include "core/popups/Message.h"
#include "core/popups/PopupMotion.h"
#include "flow/Shown.h"
#include "net/LoginResults.h"
#include "net/ServerRequest.h"
#include "net/URLCommon.h"
#include "platform/text/Numbers.h"
#include "platform/ui/Button.h"
#include "protocol/replies/Missions.h"
#include "rewards/GetItemPopup.h"
#include "rewards/TakeRewards.h"
#include "screens/missions/MissionHandler.h"
#include "screens/missions/mail/NotificationItem.h"
#include "wallet/LifeCalculateHandler.h"

SCENE_COMPONENT(NotificationManager, NotificationPopup, NotificationItem, NotificationContent, ReceiveBtn, NoMail,
                RedPoint, Btn_OpenPopup, Btn_ReceiveMail, Btn_ClosePopup)

namespace {

// Stores what the letters brought and gathers in the Grant what the popup will show. Life and the
// premium pass are stored directly and don't enter the Grant.
Grant TakeGifts(const ServerReply& reply) {
    Grant grant;
    TakeRewards::Currencies(grant, reply[LetterGifts::Currencies], reply[LetterGifts::CurrencyTotals]);
    TakeRewards::Items(grant, reply[LetterGifts::Items], reply[LetterGifts::ItemTotals]);
    LifeCalculateHandler::SetLifeInfo(reply[LetterGifts::Life]);
    TakeRewards::Presents(grant, reply[LetterGifts::Monsters]);
    // Without a pass in the reply the stored end stays as it is.
    if (!reply[LetterGifts::PremiumPass].empty()) LoginResults::SetPremiumPassEnd(reply[LetterGifts::PremiumPass]);
    return grant;
}

// A reply that brought none of these four opens no popup.
bool IsAnything(const Grant& grant) {
    return grant.coins != 0 || grant.diamonds != 0 || !grant.items.empty() || !grant.monsters.empty();
}

}  // namespace

void NotificationManager::OnStart() {
    PHP_GetNotification();
}

void NotificationManager::PHP_GetNotification() {
    ServerRequest(URLCommon::URL_GetNotification)
        .Success([this](const ServerReply& reply) {
            NotificationList = Notification::ReadList(reply.Only());
            SetRows();
        })
        .Send(*this);
}

void NotificationManager::SetRows() {
    const bool hasMail = !NotificationList.empty();
    Show(RedPoint, hasMail);
    Show(NoMail, !hasMail);
    ReceiveBtn->Get<Button>()->interactable = hasMail;
    // Each download builds all rows anew. Without this they would be added below the old ones.
    NotificationContent->DestroyChildren();
    for (const Notification& letter : NotificationList)
        NotificationItem.Create(*NotificationContent).Get<::NotificationItem>()->SetInfo(letter);
}

void NotificationManager::PHP_SetNotification(const std::string& ids, std::function<void()> done) {
    ServerRequest(URLCommon::URL_SetNotification, {{"notification_id_list", ids}})
        .Once()
        .Keep(TakeGifts,
              [this, done](const Grant& grant, const ServerReply&) {
                  // Runs before the popup is shown, so an opened letter is told to close before
                  // its gifts appear.
                  if (done) done();
                  if (IsAnything(grant)) GetItemPopup::Show(grant);
                  PHP_GetNotification();
              })
        .Any(Message::ShowRefusal)  // a letter may have expired
        .Failure([this, done] {
            if (done) done();
            PHP_GetNotification();
        })
        .Send(*this);
}

void NotificationManager::Btn_OpenPopup() {
    NotificationPopup->SetShown(true);
    PopupMotion::Open(*NotificationPopup->FindBelow("MailWindow"));
}

void NotificationManager::Btn_ReceiveMail() {
    std::vector<int> ids;
    // All letters go out in one request: the numbers 4 and 9 become "4,9". An empty list sends
    // nothing.
    for (const Notification& letter : NotificationList) ids.push_back(letter.NotificationID);
    if (!ids.empty()) PHP_SetNotification(Numbers::List(ids));
}

void NotificationManager::Btn_ClosePopup() {
    NotificationPopup->SetShown(false);
}
