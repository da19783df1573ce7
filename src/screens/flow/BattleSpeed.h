#pragma once

#include "platform/object/Component.h"

class Text;

/// The button that makes a battle faster. The third speed belongs to the premium pass.
class BattleSpeed : public Component {
public:
    int BattleTimeFlowSpeed = 1;
    Ref<::Text> Label;

    static int NextSpeed(int speed, bool hasPass);

    void Btn_DoubleSpeed();

    void OnStart() override;

private:
    void SetTimeScaleSpeed();
};
