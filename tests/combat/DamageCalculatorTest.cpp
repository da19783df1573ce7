/*
 * Pins the arithmetic of a hit with tables of inputs and results: what defence lets through, how
 * types fare against each other, how an attack is split over its hits, how often luck strikes, and
 * what shields leave over. The defence rate and the type rate also enter GetTrueDamage, which one
 * case checks with both at work. The rolls come from one seeded generator, so their counts repeat
 * from run to run.
 */
#include <gtest/gtest.h>

#include "combat/DamageCalculator.h"
#include "platform/Random.h"

using namespace DamageCalculator;
using enum CharacterType;

TEST(DamageCalculator, DefenceLetsLessThroughTheMoreThereIs) {
    struct Case {
        float defense, attack, rate;
    };
    // No attack gives 0.02 even against no defence, so that case has to be decided before the one
    // where zero or negative defence lets everything through. From 200 to 300 the rate stays at
    // 0.02, its floor.
    for (const auto& [defense, attack, rate] :
         {Case{0, 100, 1}, Case{-50, 100, 1}, Case{10, 100, 0.95f}, Case{20, 100, 0.9f}, Case{60, 100, 0.49f},
          Case{100, 100, 0.08f}, Case{150, 100, 0.05f}, Case{200, 100, 0.02f}, Case{300, 100, 0.02f},
          Case{10, 0, 0.02f}, Case{0, 0, 0.02f}})
        EXPECT_NEAR(GetDefenseRate(defense, attack), rate, 1e-6f) << defense << " against " << attack;
}

TEST(DamageCalculator, TypesBeatEachOtherInATriangle) {
    const float up = 1.15f, down = 0.85f;
    // Rows are attackers, columns are targets. Types 0 to 2 form the triangle, 3 beats all of
    // them, and 4 beats 3 alone.
    const float rates[5][5] = {
        {1, down, up, 1, 1}, {up, 1, down, 1, 1}, {down, up, 1, 1, 1}, {up, up, up, 1, 1}, {1, 1, 1, up, 1}};
    for (int attacker = 0; attacker < 5; attacker++)
        for (int target = 0; target < 5; target++)
            EXPECT_FLOAT_EQ(GetAttributeBonusDamageRate(CharacterType(attacker), CharacterType(target)),
                            rates[attacker][target]);
    // A number outside the five types is neutral and must not index past a table.
    EXPECT_FLOAT_EQ(GetAttributeBonusDamageRate(CharacterType(9), MELEE), 1);
    // Value 4 leaves half of the 0.15 advantage, and 12 takes it away without turning it into a
    // disadvantage.
    EXPECT_FLOAT_EQ(GetAttributeBonusDamageRate(MELEE, RANGED, GetAttributeBonusTreasureEffectValue(4)), 1.075f);
    EXPECT_FLOAT_EQ(GetAttributeBonusDamageRate(MELEE, RANGED, GetAttributeBonusTreasureEffectValue(12)), 1);
}

TEST(DamageCalculator, ManyHitsShareTheDamageOfOneAttack) {
    // Five hits: 100 / 5 = 20. The next case has eight: 100 / 8 = 12.5.
    EXPECT_FLOAT_EQ(GetTrueDamage({.attack = 100, .hitCount = GetMonsterNormalAttackHitCount(33)}), 20);
    EXPECT_FLOAT_EQ(GetTrueDamage({.attack = 100, .hitCount = GetEnemyNormalAttackHitCount(31)}), 12.5f);
    // 100 × 0.08 (defence 100 against attack 100) × 2 × 1.15 = 18.4.
    EXPECT_FLOAT_EQ(GetTrueDamage({.attack = 100, .defense = 100, .criticalDamage = 2, .attributeBonus = 1.15f}),
                    18.4f);
}

TEST(DamageCalculator, LuckFollowsTheRates) {
    Random random(5);
    EXPECT_TRUE(HandleCriticalTasks(0, 1, random));
    const auto share = [](auto roll) {
        int hits = 0;
        for (int i = 0; i < 20000; i++) hits += roll();
        return static_cast<float>(hits) / 20000;
    };
    EXPECT_NEAR(share([&] { return HandleCriticalTasks(0.3f, 0, random); }), 0.3f, 0.02f);
    EXPECT_EQ(share([&] { return GetDodgeResult(80, 80, random); }), 0);
    EXPECT_NEAR(share([&] { return GetDodgeResult(0, 15, random); }), 2 / 101.0f, 0.005f);
    // However large the difference, the odds stop at 51 in 101, about one half.
    EXPECT_NEAR(share([&] { return GetDodgeResult(0, 9000, random); }), 51 / 101.0f, 0.02f);
}

TEST(DamageCalculator, ShieldsTakeTheDamageInTurn) {
    struct Case {
        Shields before;
        float damage;
        Shields after;
        float rest;
    };
    // In the second case 12 empties the 10, takes 2 of the 5 and doesn't reach the 8. Only what
    // all three can't hold is returned.
    for (const auto& [before, damage, after, rest] :
         {Case{{10, 5, 0}, 30, {0, 0, 0}, 15}, Case{{10, 5, 8}, 12, {0, 3, 8}, 0}, Case{{0, 0, 0}, 7, {0, 0, 0}, 7}}) {
        Shields shields = before;
        EXPECT_EQ(AbsorbDamage(shields, damage), rest);
        EXPECT_EQ(shields, after);
    }
}
