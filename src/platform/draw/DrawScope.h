#pragma once

#include <vector>

#include "platform/Geometry.h"
#include "platform/object/Component.h"

/// Corners of a convex shape in layout units; what lies outside is neither drawn nor touched.
using MaskShape = std::vector<Vec2>;

/// How the objects below a point of the tree are drawn.
struct DrawState {
    int layer = 0;
    int order = 0;
    float alpha = 1;
    float light = 1;                  // below 1 everything is darker
    const MaskShape* mask = nullptr;  // none: everything is visible
    bool onScreen = false;            // under a Screen; otherwise seen through the camera
    Transform toLayout;               // from world coordinates to layout units
};

/// Changes how everything on and below its object is drawn.
class DrawScope : public Component {
public:
    DrawScope() { drawRole = DrawRole::Scope; }
    virtual void Apply(DrawState& state) const = 0;
};
