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

    virtual void Draw(Painter& painter) const = 0;
};
