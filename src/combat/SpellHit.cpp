/*
 * Decides whether a spell does anything to a fighter: if one of the victim's skills blocks the
 * spell's type, only a text appears, otherwise the damage is passed on to the victim.
 */
#include "combat/SpellHit.h"

#include <algorithm>

#include "combat/CharacterCore.h"
#include "skills/SkillFamily.h"

namespace {

constexpr DamageTextStyle kHarmlessText{{1, 0.815f, 0, 1}, 1.5f};

bool IsHarmless(const Skill& spell, const CharacterCore& victim) {
    return std::ranges::any_of(victim.skills, [&](const auto& skill) {
        const auto& blocked = SkillFamily::ActionOf(skill->SkillContent.SkillContentType).blocks;
        return std::ranges::find(blocked, spell.SkillContent.SkillContentType) != blocked.end();
    });
}

}  // namespace

void SpellHit(CharacterCore& victim, const Skill* spell, const DirectDamageParameter& damage, float baseAttack,
              CharacterCore* caster) {
    // Without a spell there is no type to block, so the damage goes through.
    if (spell && IsHarmless(*spell, victim))
        return victim.HealthCalculatingHandler.ShowTerm("BattleModeText/DamageText_invalid", kHarmlessText);
    victim.SetDirectDamage(damage, baseAttack, caster, false);
}
