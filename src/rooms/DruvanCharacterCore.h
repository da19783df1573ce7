#pragma once

#include "platform/object/Component.h"
#include "platform/object/Event.h"

/// The ruler in its room: the end of every hero's way.
class DruvanCharacterCore : public Component {
public:
    /// Raised when it falls; the mode decides what that means.
    Event<> Attacked;

    /// A hero has stood at its feet for too long.
    void BeAttacked();
};
