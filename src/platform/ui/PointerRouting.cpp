/*
 * Turns touches into press, click, drag and wheel calls on scene objects. Press finds the topmost
 * object, looks upward from it for handlers and stores a Finger; Move turns that into a drag once
 * it has gone far enough; Release ends it and may send the click. Handlers can run code that
 * changes the list of fingers, so each step copies what it needs and looks the finger up again
 * after sending. The last tap is remembered to tell a double tap from a tap on something new.
 */
#include "platform/ui/PointerRouting.h"

#include <algorithm>
#include <optional>
#include <ranges>
#include <string>

#include "platform/Guarded.h"
#include "platform/draw/DrawList.h"
#include "platform/draw/Drawable.h"
#include "platform/input/Input.h"
#include "platform/object/SceneObject.h"
#include "platform/object/Time.h"
#include "platform/ui/InputField.h"
#include "platform/ui/PointerHandlers.h"
#include "platform/ui/TouchBarrier.h"

namespace {

constexpr float kDragBegins = 16;           // layout units; a finger that moves less is a tap
constexpr float kHeldShrinks = 0.05f;       // a held button is a little smaller than the finger found it
constexpr double kDoubleTapSeconds = 0.32;  // from press to press; whoever taps three times a second means each
constexpr float kDoubleTapSpread = 48;      // layout units

/// One that is down.
struct Finger {
    PointerEvent pointer;
    // Drags are looked for from here, whatever took the press or click.
    Ref<SceneObject> hit;
    // Is owed an OnRelease; emptied when another object takes the drag.
    Ref<SceneObject> pressed;
    Ref<SceneObject> clicked;
    Ref<SceneObject> dragged;
    bool mayClick = true;
};

/// Lists are built anew after a tap: then another child of the same name is what was tapped.
struct Tap {
    std::string name;
    Ref<SceneObject> parent;
    Vec2 position;
    // Of the press, not the release, since double taps are measured from press to press.
    double time = 0;
};

// Pointers into it hold only until a finger is added or removed.
std::vector<Finger> fingers;
std::optional<Tap> lastTap;
bool hasStoppedList = false;

Finger* FindFinger(int touch) {
    const auto found = std::ranges::find(fingers, touch, [](const Finger& finger) { return finger.pointer.touch; });
    return found == fingers.end() ? nullptr : &*found;
}

template <class Handler>
std::vector<Ref<Component>> HandlersOf(const SceneObject& object) {
    // Collected as Refs before any is called, because a handler may destroy or switch off its
    // neighbours; Send checks each again.
    std::vector<Ref<Component>> handlers;
    for (const auto& component : object.Components())
        if (!component->IsGone() && component->IsLive() && dynamic_cast<Handler*>(component.get()))
            handlers.push_back(component.get());
    return handlers;
}

/// From an object upward the first one that has a handler.
template <class Handler>
SceneObject* Nearest(SceneObject* from) {
    while (from && HandlersOf<Handler>(*from).empty()) from = from->Parent();
    return from;
}

// The argument types come from the method alone; type_identity_t keeps the passed values out of
// the deduction.
template <class Handler, class... Args>
void Send(const Ref<SceneObject>& object, void (Handler::*call)(Args...), std::type_identity_t<Args>... args) {
    if (!object) return;
    for (const Ref<Component>& handler : HandlersOf<Handler>(*object))
        if (handler && handler->IsLive())
            Guarded("The handler of a touch", [&] { (dynamic_cast<Handler&>(*handler).*call)(args...); });
}

// A sideways shelf in a vertical list declines an upward drag through WantsDrag, and the search
// goes on to the list.
SceneObject* FindDragged(SceneObject* hit, Vec2 direction) {
    for (SceneObject* object = Nearest<DragHandler>(hit); object; object = Nearest<DragHandler>(object->Parent()))
        for (const Ref<Component>& handler : HandlersOf<DragHandler>(*object))
            if (dynamic_cast<DragHandler&>(*handler).WantsDrag(direction)) return object;
    return Nearest<DragHandler>(hit);
}

// Goes all the way up without stopping at the first true, since OnDragAwaited is also what halts
// each list.
bool StopsList(SceneObject* hit) {
    bool stops = false;
    for (SceneObject* object = Nearest<DragHandler>(hit); object; object = Nearest<DragHandler>(object->Parent()))
        for (const Ref<Component>& handler : HandlersOf<DragHandler>(*object))
            stops |= dynamic_cast<DragHandler&>(*handler).OnDragAwaited();
    return stops;
}

// The touch must be in the list. The finger is changed before anything is sent, because the
// reference may not outlive a handler.
void BeginDrag(int touch) {
    Finger& finger = *FindFinger(touch);
    const PointerEvent pointer = finger.pointer;
    SceneObject* dragged = FindDragged(finger.hit.Get(), pointer.position - pointer.pressPosition);
    if (!dragged) return;
    finger.dragged = dragged;
    const Ref<SceneObject> pressed = finger.pressed;
    // An object that takes both press and drag keeps its press, and may still be clicked at the
    // end.
    if (pressed != dragged) {
        finger.pressed = nullptr;
        finger.mayClick = false;
        Send(pressed, &PressHandler::OnRelease, pointer);
    }
    Send(Ref<SceneObject>(dragged), &DragHandler::OnDragBegin, pointer);
}

/// The second tap of a double one is meant for what the first has hit, whatever that has opened or uncovered.
bool IsMeantForLast(const SceneObject& clicked, Vec2 position) {
    if (!lastTap || Time::RealNow() - lastTap->time > kDoubleTapSeconds) return false;
    if (Distance(position, lastTap->position) > kDoubleTapSpread) return false;
    // A tap 0.2 seconds later and 10 units away is swallowed if it finds another object, such as a
    // button in a window that the first tap opened. The same name under the same parent counts as
    // a new click.
    return clicked.name != lastTap->name || clicked.Parent() != lastTap->parent.Get();
}

bool IsStillOn(const Ref<SceneObject>& clicked, const PointerEvent& pointer) {
    if (!clicked) return false;
    if (Nearest<ClickHandler>(PointerRouting::HitAt(pointer.position)) == clicked.Get()) return true;
    if (Distance(pointer.position, pointer.pressPosition) > kDragBegins) return false;
    // A pressed button may have shrunk away from a finger at its edge. So a point 5% nearer the
    // middle is tried too: for a finger 200 units from it, the one at 190.
    const Vec2 middle = clicked->World() * clicked->Box().Centre();
    return Nearest<ClickHandler>(PointerRouting::HitAt(Mix(pointer.position, middle, kHeldShrinks))) == clicked.Get();
}

/// The outermost barrier above the object takes its touches.
SceneObject& TakerOf(SceneObject& hit) {
    // The loop runs on to the root, so the last barrier found is the outermost; with none holding
    // back, the object itself is the taker.
    SceneObject* taker = &hit;
    for (SceneObject* object = &hit; object; object = object->Parent())
        if (const auto* barrier = object->Get<TouchBarrier>(); barrier && barrier->HoldsBack()) taker = object;
    return *taker;
}

void LeaveInputField(const SceneObject* hit) {
    InputField* field = InputField::Selected();
    if (field && (!hit || !hit->IsWithin(field->Object()))) field->EndEdit();
}

}  // namespace

std::vector<SceneObject*> PointerRouting::HitsAt(Vec2 position) {
    std::vector<SceneObject*> hits;
    // What is drawn last lies on top. One object can appear several times, when a barrier takes
    // the touches of several pictures.
    for (const DrawItem& item : std::views::reverse(DrawList::Collect()))
        if (item.Covers(position) && item.drawable->CatchesTouchAt(item.Place().Inverse() * position))
            hits.push_back(&TakerOf(item.drawable->Object()));
    return hits;
}

SceneObject* PointerRouting::HitAt(Vec2 position) {
    const auto hits = HitsAt(position);
    return hits.empty() ? nullptr : hits.front();
}

bool PointerRouting::WasClickedLast(const SceneObject& object) {
    // Both tests below go by the parent, so once that is destroyed nothing matches.
    if (!lastTap || !lastTap->parent) return false;
    return lastTap->parent->IsWithin(object) ||
           (lastTap->parent.Get() == object.Parent() && lastTap->name == object.name);
}

bool PointerRouting::HasStoppedList() {
    return hasStoppedList;
}

void PointerRouting::DropClick(int touch) {
    if (Finger* finger = FindFinger(touch)) finger->mayClick = false;
}

void PointerRouting::Press(const Touch& touch) {
    SceneObject* hit = HitAt(touch.position);
    // Ends the edit before the new press reaches a handler, which then finds the text already
    // written.
    LeaveInputField(hit);
    const PointerEvent pointer{
        .touch = touch.id, .position = touch.position, .pressPosition = touch.position, .pressTime = touch.pressTime};
    SceneObject* clicked = Nearest<ClickHandler>(hit);
    SceneObject* pressed = Nearest<PressHandler>(hit);
    // Asked before the double tap is judged, so lists stop even under a tap that is swallowed.
    hasStoppedList = StopsList(hit);
    if (hasStoppedList || (clicked && IsMeantForLast(*clicked, touch.position))) clicked = pressed = nullptr;
    // Stored before OnPress is sent, so that a handler can already drop the click. A finger
    // without press or click can still begin a drag.
    fingers.push_back({.pointer = pointer, .hit = hit, .pressed = pressed, .clicked = clicked});
    Send(Ref<SceneObject>(pressed), &PressHandler::OnPress, pointer);
}

void PointerRouting::Move(const Touch& touch, Vec2 step) {
    Finger* finger = FindFinger(touch.id);
    if (!finger) return;
    finger->pointer.position = touch.position;
    finger->pointer.moved = step;
    if (!finger->dragged && Distance(touch.position, touch.pressPosition) > kDragBegins) BeginDrag(touch.id);
    // OnRelease or OnDragBegin may have cleared the fingers.
    finger = FindFinger(touch.id);
    // The copy stays valid if a handler changes the list while several are being called.
    if (finger) Send(Ref<SceneObject>(finger->dragged), &DragHandler::OnDrag, PointerEvent(finger->pointer));
}

void PointerRouting::Release(const Touch& touch) {
    const Finger* found = FindFinger(touch.id);
    if (!found) return;
    const PointerEvent pointer = found->pointer;
    // Judged before OnRelease, which may move, resize or hide the object.
    const bool isOn = found->mayClick && IsStillOn(found->clicked, pointer);
    Send(Ref<SceneObject>(found->pressed), &PressHandler::OnRelease, pointer);

    found = FindFinger(touch.id);
    if (!found) return;
    const Finger ended = *found;
    std::erase_if(fingers, [&](const Finger& finger) { return finger.pointer.touch == touch.id; });
    // mayClick is read again, as OnRelease may have dropped the click.
    if (isOn && ended.mayClick && ended.clicked) {
        // Set before OnClick, so WasClickedLast already answers for this click inside its
        // handlers.
        lastTap = {ended.clicked->name, ended.clicked->Parent(), pointer.position, pointer.pressTime};
        Send(ended.clicked, &ClickHandler::OnClick, pointer);
    }
    Send(ended.dragged, &DragHandler::OnDragEnd, pointer);
}

void PointerRouting::Wheel(Vec2 position, float notches) {
    for (SceneObject* object = Nearest<WheelHandler>(HitAt(position)); object;
         object = Nearest<WheelHandler>(object->Parent()))
        for (const Ref<Component>& handler : HandlersOf<WheelHandler>(*object))
            if (dynamic_cast<WheelHandler&>(*handler).OnWheel(notches)) return;
}

void PointerRouting::LetGo() {
    // Later moves and releases of these touches find no finger and do nothing.
    fingers.clear();
}

void PointerRouting::ForgetLastTap() {
    lastTap.reset();
}
