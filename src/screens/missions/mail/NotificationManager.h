#pragma once

#include <functional>
#include <vector>

#include "core/SingletonTool.h"
#include "missions/records/Notification.h"
#include "platform/assets/Templates.h"

/// The letters that wait for the player.
class NotificationManager : public SingletonTool<NotificationManager> {
public:
    std::vector<Notification> NotificationList;

    Ref<SceneObject> NotificationPopup;
    TemplateName NotificationItem;
    Ref<SceneObject> NotificationContent;
    Ref<SceneObject> ReceiveBtn;
    Ref<SceneObject> NoMail;
    Ref<SceneObject> RedPoint;

    void OnStart() override;

    void PHP_GetNotification();
    /// Receives letters by their numbers, with "," between them, and shows what was in them. Nothing happens while
    /// others are being received.
    void PHP_SetNotification(const std::string& ids, std::function<void()> done = {});

    void Btn_OpenPopup();
    void Btn_ReceiveMail();
    void Btn_ClosePopup();

private:
    void SetRows();
};
