/*
 * Declares a letter's two forms: the row, which keeps its Notification for a later tap, and the
 * popup that is opened from it.
 */
#pragma once

#include "missions/records/Notification.h"
#include "platform/draw/Text.h"
#include "platform/object/SceneObject.h"

class GetItem;

/// A letter in the list.
class NotificationItem : public Component {
public:
    Ref<Text> Title;

    void SetInfo(const Notification& newLetter);
    void Btn_ShowNotificationInfo();

private:
    Notification letter;
};

/// An opened letter.
class NotificationInfoPopup : public Component {
public:
    Ref<Text> Title;
    Ref<Text> Content;
    /// What lies in the envelope.
    Ref<GetItem> Gift;

    static void Open(const Notification& letter);

    void Btn_Receive();
    void Btn_ClosePopup();

private:
    void ShowGift(const Notification& letter);

    // Set in Open, and the only number that Btn_Receive sends.
    int notificationId = 0;
};
