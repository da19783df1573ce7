/*
 * Keeps what touches, pointer and keys did in the current frame and passes pointer events on to
 * PointerRouting. Events from the window and injected ones go through one queue. Frame clears what
 * belonged to the last frame, then takes events from the front until the queue is empty or its
 * first event has to wait. Skip and Reset drop the queue and the touches instead.
 */
#include "platform/input/Input.h"

#include <algorithm>
#include <deque>

#include "platform/draw/Camera.h"
#include "platform/input/InputEvent.h"
#include "platform/object/Time.h"
#include "platform/ui/PointerRouting.h"

namespace {

std::deque<InputEvent> waiting;
std::vector<Touch> touches;
Vec2 pointer;
Vec2 pointerMoved;
std::vector<KeyStroke> strokes;

Touch* FindTouch(int id) {
    const auto found = std::ranges::find(touches, id, &Touch::id);
    return found == touches.end() ? nullptr : &*found;
}

void BeginFrame() {
    // A lifted touch stays in the list until here, so that WasReleased holds for the rest of the
    // frame in which it was lifted.
    std::erase_if(touches, &Touch::released);
    for (Touch& touch : touches) {
        touch.wentDown = false;
        touch.moved = {};
    }
    pointerMoved = {};
    strokes.clear();
}

void MoveTo(const InputEvent& event) {
    // The pointer follows touch 0 even when nothing is pressed, as a mouse does that only hovers.
    if (event.touch == 0) {
        // Added up, since several moves can come in one frame.
        pointerMoved += event.position - pointer;
        pointer = event.position;
    }
    Touch* touch = FindTouch(event.touch);
    if (!touch || touch->released) return;
    const Vec2 step = event.position - touch->position;
    if (step == Vec2{}) return;
    touch->moved += step;
    touch->position = event.position;
    PointerRouting::Move(*touch, step);
}

void Press(const InputEvent& event) {
    // Brings the pointer to the place first, so that whoever hears of the press already finds it
    // there.
    MoveTo(event);
    // A touch that is already down isn't pressed twice; the event has only moved it.
    if (FindTouch(event.touch)) return;
    touches.push_back({.id = event.touch,
                       .position = event.position,
                       .pressPosition = event.position,
                       .pressTime = Time::RealNow(),
                       .wentDown = true});
    PointerRouting::Press(Touch(touches.back()));
}

void Release(const InputEvent& event) {
    MoveTo(event);
    Touch* touch = FindTouch(event.touch);
    if (!touch || touch->released) return;
    // Set before the routing, so that code called from there finds the touch lifted already.
    touch->released = true;
    PointerRouting::Release(Touch(*touch));
}

void Take(const InputEvent& event) {
    switch (event.kind) {
        case InputEvent::Kind::Press:
            return Press(event);
        case InputEvent::Kind::Move:
            return MoveTo(event);
        case InputEvent::Kind::Release:
            return Release(event);
        case InputEvent::Kind::Wheel:
            return PointerRouting::Wheel(event.position, event.notches);
        case InputEvent::Kind::Key:
        case InputEvent::Kind::Text:
            // Keys and text share one list, which keeps the order in which they came.
            return strokes.push_back({event.key, event.text, event.caret});
    }
}

void LetGo() {
    waiting.clear();
    touches.clear();
    // With the touches gone, this still has the pointer's movement and the key strokes to clear.
    BeginFrame();
    PointerRouting::LetGo();
}

/// A second tap within one frame waits for the next, so that whoever asks once a frame sees both. So does where the
/// mouse goes after it has let go.
bool MustWait(const InputEvent& event) {
    const Touch* touch = FindTouch(event.touch);
    const bool isOfTouch = event.kind == InputEvent::Kind::Press || event.kind == InputEvent::Kind::Move;
    // Press, release, press, release of touch 0 in one frame: the first two are taken, the second
    // press finds the touch released and stays. The next BeginFrame removes that touch, and the
    // rest can go on. Wheel and keys don't wait for a touch themselves, but they do stay behind an
    // event that waits.
    return isOfTouch && touch && touch->released;
}

}  // namespace

const std::vector<Touch>& Input::Touches() {
    return touches;
}

bool Input::WentDown() {
    const Touch* touch = FindTouch(0);
    // Also true when the touch was lifted in the same frame; IsDown is then already false.
    return touch && touch->wentDown;
}

bool Input::IsDown() {
    const Touch* touch = FindTouch(0);
    return touch && !touch->released;
}

bool Input::WasReleased() {
    const Touch* touch = FindTouch(0);
    return touch && touch->released;
}

Vec2 Input::PointerPosition() {
    return pointer;
}

Vec2 Input::PointerWorld() {
    const Camera* camera = Camera::Main();
    return camera ? camera->ToWorld(pointer) : pointer;
}

Vec2 Input::PointerMoved() {
    return pointerMoved;
}
bool Input::WentDown(Key key) {
    return std::ranges::find(strokes, key, &KeyStroke::key) != strokes.end();
}
const std::vector<KeyStroke>& Input::KeyStrokes() {
    return strokes;
}

void Input::Frame() {
    BeginFrame();
    // New events go behind those that had to wait in the last frame.
    for (InputEvent& event : ReadWindowEvents()) waiting.push_back(std::move(event));
    while (!waiting.empty() && !MustWait(waiting.front())) {
        const InputEvent event = std::move(waiting.front());
        waiting.pop_front();
        Take(event);
    }
}

void Input::Skip() {
    // Called to empty the window's queue. The events are dropped, but closing or minimising the
    // window still reaches the engine on the way.
    ReadWindowEvents();
    LetGo();
}

void Input::InjectPress(Vec2 position, int touch) {
    waiting.push_back({.kind = InputEvent::Kind::Press, .touch = touch, .position = position});
}
void Input::InjectMove(Vec2 position, int touch) {
    waiting.push_back({.kind = InputEvent::Kind::Move, .touch = touch, .position = position});
}
void Input::InjectRelease(Vec2 position, int touch) {
    waiting.push_back({.kind = InputEvent::Kind::Release, .touch = touch, .position = position});
}
void Input::InjectWheel(Vec2 position, float notches) {
    waiting.push_back({.kind = InputEvent::Kind::Wheel, .position = position, .notches = notches});
}
void Input::InjectKey(Key key) {
    waiting.push_back({.kind = InputEvent::Kind::Key, .key = key});
}
void Input::InjectText(std::string_view text, std::optional<int> caret) {
    waiting.push_back({.kind = InputEvent::Kind::Text, .text = std::string(text), .caret = caret});
}

void Input::Reset() {
    LetGo();
    // Skip leaves the pointer where it was; here it goes back to the middle of the layout.
    pointer = {};
    PointerRouting::ForgetLastTap();
}
