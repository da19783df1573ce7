#pragma once

#include <optional>

#include "platform/object/Event.h"
#include "platform/ui/PointerHandlers.h"

/// A window onto a larger content that is moved by dragging, by the wheel or from code. The object's own box is the
/// window; a RectMask beside it hides what is outside.
class ScrollView : public Component, public DragHandler, public WheelHandler {
public:
    /// The moving object; the first child when the file names none.
    Ref<SceneObject> content;
    /// Shown as long as there is more below.
    Ref<SceneObject> more;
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

    /// How far the content was moved from its beginning: x to the left, y upward.
    Vec2 Offset() const;
    void SetOffset(Vec2 offset);
    void StopMoving();
    /// A finger has it.
    bool IsDragged() const { return dragging; }

    Vec2 ViewSize() const;
    Vec2 ContentSize() const;

    int Page() const;
    int PageCount() const;
    void GlideToPage(int page);
    /// Brings an object of the content into view, moving as little as needed, or its whole page.
    void GlideTo(const SceneObject& item);

    /// The position changed, by hand or from code; told once a frame.
    Event<Vec2> moved;

    void OnCreate() override;
    void OnFrame() override;
    void OnHide() override;
    bool WantsDrag(Vec2 direction) const override;
    bool OnDragAwaited() override;
    void OnDragBegin(const PointerEvent& pointer) override;
    void OnDrag(const PointerEvent& pointer) override;
    void OnDragEnd(const PointerEvent& pointer) override;
    bool OnWheel(float notches) override;

private:
    /// How far the content can move.
    Vec2 Room() const;
    Vec2 Inside(Vec2 offset) const;
    void KeepPlace();
    void Follow(float seconds);
    void Glide(float seconds);
    void ComeToRest();

    Vec2 speed;  // layout units a second
    std::optional<Vec2> target;
    float turned = 0;  // notches of the wheel that haven't made a page yet
    bool dragging = false;
    int finger = 0;    // the last one that began to drag leads
    Vec2 dragFrom;     // where the finger began, in own coordinates
    Vec2 dragOffset;   // where the content was then
    Vec2 lastOffset;   // as it was set, or found at the end of the last frame
    Vec2 frameOffset;  // at the end of the last frame
    Vec2 lastView;
    Vec2 lastContent;
    Vec2 toldPosition;
};
