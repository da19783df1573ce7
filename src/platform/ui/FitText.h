#pragma once

#include "platform/ui/Layout.h"

/// Gives its object the height that the Text beside it needs, and the width too when `widest` is set.
class FitText : public Layout {
public:
    /// The text becomes as wide as it likes up to this width; 0 keeps the object's own width.
    float widest = 0;

    bool Arrange() override;
};
