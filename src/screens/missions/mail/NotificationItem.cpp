/*
 * Fills a letter's row in the mail list and opens the letter in a popup made from a template. The
 * popup takes its texts, its gift and the letter's number when it opens, so it doesn't depend on
 * the row, which NotificationManager removes whenever it draws the list anew. Receiving goes
 * through NotificationManager, which calls back to close the popup.
 */
#include "screens/missions/mail/NotificationItem.h"

#include "core/BaseDataLoadingHandler.h"
#include "core/popups/PopUpManager.h"
#include "core/popups/PopupMotion.h"
#include "protocol/ItemNumbers.h"
#include "rewards/GetItem.h"
#include "screens/missions/mail/NotificationManager.h"

SCENE_COMPONENT(NotificationItem, Title, Btn_ShowNotificationInfo)
SCENE_COMPONENT(NotificationInfoPopup, Title, Content, Gift, Btn_Receive, Btn_ClosePopup)

void NotificationItem::SetInfo(const Notification& newLetter) {
    letter = newLetter;
    Title->text = letter.Title;
}

void NotificationItem::Btn_ShowNotificationInfo() {
    NotificationInfoPopup::Open(letter);
}

void NotificationInfoPopup::Open(const Notification& letter) {
    SceneObject& object = Templates::Create("letter", *PopUpManager::Instance()->TargetCanvas);
    auto& popup = *object.Get<NotificationInfoPopup>();
    popup.notificationId = letter.NotificationID;
    popup.Title->text = letter.Title;
    popup.Content->text = letter.Lines();
    popup.ShowGift(letter);
    PopupMotion::Open(*object.FindBelow("Letter"));
}

void NotificationInfoPopup::ShowGift(const Notification& letter) {
    const int quantity = letter.NotificationQuantity;
    switch (letter.NotificationType) {
        case NotificationType::CoinGrant:
            return Gift->SetItem(ItemNumbers::kCoins, quantity);
        case NotificationType::DiamondGrant:
            return Gift->SetItem(ItemNumbers::kDiamonds, quantity);
        case NotificationType::LifeGrant:
            return Gift->SetItem(ItemNumbers::kLives, quantity);
        case NotificationType::ItemGrant:
            // NotificationValue says which item it is. For coins, diamonds and lives the type
            // alone is enough.
            return Gift->SetPresent(letter.NotificationValue, quantity);
        case NotificationType::MonsterGrant:
            // Here NotificationValue is the monster's number, and the quantity isn't used.
            if (const auto* kinds = BaseDataLoadingHandler::Instance())
                Gift->SetMonster(*kinds->GetMonsterBaseData(letter.NotificationValue));
            return;
        case NotificationType::PremiumPassGrant:
            return Gift->SetPicture("icon/pass", quantity);
        case NotificationType::NoneGrant:
            // Hides the parent, so that what surrounds the card goes with it.
            Gift->Object().Parent()->SetShown(false);
    }
}

void NotificationInfoPopup::Btn_Receive() {
    // What was received or has expired is gone from the list, so the letter closes with it.
    NotificationManager::Instance()->PHP_SetNotification(std::to_string(notificationId),
                                                         [letter = Ref<NotificationInfoPopup>(this)] {
                                                             // The player can close the letter before the answer
                                                             // comes, so the Ref is tested before it is used.
                                                             if (letter) letter->Btn_ClosePopup();
                                                         });
}

void NotificationInfoPopup::Btn_ClosePopup() {
    Object().SetShown(false);
    // The letter is out of sight at once, but the object is destroyed only after kCloseSeconds,
    // counted in real time.
    Object().Destroy(PopupMotion::kCloseSeconds, TimeKind::Real);
}
