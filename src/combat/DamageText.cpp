#include "combat/DamageText.h"

#include "combat/CharacterCore.h"
#include "platform/animation/Tween.h"
#include "platform/draw/Text.h"
#include "platform/object/SceneObject.h"
#include "rooms/Room.h"

namespace {

constexpr float kUnitsPerLayoutUnit = 0.01f;
constexpr int kAboveBars = 20'000;
constexpr float kFontSize = 44;
constexpr float kPopScale = 1.8f;
constexpr float kPopSeconds = 0.2f;
constexpr float kRise = 0.7f;
constexpr float kRiseSeconds = 0.7f;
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

    const float size = kUnitsPerLayoutUnit * style.size;
    const float pop = type == AnimationDamageType::CriticalDamage ? kPopScale * 1.4f : kPopScale;
    object.SetScale(size * pop);
    Tween::Scale(object, size, kPopSeconds).Ease(Ease::OutQuad);
    Tween::PositionY(object, object.Position().y + kRise, kRiseSeconds).Ease(Ease::OutQuad);
    Tween::Alpha(label, 0, kFadeSeconds).Delay(kRiseSeconds - kFadeSeconds / 2).Then([&object] { object.Destroy(); });
}
