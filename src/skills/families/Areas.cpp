/*
 * Skills that strike several opponents around the caster. Some do it in their cast function, which
 * the table hands to SkillTriggerEventHandler::CastSkill; the others do it in the SkillBeats
 * functions, which look the skill up on the caster where they need its numbers. Victims come from
 * SkillTargets by search box, by attack reach or from the whole floor, and StrikeFloor then
 * narrows the floor by distance and direction. Delayed hits hold a Ref to each victim and test it
 * before they strike.
 */
#include <algorithm>
#include <cmath>

#include "combat/CharacterCore.h"
#include "combat/figure/CharacterFigure.h"
#include "combat/look/Effects.h"
#include "combat/look/GreatBlows.h"
#include "platform/Log.h"
#include "skills/PlainDamage.h"
#include "skills/SkillBeats.h"
#include "skills/SkillFamily.h"
#include "skills/SkillTargets.h"
#include "skills/SkillTriggerEventHandler.h"
#include "skills/families/Strikes.h"

/// Everybody around is hit at once, or in the beats of a clip.

namespace {

constexpr float kBiteSeconds = 0.25f;
constexpr float kPoisonCloudSeconds = 0.2f;
constexpr float kPoisonCloudScale = 1.5f;
constexpr float kSideReach = 3.5f;
constexpr float kAreaReach = 5;
constexpr float kDeathZoneSearch = 10;
constexpr float kFirstQuake = 0.7f, kQuakeGrowth = 0.3f, kBossQuake = 1.5f;
constexpr Vec2 kDeathZone{4.5f, 2.5f};  // to each side
constexpr float kDeathZoneFire = 2;

void ExecuteAreaAttack(SkillTriggerEventHandler& skill) {
    for (CharacterCore* victim : SkillTargets::OpponentsAround(skill.Caster())) {
        Strike(skill, *victim);
        Effects::Show("claw", victim->Figure.SeenCentre(), kSkillEffectSeconds);
    }
}

void ExecuteBiteAreaAttack(SkillTriggerEventHandler& skill) {
    for (CharacterCore* victim : SkillTargets::OpponentsAround(skill.Caster())) {
        Effects::Show("bite", victim->Figure.SeenCentre(), kSkillEffectSeconds);
        // The bite shows at once and the hit follows a quarter of a second later. The victim may
        // be gone by then, so it is held by Ref and tested.
        skill.After(kBiteSeconds, [&skill, bitten = Ref<CharacterCore>(victim)] {
            if (bitten) Strike(skill, *bitten);
        });
    }
}

Routine SetPoisonExplosion(SkillTriggerEventHandler& skill) {
    std::vector<Ref<CharacterCore>> victims;
    // Chosen before the cloud spreads: whoever leaves the reach during the wait is still hit, and
    // whoever comes into it is not.
    for (CharacterCore* victim : SkillTargets::OpponentsInReach(skill.Caster())) victims.emplace_back(victim);
    Effects::Show("Poison_hit_on_moster", skill.Caster().Figure.SeenCentre(), kSkillEffectSeconds,
                  {.scale = kPoisonCloudScale});
    co_await Seconds(kPoisonCloudSeconds);
    for (const auto& victim : victims) {
        if (!victim) continue;
        Effects::Show("Poison_hit_on_moster", victim->Figure.SeenCentre(), kSkillEffectSeconds);
        Strike(skill, *victim);
    }
}

void ExecutePoisonExplosion(SkillTriggerEventHandler& skill) {
    skill.Run(SetPoisonExplosion(skill));
}

// Measures a circle around the caster, its edge included: a victim 3 across and 4 up is 5 away,
// inside kAreaReach but outside kSideReach. Without isMeant all directions count.
void StrikeFloor(CharacterCore& caster, float distance, const DirectDamageParameter& damage,
                 bool (*isMeant)(Vec2 way) = nullptr) {
    // Read once, so that all victims of one blow are struck with the same attack, even if a hit
    // changes it.
    const float attack = caster.baseAbility.Attack;
    for (CharacterCore* victim : SkillTargets::OpponentsOnFloor(caster)) {
        const Vec2 way = victim->Position() - caster.Position();
        if (way.Length() <= distance && (!isMeant || isMeant(way))) Strike(caster, *victim, damage, attack);
    }
}

void ExecuteKunaiAreaAttack(SkillTriggerEventHandler& skill) {
    Effects::Show("ring-of-knives", skill.Caster().Figure.SeenCentre(), kSkillEffectSeconds);
    StrikeFloor(skill.Caster(), skill.Content().EffectAreaParameter.AreaSize, skill.Content().DirectDamageParameter);
}

// Strikes nobody: the damage of this kind is dealt in SkillBeats::DeathZone.
void ExecuteMekurabeDeathZone(SkillTriggerEventHandler&) {
    Log::Debug("(20250515) - ExecuteMekurabeDeathZone()");
}

// Entries without isForMany get no wave from CastSkill. TripleEarthquakeStrike has no cast
// function; its canCast still holds the skill back until an opponent is in the search box.
const SkillFamily kFamily = {
    {.kind = SkillContentType::AreaAttack, .cast = ExecuteAreaAttack, .isForMany = true, .effects = {"claw"}},
    {.kind = SkillContentType::BiteAreaAttack, .cast = ExecuteBiteAreaAttack, .isForMany = true, .effects = {"bite"}},
    {.kind = SkillContentType::PoisonExplosion, .cast = ExecutePoisonExplosion, .effects = {"Poison_hit_on_moster"}},
    {.kind = SkillContentType::KunaiAreaAttack,
     .cast = ExecuteKunaiAreaAttack,
     .isForMany = true,
     .effects = {"ring-of-knives"}},
    {.kind = SkillContentType::MekurabeDeathZone,
     .cast = ExecuteMekurabeDeathZone,
     .effects = {"E_037_skill_effect_on_ground", "EffectAreaBlaze"}},
    {.kind = SkillContentType::TripleEarthquakeStrike,
     .canCast = SkillTargets::HasOpponentNear,
     .effects = {"earthquake", "EffectArea_SkeletonDominance", "rift"}},
};

/// The third blow's strength stands where other skills keep their true damage.
DirectDamageParameter EarthquakeBeat(DirectDamageParameter damage, int beat) {
    // With Damage 50 and TrueDamage 120 the three beats strike with 50, 60 and 120.
    if (beat == 2) damage.Damage += 10;
    if (beat == 3) damage.Damage = damage.TrueDamage;
    // Cleared last, because the third beat reads it first. Left in place, it would be added to all
    // blows as real true damage.
    damage.TrueDamage = 0;
    return damage;
}

}  // namespace

void SkillBeats::TripleEarthquakeStrike(CharacterCore& caster, int beat) {
    SkillTriggerEventHandler* skill = caster.FindSkillHandler(SkillContentType::TripleEarthquakeStrike);
    if (!skill) return;
    const std::vector<CharacterCore*> victims = SkillTargets::OpponentsInReach(caster);
    // With nobody in reach the beat ends here, before the counter, the pending skill or the looks
    // are touched.
    if (victims.empty()) return;
    // The first blow does what CastSkill and the clip do for other kinds: it starts the attack
    // count anew and releases the pending skill, so that later beats do not do so again.
    if (beat == 1) {
        skill->AttackTimes = 0;
        caster.ForgetPendingSkill();
        if (caster.TargetCharacterCore) caster.Figure.TurnTo(caster.TargetCharacterCore->Figure);
    }
    // The quake grows with the beats: 0.7, 1.0 and 1.3.
    GreatBlows::ShowEarthquake(caster.Figure.SeenFeet(), kFirstQuake + kQuakeGrowth * static_cast<float>(beat - 1));
    caster.Figure.Pound();
    const DirectDamageParameter damage = EarthquakeBeat(skill->Content().DirectDamageParameter, beat);
    for (CharacterCore* victim : victims) {
        GreatBlows::ShowRift(caster.Figure.SeenFeet(), *victim);
        victim->SetDirectDamage(damage, caster.baseAbility.Attack, &caster, false);
        victim->Figure.ShowWhereStruck();
    }
}

void SkillBeats::StrikeSide(CharacterCore& caster, bool isLeft) {
    // The plus signs turn both lambdas into plain function pointers, which gives the two branches
    // one type. A victim exactly above or below the caster, with x at 0, belongs to the right
    // side.
    StrikeFloor(
        caster, kSideReach, PlainDamage(100),
        isLeft ? +[](Vec2 way) { return way.x < 0; } : +[](Vec2 way) { return way.x >= 0; });
}

void SkillBeats::StrikeAround(CharacterCore& caster) {
    GreatBlows::ShowEarthquake(caster.Figure.SeenFeet(), kBossQuake);
    // No direction is given, so the blow lands on both sides, up to 5 away.
    StrikeFloor(caster, kAreaReach, PlainDamage(60, 25));
}

void SkillBeats::DeathZone(CharacterCore& caster) {
    const Skill* skill = caster.FindSkill(SkillContentType::MekurabeDeathZone);
    if (!skill) return;
    const DirectDamageParameter& strength = skill->SkillContent.DirectDamageParameter;
    // Stands in for the caster's attack and grows with its health: TrueDamage 50, Damage 20 and
    // 1000 health at most give 50 + 0.2 * 1000 = 250.
    const float base = strength.TrueDamage + strength.Damage / 100 * caster.baseAbility.MaxHealthpoint;
    Effects::Show("E_037_skill_effect_on_ground", caster.Figure.SeenFeet(), kSkillEffectSeconds,
                  {.scale = kDeathZoneFire});
    for (CharacterCore* victim : caster.NormalSearchHandler.GetRoomCharacterCoreList(
             DamageCalculator::GetOpposingGroup(caster.CharacterGroup), kDeathZoneSearch, true)) {
        const Vec2 way = victim->Position() - caster.Position();
        // Cuts the wider search down to a box that is broader than high. A victim 4 across and 2
        // up is struck; one 4 across and 3 up is not.
        if (std::abs(way.x) > kDeathZone.x || std::abs(way.y) > kDeathZone.y) continue;
        Effects::Show("EffectAreaBlaze", victim->Figure.SeenFeet(), kSkillEffectSeconds);
        Strike(caster, *victim, PlainDamage(100), base);
    }
}
