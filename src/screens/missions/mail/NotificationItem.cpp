#include "screens/missions/mail/NotificationItem.h"

#include "core/popups/PopUpManager.h"
#include "core/popups/PopupMotion.h"
#include "screens/missions/mail/NotificationManager.h"

SCENE_COMPONENT(NotificationItem, Title, Btn_ShowNotificationInfo)
SCENE_COMPONENT(NotificationInfoPopup, Title, Content, Btn_Receive, Btn_ClosePopup)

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
    PopupMotion::Open(*object.FindBelow("Letter"));
}

void NotificationInfoPopup::Btn_Receive() {
    // What was received or has expired is gone from the list, so the letter closes with it.
    NotificationManager::Instance()->PHP_SetNotification(std::to_string(notificationId),
                                                         [letter = Ref<NotificationInfoPopup>(this)] {
                                                             if (letter) letter->Btn_ClosePopup();
                                                         });
}

void NotificationInfoPopup::Btn_ClosePopup() {
    Object().SetShown(false);
    Object().Destroy(PopupMotion::kCloseSeconds, TimeKind::Real);
}
