#include "combat/SpellHit.h"

#include <algorithm>
#include <array>

#include "combat/CharacterCore.h"

namespace {

constexpr DamageTextStyle kHarmlessText{{1, 0.815f, 0, 1}, 1.5f};

/// Which protection makes a spell of one kind harmless.
struct Nullify {
    SkillContentType protection;
    std::array<SkillContentType, 2> spells;
};
constexpr std::array kNullify = {
    Nullify{SkillContentType::FireNullify, {SkillContentType::Fireball, SkillContentType::Blaze}},
    Nullify{SkillContentType::IceNullify, {SkillContentType::Frostbite, SkillContentType::Blizzard}},
    Nullify{SkillContentType::PoisonNullify, {SkillContentType::MultiplePoisonBall, SkillContentType::PoisonExplosion}},
};

bool IsHarmless(const Skill& spell, const CharacterCore& victim) {
    const SkillContentType kind = spell.SkillContent.SkillContentType;
    return std::ranges::any_of(kNullify, [&](const Nullify& rule) {
        return std::ranges::find(rule.spells, kind) != rule.spells.end() && victim.FindSkill(rule.protection);
    });
}

}  // namespace

void SpellHit(CharacterCore& victim, const Skill* spell, const DirectDamageParameter& damage, float baseAttack,
              CharacterCore* caster) {
    if (spell && IsHarmless(*spell, victim))
        return victim.HealthCalculatingHandler.ShowTerm("BattleModeText/DamageText_invalid", kHarmlessText);
    victim.SetDirectDamage(damage, baseAttack, caster, false);
}
