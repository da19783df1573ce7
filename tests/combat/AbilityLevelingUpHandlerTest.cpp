/*
 * Checks what levels and talents add to a fighter's abilities, with small tables and sums just
 * around the thresholds.
 */
#include <gtest/gtest.h>

#include "combat/AbilityLevelingUpHandler.h"

using namespace AbilityLevelingUpHandler;
using enum AbilityType;

TEST(AbilityLevelingUpHandler, ALevelBringsTheSumOfAllStepsToIt) {
    const std::vector<MonsterLevelingUpData> table = {
        {{0, 1, 2, 1, 5}}, {{1, 2, 3, 2, 5}}, {{2, 3, 4, 4, 6}}, {{3, 99, 100, 8, 84}}};
    // The steps up to level 4 bring 5, 5 and 6 for attack, which makes 0.16. Level 150 lies past
    // the table and gets the sum of its four steps, 100, as 1.
    EXPECT_FLOAT_EQ(GetLevelingUpAbility(Attack, 4, table), 0.16f);
    EXPECT_FLOAT_EQ(GetLevelingUpAbility(HealthPoint, 3, table), 0.03f);
    EXPECT_FLOAT_EQ(GetLevelingUpAbility(Attack, 150, table), 1);
    EXPECT_EQ(GetLevelingUpAbility(Attack, 0, table), 0);
    EXPECT_EQ(GetLevelingUpAbility(CriticalRate, 4, table), 0);
}

TEST(AbilityLevelingUpHandler, TalentsGiveTheirLevelAndMoreFromCertainSums) {
    struct Case {
        AbilityType ability;
        Talents talents;
        float gain;
    };
    // An attack of 109 gives a tenth of itself, 10.9; at 110 the sum adds 0.8 to the 11.
    // AttackSpeed has no points of its own here and gains from the sum alone, from 10 on.
    for (const auto& [ability, talents, gain] : {
             Case{Attack, {.Attack = 109}, 10.9f},
             Case{Attack, {.Attack = 110}, 11.8f},
             Case{Defense, {.Attack = 128, .Defence = 2}, 1.8f},
             Case{HealthPoint, {.HealthPoint = 140}, 20.6f},
             Case{AttackSpeed, {.Evasion = 9}, 0},
             Case{AttackSpeed, {.Evasion = 10}, 0.2f},
             Case{CriticalDamage, {.CriticalDamage = 70}, 2.5f},
         })
        EXPECT_FLOAT_EQ(GetTalentAbility(ability, talents), gain) << int(ability) << " at " << talents.Sum();
}
