/*
 * Derives a fighter's stats from its kind, its record and the levelling factors, and keeps its
 * health in range. BaseAbilityInitialization has to run before SetHealthpoint, because it sets the
 * maximum that limits the health and scales the recoil. It writes the starting health directly,
 * without flash or event; later changes go through SetHealthpoint, which also passes them on to
 * the health handler and the listeners.
 */
#include "combat/BaseAbility.h"

#include <algorithm>

#include "combat/AbilityLevelingUpHandler.h"
#include "combat/CharacterCore.h"
#include "combat/figure/CharacterFigure.h"
#include "core/records/BaseData.h"
#include "core/records/MonsterItem.h"

namespace {

constexpr float kMinAttackRange = 1.5f;
constexpr float kMinSearchRange = 4;
constexpr float kHitFlashSeconds = 0.12f;

}  // namespace

void BaseAbility::SetHealthpoint(float health) {
    const float before = healthpoint;
    healthpoint = std::min(std::max(health, 0.0f), MaxHealthpoint);
    // What was really lost, not what was dealt: a blow of 50 against 20 health adds 20 to the
    // accumulated damage.
    const float loss = before - healthpoint;
    if (loss > 0) {
        ::CharacterStatusHandler& statuses = self.CharacterStatusHandler;
        statuses.AddTime(StatusTime::SwitchingColor, kHitFlashSeconds);
        if (statuses.IsDamageAccumulationActive) statuses.AccumulatedDamageValue += loss;
        self.Figure.Recoil(loss / MaxHealthpoint);
    }
    self.HealthCalculatingHandler.SetHealthpoint(healthpoint);
    HealthPointChanged.Raise({healthpoint, MaxHealthpoint});
}

void BaseAbility::BaseAbilityInitialization(std::shared_ptr<const BaseData> kind, GameStageMode mode,
                                            const MonsterItem* monster, const EnemyItem* hero, bool calcTalent) {
    baseData = std::move(kind);
    const BaseData& data = *baseData;
    const auto factor = [&](AbilityType ability) {
        return AbilityLevelingUpHandler::GetTotalLevelingUpAbility(ability, data, monster, hero, calcTalent);
    };
    const float haste = factor(AbilityType::AttackSpeed);

    CharacterType = data.CharacterType;
    MaxHealthpoint = data.HealthPoint * factor(AbilityType::HealthPoint);
    // Idle monsters start with the share of health in their record, at a rate of 0.4 with 200 of
    // 500; all others start full.
    const bool isWounded = mode == GameStageMode::IdleMode && monster;
    healthpoint = MaxHealthpoint * (isWounded ? std::clamp(monster->HealthPointRate, 0.0f, 1.0f) : 1);
    Attack.SetBasic(data.Attack * factor(AbilityType::Attack));
    Defense.SetBasic(data.Defense * factor(AbilityType::Defense));
    Dodge.SetBasic(data.Evasion * factor(AbilityType::Evasion));
    const float speed = factor(AbilityType::MoveSpeed);
    MoveSpeed.SetBasic(data.MoveSpeed * speed);
    RunSpeed.SetBasic(data.RunSpeed * speed);
    AttackRange.SetBasic(std::max(data.AttackRange * factor(AbilityType::AttackRange), kMinAttackRange));
    SearchRange.SetBasic(std::max(data.SearchRange * factor(AbilityType::SearchRange), kMinSearchRange));
    // Haste shortens the pause and speeds up the clip alike: at 1.25 an interval of 2 becomes 1.6.
    AttackInterval.SetBasic(data.AttackInterval / haste);
    AttackAnimationSpeed.SetBasic(data.AttackAnimationSpeed * haste);
    // A bonus here is added, not multiplied: 0.05 with a factor of 1.1 gives 0.15.
    CriticalRate = data.CriticalRate - 1 + factor(AbilityType::CriticalRate);
    CriticalDamage = data.CriticalDamage - 1 + factor(AbilityType::CriticalDamage);
}
