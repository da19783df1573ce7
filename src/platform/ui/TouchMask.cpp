/*
 * Window gives the opening in the veil's own coordinates, from a shown target or else from the set
 * centre and size. The touch test and the drawing both ask it anew, so they follow a moving target
 * together.
 */
#include "platform/ui/TouchMask.h"

#include "platform/draw/Painter.h"
#include "platform/object/SceneObject.h"

SCENE_COMPONENT(TouchMask, colour, sortingLayer, order, shape, target, margin, softness)

TouchMask::TouchMask() {
    touch = true;
    colour = {0, 0, 0, 0.8f};
}

Rect TouchMask::Window() const {
    if (!target || !target->IsShownInTree()) return {windowCentre - windowSize / 2, windowSize};
    const Transform toOwn = Object().World().Inverse() * target->World();
    const Vec2 low = toOwn * target->Box().corner;
    const Vec2 high = toOwn * target->Box().End();
    const Vec2 edge{margin, margin};
    return {low - edge, high - low + edge * 2};
}

bool TouchMask::CatchesTouchAt(Vec2 point) const {
    if (!touch) return false;
    const Rect window = Window();
    // Without a window the whole veil catches, and the divisions below never meet a zero.
    if (window.size.x <= 0 || window.size.y <= 0) return true;
    if (shape == Shape::Rectangle) return !window.Contains(point);
    // Scales the ellipse to a circle of radius 1: in a window of 200 by 100, a point 50 right and
    // 25 up of the centre becomes (0.5, 0.5), length 0.71, and passes.
    const Vec2 share = (point - window.Centre()) * Vec2{2 / window.size.x, 2 / window.size.y};
    return share.Length() > 1;
}

void TouchMask::Draw(Painter& painter) const {
    if (colour.a <= 0) return;
    const Rect window = Window();
    if (window.size.x <= 0 || window.size.y <= 0)
        painter.Fill(Object().Box(), colour);
    else
        painter.FillAround(Object().Box(), window, shape == Shape::Ellipse, softness, colour);
}
