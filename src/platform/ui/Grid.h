#pragma once

#include "platform/ui/Layout.h"

/// Lines of equal cells, from the upper left corner.
class Grid : public Layout {
public:
    Vec2 cell{100, 100};
    Vec2 spacing;
    /// 0 is as many as the width holds.
    int columns = 0;
    /// Children get the size of a cell; else they stand in its middle.
    bool stretch = true;
    /// The object becomes as high as its lines need.
    bool fit = false;
    /// The cells of each line stand in the middle of the width.
    bool centred = false;

    bool Arrange() override;
};
