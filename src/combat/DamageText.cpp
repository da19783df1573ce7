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
constexpr float kFontSize = 34;
constexpr float kPop = 1.3f;
constexpr float kCriticalPop = 1.9f;
constexpr float kPopSeconds = 0.2f;
constexpr float kRise = 0.7f;
constexpr float kRiseSeconds = 0.7f;
constexpr float kFadeStart = 0.55f;
constexpr float kFadeSeconds = 0.3f;

}  // namespace

void DamageText::Show(CharacterCore& fighter, std::string_view text, DamageTextStyle style, AnimationDamageType type,
                      Vec2 offset) {
    if (!fighter.Room) return;
    SceneObject& object = fighter.Room->Object().AddChild("DamageText");
    object.SetSize({400, 80});
    object.SetWorldPosition(fighter.Figure.Top() + offset);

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
    motion.start = object.Position();
    motion.size = kUnitsPerLayoutUnit * style.size;
    motion.pop = type == AnimationDamageType::CriticalDamage ? kCriticalPop : kPop;
    object.SetScale(motion.size * motion.pop);
}

void DamageText::OnFrame() {
    seconds += Time::Delta();
    const auto share = [this](float from, float length) { return std::clamp((seconds - from) / length, 0.0f, 1.0f); };
    Object().SetScale(size * (pop + (1 - pop) * Eased(Ease::OutQuad, share(0, kPopSeconds))));
    Object().SetPosition(start + Vec2{0, kRise * Eased(Ease::OutQuad, share(0, kRiseSeconds))});
    label->colour.a = 1 - share(kFadeStart, kFadeSeconds);
    if (label->colour.a <= 0) Object().Destroy();
}
