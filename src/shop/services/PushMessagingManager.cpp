/*
 * Sets up push messages when the component starts: it checks the platform's parts, then registers
 * listeners that log what arrives, and last asks for permission.
 */
#include "shop/services/PushMessagingManager.h"

#include "platform/Log.h"
#include "platform/object/ClassInfo.h"
#include "platform/services/PushMessages.h"

SCENE_COMPONENT(PushMessagingManager)

void PushMessagingManager::OnStart() {
    PushMessages::CheckParts([](const std::string& state) {
        if (state != "Available") Log::Error("push messages don't work: {}", state);
        PushMessages::Listen([] { Log::Info("a registration token for push messages was received"); },
                             [](const std::string& sender) { Log::Info("Received a new message from: {}", sender); });
        // Being static, AskPermission needs no captured component, so this callback doesn't depend
        // on the component's lifetime.
        AskPermission();
    });
}

void PushMessagingManager::AskPermission() {
    if (PushMessages::IsPermitted()) return Log::Debug("permission granted!!");
    PushMessages::AskPermission(
        [](bool granted) { Log::Info("push messages are {}", granted ? "allowed" : "not allowed"); });
}
