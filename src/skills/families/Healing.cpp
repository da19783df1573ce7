/*
 * Skills that give health back. Most of them heal a share of the caster's greatest health, worked
 * out by ShareOfHealth, and pick teammates in the search box who are hurt. Each checks
 * AcceptsHealing before it heals others. Regenerate differs: it sets health to full directly, also
 * serves as the hook that undoes a death, and has a beat in SkillBeats that makes the caster rest
 * afterwards.
 */
#include "combat/CharacterCore.h"
#include "platform/Random.h"
#include "skills/SkillBeats.h"
#include "skills/SkillFamily.h"
#include "skills/SkillTargets.h"
#include "skills/SkillTriggerEventHandler.h"
#include "skills/families/Shields.h"

namespace {

constexpr int kPhoenix = 34;
constexpr float kRebirthAnimationSeconds = 1.4f;

float ShareOfHealth(const SkillTriggerEventHandler& skill) {
    // Damage is read as percent here, and fractions are cut off: 15 percent of 333 is 49.95 and
    // heals 49.
    return std::trunc(skill.Content().DirectDamageParameter.Damage / 100 * skill.Caster().baseAbility.MaxHealthpoint);
}

std::vector<CharacterCore*> HurtTeammatesAround(const CharacterCore& caster) {
    std::vector<CharacterCore*> teammates = SkillTargets::TeammatesAround(caster);
    std::erase_if(teammates, [](const CharacterCore* each) { return !each->IsHurt(); });
    return teammates;
}

void ExecuteSingleTargetHeal(SkillTriggerEventHandler& skill) {
    const std::vector<CharacterCore*> hurt = HurtTeammatesAround(skill.Caster());
    // Drawn even when nobody is hurt; the pick is then not used, as the list has no element to
    // take.
    const auto pick = static_cast<std::size_t>(Random::Rules().Int(0, static_cast<int>(hurt.size())));
    CharacterCore& target = hurt.empty() ? skill.Caster() : *hurt[pick];
    if (target.IsHurt() && target.AcceptsHealing()) target.Heal(ShareOfHealth(skill));
}

void ExecuteMultipleTargetHeal(SkillTriggerEventHandler& skill) {
    const float amount = ShareOfHealth(skill);
    // Listed before the caster heals itself. A hurt caster found by its own search is therefore on
    // the list and is healed a second time in the loop.
    const std::vector<CharacterCore*> hurt = HurtTeammatesAround(skill.Caster());
    skill.Caster().Heal(amount);
    for (CharacterCore* teammate : hurt)
        if (teammate->AcceptsHealing()) teammate->Heal(amount);
}

void ExecuteAutoHeal(SkillTriggerEventHandler& skill) {
    CharacterCore& caster = skill.Caster();
    if (caster.IsHurt() && caster.AcceptsHealing()) caster.Heal(ShareOfHealth(skill));
}

void ExecuteBloodsuck(SkillTriggerEventHandler& skill) {
    CharacterCore& caster = skill.Caster();
    if (!caster.IsHurt() || !caster.AcceptsHealing()) return;
    const float share = skill.Content().DirectDamageParameter.Damage / 100;
    // A share of the attack, not of health: an attack of 80 at 50 percent heals 40.
    caster.Heal(std::trunc(caster.baseAbility.Attack * share), "M048_skill_on_partner");
}

/// A fifth of its own health for the others; a hurt caster gets its part, too.
void ExecuteUnstablePlasma(SkillTriggerEventHandler& skill) {
    CharacterCore& caster = skill.Caster();
    std::vector<CharacterCore*> receivers = HurtTeammatesAround(caster);
    // Done before the payment, so that the caster gives up no health when nobody could take any.
    std::erase_if(receivers, [](const CharacterCore* each) { return !each->AcceptsHealing(); });
    if (receivers.empty() || !caster.IsAlive()) return;
    // With 500 health at most it pays 100: 120 leaves 20. CanSpareHealth was asked before the
    // cast, and health may have fallen since; the floor of 1 keeps the payment from killing the
    // caster.
    const float left = caster.baseAbility.Healthpoint() - 0.2f * caster.baseAbility.MaxHealthpoint;
    caster.baseAbility.SetHealthpoint(std::max(left, 1.0f));
    // Each receiver gets the full share, reckoned from the caster's greatest health and not from
    // what it has just paid.
    for (CharacterCore* receiver : receivers) receiver->Heal(ShareOfHealth(skill), "M048_skill_on_partner");
}

void ExecuteRegenerate(SkillTriggerEventHandler& skill) {
    CharacterCore& caster = skill.Caster();
    const float full = caster.baseAbility.MaxHealthpoint;
    // Set directly instead of through Heal, so AcceptsHealing is not asked and it works on a
    // caster that has just fallen.
    caster.baseAbility.SetHealthpoint(full);
    // Up to seven digits without trailing zeros, so 1500 is shown as "1500".
    caster.ShowHealing(fmt::format("{:.7g}", full));
    if (caster.IsMonster() && caster.baseAbility.baseData->No == kPhoenix) {
        // Its own clip, after any other that it may be in. A shell protects it until it has formed anew.
        caster.Body.SetTrigger("skill_02");
        skill.Run(Harden(&caster, skill.Content().SelfBoostingParameter.Defense / 100,
                         skill.Content().DirectDamageParameter.CharacterStatus01_Time));
    } else if (skill.Skill->NeedCastingAction) {
        skill.PlayCastingClip();
    }
    // Spent until something such as SetSkillReadyToAction makes it ready again.
    skill.Skill->CanCastSpell = false;
}

bool RegenerateOnDeath(SkillTriggerEventHandler& skill) {
    ExecuteRegenerate(skill);
    // Health is full again by now, so the death is reported as averted.
    return true;
}

bool CanSpareHealth(const CharacterCore& caster, const Skill&) {
    // Strictly more than the fifth that ExecuteUnstablePlasma takes: with 500 at most, 100 is too
    // little.
    return caster.baseAbility.Healthpoint() > 0.2f * caster.baseAbility.MaxHealthpoint;
}

const SkillFamily kFamily = {
    {.kind = SkillContentType::SingleTargetHeal,
     .cast = ExecuteSingleTargetHeal,
     .canCast = SkillTargets::HasTeammateNear,
     .effects = {"Buff_healling"}},
    {.kind = SkillContentType::MultipleTargetHeal,
     .cast = ExecuteMultipleTargetHeal,
     .canCast = SkillTargets::HasTeammateNear,
     .effects = {"Buff_healling"}},
    {.kind = SkillContentType::AutoHeal, .cast = ExecuteAutoHeal, .effects = {"Buff_healling"}},
    {.kind = SkillContentType::Bloodsuck, .cast = ExecuteBloodsuck, .effects = {"M048_skill_on_partner"}},
    {.kind = SkillContentType::UnstablePlasma,
     .cast = ExecuteUnstablePlasma,
     .canCast = CanSpareHealth,
     .effects = {"M048_skill_on_partner"}},
    {.kind = SkillContentType::Regenerate,
     .cast = ExecuteRegenerate,
     .onDeath = RegenerateOnDeath,
     .effects = {"Buff_healling"}},
    {.kind = SkillContentType::RemoveDebuffHeal, .canCast = SkillTargets::HasTeammateNear},
};

}  // namespace

/// It rests while it forms anew.
void SkillBeats::Regenerate(CharacterCore& caster) {
    const Skill* skill = caster.FindSkill(SkillContentType::Regenerate);
    if (!skill) return;
    // The clip's own 1.4 seconds are taken off the status time: 5 seconds leave a pause of 3.6.
    const float seconds = skill->SkillContent.DirectDamageParameter.CharacterStatus01_Time - kRebirthAnimationSeconds;
    caster.CharacterStatusHandler.AddTime(StatusTime::Pause, seconds);
}
