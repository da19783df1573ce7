/*
 * Shows a number and the gain promised beside it, and animates both in real time. Show and GrowTo
 * share the whole number last shown, so a count starts from what the player saw. The gain has a
 * memory of its own, so repeating it does not make the label jump again.
 */
#include "screens/monsters/growth/StatLine.h"

#include <utility>

#include "platform/animation/Tween.h"

SCENE_COMPONENT(StatLine, Value, Gain)

namespace {

constexpr Colour kBrown{0.376f, 0.318f, 0.243f, 1};
constexpr Colour kGreen{0.12f, 0.6f, 0.1f, 1};
constexpr float kFlashSeconds = 0.5f;  // up, and the same time down
constexpr float kGrownScale = 1.3f;
constexpr float kJumpHeight = 10, kJumpSeconds = 0.3f;

}  // namespace

void StatLine::Show(float value) {
    shown = static_cast<int>(value);
    Value->text = std::to_string(shown);
}

void StatLine::ShowGain(int gain) {
    Gain->Object().SetShown(gain > 0);
    // A gain of 0 hides the label but keeps gainShown: after 5, 0, 5 the old "+5" simply
    // reappears.
    if (gain == gainShown || gain <= 0) return;
    gainShown = gain;
    Gain->text = "+" + std::to_string(gain);
    SceneObject& label = Gain->Object();
    Tween::KillAll(label, true);
    Tween::Jump(label, label.Position(), kJumpHeight, 1, kJumpSeconds).OnRealTime();
    Tween::Scale(label, 1.1f, kJumpSeconds / 2).OnRealTime().Then([&label] {
        Tween::Scale(label, 1, kJumpSeconds / 2).OnRealTime();
    });
}

void StatLine::GrowTo(float value) {
    const int from = std::exchange(shown, static_cast<int>(value));
    // Compared as whole numbers: from 12 to 12.9 nothing moves.
    if (shown == from) return;
    Tween::Number(*this, static_cast<float>(from), value, kFlashSeconds, [this](float now) {
        Value->text = std::to_string(static_cast<int>(now));
    }).OnRealTime();
    Value->colour = kGreen;
    Tween::Scale(Value->Object(), kGrownScale, kFlashSeconds).OnRealTime().Then([this] {
        Tween::Scale(Value->Object(), 1, kFlashSeconds).OnRealTime();
        Tween::Colour(*Value, kBrown, kFlashSeconds).OnRealTime();
    });
}
