#pragma once

#include <array>
#include <string_view>

#include "combat/DamageCalculator.h"
#include "platform/object/Ref.h"

class CharacterCore;
class DamageText;
class HealthBar;

/// Shows how a fighter fares: the bar above its head and the numbers of its hits and healing.
class HealthCalculatingHandler {
public:
    explicit HealthCalculatingHandler(CharacterCore& owner) : self(owner) {}

    void Build();
    void SetHealthpoint(float health);
    void SetShieldpoint(float shield);
    void SetInvincible(bool invincible);
    void SetHidden(bool hidden);
    HealthBar* Bar() const { return bar.Get(); }
    const DamageText* LastText() const { return lastText.Get(); }

    /// What a hit did; on an invincible fighter only that word.
    void ShowDamage(AnimationDamageType type, float damage, float attributeBonus);
    void ShowDamageText(std::string_view text, DamageTextStyle style,
                        AnimationDamageType type = AnimationDamageType::NormalDamage);
    /// Not again while it can still be read.
    void ShowInvincible();
    void ShowMiss(std::string_view text);
    void ShowTerm(std::string_view term, DamageTextStyle style);

private:
    CharacterCore& self;
    Ref<HealthBar> bar;
    Ref<DamageText> lastText;
    Ref<DamageText> invincibleText;
    std::array<Ref<DamageText>, 4> texts;  ///< from the lowest upward
};
