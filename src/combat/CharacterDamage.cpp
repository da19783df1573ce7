/*
 * Takes a fighter from a skill's hit to its fall or its rescue. A hit first has to get past
 * invincibility and dodging, then becomes an amount that eats into shields and health, and may
 * leave up to two statuses. Healing raises the same health and shows its number. LoseHealth
 * doesn't start the fall, it just reports the kill; SetCharacterDead looks for a rescue before it
 * hands over to DieEventHandler.
 */
#include <algorithm>

#include "combat/CharacterCore.h"
#include "combat/figure/CharacterFigure.h"
#include "platform/Random.h"
#include "platform/object/SceneObject.h"
#include "rooms/Room.h"
#include "rooms/TreasureEffectCalcHandler.h"
#include "skills/SkillFamily.h"
#include "skills/SkillTriggerEventHandler.h"

namespace {

constexpr DamageTextStyle kHealText{{0.39f, 1, 0.51f, 1}, 1};
constexpr float kHealEffectSeconds = 5;

}  // namespace

void CharacterCore::SetDirectDamage(const DirectDamageParameter& parameter, float baseAttack, CharacterCore* source,
                                    bool isEvadeRestricted) {
    if (!isEvadeRestricted) {
        if (CharacterStatusHandler.Get(StatusTime::Invincible) > 0) return HealthCalculatingHandler.ShowInvincible();
        if (GetSkillDodgeResult()) {
            Figure.Dodge(source);
            return HealthCalculatingHandler.ShowMiss("SKILL MISS");
        }
    }
    if (parameter.Damage > 0 || parameter.TrueDamage > 0) {
        const float treasures = TreasureEffectCalcHandler::GetTreasureSkillDamageEffect(*this);
        const float defended = DamageCalculator::GetDefenseRate(baseAbility.Defense, baseAttack);
        const float bonus = source ? source->AttackHandler.AttributeBonus(*this) : 1;
        // Both parts are percentages of baseAttack, and defence weakens the first alone. With an
        // attack of 50, Damage 200, TrueDamage 20 and a defence rate of 0.5 this is 50 * (100 +
        // 20) / 100 = 60; treasures of 0.1 and a bonus of 1.5 then make it 99.
        float damage = baseAttack * (parameter.Damage * defended + parameter.TrueDamage) / 100;
        damage = std::max(damage * (1 + treasures) * bonus, 1.0f);
        LoseHealth(damage, source);
        HealthCalculatingHandler.ShowDamage(AnimationDamageType::SkillDamage, damage, bonus);
    }
    // Stands outside the damage branch, so a skill that does no damage can still leave its
    // statuses.
    RollStatuses(parameter);
}

void CharacterCore::LoseHealth(float damage, CharacterCore* source) {
    Figure.FeelBlowOf(source);
    const float rest = CharacterStatusHandler.AbsorbDamage(damage);
    if (rest > 0) baseAbility.SetHealthpoint(baseAbility.Healthpoint() - rest);
    // The event belongs to the killer, not to the victim; damage without a source raises none.
    if (!IsAlive() && source) source->OnKilledEvent();
}

bool CharacterCore::GetSkillDodgeResult() {
    if (skills.empty()) return false;
    float percent = 0;
    for (const auto& skill : skills) {
        const SkillContentType kind = skill->SkillContent.SkillContentType;
        if (kind == SkillContentType::SkillEvasion || kind == SkillContentType::PersonalityGermophobic)
            percent += skill->SkillContent.SelfBoostingParameter.Dodge;
    }
    // The chances of several skills add up: 10 and 15 make 25, which dodges on a draw of 25 or
    // less.
    return percent >= static_cast<float>(Random::Rules().Int(0, 100));
}

void CharacterCore::RollStatuses(const DirectDamageParameter& parameter) {
    const auto roll = [&](int index, CharacterStatus status, float percent) {
        // A chance of 0 leaves before the draw, since a draw of 0 would otherwise let it through.
        if (TriggeringMovingSkill || percent <= 0 || status == CharacterStatus::NONE) return;
        if (percent >= static_cast<float>(Random::Rules().Int(0, 100)))
            CharacterStatusHandler.SetCharacterStatus(parameter, index);
    };
    roll(1, parameter.CharacterStatus01, parameter.CharacterStatus01_Probability);
    roll(2, parameter.CharacterStatus02, parameter.CharacterStatus02_Probability);
}

void CharacterCore::DodgeSuccess() {
    const Skill* dream = FindSkill(SkillContentType::PersonalityDreamy);
    if (!dream || baseAbility.Healthpoint() >= baseAbility.MaxHealthpoint) return;
    if (!AcceptsHealing()) return;
    // Damage serves as a percentage of full health here: 5 with a maximum of 800 gives back 40.
    Heal(dream->SkillContent.DirectDamageParameter.Damage / 100 * baseAbility.MaxHealthpoint);
}

void CharacterCore::Heal(float amount, std::string_view effect) {
    if (!IsAlive()) return;  // struck down in this frame
    baseAbility.SetHealthpoint(baseAbility.Healthpoint() + amount);
    ShowHealing(std::to_string(static_cast<int>(amount)), effect);
}

void CharacterCore::ShowHealing(std::string_view number, std::string_view effect) {
    HealthCalculatingHandler.ShowDamageText(number, kHealText, AnimationDamageType::RestoreHealthPoint);
    Figure.ShowOnBody(effect, kHealEffectSeconds);
}

void CharacterCore::SetCharacterDead() {
    if (!HasBeenRevivedByDocterWhite && IsSkill_WhiteDoctorsPotion_OnTeammate()) {
        // Set before the rescue, so the potion works once for a fighter; at its next fall its
        // skills are asked instead.
        HasBeenRevivedByDocterWhite = true;
        return SetIndomitableWillByWhiteDoctorsPotion();
    }
    if (IsSavedBySkill()) return;
    IsProcessingCharacterDeath = true;
    DieEventHandler.OnDieEvent();
}

bool CharacterCore::IsSavedBySkill() {
    // A skill acts while it is being asked, and the search stops at the first that returns true,
    // so those after it don't act on this fall.
    return std::ranges::any_of(Object().GetAll<SkillTriggerEventHandler>(), [](SkillTriggerEventHandler* skill) {
        const auto act = SkillFamily::ActionOf(skill->Content().SkillContentType).onDeath;
        return act && skill->Skill->CanCastSpell && act(*skill);
    });
}

bool CharacterCore::IsSkill_WhiteDoctorsPotion_OnTeammate() const {
    if (!Room) return false;
    return std::ranges::any_of(Room->Characters(CharacterGroup), [](const CharacterCore* teammate) {
        return teammate->FindSkill(SkillContentType::WhiteDoctorsPotion) != nullptr;
    });
}

void CharacterCore::SetIndomitableWillByWhiteDoctorsPotion() {
    baseAbility.SetHealthpoint(1);
    CharacterStatusHandler.Set(StatusTime::Invincible, 5);
    CharacterStatusHandler.Set(StatusTime::Pause, 0.5f);
    baseAbility.Attack.AddRate(0.1f);
    Figure.ShowOnBody("syringe_hit_on_monster", 2);
}
