/*
 * Deals the direct blows of many skills and offers the two Strike functions that other families
 * share. A skill picks its victims, sometimes weighs their health or type for a higher factor,
 * shows its effect and then strikes. The Strike that takes a skill looks up damage and attack and
 * passes them to the plainer one, which applies the damage and chooses what is seen. StrikeVisibly
 * goes its own way and shows a blow on each victim, target or not.
 */
#include "skills/families/Strikes.h"

#include "combat/CharacterCore.h"
#include "combat/figure/CharacterFigure.h"
#include "combat/look/Effects.h"
#include "combat/look/GreatBlows.h"
#include "rooms/Room.h"
#include "skills/SkillBeats.h"
#include "skills/SkillFamily.h"
#include "skills/SkillTargets.h"
#include "skills/SkillTriggerEventHandler.h"

namespace {

// Used as the base attack of a finishing blow, in place of the caster's own.
constexpr float kExecution = 9999;
constexpr float kGorgonSeconds = 5;

float HealthShare(const CharacterCore& victim) {
    return victim.baseAbility.Healthpoint() / victim.baseAbility.MaxHealthpoint;
}

// HealthPoint holds a limit in percent: at 30, a victim with 29 of 100 health is weakened and one
// with 30 is not.
bool IsWeakened(const SkillTriggerEventHandler& skill, const CharacterCore& victim) {
    return HealthShare(victim) < skill.Content().SelfBoostingParameter.HealthPoint / 100;
}

// Draws one sign for each sideways offset, so the number of signs tells the player how hard the
// curse strikes.
void ShowCurse(const CharacterCore& victim, std::initializer_list<float> sides) {
    for (const float x : sides) Effects::Show("curse", victim.Figure.SeenTop() + Vec2{x, 0}, kSkillEffectSeconds);
}

void ExecuteMysticPower(SkillTriggerEventHandler& skill) {
    const CharacterCore& caster = skill.Caster();
    for (CharacterCore* victim : caster.NormalSearchHandler.GetRoomCharacterCoreList(
             DamageCalculator::GetOpposingGroup(caster.CharacterGroup), caster.baseAbility.SearchRange, true)) {
        // Asked once before the strike, since the blow lowers the health it depends on; signs and
        // factor thus agree.
        const bool isWeakened = IsWeakened(skill, *victim);
        isWeakened ? ShowCurse(*victim, {-0.2f, 0.2f}) : ShowCurse(*victim, {0});
        Strike(skill, *victim, isWeakened ? 2 : 1);
    }
}

void ExecuteCurse(SkillTriggerEventHandler& skill) {
    CharacterCore* victim = skill.Caster().TargetCharacterCore.Get();
    if (!victim) return;
    const bool isWeakened = IsWeakened(skill, *victim);
    isWeakened ? ShowCurse(*victim, {-0.25f, 0, 0.25f}) : ShowCurse(*victim, {0});
    // Harder than MysticPower, which doubles its blow: the weakened target takes three times the
    // attack and shows three signs.
    Strike(skill, *victim, isWeakened ? 3 : 1);
}

/// Light falls on whom a holy order strikes.
void ShowHolyLight(const CharacterCore& victim, std::string_view light) {
    Effects::Show(light, victim.Figure.SeenFeet(), kSkillEffectSeconds);
}

/// By hand, harder than any normal blow.
void StrikeVisibly(SkillTriggerEventHandler& skill, CharacterCore& victim, float attackFactor = 1) {
    CharacterCore& caster = skill.Caster();
    if (&victim == caster.TargetCharacterCore) caster.Figure.Smite(victim);
    GreatBlows::ShowBlow(caster, victim);
    victim.SetDirectDamage(skill.Content().DirectDamageParameter, attackFactor * caster.baseAbility.Attack, &caster,
                           false);
    victim.Figure.ShowWhereStruck();
}

/// Twice as hard on one type of opponent.
template <CharacterType hated>
void StrikeReach(SkillTriggerEventHandler& skill) {
    for (CharacterCore* victim : SkillTargets::OpponentsInReach(skill.Caster())) {
        ShowHolyLight(*victim, hated == CharacterType::DEMON ? "smite-evil" : "exorcism");
        StrikeVisibly(skill, *victim, victim->baseAbility.CharacterType == hated ? 2 : 1);
    }
}

void ExecuteYokaiExorcism(SkillTriggerEventHandler& skill) {
    // Whoever in search range isn't a monster of this tribe gets neither light nor blow.
    for (CharacterCore* victim : skill.Caster().NormalSearchHandler.GetSearchRangeCharacterCoreList())
        if (victim->IsMonster() && victim->baseAbility.baseData->MonsterTribe == MonsterTribe::Yokai) {
            ShowHolyLight(*victim, "exorcism");
            StrikeVisibly(skill, *victim);
        }
}

void ExecutePetrification(SkillTriggerEventHandler& skill) {
    Effects::Show("petrifying", skill.Caster().Figure.SeenTop(), kSkillEffectSeconds);
    for (CharacterCore* victim : SkillTargets::OpponentsAroundOrSelf(skill.Caster())) Strike(skill, *victim);
}

void StrikeTarget(SkillTriggerEventHandler& skill) {
    if (CharacterCore* victim = skill.Caster().TargetCharacterCore.Get()) StrikeVisibly(skill, *victim);
}

/// The base attack as it is, with what else the skill brings.
DirectDamageParameter AsTrueDamage(DirectDamageParameter damage) {
    damage.Damage = 0;
    damage.TrueDamage = 100;
    return damage;
}

/// Whoever was weak enough may have fallen since; a new target must be as weak.
void ExecuteJacksonDeathAttack(SkillTriggerEventHandler& skill) {
    if (IsSkillTargetAvailable(skill.Caster(), *skill.Skill))
        Strike(skill.Caster(), *skill.Caster().TargetCharacterCore, AsTrueDamage(skill.Content().DirectDamageParameter),
               kExecution);
}

void ExecuteVenomConditionBurst(SkillTriggerEventHandler& skill) {
    CharacterCore* victim = skill.Caster().TargetCharacterCore.Get();
    if (!victim) return;
    const DirectDamageParameter& damage = skill.Content().DirectDamageParameter;
    // Layers multiply the content's own TrueDamage to form the base attack: 40 with 3 layers gives
    // 120. The percentage of 100 is set on a copy, so the 40 can still be read here. Without venom
    // the base attack is 0.
    const float layers = victim->CharacterStatusHandler.Get(StatusValue::ScorpionVenom);
    Strike(skill.Caster(), *victim, AsTrueDamage(damage), damage.TrueDamage * layers);
}

bool IsOpponentInReach(const CharacterCore& caster, const Skill&) {
    return !SkillTargets::OpponentsInReach(caster).empty();
}

// Damage serves as a health limit in percent here, not as the strength of a blow, and AsTrueDamage
// therefore clears it before the strike. At 20, a target with 100 of 500 health just qualifies.
bool IsTargetNearDeath(const CharacterCore& caster, const Skill& skill) {
    const CharacterCore* target = caster.TargetCharacterCore.Get();
    return target && target->CharacterGroup != caster.CharacterGroup && target->IsAlive() &&
           target->baseAbility.Healthpoint() / target->baseAbility.MaxHealthpoint <=
               skill.SkillContent.DirectDamageParameter.Damage / 100;
}

const SkillFamily kFamily = {
    {.kind = SkillContentType::MysticPower, .cast = ExecuteMysticPower, .isForMany = true, .effects = {"curse"}},
    {.kind = SkillContentType::Curse, .cast = ExecuteCurse, .effects = {"curse"}},
    {.kind = SkillContentType::Exorcism,
     .cast = StrikeReach<CharacterType::MELEE>,
     .canCast = IsOpponentInReach,
     .isForMany = true,
     .effects = {"exorcism"}},
    {.kind = SkillContentType::DemonAttack,
     .cast = StrikeReach<CharacterType::DEMON>,
     .canCast = IsOpponentInReach,
     .isForMany = true,
     .effects = {"smite-evil"}},
    {.kind = SkillContentType::YokaiExorcism, .cast = ExecuteYokaiExorcism, .isForMany = true, .effects = {"exorcism"}},
    {.kind = SkillContentType::Petrification,
     .cast = ExecutePetrification,
     .canCast = SkillTargets::HasOpponentNear,
     .isForMany = true,
     .effects = {"petrifying"}},
    {.kind = SkillContentType::QuickPetrification, .cast = StrikeTarget, .runsToTarget = true},
    {.kind = SkillContentType::DeadlyPoisonAttack, .cast = StrikeTarget, .runsToTarget = true},
    {.kind = SkillContentType::IgnoreDefenseAttack, .cast = StrikeTarget, .runsToTarget = true},
    {.kind = SkillContentType::JacksonDeathAttack, .cast = ExecuteJacksonDeathAttack, .canCast = IsTargetNearDeath},
    {.kind = SkillContentType::VenomConditionBurst, .cast = ExecuteVenomConditionBurst},
};

}  // namespace

/// Friend and foe.
void SkillBeats::PetrifyAll(CharacterCore& caster) {
    // Comes before the room check, so the pending skill is dropped even when there is nobody to
    // petrify.
    caster.ForgetPendingSkill();
    if (!caster.Room) return;
    GreatBlows::ShowWave(caster);
    Effects::Show("petrifying", caster.Figure.SeenTop(), kSkillEffectSeconds);
    // Walks through both groups, since the stare spares no side; the caster, who belongs to one of
    // them, is left out below.
    for (const CharacterGroup group : {CharacterGroup::ENEMY, CharacterGroup::DRUVAN})
        for (CharacterCore* victim : caster.Room->Characters(group))
            if (victim != &caster) victim->CharacterStatusHandler.Set(StatusTime::Petrified, kGorgonSeconds);
}

void Strike(CharacterCore& caster, CharacterCore& victim, const DirectDamageParameter& damage, float baseAttack) {
    // Settled before the damage, so the choice of what to show holds even if the blow changes the
    // caster's target.
    const bool isTarget = &victim == caster.TargetCharacterCore;
    if (isTarget) GreatBlows::ShowBlow(caster, victim);
    victim.SetDirectDamage(damage, baseAttack, &caster, false);
    // Among few one sees whom else it reaches; many lights would hide a crowd.
    if (!isTarget && caster.Figure.Crowd.isAmongFew && !victim.Figure.HasDodged())
        GreatBlows::ShowReach(caster, victim);
}

// Reads the attack at the moment of the blow, so boosts count at once. A factor of 2 with an
// attack of 50 passes on a base attack of 100; the skill's percentages apply on top.
void Strike(SkillTriggerEventHandler& skill, CharacterCore& victim, float attackFactor) {
    Strike(skill.Caster(), victim, skill.Content().DirectDamageParameter,
           attackFactor * skill.Caster().baseAbility.Attack);
}
