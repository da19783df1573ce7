/*
 * Checks how a head-hunting raid grows more violent with time, on one monster and one hero. The
 * number of floors picks a schedule, and the seconds pick the step within it. A step changes the
 * fighters' values directly, so no battle needs to run.
 */
#include <gtest/gtest.h>

#include "combat/CharacterCore.h"
#include "core/GameTest.h"
#include "fight/FightBench.h"
#include "fight/Kinds.h"
#include "modes/RaidViolence.h"

struct RaidViolenceTest : GameTest {
    // Must stay above the two fighters: members are made in the order of their declaration, and
    // both come from the bench.
    FightBench bench{1};
    CharacterCore& monster = bench.AddMonster(Kind(2, "monster/2"), {0, -1});
    CharacterCore& hero = bench.PutHero(Kind(2, "hero/2"), {0, -7.5f});

    void Frame(int floors, float seconds) {
        // Some floor counts have no schedule, such as 4 in the cases below; the fighters then keep
        // their values.
        if (const auto* schedule = RaidViolence::HeadHunting(floors))
            RaidViolence::SetTimeOutAbility(*schedule, seconds, {&monster}, {&hero});
    }
};

TEST_F(RaidViolenceTest, StepsComeByFloorsAndTime) {
    struct Case {
        int floors;
        float seconds, attack, defence;
    };
    // A step begins after its second, not on it: with one floor 80 changes nothing and 80.1 does.
    // More floors delay the steps, so two floors at 119 are still calm.
    for (const auto& [floors, seconds, attack, defence] :
         {Case{1, 80, 1, 1}, Case{1, 80.1f, 1.5f, 0.6f}, Case{2, 119, 1, 1}, Case{2, 140, 1.5f, 0.6f},
          Case{2, 140.1f, 2.2f, 0.25f}, Case{3, 170.1f, 2.2f, 0.25f}, Case{3, 201, 4, 0}, Case{4, 999, 1, 1}}) {
        for (CharacterCore* each : {&monster, &hero}) {
            // Before the first step nothing is written, so the rates of the previous case would
            // otherwise show through.
            each->baseAbility.Attack.SetRate(1);
            each->baseAbility.Defense.SetRate(1);
        }
        Frame(floors, seconds);
        for (const CharacterCore* each : {&monster, &hero}) {
            EXPECT_EQ(each->baseAbility.Attack.Rate(), attack) << floors << " floors, " << seconds << " s";
            EXPECT_EQ(each->baseAbility.Defense.Rate(), defence) << floors << " floors, " << seconds << " s";
        }
    }
}

TEST_F(RaidViolenceTest, InTheEndNobodyHoldsBack) {
    hero.baseAbility.AttackAnimationSpeed.SetBasic(1);
    // Called repeatedly, as during play. The interval sinks below 0.05, while the animation speed
    // must end at 3 and not grow with each call.
    for (int frame = 0; frame < 5; ++frame) Frame(2, 150);
    EXPECT_LT(hero.baseAbility.AttackInterval, 0.05f);
    EXPECT_EQ(hero.baseAbility.AttackAnimationSpeed, 3);
    Frame(1, 131);
    EXPECT_EQ(hero.baseAbility.AttackInterval, 0);
    // The speed is set anew by every step, so it can also fall, here from 3 to 2.
    EXPECT_EQ(hero.baseAbility.AttackAnimationSpeed, 2);
    EXPECT_EQ(hero.baseAbility.RunSpeed.Rate(), 3);
    EXPECT_EQ(monster.baseAbility.RunSpeed.Rate(), 2);
    EXPECT_EQ(monster.baseAbility.AttackRange, 1.5f);

    monster.baseAbility.MoveSpeed.SetBasic(0);
    monster.baseAbility.RunSpeed.SetBasic(0);
    Frame(1, 131);
    // With both speeds at 0 the range grows from 1.5 to 8, so that a monster bound to its place
    // can still reach somebody.
    EXPECT_EQ(monster.baseAbility.AttackRange, 8) << "it can't walk";
}
