#pragma once

#include "platform/draw/Drawable.h"

/// A veil that stops every touch but those in its window, which may follow another object: the player can only press
/// what lies there.
class TouchMask : public Drawable {
public:
    enum class Shape { Rectangle, Ellipse };

    Shape shape = Shape::Rectangle;
    /// The window lies over this object, wherever it moves.
    Ref<SceneObject> target;
    /// Beyond the target's box on each side.
    float margin = 0;
    /// Width of the window's faded edge.
    float softness = 4;
    /// Without a target: the window's middle and size in the veil's own units; no window while the size is 0.
    Vec2 windowCentre;
    Vec2 windowSize;

    TouchMask();
    Rect Window() const;
    bool CatchesTouchAt(Vec2 point) const override;
    void Draw(Painter& painter) const override;
};
