#pragma once

#include "platform/object/Event.h"
#include "platform/ui/PointerHandlers.h"

/// A window onto a larger content that is moved by dragging, by the wheel or from code. The object's own box is the
/// window; it clips what is outside when it has a RectMask.
class ScrollView : public Component, public PressHandler, public DragHandler, public WheelHandler {
public:
    /// The moving object; the first child when the file names none.
    Ref<SceneObject> content;
    bool horizontal = false;
    bool vertical = true;
    /// May be pulled beyond its ends and springs back; else it stops there.
    bool elastic = true;
    bool inertia = true;
    /// Comes to rest at whole pages of this length; 0 scrolls freely.
    float pageLength = 0;

    /// 0 to 1 from left to right and from bottom to top: (0, 1) is the beginning of a list. A little outside while
    /// it is pulled beyond an end.
    Vec2 Position() const;
    void SetPosition(Vec2 share);
    void SetVerticalPosition(float share) { SetPosition({Position().x, share}); }
    void SetHorizontalPosition(float share) { SetPosition({share, Position().y}); }

    /// How far the content was moved from its beginning, in layout units: to the left and upward.
    Vec2 Offset() const;
    void SetOffset(Vec2 offset);
    void StopMoving() { speed = {}; }

    Vec2 ViewSize() const;
    Vec2 ContentSize() const;

    int Page() const;
    int PageCount() const;
    void ScrollToPage(int page);
    /// Moves as little as needed to bring an object of the content into view.
    void ScrollTo(const SceneObject& item);

    Event<Vec2> moved;
    Event<> dragBegan;
    Event<> dragEnded;

    void OnCreate() override;
    void OnFrame() override;
    void OnHide() override;
    void OnPress(const PointerEvent& pointer) override;
    void OnRelease(const PointerEvent&) override {}
    void OnDragBegin(const PointerEvent& pointer) override;
    void OnDrag(const PointerEvent& pointer) override;
    void OnDragEnd(const PointerEvent& pointer) override;
    void OnWheel(float notches) override;

private:
    Vec2 Room() const;
    Vec2 Clamped(Vec2 offset) const;
    void Glide(float seconds);

    Vec2 speed;
    Vec2 dragStart;  // offset at the finger's first move
    Vec2 lastOffset;
    bool dragging = false;
    bool gliding = false;
    Vec2 glideTo;
};
