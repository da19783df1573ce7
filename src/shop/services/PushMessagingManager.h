#pragma once

#include "platform/object/Component.h"

/// Gets ready for messages that reach the player while the game is closed, and asks whether he wants them.
class PushMessagingManager : public Component {
public:
    void OnStart() override;

private:
    static void AskPermission();
};
