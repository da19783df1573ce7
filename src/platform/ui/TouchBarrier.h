#pragma once

#include "platform/object/Component.h"

/// While it holds touches back, nothing below its object gets one: they end at the object itself.
class TouchBarrier : public Component {
public:
    virtual bool HoldsBack() const = 0;
};
