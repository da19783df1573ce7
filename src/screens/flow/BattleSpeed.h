#pragma once

#include <vector>

#include "platform/object/Component.h"

/// The button that makes a battle faster. The third speed belongs to the premium pass.
class BattleSpeed : public Component {
public:
    int BattleTimeFlowSpeed = 1;
    std::vector<Ref<SceneObject>> Arrows;  ///< as many as are shown, so fast it is

    static int NextSpeed(int speed, bool hasPass);

    void Btn_DoubleSpeed();
    /// The fight goes on as fast as the player wants it, after something has held or slowed it.
    static void Resume();

    void OnStart() override;

private:
    void SetTimeScaleSpeed();
};
