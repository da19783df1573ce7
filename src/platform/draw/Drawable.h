#pragma once

#include "platform/Geometry.h"
#include "platform/object/Component.h"

#include <string>

class Painter;

/// Anything that is seen. All drawables of all screens and of the dungeon stand in one list, sorted by sorting layer,
/// order and place in the tree. On a screen, one that names no layer takes layer and order from its nearest Canvas.
class Drawable : public Component {
public:
    Colour colour;
    std::string sortingLayer;
    int order = 0;
    /// Stops touches on the object's box, so that nothing below gets them.
    bool touch = false;

    /// Whether a touch at this point inside the object's box is caught. In the object's own coordinates.
    virtual bool CatchesTouchAt(Vec2) const { return touch; }
    virtual void Draw(Painter& painter) const = 0;
};
