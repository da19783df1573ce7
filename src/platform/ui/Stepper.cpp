/*
 * Clicks, held buttons and typed text all end in Change, which limits the number, shows it and
 * reports the difference. Show also locks the button that points past a limit, and that lock ends
 * Repeat. Set takes its number as given, without limiting it.
 */
#include "platform/ui/Stepper.h"

#include <algorithm>

#include "platform/object/SceneObject.h"
#include "platform/object/Time.h"
#include "platform/text/Numbers.h"
#include "platform/ui/Button.h"
#include "platform/ui/InputField.h"

SCENE_COMPONENT(Stepper, less, more, field)

namespace {

constexpr float kSecondsUntilRepeat = 1;
constexpr float kSecondsBetweenRepeats = 0.1f;

}  // namespace

void Stepper::OnCreate() {
    for (const auto& [object, step] : {std::pair(less, -1), std::pair(more, 1)}) {
        Button& button = *object->Get<Button>();
        button.clicked.Subscribe(*this, [this, step] { Change(value + step); });
        button.pressed.Subscribe(*this, [this, step](Button& held) { Run(Repeat(&held, step)); });
    }
    if (field) field->edited.Subscribe(*this, [this](const std::string& text) { Change(Numbers::IntOr(text)); });
    Show();
}

void Stepper::Set(int newValue, int newLowest, int newHighest) {
    value = newValue;
    lowest = newLowest;
    highest = newHighest;
    Show();
}

void Stepper::Change(int newValue) {
    // The upper bound is never below the lower, as clamp requires. At 9 with a highest of 10, a
    // typed 25 gives a change of 1.
    const int change = std::clamp(newValue, lowest, std::max(lowest, highest)) - value;
    value += change;
    // Needed even without a change, to replace typed text that was out of range.
    Show();
    if (change != 0) changed.Raise(change);
}

void Stepper::Show() {
    less->Get<Button>()->interactable = value > lowest;
    more->Get<Button>()->interactable = value < highest;
    if (field) field->SetValue(std::to_string(value));
}

/// Ends when the button is let go, or locked because a limit is reached.
Routine Stepper::Repeat(Ref<Button> button, int step) {
    float seconds = kSecondsUntilRepeat;
    while (button && button->IsHeld() && button->interactable) {
        seconds -= Time::Delta();
        if (seconds <= 0) {
            // Starts anew instead of carrying the rest over, so a slow frame makes one step at
            // most.
            seconds = kSecondsBetweenRepeats;
            Change(value + step);
        }
        co_await NextFrame();
    }
}
