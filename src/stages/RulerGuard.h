#pragma once

#include "platform/object/Component.h"

class Image;

/// How long the ruler can still hold out against the heroes at its feet.
class RulerGuard : public Component {
public:
    Ref<Image> Bar;
    Ref<Image> Portrait;

    void OnFrame() override;
};
