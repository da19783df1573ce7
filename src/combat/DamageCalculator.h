#pragma once

#include <array>
#include <cstdint>

#include "platform/Geometry.h"
#include "protocol/CharacterType.h"

class Random;

/// The look of a floating number.
enum class AnimationDamageType : std::int32_t {
    None,
    NormalDamage,
    SkillDamage,
    CriticalDamage,
    RestoreHealthPoint,
    PoisonDamage,
};

struct DamageTextStyle {
    Colour colour;
    float size = 1;
};

/// How much a hit does and whether it lands.
namespace DamageCalculator {

CharacterGroup GetOpposingGroup(CharacterGroup group);

/// The share of an attack that gets through: from 1 without defence to 0.02 when it is twice the attack or more.
float GetDefenseRate(float defense, float attack);

/// How much of the type triangle is left in a room that holds the treasure against it: 0.9 at level 0, 0 from level 9.
float GetAttributeBonusTreasureEffectValue(int treasureLevel);
/// 1.15 with the advantage, 0.85 without; both closer to 1 when the treasure leaves less of the triangle.
float GetAttributeBonusDamageRate(CharacterType attacker, CharacterType target, float treasureEffect = 1);

/// Into how many hits a kind's attack divides its damage.
int GetMonsterNormalAttackHitCount(int monsterKind);
int GetEnemyNormalAttackHitCount(int heroKind);

/// One hit of a normal attack before shields.
struct Hit {
    float attack = 0;
    float defense = 0;
    float criticalDamage = 1;  ///< 1 for an ordinary hit
    int hitCount = 1;
    float attributeBonus = 1;
};
float GetTrueDamage(const Hit& hit);

/// Guaranteed critical hits need no luck.
bool HandleCriticalTasks(float criticalRate, int guaranteedHits, Random& random);
/// Every 15 points that the target is ahead add one percent.
bool GetDodgeResult(float attackerDodge, float targetDodge, Random& random);

using Shields = std::array<float, 3>;
/// The shields take the damage one after the other; the answer is what is left for the health.
float AbsorbDamage(Shields& shields, float damage);

DamageTextStyle GetDamageTextStyle(AnimationDamageType type, float attributeBonus);

}  // namespace DamageCalculator
