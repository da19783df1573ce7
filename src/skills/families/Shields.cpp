/*
 * Protects fighters with shields, harder defence, healing sleep and a last stand, and lists which
 * skills the nullifying kinds block. Shields are dealt out like blows: the skill's damage
 * parameter is copied, its status value turned from a percentage into an amount, and the copy
 * applied with no attack behind it. Passing boosts of defence are added as a rate and must be
 * taken off by the same rate. Harden does so by itself, whereas GatherSuffering relies on
 * BurstShield.
 */
#include "skills/families/Shields.h"

#include "combat/CharacterCore.h"
#include "combat/figure/CharacterFigure.h"
#include "combat/look/Effects.h"
#include "combat/look/GreatBlows.h"
#include "platform/Finally.h"
#include "rooms/Room.h"
#include "skills/PlainDamage.h"
#include "skills/SkillBeats.h"
#include "skills/SkillFamily.h"
#include "skills/SkillTargets.h"
#include "skills/SkillTriggerEventHandler.h"
#include "skills/families/Strikes.h"

namespace {

constexpr float kTickSeconds = 0.5f;
constexpr float kWillEffectSeconds = 8;
constexpr float kGuardDefence = 0.3f;
constexpr float kGuardSeconds = 1;  // so long it is seen
constexpr float kBurstReach = 2.5f;

/// The status of the skill with a value in percent of something.
DirectDamageParameter ShieldOf(const SkillTriggerEventHandler& skill, float worth) {
    // Works on a copy, as the content has to keep its percentage for the next cast. A value of 20
    // with a worth of 300 becomes 60; the other fields pass unchanged.
    DirectDamageParameter shield = skill.Content().DirectDamageParameter;
    shield.CharacterStatus01_Value = shield.CharacterStatus01_Value / 100 * worth;
    return shield;
}

void ExecuteForceShield(SkillTriggerEventHandler& skill) {
    ShieldSelf(skill, skill.Caster().baseAbility.Defense);
}

// Worth is measured once by the caster's defence, so teammates get equal shields whatever their
// own defence is.
void ExecuteGroupShield(SkillTriggerEventHandler& skill) {
    CharacterCore& caster = skill.Caster();
    if (!caster.Room) return;
    const DirectDamageParameter shield = ShieldOf(skill, caster.baseAbility.Defense);
    for (CharacterCore* teammate : caster.Room->Characters(caster.CharacterGroup))
        teammate->SetDirectDamage(shield, 0, &caster, true);
}

// Judged at the moment of the tick: a sleeper who is whole again or can't be healed just then
// skips it.
void SleepTick(CharacterCore& caster, float health) {
    if (caster.IsHurt() && caster.AcceptsHealing()) caster.Heal(health);
}

void ExecuteSelfFreeze(SkillTriggerEventHandler& skill) {
    CharacterCore& caster = skill.Caster();
    const float seconds = skill.Content().DirectDamageParameter.CharacterStatus01_Time;
    const SelfBoostingParameter& boost = skill.Content().SelfBoostingParameter;
    caster.CharacterStatusHandler.AddTime(StatusTime::Pause, seconds);
    // Lasts as long as the pause set above, so the hard skin ends with the sleep.
    skill.Run(Harden(&caster, boost.Defense, seconds));
    // Ticks are queued from the last to the first. Sleeping 2 s queues them at 1.5, 1, 0.5 and 0
    // s, which makes four heals, the first at the very start.
    for (float time = seconds; time > 0;) {
        time -= kTickSeconds;
        // Caster and content are captured by reference, so both must outlive the last tick.
        skill.After(time, [&caster, &boost] { SleepTick(caster, boost.HealthPoint); });
    }
}

// Also serves as the death handler, hence the health of 1 that brings the fighter back. The
// boost's HealthPoint is read as seconds of invincibility, not as health, and an Attack of 50 adds
// 0.5 to the attack rate.
void ExecuteIndomitableWill(SkillTriggerEventHandler& skill) {
    CharacterCore& caster = skill.Caster();
    const SelfBoostingParameter& boost = skill.Content().SelfBoostingParameter;
    caster.baseAbility.SetHealthpoint(1);
    caster.CharacterStatusHandler.Set(StatusTime::Invincible, boost.HealthPoint);
    caster.baseAbility.Attack.AddRate(boost.Attack / 100);
    Effects::Attach("Lighting_AbilityBuff_01", *caster.Figure.Stance(), kWillEffectSeconds);
    // Bars the skill from further casts once it has been spent.
    skill.Skill->CanCastSpell = false;
}

bool IndomitableWillOnDeath(SkillTriggerEventHandler& skill) {
    ExecuteIndomitableWill(skill);
    return true;
}

bool IsAimedAt(const CharacterCore& caster, const Skill&) {
    return std::ranges::any_of(SkillTargets::OpponentsAround(caster),
                               [&](const CharacterCore* opponent) { return opponent->TargetCharacterCore == &caster; });
}

// Strictly below 80 percent: with a maximum of 500, a health of 399 qualifies and 400 does not.
bool IsHurt(const CharacterCore& caster, const Skill&) {
    return caster.baseAbility.Healthpoint() / caster.baseAbility.MaxHealthpoint < 0.8f;
}

// The nullifying kinds have neither cast nor death handler; they merely name the kinds they block.
const SkillFamily kFamily = {
    {.kind = SkillContentType::ForceShield, .cast = ExecuteForceShield, .canCast = IsAimedAt},
    {.kind = SkillContentType::GroupShield, .cast = ExecuteGroupShield, .isForMany = true},
    {.kind = SkillContentType::SelfFreeze, .cast = ExecuteSelfFreeze, .canCast = IsHurt, .effects = {"Buff_healling"}},
    {.kind = SkillContentType::IndomitableWill,
     .cast = ExecuteIndomitableWill,
     .onDeath = IndomitableWillOnDeath,
     .effects = {"Lighting_AbilityBuff_01"}},
    {.kind = SkillContentType::AreaDamageReductionStatus, .canCast = SkillTargets::HasOpponentNear},
    {.kind = SkillContentType::FireNullify, .blocks = {SkillContentType::Fireball, SkillContentType::Blaze}},
    {.kind = SkillContentType::IceNullify, .blocks = {SkillContentType::Frostbite, SkillContentType::Blizzard}},
    {.kind = SkillContentType::PoisonNullify,
     .blocks = {SkillContentType::MultiplePoisonBall, SkillContentType::PoisonExplosion}},
};

}  // namespace

// The base attack is 0, so the shield rests on the status in the parameter alone.
void ShieldSelf(SkillTriggerEventHandler& skill, float worth) {
    skill.Caster().SetDirectDamage(ShieldOf(skill, worth), 0, &skill.Caster(), false);
}

// The fighter must exist at the start, as it is used before any check. Overlapping calls add up,
// and each removes its own share.
Routine Harden(Ref<CharacterCore> fighter, float rate, float seconds) {
    fighter->baseAbility.Defense.AddRate(rate);
    // Tied to the routine's lifetime rather than written after the wait, because a routine that is
    // broken off never gets past the wait.
    const Finally soften([=] {
        if (fighter) fighter->baseAbility.Defense.AddRate(-rate);
    });
    co_await Seconds(seconds);
}

/// Behind its shield it gathers what it suffers …
void SkillBeats::GatherSuffering(CharacterCore& caster) {
    SkillTriggerEventHandler* skill = caster.NextTimeAnimatorActionSkillTriggerEventHandler.Get();
    if (!skill) return;
    skill->Timer = 0;
    caster.CastSkillOnNextAttack = false;
    caster.SetTriggeringAttackAnimation(false);
    // BurstShield subtracts the same rate without asking, so the two beats have to come in pairs.
    caster.baseAbility.Defense.AddRate(kGuardDefence);
    caster.CharacterStatusHandler.IsDamageAccumulationActive = true;
    // Starts from zero, or the next burst would pay back earlier suffering again.
    caster.CharacterStatusHandler.AccumulatedDamageValue = 0;
    caster.Figure.ShowOnBody("CharacterStatusShader/ShieldBObj", kGuardSeconds);
}

/// … and gives it back to the monsters around it.
void SkillBeats::BurstShield(CharacterCore& caster) {
    caster.baseAbility.Defense.AddRate(-kGuardDefence);
    // Gathering stops before the sum is read, so the burst itself adds nothing to it.
    caster.CharacterStatusHandler.IsDamageAccumulationActive = false;
    caster.Body.ResetTrigger("skill");
    GreatBlows::ShowWave(caster);
    const float suffered = caster.CharacterStatusHandler.AccumulatedDamageValue;
    // With 100 suffered and an attack of 50, the base attack is 100 * 0.6 + 50 * 0.7 = 95, the
    // same for each victim in reach.
    for (CharacterCore* victim :
         caster.NormalSearchHandler.GetRoomCharacterCoreList(CharacterGroup::DRUVAN, kBurstReach, true))
        Strike(caster, *victim, PlainDamage(0, 100), suffered * 0.6f + caster.baseAbility.Attack * 0.7f);
}
