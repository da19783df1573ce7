#pragma once

#include "platform/object/Component.h"

/// Small lights that flash up all over the object's box, as long as it is shown.
class Sparkles : public Component {
public:
    float perSecond = 14;

    void OnShow() override;

private:
    Routine Sparkle();
    void Flash();
};
