#pragma once

#include <string>

#include "platform/object/Component.h"

/// Tells why the game can't begin. Closing it is all that is left to do.
class ClosedDoor : public Component {
public:
    /// Opens the scene in which the player reads this.
    static void Open(std::string text);

    void OnStart() override;
};
