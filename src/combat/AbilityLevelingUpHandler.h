#pragma once

#include <cstdint>
#include <span>

#include "combat/Talents.h"
#include "protocol/GrowthTables.h"

struct BaseData;
struct EnemyItem;
struct MonsterItem;

enum class AbilityType : std::int32_t {
    Attack,
    Defense,
    Evasion,
    HealthPoint,
    AttackRange,
    SearchRange,
    MoveSpeed,
    AttackSpeed,
    CriticalRate,
    CriticalDamage,
};

/// By how much a monster or hero is stronger than its kind: 1 plus passive skills, level and the ruler's talents.
namespace AbilityLevelingUpHandler {

/// The factor for a value of `BaseData`. Talents count only for a monster, and only when asked for.
float GetTotalLevelingUpAbility(AbilityType ability, const BaseData& baseData, const MonsterItem* monster,
                                const EnemyItem* hero, bool calcTalent);

float GetPassiveSkillAbility(AbilityType ability, const BaseData& baseData, const MonsterItem* monster,
                             const EnemyItem* hero);
float GetLevelingUpAbility(AbilityType ability, int level, std::span<const MonsterLevelingUpData> table);
float GetTalentAbility(AbilityType ability, const Talents& talents);

}  // namespace AbilityLevelingUpHandler
