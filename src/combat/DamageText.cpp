#include "combat/DamageText.h"

#include <algorithm>

#include "combat/CharacterCore.h"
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
// It flies off behind the back, away from whom the fighter looks at: between the two the blows can be seen.
constexpr float kBelowTop = 0.25f;
constexpr float kBehind = 0.3f;
constexpr float kFlight = 0.4f;
constexpr float kFlightSeconds = 0.7f;
constexpr float kFadeStart = 0.5f;
constexpr float kFadeSeconds = 0.3f;
constexpr float kPushSpeed = 4;  // world units a second
constexpr float kPushAgesSeconds = 0.18f;
constexpr float kViewEdge = 4.4f;  // of the narrowest window, from the middle of the floor

}  // namespace

DamageText* DamageText::Show(CharacterCore& fighter, std::string_view text, DamageTextStyle style,
                             AnimationDamageType type, Vec2 offset) {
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

    const float size = kUnitsPerLayoutUnit * style.size;
    const float pop = type == AnimationDamageType::CriticalDamage ? kCriticalPop : kPop;
    const float furthest = std::max(kViewEdge - size * pop * label.PreferredSize().x / 2, 0.0f);
    const float away = fighter.Figure.IsFacingToLeft ? 1.0f : -1.0f;
    Vec2 place = fighter.Figure.SeenTop() + Vec2{kBehind * away, -kBelowTop} + offset;
    place.x = std::clamp(place.x, -furthest, furthest);
    object.SetWorldPosition(place);

    auto& motion = object.Add<DamageText>();
    motion.label = &label;
    motion.start = object.Position();
    motion.flight = std::clamp(place.x + kFlight * away, -furthest, furthest) - place.x;
    motion.size = size;
    motion.opacity = style.colour.a;
    motion.pop = pop;
    object.SetScale(size * pop);
    return &motion;
}

void DamageText::PushUp(float height) {
    push += height;
    seconds += kPushAgesSeconds;
    if (before) before->PushUp(height);
}

void DamageText::OnFrame() {
    seconds += Time::Delta();
    const auto share = [this](float from, float length) { return std::clamp((seconds - from) / length, 0.0f, 1.0f); };
    const float step = std::min(push, kPushSpeed * Time::Delta());
    push -= step;
    start.y += step;
    Object().SetScale(size * (pop + (1 - pop) * Eased(Ease::OutQuad, share(0, kPopSeconds))));
    Object().SetPosition(start + Vec2{flight * Eased(Ease::OutQuad, share(0, kFlightSeconds)), 0});
    label->colour.a = opacity * (1 - share(kFadeStart, kFadeSeconds));
    if (label->colour.a <= 0) Object().Destroy();
}
