/*
 * Calls lightning down on opponents through two skills and two animation beats. Both skills gather
 * their victims at the cast, let the caster conjure for as long as the bolts fall, and leave the
 * blows to a routine that spreads them over time. The beats strike at once and need no routine:
 * one hits all opponents on the floor, the other a single one drawn by lot.
 */
#include <algorithm>

#include "combat/CharacterCore.h"
#include "combat/figure/CharacterFigure.h"
#include "combat/look/Effects.h"
#include "combat/look/GreatBlows.h"
#include "platform/Random.h"
#include "skills/PlainDamage.h"
#include "skills/SkillBeats.h"
#include "skills/SkillFamily.h"
#include "skills/SkillTargets.h"
#include "skills/SkillTriggerEventHandler.h"
#include "skills/families/Strikes.h"

namespace {

constexpr float kEffectSeconds = 5;
constexpr float kRainSeconds = 0.9f;
constexpr float kChainDelay = 0.2f;
constexpr float kChainInterval = 0.05f;
constexpr float kAboveFeet = 0.5f;

// The list must not be empty, which both callers check first.
template <class Character>
const Character& PickOne(const std::vector<Character>& characters) {
    return characters[static_cast<std::size_t>(Random::Rules().Int(0, static_cast<int>(characters.size())))];
}

// The routines outlive the call that gathered the raw pointers, so they hold references and test
// them after each wait; a victim may be gone by then.
std::vector<Ref<CharacterCore>> Keep(const std::vector<CharacterCore*>& characters) {
    return {characters.begin(), characters.end()};
}

// Draws anew for each bolt, so one victim can be struck several times and another not at all. A
// bolt drawn for a victim that is gone is lost, yet its wait still passes.
Routine SetExecuteThunderstrikeCor(SkillTriggerEventHandler& skill, std::vector<Ref<CharacterCore>> victims) {
    const float quantity = skill.Content().ProjectileParameter.Quantity;
    for (int i = 0; static_cast<float>(i) < quantity; i++) {
        if (CharacterCore* victim = PickOne(victims).Get()) {
            victim->SetDirectDamage(skill.Content().DirectDamageParameter, skill.Caster().baseAbility.Attack, nullptr,
                                    false);
            GreatBlows::ShowLightning(*victim);
        }
        // The bolts share the rain evenly: a quantity of 3 strikes at 0, 0.3 and 0.6 s and ends at
        // 0.9 s. With a quantity of 0 the loop body, and so this division, is not reached.
        co_await Seconds(kRainSeconds / quantity);
    }
}

void ExecuteThunderstrike(SkillTriggerEventHandler& skill) {
    const std::vector<CharacterCore*> victims = SkillTargets::OpponentsOnFloor(skill.Caster());
    if (victims.empty()) return;
    skill.Caster().Figure.Conjure(kRainSeconds);
    skill.Run(SetExecuteThunderstrikeCor(skill, Keep(victims)));
}

Routine DelayExecuteThunderstrike(SkillTriggerEventHandler& skill, std::vector<Ref<CharacterCore>> victims) {
    co_await Seconds(kChainDelay);
    for (const auto& victim : victims) {
        if (victim) {
            Strike(skill.Caster(), *victim, skill.Content().DirectDamageParameter, skill.Caster().baseAbility.Attack);
            GreatBlows::ShowLightning(*victim);
        }
        co_await Seconds(kChainInterval);
    }
}

void ExecuteBelialLightning(SkillTriggerEventHandler& skill) {
    Effects::Show("LightningSelf", skill.Caster().Figure.SeenFeet(), kEffectSeconds);
    std::vector<CharacterCore*> victims = SkillTargets::OpponentsAroundOrSelf(skill.Caster());
    // A negative float must not be cast to an unsigned type, hence the floor of 0. Fractions are
    // cut off: 2.7 allows two victims.
    const auto quantity = static_cast<std::size_t>(std::max(skill.Content().ProjectileParameter.Quantity, 0.0f));
    // The smaller of both sizes lets the list shrink but not grow, as growing would add null
    // pointers.
    victims.resize(std::min(victims.size(), quantity));
    if (victims.empty()) return;
    // Matches the routine's waits: three victims give 0.2 + 3 * 0.05 = 0.35 s.
    skill.Caster().Figure.Conjure(kChainDelay + kChainInterval * static_cast<float>(victims.size()));
    skill.Run(DelayExecuteThunderstrike(skill, Keep(victims)));
}

const SkillFamily kFamily = {
    {.kind = SkillContentType::Thunderstrike,
     .cast = ExecuteThunderstrike,
     .effects = {"Lightning_Hit", "lightning-floor", "lightning-light", "lightning-victim"}},
    {.kind = SkillContentType::BelialLightning,
     .cast = ExecuteBelialLightning,
     .canCast = SkillTargets::HasOpponentNear,
     .effects = {"Lightning_Hit", "lightning-floor", "lightning-light", "lightning-victim", "LightningSelf"}},
};

void StrikeFromAbove(CharacterCore& caster, CharacterCore& victim) {
    Strike(caster, victim, PlainDamage(0, 40), caster.baseAbility.Attack);
    GreatBlows::ShowLightning(victim, kAboveFeet);
}

}  // namespace

void SkillBeats::SelfThunder(CharacterCore& caster) {
    const std::vector<CharacterCore*> victims = SkillTargets::OpponentsOnFloor(caster);
    if (victims.empty()) return;
    Effects::Show("LightningSelf", caster.Figure.SeenFeet(), kEffectSeconds);
    for (CharacterCore* victim : victims) StrikeFromAbove(caster, *victim);
}

void SkillBeats::Thunder(CharacterCore& caster) {
    const std::vector<CharacterCore*> victims = SkillTargets::OpponentsOnFloor(caster);
    if (!victims.empty()) StrikeFromAbove(caster, *PickOne(victims));
}
