/*
 * Asks IsSkillTargetAvailable whether a monster has a reason to cast a given kind of skill. The
 * bench supplies the monster and two opponents, near and far; the tests then move them, wound them
 * or turn them to other targets and ask again. Changes stay in force until the end of a test, so
 * the order of the checks within it matters.
 */
#include <gtest/gtest.h>

#include "skills/SkillBench.h"
#include "skills/SkillTargets.h"

namespace {

using enum SkillContentType;

struct SkillTargetChecks : SkillBench {
    bool Finds(SkillContentType kind, std::string_view damage = "0") const {
        return IsSkillTargetAvailable(monster, *Make(kind, {.damage = damage}));
    }
    static void SetHealth(CharacterCore& fighter, float share) {
        fighter.baseAbility.SetHealthpoint(fighter.baseAbility.MaxHealthpoint * share);
    }
};

}  // namespace

TEST_F(SkillTargetChecks, CountOpponents) {
    EXPECT_TRUE(Finds(InvisibleBarrier));
    EXPECT_TRUE(Finds(DemonAttack));
    // From here on only far counts. InvisibleBarrier needs two opponents, while Taunt and
    // RushAttack are content with one.
    near.SetPosition({0, -30});
    EXPECT_FALSE(Finds(InvisibleBarrier)) << "one is too few";
    EXPECT_TRUE(Finds(Taunt));
    EXPECT_FALSE(Finds(DemonAttack)) << "the other one is out of reach";
    EXPECT_TRUE(Finds(RushAttack));
    // Level with the caster is not below it, and near, at a height of -30, doesn't count for
    // RushAttack either.
    far.SetPosition({3, monster.Position().y});
    EXPECT_FALSE(Finds(RushAttack)) << "nobody is below";
}

TEST_F(SkillTargetChecks, LookAtHealth) {
    struct Case {
        SkillContentType kind;
        float enough;
        float notEnough;
    };
    // The limits differ in kind: SelfFreeze needs less than 80% and UnstablePlasma more than 20%,
    // so the limit itself fails, but PersonalityHeroicDelusion still accepts exactly 90%.
    for (const auto& [kind, enough, notEnough] : {Case{SelfFreeze, 0.799f, 0.8f}, Case{UnstablePlasma, 0.201f, 0.2f},
                                                  Case{PersonalityHeroicDelusion, 0.9f, 0.901f}}) {
        SetHealth(monster, enough);
        EXPECT_TRUE(Finds(kind)) << enough;
        SetHealth(monster, notEnough);
        EXPECT_FALSE(Finds(kind)) << notEnough;
    }
    // Here the opponent's health decides, not the caster's. The skill's first damage number is the
    // limit in percent: with 30, a share of 0.3 is still enough and 0.31 is not.
    SetHealth(near, 0.3f);
    EXPECT_TRUE(Finds(JacksonDeathAttack, "30"));
    SetHealth(near, 0.31f);
    EXPECT_FALSE(Finds(JacksonDeathAttack, "30"));
}

TEST_F(SkillTargetChecks, ShieldsAreForThoseWhoAreAttacked) {
    EXPECT_TRUE(Finds(ForceShield));
    CharacterCore& friendly = bench.AddMonster(Statue(9, "monster/9"), {1.5f, -3});
    // Both opponents have to turn away: the shield is refused when neither of them aims at the
    // caster.
    near.TargetCharacterCore = far.TargetCharacterCore = &friendly;
    EXPECT_FALSE(Finds(ForceShield));
}

TEST_F(SkillTargetChecks, NobodyCastsInThePlayersHand) {
    EXPECT_TRUE(Finds(Fireball));
    monster.SetFingerChoosing(true);
    EXPECT_FALSE(Finds(Fireball));
}
