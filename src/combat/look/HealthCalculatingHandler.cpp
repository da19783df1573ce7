/*
 * Turns what happens to a fighter's health into what is seen: values go on to the bar above its
 * head, and hits, misses and terms become short texts. Build makes the bar, and until then the
 * setters do nothing. Each text goes through ShowDamageText, which gives it a step in texts and
 * keeps it in lastText, where ShowInvincible picks it up.
 */
#include "combat/look/HealthCalculatingHandler.h"

#include <algorithm>

#include "combat/CharacterCore.h"
#include "combat/figure/CharacterFigure.h"
#include "combat/look/DamageText.h"
#include "combat/look/GreatBlows.h"
#include "combat/look/HealthBar.h"
#include "platform/draw/Sprite.h"
#include "platform/object/SceneObject.h"
#include "platform/text/Terms.h"

namespace {

constexpr Vec2 kAboveHat{0, 0.1f};
constexpr DamageTextStyle kPlainText{{1, 1, 1, 1}, 1};
constexpr float kGreatBlow = 0.15f;  // of all the victim's health
constexpr float kHeavy = 0.35f;      // of a great one; no critical one is lighter

}  // namespace

void HealthCalculatingHandler::Build() {
    SceneObject& object = self.Figure.Stance()->AddChild("HealthBar");
    object.SetPosition(self.baseAbility.baseData->HPBarPosition * FigureShape::kDrawnScale + kAboveHat);
    bar = &object.Add<HealthBar>();
    bar->sortingLayer = "Effect";
    bar->figure = self.Figure.Object()->Get<Sprite>();
    bar->Setup(self.CharacterGroup, self.baseAbility.CharacterType, self.baseAbility.Healthpoint(),
               self.baseAbility.MaxHealthpoint);
}

void HealthCalculatingHandler::SetHealthpoint(float health) {
    if (bar) bar->SetHealthPoint(health);
}

void HealthCalculatingHandler::SetShieldpoint(float shield) {
    if (bar) bar->SetShieldPoint(shield);
}

void HealthCalculatingHandler::SetInvincible(bool invincible) {
    if (bar) bar->SetInvincible(invincible);
}

void HealthCalculatingHandler::SetHidden(bool hidden) {
    if (bar) bar->Object().SetShown(!hidden);
}

void HealthCalculatingHandler::ShowDamage(AnimationDamageType type, float damage, float attributeBonus) {
    // Neither the number nor the impact of the hit is shown then.
    if (self.CharacterStatusHandler.Get(StatusTime::Invincible) > 0) return ShowInvincible();
    const float least = type == AnimationDamageType::CriticalDamage ? kHeavy : 0;
    // Once its death is being processed, further hits are weighed like ordinary ones.
    const bool fells = !self.IsAlive() && !self.IsProcessingCharacterDeath;  // that one is great, too
    // With 1000 maximum health a full blow takes 150: 75 damage weighs 0.5, and 30 weighs 0.2, too
    // little for an impact unless it is critical, which lifts it to 0.35.
    const float weight = fells ? 1 : std::clamp(damage / (self.baseAbility.MaxHealthpoint * kGreatBlow), least, 1.0f);
    if (weight >= kHeavy) GreatBlows::ShowImpact(self, weight);
    // Has to come before the new text is shown, or the loop could reach that one, too.
    if (fells && self.Figure.Crowd.row >= 0)  // one sees what has felled it
        for (const Ref<DamageText>& earlier : texts)
            if (earlier && earlier->HasBeenSeen()) earlier->Object().Destroy();
    // The cast drops the fraction: 12.9 reads as 12.
    ShowDamageText(std::to_string(static_cast<int>(damage)), DamageCalculator::GetDamageTextStyle(type, attributeBonus),
                   type);
}

/// Texts that come quickly climb: each takes the lowest step that is free, or the highest one. In a crowd, where they
/// hide others, those that have been seen make way.
void HealthCalculatingHandler::ShowDamageText(std::string_view text, DamageTextStyle style, AnimationDamageType type) {
    const bool isCrowd = self.Figure.Crowd.density >= CrowdPlace::kCrowded;
    // The search leaves out the last step, so a failed one ends on it and step can be dereferenced
    // in any case. With the lowest two taken it gives 2; with three taken it gives 3, even if that
    // is taken as well.
    const auto step = std::find_if(texts.begin(), texts.end() - 1, [&](const Ref<DamageText>& other) {
        return !other || (isCrowd && other->MakesWayFor(text));
    });
    DamageText* shown = DamageText::Show(self, text, style, type, static_cast<int>(step - texts.begin()));
    // Without a new text the old one keeps its step.
    if (!shown) return;
    if (*step) (*step)->Object().Destroy();
    *step = lastText = shown;
}

void HealthCalculatingHandler::ShowInvincible() {
    if (invincibleText) return;
    ShowDamageText("Invincible", kPlainText);
    invincibleText = lastText;
}

void HealthCalculatingHandler::ShowMiss(std::string_view text) {
    ShowDamageText(text, kPlainText);
}

void HealthCalculatingHandler::ShowTerm(std::string_view term, DamageTextStyle style) {
    ShowDamageText(Terms::Find(term), style);
}
