#pragma once

#include <span>

#include "platform/draw/DrawScope.h"
#include "platform/draw/Drawable.h"

/// One drawable at its place in the picture.
struct DrawItem {
    Drawable* drawable;
    DrawState state;
    int layer;
    int order;

    /// From the object's own coordinates to layout units (the pointer's).
    Transform Place() const;
    /// Whether a point of the layout lies on the object's bounds and inside its masks.
    bool Covers(Vec2 layoutPoint) const;
};

/// The one sorted list of everything that is shown.
namespace DrawList {

/// From back to front, as everything stands now. Valid until the next call.
std::span<const DrawItem> Collect();

/// Draws what is in view; says how many drawables that were.
int Draw(Painter& painter);

}  // namespace DrawList
