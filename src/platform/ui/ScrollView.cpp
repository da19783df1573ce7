/*
 * Scrolls by moving the content under a fixed view. The offset is how far the view's upper left
 * corner lies to the right of and below the content's, and at rest it stays between 0 and Room.
 * Each frame first restores the offset after a change of size, then either measures the speed of a
 * drag or moves the content, and last reports a new position. A target, set by wheel, pages or
 * code, wins over speed; StopMoving clears both.
 */
#include "platform/ui/ScrollView.h"

#include <algorithm>
#include <cmath>

#include "platform/object/SceneObject.h"
#include "platform/object/Time.h"
#include "platform/ui/TouchTarget.h"

SCENE_COMPONENT(ScrollView, content, more, horizontal, vertical, elastic, inertia, pageLength)

namespace {

constexpr float kWheelStep = 220;      // layout units a notch
constexpr float kWholeNotch = 0.99f;   // the sum of its pieces, which may miss 1
constexpr float kGlideRate = 14;       // how fast a glide closes the distance, a second
constexpr float kSlowDown = 2.2f;      // loss of speed, a second
constexpr float kRestSpeed = 25;       // layout units a second
constexpr float kCoastingSpeed = 200;  // nobody aims at what passes by faster
constexpr float kFlickSpeed = 500;     // turns a page, however short the drag was
/// A longer frame slows a list down instead of making it leap.
constexpr float kLongestFrameSeconds = 0.1f;
constexpr float kNearlyEnd = 20;  // layout units

/// Pulling beyond an end gets harder the further it goes.
float Stretched(float beyond, float view) {
    // With a view of 400, pulling 100 beyond the end shows about 48 and pulling 400 about 142; it
    // never reaches the full view.
    return view * (1 - 1 / (std::abs(beyond) * 0.55f / std::max(view, 1.0f) + 1)) * (beyond < 0 ? -1.0f : 1.0f);
}

float Pulled(float offset, float room, float view) {
    if (offset < 0) return Stretched(offset, view);
    return offset > room ? room + Stretched(offset - room, view) : offset;
}

}  // namespace

void ScrollView::OnCreate() {
    TouchTarget::Ensure(Object());
    if (!content && Object().ChildCount() > 0) content = &Object().Child(0);
    SetOffset({});
}

Vec2 ScrollView::ViewSize() const {
    return Object().Size();
}

Vec2 ScrollView::ContentSize() const {
    return content ? content->Size() * content->Scale() : Vec2{};
}

Vec2 ScrollView::Room() const {
    // Content shorter than the view, or an axis that is switched off, has no room.
    const Vec2 room = ContentSize() - ViewSize();
    return {horizontal ? std::max(room.x, 0.0f) : 0, vertical ? std::max(room.y, 0.0f) : 0};
}

Vec2 ScrollView::Inside(Vec2 offset) const {
    const Vec2 room = Room();
    return {std::clamp(offset.x, 0.0f, room.x), std::clamp(offset.y, 0.0f, room.y)};
}

Vec2 ScrollView::Offset() const {
    if (!content) return {};
    const Rect view = Object().Box();
    // The content's upper left corner, whatever its pivot; y points up.
    const Vec2 start = content->Position() + Vec2{0, 1} * ContentSize() - content->Pivot() * ContentSize();
    return {horizontal ? view.corner.x - start.x : 0, vertical ? start.y - view.End().y : 0};
}

void ScrollView::SetOffset(Vec2 offset) {
    if (!content) return;
    // Offset also gives 0 on an axis that is off, so the content isn't moved there.
    offset = offset * Vec2{horizontal ? 1.0f : 0, vertical ? 1.0f : 0};
    const Vec2 step = offset - Offset();
    content->SetPosition(content->Position() + Vec2{-step.x, step.y});
    // KeepPlace compares with these sizes, and returns to this offset when they differ.
    lastOffset = offset;
    lastView = ViewSize();
    lastContent = ContentSize();
}

Vec2 ScrollView::Position() const {
    const Vec2 room = Room();
    const Vec2 offset = Offset();
    // Y runs from 1 at the top to 0 at the bottom: 150 down in a room of 600 is 0.75. SetPosition
    // turns it back.
    return {room.x > 0 ? offset.x / room.x : 0, room.y > 0 ? 1 - offset.y / room.y : 1};
}

void ScrollView::SetPosition(Vec2 share) {
    StopMoving();
    SetOffset(Vec2{share.x, 1 - share.y} * Room());
}

void ScrollView::StopMoving() {
    speed = {};
    target.reset();
}

int ScrollView::PageCount() const {
    if (pageLength <= 0) return 1;
    const Vec2 room = Room();
    // Room of 800 with pages of 400 makes three pages, as the first needs no room.
    return static_cast<int>(std::round(std::max(room.x, room.y) / pageLength)) + 1;
}

int ScrollView::Page() const {
    if (pageLength <= 0) return 0;
    // While gliding, the page it is heading for counts, so quick turns add up.
    const Vec2 offset = target.value_or(Offset());
    const auto page = static_cast<int>(std::round((horizontal ? offset.x : offset.y) / pageLength));
    return std::clamp(page, 0, PageCount() - 1);
}

void ScrollView::GlideToPage(int page) {
    const float distance = static_cast<float>(std::clamp(page, 0, PageCount() - 1)) * pageLength;
    // The same distance goes to both axes; Inside cuts it to 0 where there is no room.
    target = Inside({distance, distance});
}

void ScrollView::GlideTo(const SceneObject& item) {
    const Transform toOwn = Object().World().Inverse() * item.World();
    const Rect box = item.Box();
    const Vec2 low = toOwn * box.corner;
    const Vec2 high = toOwn * box.End();
    const Rect view = Object().Box();
    Vec2 offset = Offset();
    if (pageLength > 0) {
        const Vec2 middle = (low + high) / 2;
        // Distance of the item's middle from the start of the content: 950 with pages of 400 is
        // page 2.
        const float way = horizontal ? offset.x + middle.x - view.corner.x : offset.y + view.End().y - middle.y;
        return GlideToPage(static_cast<int>(way / pageLength));
    }
    // Moves just far enough: a right edge 30 outside adds 30, a left edge 20 outside takes off 20,
    // and an item in view changes nothing.
    offset.x += std::max(high.x - view.End().x, 0.0f) + std::min(low.x - view.corner.x, 0.0f);
    offset.y += std::max(view.corner.y - low.y, 0.0f) + std::min(view.End().y - high.y, 0.0f);
    target = Inside(offset);
}

void ScrollView::OnHide() {
    StopMoving();
    dragging = false;
}

void ScrollView::OnFrame() {
    if (!content) return;
    const float seconds = Time::RealDelta();
    // Must come before any movement, since SetOffset would overwrite the remembered sizes.
    KeepPlace();
    if (dragging)
        Follow(seconds);
    else if (seconds > 0)
        Glide(std::min(seconds, kLongestFrameSeconds));
    // The next Follow measures its speed from frameOffset.
    lastOffset = frameOffset = Offset();
    if (more) more->SetShown(lastOffset.y < Room().y - kNearlyEnd);
    if (const Vec2 position = Position(); position != toldPosition) {
        toldPosition = position;
        moved.Raise(position);
    }
}

/// When the window or the list grows, the same part of the list stays in view.
void ScrollView::KeepPlace() {
    if (ViewSize() != lastView || ContentSize() != lastContent) SetOffset(lastOffset);
}

void ScrollView::Follow(float seconds) {
    if (seconds <= 0) return;
    // Taken from how the content moved, so a pull against an end gives less speed than the finger
    // has.
    const Vec2 now = (Offset() - frameOffset) / seconds;
    // Smooths out jitter: at 60 frames a second a third of the new speed is taken, and from 0.05
    // seconds a frame all of it.
    speed = Mix(speed, now, std::min(seconds * 20, 1.0f));
}

void ScrollView::Glide(float seconds) {
    const Vec2 offset = Offset();
    const Vec2 inside = Inside(offset);
    if (!target && inside != offset) target = inside;  // it was pulled beyond an end, or the content became shorter
    if (target) {
        speed = {};
        // The exponent makes the glide independent of the frame rate; at 60 frames a second about
        // a fifth of the distance goes each frame.
        const Vec2 next = Mix(offset, *target, 1 - std::exp(-kGlideRate * seconds));
        // The distance only shrinks by a share, so the last half unit is jumped.
        const bool arrived = Distance(next, *target) < 0.5f;
        SetOffset(arrived ? *target : next);
        if (arrived) target.reset();
        return;
    }
    if (speed == Vec2{}) return;
    SetOffset(offset + speed * seconds);
    // An elastic list may run past its end; the next frame then sets a target and brings it back.
    if (const Vec2 end = Inside(Offset()); !elastic && end != Offset()) {
        SetOffset(end);
        speed = {};
    }
    // About 11% of the speed is left after a second.
    speed = speed * std::exp(-kSlowDown * seconds);
    if (speed.Length() < kRestSpeed) speed = {};
}

bool ScrollView::WantsDrag(Vec2 direction) const {
    const Vec2 room = Room();
    return std::abs(direction.x) > std::abs(direction.y) ? room.x > 0 : room.y > 0;
}

/// A finger stops a list that is still moving; pages go on to their place.
bool ScrollView::OnDragAwaited() {
    if (pageLength > 0) return false;
    // Read before StopMoving clears it. A glide has no speed, so a tap during one still presses.
    const bool wasCoasting = speed.Length() > kCoastingSpeed;
    StopMoving();
    return wasCoasting;
}

void ScrollView::OnDragBegin(const PointerEvent& pointer) {
    StopMoving();
    dragging = true;
    finger = pointer.touch;
    // In the object's own space, so the content keeps up with the finger at any scale.
    dragFrom = Object().World().Inverse() * pointer.position;
    dragOffset = Offset();
}

void ScrollView::OnDrag(const PointerEvent& pointer) {
    if (!dragging) return OnDragBegin(pointer);  // it was switched off and on under the finger
    // The finger that began its drag last leads.
    if (pointer.touch != finger) return;
    const Vec2 way = Object().World().Inverse() * pointer.position - dragFrom;
    // Dragging left or up raises the offset.
    const Vec2 wish = dragOffset + Vec2{-way.x, way.y};
    const Vec2 room = Room();
    const Vec2 view = ViewSize();
    SetOffset(elastic ? Vec2{Pulled(wish.x, room.x, view.x), Pulled(wish.y, room.y, view.y)} : Inside(wish));
}

void ScrollView::OnDragEnd(const PointerEvent& pointer) {
    if (pointer.touch != finger) return;
    dragging = false;
    target.reset();  // where the wheel or code would have had it meanwhile
    ComeToRest();
}

void ScrollView::ComeToRest() {
    if (pageLength > 0) {
        const float flick = horizontal ? speed.x : speed.y;
        const float pages = (horizontal ? Offset().x : Offset().y) / pageLength;
        // With pages of 400 and an offset of 440, a slow release goes back to page 1; a forward
        // flick goes on to page 2.
        if (std::abs(flick) < kFlickSpeed) return GlideToPage(static_cast<int>(std::round(pages)));
        return GlideToPage(static_cast<int>(flick > 0 ? std::ceil(pages) : std::floor(pages)));
    }
    if (!inertia) speed = {};
}

bool ScrollView::OnWheel(float notches) {
    const Vec2 room = Room();
    // Lets a scroll view further up have the wheel.
    if (room == Vec2{}) return false;
    // Over a shelf inside a page the wheel turns the page.
    const SceneObject* parent = Object().Parent();
    const ScrollView* outer = parent ? parent->GetInParents<ScrollView>() : nullptr;
    if (!vertical && outer && outer->vertical) return false;

    if (pageLength > 0) {
        // Touchpads tell a notch in pieces, and a turn to the side as none.
        if (turned * notches < 0) turned = 0;
        turned += notches;
        // Pieces count as handled while they add up: four of 0.25 turn one page. A change of
        // direction starts over.
        if (std::abs(turned) < kWholeNotch) return true;
        GlideToPage(Page() + (turned < 0 ? 1 : -1));
        turned = 0;
    } else {
        const Vec2 step{horizontal && !vertical ? kWheelStep : 0, vertical ? kWheelStep : 0};
        // Counts from the target, so two quick notches down go 440 rather than stopping short.
        target = Inside(target.value_or(Offset()) - step * notches);
    }
    return true;
}
