#pragma once

#include "platform/object/Component.h"

/// Shows on its text for how long the home dungeon has held out.
class IdleFightClock : public Component {
public:
    void OnFrame() override;
};
