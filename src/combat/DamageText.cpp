#include "combat/DamageText.h"

#include <algorithm>

#include "combat/CharacterCore.h"
#include "combat/FreePlace.h"
#include "platform/animation/Ease.h"
#include "platform/draw/Text.h"
#include "platform/object/SceneObject.h"
#include "platform/object/Time.h"
#include "rooms/Room.h"

namespace {

constexpr float kUnitsPerLayoutUnit = 0.01f;
constexpr int kAboveBars = 20'000;
constexpr float kFontSize = 31;
constexpr float kPop = 1.3f;
constexpr float kCriticalPop = 1.9f;
constexpr float kPopSeconds = 0.2f;
constexpr float kStart = 0.4f;  // of the way from the fighter's middle
constexpr float kFlightSeconds = 0.4f;
constexpr float kFadeStart = 0.5f;
constexpr float kFadeSeconds = 0.3f;
constexpr float kAgeSeconds = 0.18f;
constexpr float kLongestStep = 2;  // who is further away at once has gone to another floor
constexpr float kSmallerInACrowd = 0.1f;

}  // namespace

DamageText* DamageText::Show(CharacterCore& fighter, std::string_view text, DamageTextStyle style,
                             AnimationDamageType type, float height) {
    if (!fighter.Room) return nullptr;
    SceneObject& object = fighter.Room->Object().AddChild("DamageText");
    object.SetSize({400, 80});

    auto& label = object.Add<Text>();
    label.text = text;
    label.fontSize = kFontSize;
    label.style = FontStyle::Bold;
    label.colour = style.colour;
    label.outline = 4;
    label.wrap = false;
    label.rich = false;
    label.sortingLayer = "Effect";
    label.order = kAboveBars;

    auto& motion = object.Add<DamageText>();
    motion.label = &label;
    motion.size = kUnitsPerLayoutUnit * style.size * (1 - kSmallerInACrowd * fighter.Figure.Crowd);
    motion.pop = type == AnimationDamageType::CriticalDamage ? kCriticalPop : kPop;
    motion.opacity = style.colour.a;
    motion.extent = Vec2{label.PreferredSize().x, kFontSize} * motion.size;
    motion.goal = FreePlace::Beside(fighter, motion.extent, height);
    motion.start =
        FreePlace::InView(Mix(fighter.Figure.SeenCentre(), motion.goal, kStart), motion.extent.x * motion.pop);
    motion.fighter = &fighter;
    motion.from = fighter.Figure.SeenFeet();
    object.SetWorldPosition(motion.start);
    object.SetScale(motion.size * motion.pop);
    return &motion;
}

void DamageText::Age() {
    seconds += kAgeSeconds;
    if (before) before->Age();
}

void DamageText::OnFrame() {
    seconds += Time::Delta();
    const auto share = [this](float from, float length) { return std::clamp((seconds - from) / length, 0.0f, 1.0f); };
    Object().SetScale(size * (pop + (1 - pop) * Eased(Ease::OutQuad, share(0, kPopSeconds))));
    const Vec2 nowGone = fighter ? fighter->Figure.SeenFeet() - from : gone;
    if (Distance(nowGone, gone) < kLongestStep) gone = nowGone;
    Object().SetWorldPosition(Mix(start, goal, Eased(Ease::OutQuad, share(0, kFlightSeconds))) + gone);
    label->colour.a = opacity * (1 - share(kFadeStart, kFadeSeconds));
    if (label->colour.a <= 0) Object().Destroy();
}
