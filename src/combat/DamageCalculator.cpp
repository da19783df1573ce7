/*
 * Works out hits from plain numbers and keeps no state; chance comes from the Random that the
 * caller passes in. GetTrueDamage joins the factors that the other functions supply, such as the
 * hit count and the type bonus, and AbsorbDamage then takes shields off a damage.
 */
#include "combat/DamageCalculator.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/art/FigureTable.h"
#include "platform/Random.h"

namespace DamageCalculator {

namespace {

constexpr float kAdvantage = 0.15f;
constexpr float kDodgePointsPerPercent = 15;
constexpr float kMaxDodgePercent = 50;

/// 1 for an advantage, -1 for a disadvantage; attackers down, targets across.
constexpr int kTriangle[5][5] = {
    {0, -1, 1, 0, 0},  // MELEE
    {1, 0, -1, 0, 0},  // SPEED
    {-1, 1, 0, 0, 0},  // RANGED
    {1, 1, 1, 0, 0},   // ANGEL
    {0, 0, 0, 1, 0},   // DEMON
};

// Guards the index into kTriangle, whose rows and columns follow the enum's order from MELEE to
// DEMON.
bool IsKnown(CharacterType type) {
    return type >= CharacterType::MELEE && type <= CharacterType::DEMON;
}

/// The blows and shots of a kind's attack. Whoever only calls others to fight counts as one.
int HitCount(std::string_view family, int kind) {
    const Figure* figure = FigureTable::Find(fmt::format("{}/{}", family, kind));
    if (!figure) return 1;
    const auto hits = std::ranges::count_if(figure->attack.calls, [](const ClipCall& call) {
        return call.method.ends_with("Attack") || call.method == "AnimatorEvent_ShootProjectile";
    });
    // At least 1, because GetTrueDamage divides by it.
    return std::max(1, static_cast<int>(hits));
}

}  // namespace

CharacterGroup GetOpposingGroup(CharacterGroup group) {
    return group == CharacterGroup::ENEMY ? CharacterGroup::DRUVAN : CharacterGroup::ENEMY;
}

float GetDefenseRate(float defense, float attack) {
    // An attack of 0 counts as a ratio of 3 and so ends at the lowest rate, without dividing by
    // zero.
    const float ratio = attack != 0 ? defense / attack : 3;
    if (ratio < 0.2f) return 0.9f + 0.1f * std::clamp(1 - ratio / 0.2f, 0.0f, 1.0f);
    // The pieces meet at 0.9, 0.08 and 0.02, so there are no jumps. Defence 60 against attack 100
    // lets 0.49 through.
    if (ratio <= 1) return 0.08f + 0.82f * (1 - (ratio - 0.2f) / 0.8f);
    if (ratio <= 2) return 0.02f + 0.06f * (2 - ratio);
    return 0.02f;
}

float GetAttributeBonusTreasureEffectValue(int treasureLevel) {
    return std::max((9 - static_cast<float>(treasureLevel)) * 0.1f, 0.0f);
}

float GetAttributeBonusDamageRate(CharacterType attacker, CharacterType target, float treasureEffect) {
    if (!IsKnown(attacker) || !IsKnown(target)) return 1;
    // The table isn't a mirror: DEMON has the advantage over ANGEL, but ANGEL has no disadvantage
    // against DEMON.
    const int side = kTriangle[static_cast<int>(attacker)][static_cast<int>(target)];
    return 1 + kAdvantage * treasureEffect * static_cast<float>(side);
}

int GetMonsterNormalAttackHitCount(int monsterKind) {
    return HitCount("monster", monsterKind);
}

int GetEnemyNormalAttackHitCount(int heroKind) {
    return HitCount("hero", heroKind);
}

float GetTrueDamage(const Hit& hit) {
    // Attack 200 against defence 200 leaves 16; a critical factor of 1.5 makes 24, two hits 12
    // each, and a bonus of 1.15 gives 13.8.
    return hit.attack * GetDefenseRate(hit.defense, hit.attack) * hit.criticalDamage /
           static_cast<float>(hit.hitCount) * hit.attributeBonus;
}

bool HandleCriticalTasks(float criticalRate, int guaranteedHits, Random& random) {
    // Guaranteed hits are only read here, not counted down, and draw no random number.
    return guaranteedHits > 0 || random.Float(0, 1) <= criticalRate;
}

bool GetDodgeResult(float attackerDodge, float targetDodge, Random& random) {
    const float percent = (targetDodge - attackerDodge) / kDodgePointsPerPercent;
    // A lead of 300 points gives 20 percent; 900 would give 60 and is capped at 50. Without a lead
    // nothing is drawn.
    return percent > 0 && std::min(percent, kMaxDodgePercent) >= static_cast<float>(random.Int(0, 101));
}

float AbsorbDamage(Shields& shields, float damage) {
    for (float& shield : shields) {
        // Shields must not be negative, as the clamp needs its bounds in order. Shields of 30, 0
        // and 50 against 60 end as 0, 0 and 20, with nothing left over.
        const float taken = std::clamp(damage, 0.0f, shield);
        shield -= taken;
        damage -= taken;
    }
    return damage;
}

DamageTextStyle GetDamageTextStyle(AnimationDamageType type, float attributeBonus) {
    DamageTextStyle style{{1, 1, 1, 1}, 0.9f};
    if (attributeBonus > 1) style = {{1, 0.82f, 0.175f, 1}, 1};
    if (attributeBonus < 1) style = {{0.78f, 0.78f, 0.78f, 1}, 0.7f};
    // Comes after the bonus colours to override them, while their size stays: a critical hit with
    // the advantage is red at 1.1.
    if (type == AnimationDamageType::CriticalDamage) style.colour = {1, 0, 0, 1};
    if (type == AnimationDamageType::CriticalDamage || type == AnimationDamageType::SkillDamage) style.size += 0.1f;
    return style;
}

}  // namespace DamageCalculator
