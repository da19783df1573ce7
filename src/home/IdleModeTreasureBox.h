#pragma once

#include "platform/object/SceneObject.h"

/// What the heroes of the home dungeon leave behind. A tap opens it, and after a while it opens by itself. What is in
/// it belongs to the player already; only the counters wait.
class IdleModeTreasureBox : public Component {
public:
    void GainIdleModeTreasureBoxContent();

    void OnStart() override;
    void OnHide() override { Object().Destroy(); }

private:
    bool IsGet = false;
};
