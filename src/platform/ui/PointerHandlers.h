#pragma once

#include "platform/Geometry.h"

/// A touch as the objects under it see it. Points are in layout units.
struct PointerEvent {
    int touch = 0;
    Vec2 position;
    Vec2 moved;
    Vec2 pressPosition;
    double pressTime = 0;  // real time
};

// What a component may implement to be touched. A touch goes to the topmost object that catches it and from there up to
// the nearest parent with a live handler; press, drag and click each look for their own.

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
    virtual void OnDragBegin(const PointerEvent&) {}
    virtual void OnDrag(const PointerEvent& pointer) = 0;
    virtual void OnDragEnd(const PointerEvent&) {}
};

class HoverHandler {
public:
    virtual ~HoverHandler() = default;
    virtual void OnPointerEnter(const PointerEvent&) {}
    virtual void OnPointerExit(const PointerEvent&) {}
};

class WheelHandler {
public:
    virtual ~WheelHandler() = default;
    virtual void OnWheel(float notches) = 0;
};
