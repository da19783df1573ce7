#pragma once

#include "platform/object/Component.h"

/// What the heroes of the home dungeon leave behind. A tap opens it, and after a while it opens by itself.
class IdleModeTreasureBox : public Component {
public:
    int Coin = 0;
    int Diamond = 0;

    void GainIdleModeTreasureBoxContent();

    void OnStart() override;

private:
    bool IsGet = false;
};
