/*
 * Links a fighter to its health bar and to the texts that rise from it. Build creates the bar;
 * before that the setters do nothing and no text appears. Texts form a chain from `lastText` back
 * through `before`, which FreePlace walks to find room for new words, and `stacked` tells how far
 * up the next one starts.
 */
#include "combat/HealthCalculatingHandler.h"

#include <algorithm>

#include "combat/CharacterCore.h"
#include "combat/DamageText.h"
#include "combat/HealthBar.h"
#include "platform/draw/Sprite.h"
#include "platform/object/SceneObject.h"
#include "platform/object/Time.h"
#include "platform/text/Terms.h"

namespace {

constexpr int kMaxStacked = 3;
constexpr float kStackStep = 0.3f;
constexpr float kSettleSeconds = 0.8f;
// Nobody needs to read who was not hit.
constexpr DamageTextStyle kMissText{{1, 1, 1, 0.5f}, 0.75f};

}  // namespace

void HealthCalculatingHandler::Build() {
    SceneObject& object = self.Figure.Stance()->AddChild("HealthBar");
    object.SetPosition(self.baseAbility.baseData->HPBarPosition * CharacterFigure::kDrawnScale);
    bar = &object.Add<HealthBar>();
    bar->sortingLayer = "Effect";
    // The bar isn't drawn until this sprite's picture has loaded.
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
    // The word replaces the number, so callers may report a hit without checking for invincibility
    // themselves.
    if (self.CharacterStatusHandler.Get(StatusTime::Invincible) > 0) return ShowInvincible();
    // The fraction is cut off, not rounded: 12.9 shows as 12.
    ShowDamageText(std::to_string(static_cast<int>(damage)), DamageCalculator::GetDamageTextStyle(type, attributeBonus),
                   type);
}

void HealthCalculatingHandler::ShowDamageText(std::string_view text, DamageTextStyle style, AnimationDamageType type) {
    if (!bar) return;
    // Texts in quick succession start 0, 0.3, 0.6 and then 0.9 higher, where the cap of 3 holds
    // them.
    DamageText* shown = DamageText::Show(self, text, style, type, kStackStep * static_cast<float>(stacked));
    if (!shown) return;
    // The previous text has to be aged and linked before `lastText` is overwritten, or the chain
    // would lose it.
    if (lastText) lastText->Age();
    shown->before = lastText;
    lastText = shown;
    stacked = std::min(stacked + 1, kMaxStacked);
    sinceStacking = 0;
}

void HealthCalculatingHandler::ShowInvincible() {
    // A rain of hits shows the word once, not once for each hit.
    if (invincibleText) return;
    ShowDamageText("Invincible", {{1, 1, 1, 1}, 1});
    invincibleText = lastText;
}

void HealthCalculatingHandler::ShowMiss(std::string_view text) {
    ShowDamageText(text, kMissText);
}

void HealthCalculatingHandler::ShowTerm(std::string_view term, DamageTextStyle style) {
    ShowDamageText(Terms::Find(term), style);
}

// Gives back one step after more than 0.8 seconds without a new text, so a full stack needs about
// 2.4 seconds to settle.
void HealthCalculatingHandler::Update() {
    if (stacked == 0) return;
    sinceStacking += Time::Delta();
    if (sinceStacking <= kSettleSeconds) return;
    sinceStacking = 0;
    stacked--;
}
