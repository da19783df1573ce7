/*
 * Carries a normal attack from its start to its damage. AttackEvent checks what forbids a strike,
 * notes the victim and triggers the clip; DamageCalculate settles a single hit, from critical and
 * dodge to health and display. The victim is kept in DesignTargetCharacterCore, apart from the
 * fighter's current target, so that a new choice during the clip doesn't change whom Struck names.
 */
#include "combat/NormalAttackHandler.h"

#include "combat/CharacterCore.h"
#include "combat/figure/CharacterFigure.h"
#include "flow/PlayState.h"
#include "platform/Random.h"
#include "rooms/Room.h"
#include "rooms/TreasureEffectCalcHandler.h"

const CharacterCore* NormalAttackHandler::Struck() const {
    return self.Body.IsAnimatorObjectPlayingSpecificAnimation("attack") ? DesignTargetCharacterCore.Get() : nullptr;
}

bool NormalAttackHandler::AttackEvent() {
    CharacterCore* target = self.TargetCharacterCore.Get();
    if (!PlayState::Allows(Play::Strike) || !self.IsAlive() || !target || self.Body.IsStriking()) return false;
    // A dead target is let go here, and the strike waits for a later call with another one.
    if (!target->IsAlive()) {
        self.TargetCharacterCore = nullptr;
        return false;
    }
    const bool casts = self.CastSkillOnNextAttack;
    // Seal stops skills and Restraint normal attacks. A sealed fighter that is due to cast doesn't
    // strike normally instead; it does nothing.
    if (self.CharacterStatusHandler.Get(casts ? StatusTime::Seal : StatusTime::Restraint) > 0) return false;
    // A skill neither notes a victim here nor uses up a leap.
    if (!casts) {
        DesignTargetCharacterCore = target;
        int& leaps = self.CharacterStatusHandler.FlashAttackTimes;
        if (leaps > 0) leaps--;
    }
    self.Body.SetTrigger(casts ? "skill" : "attack");
    return true;
}

void NormalAttackHandler::DamageCalculate(CharacterCore& target) {
    target.WasAttackedLastTime_EnemyID = self.CharactorID();
    // One blow rouses all monsters of the room, even if it is dodged. From then on they search
    // within kCombatSearchRange instead of their own range.
    if (!self.IsMonster() && target.Room)
        for (CharacterCore* monster : target.Room->Characters(CharacterGroup::DRUVAN)) monster->IsRoomInCombat = true;

    Random& random = Random::Rules();
    ::CharacterStatusHandler& statuses = self.CharacterStatusHandler;
    const float guaranteed = statuses.Get(StatusValue::AbsoluteCritical);
    const bool isCritical =
        DamageCalculator::HandleCriticalTasks(self.baseAbility.CriticalRate, static_cast<int>(guaranteed), random);
    // Spent before the dodge is rolled, so a guaranteed critical is lost on a miss: 2 becomes 1
    // either way.
    if (guaranteed > 0) statuses.Set(StatusValue::AbsoluteCritical, guaranteed - 1);
    if (DamageCalculator::GetDodgeResult(self.baseAbility.Dodge, target.baseAbility.Dodge, random)) {
        target.HealthCalculatingHandler.ShowMiss("MISS");
        target.Figure.Dodge(&self);
        return target.DodgeSuccess();
    }

    const float damage = GetTrueDamage(target, isCritical);
    // An invincible target loses nothing, yet ShowDamage is still called, as it then shows the
    // word instead of a number.
    if (target.CharacterStatusHandler.Get(StatusTime::Invincible) <= 0) target.LoseHealth(damage, &self);
    using enum AnimationDamageType;
    target.HealthCalculatingHandler.ShowDamage(isCritical ? CriticalDamage : NormalDamage, damage,
                                               AttributeBonus(target));
    target.Figure.ShowWhereStruck();
}

float NormalAttackHandler::GetTrueDamage(const CharacterCore& target, bool isCritical) const {
    using namespace DamageCalculator;
    float damage = DamageCalculator::GetTrueDamage({
        .attack = self.baseAbility.Attack,
        .defense = target.baseAbility.Defense,
        .criticalDamage = isCritical ? self.baseAbility.CriticalDamage : 1,
        .hitCount = HitCount(),
        .attributeBonus = AttributeBonus(target),
    });
    // Several such skills multiply, each taking its part of what the one before has left.
    for (const auto& skill : target.skills)
        if (skill->SkillContent.SkillContentType == SkillContentType::Fly)
            damage *= (100 - skill->SkillContent.SelfBoostingParameter.Defense) / 100;
    return damage;
}

int NormalAttackHandler::HitCount() const {
    // Monsters and their opponents are looked up by different functions, so the number means
    // nothing without the side.
    const int kind = self.baseAbility.baseData->No;
    return self.IsMonster() ? DamageCalculator::GetMonsterNormalAttackHitCount(kind)
                            : DamageCalculator::GetEnemyNormalAttackHitCount(kind);
}

float NormalAttackHandler::AttributeBonus(const CharacterCore& target) const {
    const float triangle = TreasureEffectCalcHandler::TypeTriangleShare(target);
    // The striker's type goes first; the order decides who has the advantage.
    return DamageCalculator::GetAttributeBonusDamageRate(self.baseAbility.CharacterType,
                                                         target.baseAbility.CharacterType, triangle);
}
