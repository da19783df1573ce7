#pragma once

#include "platform/draw/Drawable.h"

/// Catches touches on the object's box without being seen: a blocker over the whole screen, or the touch area of a
/// widget that has no picture of its own.
class TouchTarget : public Drawable {
public:
    TouchTarget() { touch = true; }
    void Draw(Painter&) const override {}

    /// Gives the object a touch area unless one of its drawables already catches touches.
    static void Ensure(SceneObject& object);
};
