/*
 * Gives fighters their taunt and a set of personality skills, which act on a cast, at death or
 * both. Percentages come from the skill's content and are mostly measured against the caster's
 * maximum health rather than its attack. Blows, shields and pushes are handed to the shared
 * helpers, so this code mainly picks whom to reach and how strongly. The death handlers here
 * return false, unlike the one for IndomitableWill, which revives its fighter and returns true.
 */
#include <cmath>

#include "combat/CharacterCore.h"
#include "combat/figure/CharacterFigure.h"
#include "combat/look/Effects.h"
#include "rooms/Room.h"
#include "skills/SkillBeats.h"
#include "skills/SkillFamily.h"
#include "skills/SkillTargets.h"
#include "skills/SkillTriggerEventHandler.h"
#include "skills/families/Movement.h"
#include "skills/families/Shields.h"
#include "skills/families/Strikes.h"

/// The taunt, and what comes with a monster's character.

namespace {

constexpr Vec2 kOverHead{0, 0.3f};
constexpr float kExplosionSeconds = 0.2f;
constexpr float kExplosionScale = 3;
constexpr float kDriveSeconds = 0.5f;
constexpr float kDriveForce = 15;
constexpr float kDriveExtraPause = 0.1f;
constexpr float kBoostEffectSeconds = 2;

void ExecuteTaunt(SkillTriggerEventHandler& skill) {
    CharacterCore& caster = skill.Caster();
    const std::vector<CharacterCore*> opponents = SkillTargets::OpponentsAround(caster);
    if (opponents.empty()) return;
    for (CharacterCore* opponent : opponents) {
        // Opponents are turned on the caster, which is the point of a taunt; the sign over their
        // heads merely shows it.
        opponent->AI.TurnOn(caster);
        Effects::Show("notice", opponent->Figure.SeenTop() + kOverHead, kSkillEffectSeconds);
    }
    // Heals once, however many opponents were taunted. A Damage of 10 with 500 maximum health
    // restores 50.
    caster.Heal(skill.Content().DirectDamageParameter.Damage / 100 * caster.baseAbility.MaxHealthpoint);
}

void ExecutePersonalityStubborn(SkillTriggerEventHandler& skill) {
    ShieldSelf(skill, skill.Caster().baseAbility.MaxHealthpoint);
}

// Victims are fixed before the explosion's 0.2 s wait: whoever steps into reach later is spared,
// and whoever leaves it is still struck. The caster's maximum health takes the place of the attack
// in the blow.
Routine ExecutePersonalityCompetitiveCor(SkillTriggerEventHandler& skill) {
    CharacterCore& caster = skill.Caster();
    std::vector<Ref<CharacterCore>> victims;
    for (CharacterCore* victim : SkillTargets::OpponentsInReach(caster)) victims.emplace_back(victim);
    Effects::Show("personality_skill_explosion", caster.Figure.SeenCentre(), kSkillEffectSeconds,
                  {.scale = kExplosionScale});
    co_await Seconds(kExplosionSeconds);
    for (const auto& victim : victims)
        if (victim) Strike(caster, *victim, skill.Content().DirectDamageParameter, caster.baseAbility.MaxHealthpoint);
}

void ExecutePersonalityCompetitive(SkillTriggerEventHandler& skill) {
    skill.Run(ExecutePersonalityCompetitiveCor(skill));
}

void ExecutePersonalityHeroicDelusion(SkillTriggerEventHandler& skill) {
    skill.Caster().CharacterStatusHandler.Set(StatusTime::Invincible,
                                              skill.Content().DirectDamageParameter.CharacterStatus01_Time);
    Effects::Attach("Lighting_AbilityBuff_01", *skill.Caster().Figure.Stance(), kBoostEffectSeconds);
}

/// Faster with each cast, until the sum of all steps passes a limit.
void ExecutePersonalityFieryPassion(SkillTriggerEventHandler& skill) {
    const SelfBoostingParameter& boost = skill.Content().SelfBoostingParameter;
    skill.PersonalityFieryPassionValue += boost.AttackSpeed;
    if (skill.PersonalityFieryPassionValue > boost.AttackRange) return;
    CharacterCore& caster = skill.Caster();
    // Interval and animation move by the same rate in opposite directions, so that the swing
    // quickens along with the shorter wait between attacks.
    caster.baseAbility.AttackInterval.AddRate(-boost.AttackSpeed / 150);
    caster.baseAbility.AttackAnimationSpeed.AddRate(boost.AttackSpeed / 150);
    caster.Figure.ShowOnBody("Buff_Up", kBoostEffectSeconds);
}

bool CompetitiveOnDeath(SkillTriggerEventHandler& skill) {
    ExecutePersonalityCompetitive(skill);
    return false;
}

/// A last push holds the heroes of the floor down.
bool ExecutePersonalityObsessiveSpirit(SkillTriggerEventHandler& skill) {
    const CharacterCore& caster = skill.Caster();
    if (!caster.IsMonster() || !caster.Room) return false;
    // The status time begins to count once the push is over: 2 s in the content make 2 + 0.5 + 0.1
    // = 2.6 s, so nobody acts while still being driven.
    const float pause = skill.Content().DirectDamageParameter.CharacterStatus01_Time + kDriveSeconds + kDriveExtraPause;
    for (CharacterCore* hero : caster.Room->Characters(CharacterGroup::ENEMY)) {
        hero->CharacterStatusHandler.AddTime(StatusTime::Pause, pause);
        // Straight down at 15 units a second for 0.5 s, thus about 7.5 units unless the floor ends
        // sooner.
        skill.Run(PushCharacter(hero, {0, -1}, kDriveForce, kDriveSeconds));
    }
    return false;
}

// Each teammate receives the same amount, a share of the dying caster's maximum health and not of
// its own. Fractions are dropped: 5 percent of 250 is 12.5 and heals 12.
bool ExecutePersonalityCompassionateHeart(SkillTriggerEventHandler& skill) {
    const CharacterCore& caster = skill.Caster();
    const float share = skill.Content().DirectDamageParameter.Damage / 100;
    for (CharacterCore* teammate : SkillTargets::GetRoomTeammate(caster))
        teammate->Heal(std::trunc(share * caster.baseAbility.MaxHealthpoint));
    return false;
}

bool IsHurtAmongOpponents(const CharacterCore& caster, const Skill& skill) {
    // Multiplying before dividing matters, since 9 / 10 alone would be 0 in integers. At a maximum
    // of 500, a health of 450 qualifies and 451 does not.
    return caster.baseAbility.Healthpoint() <= caster.baseAbility.MaxHealthpoint * 9 / 10 &&
           SkillTargets::HasOpponentNear(caster, skill);
}

const SkillFamily kFamily = {
    {.kind = SkillContentType::Taunt,
     .cast = ExecuteTaunt,
     .canCast = SkillTargets::HasOpponentNear,
     .effects = {"notice", "Buff_healling"}},
    {.kind = SkillContentType::PersonalityStubborn, .cast = ExecutePersonalityStubborn},
    {.kind = SkillContentType::PersonalityCompetitive,
     .cast = ExecutePersonalityCompetitive,
     .onDeath = CompetitiveOnDeath,
     .effects = {"personality_skill_explosion"}},
    {.kind = SkillContentType::PersonalityHeroicDelusion,
     .cast = ExecutePersonalityHeroicDelusion,
     .canCast = IsHurtAmongOpponents,
     .effects = {"Lighting_AbilityBuff_01"}},
    {.kind = SkillContentType::PersonalityFieryPassion, .cast = ExecutePersonalityFieryPassion, .effects = {"Buff_Up"}},
    {.kind = SkillContentType::PersonalityObsessiveSpirit, .onDeath = ExecutePersonalityObsessiveSpirit},
    {.kind = SkillContentType::PersonalityCompassionateHeart,
     .onDeath = ExecutePersonalityCompassionateHeart,
     .effects = {"Buff_healling"}},
};

}  // namespace

// Any invincible time left, such as from ExecutePersonalityHeroicDelusion, is cleared first, so
// the fighter isn't invincible when its health reaches 0.
void SkillBeats::Suicide(CharacterCore& caster) {
    caster.CharacterStatusHandler.Set(StatusTime::Invincible, 0);
    caster.baseAbility.SetHealthpoint(0);
}
