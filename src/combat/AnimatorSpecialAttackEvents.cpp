/*
 * Carries out the attack clips that go beyond a plain hit, using the fighter and projectile set by
 * the inherited Bind. Events aimed at a single victim mostly start with Land, which frees the
 * fighter for its next attack and reports whether a living target is left. Those that draw on a
 * skill look it up at the moment of the hit, and several fall back to the normal attack when the
 * fighter lacks it. Sniping and grenades take two events: the first stores a place, the second
 * shoots at that place, wherever the target has gone since.
 */
#include "combat/AnimatorSpecialAttackEvents.h"

#include "combat/CharacterCore.h"
#include "combat/DirectedProjectile.h"
#include "combat/look/Effects.h"
#include "platform/object/ClassInfo.h"
#include "skills/PlainDamage.h"
#include "skills/SkillBeats.h"
#include "skills/SkillTriggerEventHandler.h"

SCENE_COMPONENT(AnimatorSpecialAttackEvents, AnimatorEvent_Attack, AnimatorEvent_ShootProjectile,
                AnimatorEvent_ForceFacing, AnimatorEvent_RotateAttack, AnimatorEvent_JacksonDeathAttack,
                AnimatorEvent_VenomConditionNormalAttack, AnimatorEvent_MekurabeQuakeAttack, AnimatorEvent_NormalSummon,
                AnimatorEvent_SniperSetTargetPosition, AnimatorEvent_SniperAttack,
                AnimatorEvent_GrenadeLauncherSetTargetPosition, AnimatorEvent_GrenadeLauncherAreaAttack)

namespace {

constexpr float kSniperRange = 10;
constexpr float kSniperSpeed = 15;
constexpr float kGrenadeSpeed = 4;
constexpr float kWarningSeconds = 5;  // at most; it ends with the explosion
constexpr float kWarningScale = 0.6f;

}  // namespace

bool AnimatorSpecialAttackEvents::HasLivingTarget() const {
    return character && character->TargetCharacterCore && character->TargetCharacterCore->IsAlive();
}

// The flag falls even when the answer is false, so a clip whose target died halfway doesn't block
// later attacks.
bool AnimatorSpecialAttackEvents::Land() {
    if (character) character->SetTriggeringAttackAnimation(false);
    return HasLivingTarget();
}

void AnimatorSpecialAttackEvents::AnimatorEvent_RotateAttack() {
    if (!character) return;
    // With the skill, the spin doesn't pass through OnAttacked: it lowers the flag itself, and
    // AttackTimes stays as it is. The fallback below does count as a normal hit.
    character->SetTriggeringAttackAnimation(false);
    const Skill* skill = character->FindSkill(SkillContentType::RotateAreaAttack);
    if (!skill) return AnimatorEvent_Attack();
    for (CharacterCore* victim : character->NormalSearchHandler.GetAttackRangeCharacterCoreList())
        if (victim->CharacterGroup != character->CharacterGroup)
            victim->SetDirectDamage(skill->SkillContent.DirectDamageParameter, character->baseAbility.Attack,
                                    character.Get(), false);
}

/// Whom a blow leaves weak enough is executed with the next.
void AnimatorSpecialAttackEvents::AnimatorEvent_JacksonDeathAttack() {
    if (!Land()) return;
    AnimatorEvent_Attack();
    SkillTriggerEventHandler* execution = character->FindSkillHandler(SkillContentType::JacksonDeathAttack);
    // Asked again because the blow just dealt may have killed the target.
    if (!execution || !HasLivingTarget()) return;
    const BaseAbility& victim = character->TargetCharacterCore->baseAbility;
    // Damage is a percentage of the maximum health. At 20, a victim left with 150 of 1000 (0.15)
    // brings on the execution clip, one left with 250 doesn't.
    if (victim.Healthpoint() / victim.MaxHealthpoint <= execution->Content().DirectDamageParameter.Damage / 100)
        execution->PlayCastingClip();
}

/// When the venom in its target can kill it, the next clip lets it burst.
void AnimatorSpecialAttackEvents::AnimatorEvent_VenomConditionNormalAttack() {
    if (!Land()) return;
    const Skill* skill = character->FindSkill(SkillContentType::VenomConditionNormalAttack);
    if (!skill) return AnimatorEvent_Attack();
    CharacterCore& target = *character->TargetCharacterCore;
    // Stands in for the normal hit and isn't counted in AttackTimes. It comes before the venom and
    // health are read, so the test below judges the target as this hit leaves it.
    target.SetDirectDamage(skill->SkillContent.DirectDamageParameter, character->baseAbility.Attack, character.Get(),
                           false);
    SkillTriggerEventHandler* burst = character->FindSkillHandler(SkillContentType::VenomConditionBurst);
    if (!burst) return;
    const float venom = target.CharacterStatusHandler.Get(StatusValue::ScorpionVenom);
    // With a TrueDamage of 30 and 5 venom the limit is 150: a target at 149 health sets off the
    // burst, one at exactly 150 doesn't.
    if (target.baseAbility.Healthpoint() < burst->Content().DirectDamageParameter.TrueDamage * venom)
        burst->PlayCastingClip();
}

void AnimatorSpecialAttackEvents::AnimatorEvent_MekurabeQuakeAttack() {
    if (!character) return;
    const Skill* skill = character->FindSkill(SkillContentType::MekurabeQuakeAttack);
    if (!skill) return AnimatorEvent_Attack();
    // One quake counts as one normal hit, however many it strikes, even none.
    OnAttacked();
    const ::DirectDamageParameter& strength = skill->SkillContent.DirectDamageParameter;
    // Grows with the fighter's own maximum health instead of its Attack: TrueDamage 50, Damage 10
    // and 2000 health give 50 + 0.1 * 2000 = 250.
    const float base = strength.TrueDamage + strength.Damage / 100 * character->baseAbility.MaxHealthpoint;
    const CharacterGroup opponents = DamageCalculator::GetOpposingGroup(character->CharacterGroup);
    for (CharacterCore* victim :
         character->NormalSearchHandler.GetRoomCharacterCoreList(opponents, character->baseAbility.AttackRange, true))
        victim->SetDirectDamage(PlainDamage(100), base, character.Get(), false);
}

void AnimatorSpecialAttackEvents::AnimatorEvent_SniperSetTargetPosition() {
    if (!character || !character->TargetCharacterCore) return;
    const Vec2 way = character->TargetCharacterCore->Position() - character->Position();
    const float length = way.Length();
    // The aim lies kSniperRange away in the target's direction, not on the target: for one 4 units
    // to the right, (4, 0) is stretched by 10 / 4 to (10, 0). When both stand on the same spot
    // there is no direction, and the check avoids dividing by zero.
    SniperTargetPosition = character->Body.Centre() + (length > 1e-5f ? way * (kSniperRange / length) : Vec2{});
}

void AnimatorSpecialAttackEvents::AnimatorEvent_SniperAttack() {
    if (!Land()) return;
    DirectedProjectile::Launch(*projectile, *character, SniperTargetPosition, kSniperSpeed,
                               {.DirectDamageParameter = PlainDamage(100)});
    OnAttacked();
}

void AnimatorSpecialAttackEvents::AnimatorEvent_GrenadeLauncherSetTargetPosition() {
    if (!character || !character->TargetCharacterCore) return;
    // Fixed here together with the warning, so the grenade comes down where the warning is shown.
    GrenadeLauncherTargetPosition = character->TargetCharacterCore->Position();
    ExplosionWarningIndicatorObject =
        Effects::Show("grenade_launcher_explosion_warning_indicator", GrenadeLauncherTargetPosition, kWarningSeconds,
                      {.scale = kWarningScale});
}

void AnimatorSpecialAttackEvents::AnimatorEvent_GrenadeLauncherAreaAttack() {
    if (!Land()) {
        // No grenade will fly, so no explosion would end the warning; it has to be removed here.
        if (ExplosionWarningIndicatorObject) ExplosionWarningIndicatorObject->Destroy();
        return;
    }
    DirectedProjectile::Launch(*projectile, *character, GrenadeLauncherTargetPosition, kGrenadeSpeed,
                               {.burst = DirectedShot::Burst{EffectAreaParameter("1,1,0,0"), PlainDamage(100)},
                                .ExplosionWarningIndicatorObject = ExplosionWarningIndicatorObject});
    OnAttacked();
}

void AnimatorSpecialAttackEvents::AnimatorEvent_NormalSummon(int rarity) {
    if (character) SkillBeats::CallServant(*character, rarity);
}
