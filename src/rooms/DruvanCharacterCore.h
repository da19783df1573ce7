#pragma once

#include "platform/object/Component.h"

/// The ruler in its room: the end of every hero's way.
class DruvanCharacterCore : public Component {
public:
    /// A hero has stood at its feet for too long.
    void BeAttacked();
};
