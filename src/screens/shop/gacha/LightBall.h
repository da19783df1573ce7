#pragma once

#include "platform/assets/Templates.h"

/// Before several monsters step out their lights fly out of the circle, each in the colour of its stars.
class LightBall : public Component {
public:
    TemplateName lightball;

    void OnShow() override;

private:
    Routine Fly();
};
