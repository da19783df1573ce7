#pragma once

#include <vector>

#include "platform/draw/Drawable.h"

/// A line through points in the object's own coordinates.
class LineDrawing : public Drawable {
public:
    std::vector<Vec2> points;
    float width = 0.05f;
    bool closed = false;

    void Draw(Painter& painter) const override;
    Rect Bounds() const override;
};
