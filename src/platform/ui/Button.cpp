/*
 * Turns pointer events into clicks and draws the held and locked looks. A click passes only while
 * the button is interactable and nobody holds the lock from Wait. Apply works the animation out
 * from the time of the last change, so no step per frame is needed.
 */
#include "platform/ui/Button.h"

#include <algorithm>

#include "platform/object/SceneObject.h"
#include "platform/object/Time.h"
#include "platform/sound/Sound.h"
#include "platform/ui/TouchTarget.h"

SCENE_COMPONENT(Button, interactable, click, sound, pressedScale, dimWhenLocked)

namespace {

constexpr double kShrinkSeconds = 0.07;
constexpr float kLockedLight = 0.5f;
constexpr double kQuickAnswerSeconds = 0.1;  // nobody wants a flicker

}  // namespace

std::shared_ptr<void> Button::Wait() {
    // Later callers share the first lock, and the button stays blocked until the last copy is
    // gone.
    if (auto lock = waiting.lock()) return lock;
    const auto lock = std::make_shared<char>();
    waiting = lock;
    waitsSince = Time::RealNow();
    return lock;
}

void Button::Click() {
    if (!interactable || IsWaiting()) return;
    const Clicking clicking(this);
    if (!sound.empty()) Sound::Play(sound);
    CallAll(click);
    clicked.Raise();
}

void Button::OnCreate() {
    TouchTarget::Ensure(Object());
}

void Button::OnHide() {
    // No release is raised here, and a later OnRelease finds nothing held.
    held = false;
    heldSince = -1;
}

void Button::SetHeld(bool newHeld) {
    held = newHeld;
    heldSince = Time::RealNow();
}

void Button::OnPress(const PointerEvent&) {
    if (!interactable) return;
    SetHeld(true);
    pressed.Raise(*this);
}

void Button::OnRelease(const PointerEvent&) {
    // Doesn't ask for interactable, so a button locked while held is still let go.
    if (!held) return;
    SetHeld(false);
    released.Raise(*this);
}

void Button::OnClick(const PointerEvent&) {
    Click();
}

void Button::Apply(DrawState& state) const {
    const bool isLate = IsWaiting() && Time::RealNow() - waitsSince > kQuickAnswerSeconds;
    if (isLate || isUnready || (!interactable && dimWhenLocked)) state.light *= kLockedLight;

    const auto moved = static_cast<float>(std::min((Time::RealNow() - heldSince) / kShrinkSeconds, 1.0));
    // Half of the 0.07 seconds after a press the share is 0.5, so a pressedScale of 0.95 gives a
    // scale of 0.975.
    const float share = held ? moved : 1 - moved;
    if (share <= 0) return;
    const float scale = 1 + (pressedScale - 1) * share;
    const Vec2 middle = Object().World() * Object().Box().Centre();
    // The offset keeps the middle where it is while all around it shrinks.
    state.toLayout = state.toLayout * Transform{{scale, 0}, {0, scale}, middle * (1 - scale)};
}
