#pragma once

#include "platform/draw/DrawScope.h"

/// Shows what is below it only inside its object's box.
class RectMask : public DrawScope {
public:
    /// Distances from the box's edges inward.
    float left = 0;
    float right = 0;
    float top = 0;
    float bottom = 0;

    void Apply(DrawState& state) const override;

private:
    mutable MaskShape shape;  // as it was applied last; the list points to it
};
