#pragma once

#include "platform/object/SceneObject.h"

/// What the heroes of the home dungeon leave behind. A tap opens it, and after a while it opens by itself.
class IdleModeTreasureBox : public Component {
public:
    int Coin = 0;
    int Diamond = 0;

    void GainIdleModeTreasureBoxContent();

    void OnStart() override;
    /// The server has already paid what is in it: whoever leaves finds it in the next scene's header.
    void OnHide() override { Object().Destroy(); }

private:
    bool IsGet = false;
};
