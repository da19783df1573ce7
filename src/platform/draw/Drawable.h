#pragma once

#include "platform/Geometry.h"
#include "platform/draw/SortingLayer.h"
#include "platform/object/Component.h"

class Painter;

/// Anything that is seen. All drawables of all screens and of the dungeon stand in one list, sorted by sorting layer,
/// order and place in the tree. One that names no layer takes layer and order from its nearest Canvas and adds its own.
class Drawable : public Component {
public:
    Drawable() { drawRole = DrawRole::Drawable; }

    Colour colour;
    SortingLayer sortingLayer;
    int order = 0;
    /// Stops touches on the object's box, so that nothing below gets them.
    bool touch = false;

    /// Whether a touch at this point inside the object's box is caught. In the object's own coordinates.
    virtual bool CatchesTouchAt(Vec2) const { return touch; }

    /// In the object's own coordinates.
    virtual void Draw(Painter& painter) const = 0;
    /// What it covers, in the object's own coordinates.
    virtual Rect Bounds() const;
};
