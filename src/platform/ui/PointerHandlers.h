#pragma once

#include "platform/Geometry.h"

/// A touch as the objects under it see it. Points are in layout units.
struct PointerEvent {
    int touch = 0;
    Vec2 position;
    Vec2 moved;  // since the last event
    Vec2 pressPosition;
    double pressTime = 0;  // real time
};

// What a component may implement to be touched. A touch goes to the topmost object that catches it and from there up to
// the nearest one with a live handler; press, drag and click each look for their own. A handler whose object has no
// picture needs a TouchTarget beside it.

class PressHandler {
public:
    virtual ~PressHandler() = default;
    virtual void OnPress(const PointerEvent& pointer) = 0;
    /// Sent to the object that got the press, wherever the finger is lifted, and before a click. A drag that another
    /// object takes over also ends the press. An object hidden in between hears nothing more.
    virtual void OnRelease(const PointerEvent& pointer) = 0;
};

class ClickHandler {
public:
    virtual ~ClickHandler() = default;
    /// Pressed and released on the same object, without a drag that another object took.
    virtual void OnClick(const PointerEvent& pointer) = 0;
};

class DragHandler {
public:
    virtual ~DragHandler() = default;
    /// Where nobody wants the direction, the nearest handler gets the drag all the same.
    virtual bool WantsDrag(Vec2 direction) const {
        (void)direction;
        return true;
    }
    /// A finger came down that may begin a drag: on the object or on anything in it. True when it only stops what was
    /// moving, and so presses nothing.
    virtual bool OnDragAwaited() { return false; }
    virtual void OnDragBegin(const PointerEvent&) {}
    virtual void OnDrag(const PointerEvent& pointer) = 0;
    virtual void OnDragEnd(const PointerEvent&) {}
};

class WheelHandler {
public:
    virtual ~WheelHandler() = default;
    /// False lets the next handler upward have it.
    virtual bool OnWheel(float notches) = 0;
};
