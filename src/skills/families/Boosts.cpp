/*
 * Skills that strengthen the caster or its side, most of them by handing out the statuses in the
 * skill's DirectDamageParameter through Grant. Telekinesis and Ferocity change values on the
 * fighters directly instead. WindBlessing is spread over three steps: the death hook keeps the
 * spirit alive and starts a clip, and SkillBeats::BlessByWind then picks the friend who is
 * blessed. SkillBeats::Flash stands apart: it moves the caster to an opponent.
 */
#include <algorithm>

#include "combat/CharacterCore.h"
#include "combat/figure/CharacterFigure.h"
#include "rooms/Room.h"
#include "skills/SkillBeats.h"
#include "skills/SkillFamily.h"
#include "skills/SkillTargets.h"
#include "skills/SkillTriggerEventHandler.h"

namespace {

constexpr float kBoostEffectSeconds = 2;
constexpr float kCheerSeconds = 5;
constexpr DamageTextStyle kFerocityText{{0, 1, 0, 1}, 1};
constexpr int kWindSpirit = 38;
constexpr float kLastBreathSeconds = 8;
constexpr float kBehindTarget = 1.5f;

/// Only the skill's statuses; neither luck nor invincibility keeps them off.
void Grant(CharacterCore& caster, CharacterCore& receiver, const Skill& skill, float baseAttack = 0) {
    receiver.SetDirectDamage(skill.SkillContent.DirectDamageParameter, baseAttack, &caster, true);
}

/// The caster comes first and, being one of those around, once more.
std::vector<CharacterCore*> CasterAndTeammates(CharacterCore& caster) {
    std::vector<CharacterCore*> receivers = SkillTargets::TeammatesAround(caster);
    // Added whatever the search finds, so a caster that nobody finds still gets its own boost and
    // the list is not empty.
    receivers.insert(receivers.begin(), &caster);
    return receivers;
}

void ExecuteCheer(SkillTriggerEventHandler& skill) {
    CharacterCore& caster = skill.Caster();
    caster.Figure.ShowOnBody("cheer_skill_effect", kCheerSeconds);
    for (CharacterCore* receiver : CasterAndTeammates(caster)) {
        Grant(caster, *receiver, *skill.Skill);
        receiver->Figure.ShowOnBody("Buff_Up", kBoostEffectSeconds);
    }
}

void ExecutePhoenixBlessing(SkillTriggerEventHandler& skill) {
    for (CharacterCore* receiver : CasterAndTeammates(skill.Caster())) Grant(skill.Caster(), *receiver, *skill.Skill);
}

void ExecuteChaoticEnergy(SkillTriggerEventHandler& skill) {
    // Reaches the living of the whole room, however far away; a caster without a room blesses
    // nobody.
    for (CharacterCore* receiver : SkillTargets::GetRoomTeammate(skill.Caster()))
        Grant(skill.Caster(), *receiver, *skill.Skill, 1);
}

void ExecuteFlashAttackStatus(SkillTriggerEventHandler& skill) {
    skill.Caster().CharacterStatusHandler.FlashAttackTimes++;
    Grant(skill.Caster(), skill.Caster(), *skill.Skill);
}

void ExecuteFerocity(SkillTriggerEventHandler& skill) {
    CharacterCore& caster = skill.Caster();
    caster.Figure.ShowOnBody("Buff_Up", kBoostEffectSeconds);
    // The boost is given in percent: 25 becomes a rate of 0.25.
    caster.baseAbility.Attack.AddRate(skill.Content().SelfBoostingParameter.Attack / 100);
    caster.HealthCalculatingHandler.ShowDamageText("Ferocity", kFerocityText);
}

/// Adds up over casts, to a limit.
void Bend(const std::vector<CharacterCore*>& characters, StatusValue value, const SelfBoostingParameter& boost,
          std::string_view effect) {
    // Two fields are borrowed here: Dodge holds the limit and Defense what one cast adds. With 10
    // and a limit of 25, casts bring the value to 10, 20 and 25; after that the fighter is
    // skipped, effect and all.
    const float limit = boost.Dodge;
    for (CharacterCore* each : characters) {
        const float bent = each->CharacterStatusHandler.Get(value);
        if (bent >= limit) continue;
        each->CharacterStatusHandler.Set(value, std::min(bent + boost.Defense, limit));
        each->Figure.ShowOnBody(effect, kBoostEffectSeconds);
    }
}

/// For the monsters of the floor and against its heroes, whoever casts it.
void ExecuteTelekinesis(SkillTriggerEventHandler& skill) {
    const Room* room = skill.Caster().Room.Get();
    if (!room) return;
    const SelfBoostingParameter& boost = skill.Content().SelfBoostingParameter;
    // The sides are named outright instead of being taken from the caster's group, so a hero who
    // casts this helps the monsters too.
    Bend(room->Characters(CharacterGroup::DRUVAN), StatusValue::TelekinesisBuff, boost, "Buff_Up");
    Bend(room->Characters(CharacterGroup::ENEMY), StatusValue::TelekinesisDebuff, boost, "Debuff_Def_Down");
}

void ExecuteWindBlessing(SkillTriggerEventHandler& skill) {
    // An ordinary cast just spends the skill; the blessing itself is given in BlessByWind.
    skill.Skill->CanCastSpell = false;
}

/// The spirit lives on for its last breath, a clip that blesses a friend and then ends it.
bool WindBlessingOnDeath(SkillTriggerEventHandler& skill) {
    CharacterCore& caster = skill.Caster();
    // False means that this skill does nothing about the death. The kind's number is compared for
    // monsters only.
    if (!caster.IsMonster() || caster.baseAbility.baseData->No != kWindSpirit) return false;
    // One point of health makes it count as living again, and the invincibility keeps that single
    // point for up to 8 seconds while the clip runs.
    caster.baseAbility.SetHealthpoint(1);
    caster.CharacterStatusHandler.Set(StatusTime::Invincible, kLastBreathSeconds);
    caster.Body.SetTrigger("skill_02");
    // Spent, so that IsReady refuses to fire it during the last breath.
    skill.Skill->CanCastSpell = false;
    return true;
}

const SkillFamily kFamily = {
    {.kind = SkillContentType::Cheer,
     .cast = ExecuteCheer,
     .canCast = SkillTargets::HasTeammateNear,
     .isForMany = true,
     .effects = {"cheer_skill_effect", "Buff_Up"}},
    {.kind = SkillContentType::PhoenixBlessing, .cast = ExecutePhoenixBlessing, .isForMany = true},
    {.kind = SkillContentType::ChaoticEnergy, .cast = ExecuteChaoticEnergy, .isForMany = true},
    {.kind = SkillContentType::FlashAttackStatus, .cast = ExecuteFlashAttackStatus},
    {.kind = SkillContentType::Ferocity, .cast = ExecuteFerocity, .effects = {"Buff_Up"}},
    {.kind = SkillContentType::Telekinesis, .cast = ExecuteTelekinesis, .effects = {"Buff_Up", "Debuff_Def_Down"}},
    {.kind = SkillContentType::WindBlessing, .cast = ExecuteWindBlessing, .onDeath = WindBlessingOnDeath},
};

}  // namespace

void SkillBeats::BlessByWind(CharacterCore& caster) {
    caster.Body.ResetTrigger("skill_02");
    caster.ForgetPendingSkill();
    const Skill* skill = caster.FindSkill(SkillContentType::WindBlessing);
    std::vector<CharacterCore*> friends = SkillTargets::GetRoomTeammate(caster);
    // The caster still has its one point of health and is therefore among the living teammates; it
    // must not bless itself.
    std::erase(friends, &caster);
    if (friends.empty() || !skill) return;
    // The list is known to hold somebody, so the result can be dereferenced. Among equals the
    // first one wins. The lambda returns a float to compare attacks as plain numbers.
    const auto strongest = std::ranges::max_element(
        friends, {}, [](const CharacterCore* each) -> float { return each->baseAbility.Attack; });
    Grant(caster, **strongest, *skill, 1);
}

void SkillBeats::Flash(CharacterCore& caster) {
    const std::vector<CharacterCore*> opponents = SkillTargets::OpponentsOnFloor(caster);
    // A caster without a room gets an empty list as well, so the room can be used freely below.
    if (opponents.empty()) return;
    // The opponent with the smallest y; the first one if several share it.
    CharacterCore* lowest =
        *std::ranges::min_element(opponents, {}, [](const CharacterCore* each) { return each->Position().y; });
    caster.TargetCharacterCore = lowest;
    // The old place of the feet must be read before the moves below, because the leap starts from
    // it. The offset points down: a target at (2, 3) puts the caster at (2, 1.5), unless Inside
    // has to bring it back into the room.
    const Vec2 from = caster.Figure.SeenFeet(), before{0, -kBehindTarget};
    caster.SetPosition(caster.Room->Inside(lowest->Position() + before));
    // The position and the drawn figure are moved separately, each measured from the same part of
    // the target, so that both end up below it.
    caster.Figure.StepTo(caster.Room->Inside(lowest->Figure.SeenFeet() + before));
    caster.Figure.LeapFrom(from);
    caster.GridSquare = lowest->GridSquare;
}
