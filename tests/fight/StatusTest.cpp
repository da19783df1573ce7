/*
 * Follows the states that a fighter can be under: how they begin, join, hold it back and end. The
 * fixture gives each test a bench with one hero, and Grant passes a state through
 * SetCharacterStatus, while some tests set a remaining time directly. Frames then lets time pass,
 * sixty to the second, before the test looks at times, stats, health or what is shown.
 */
#include <gtest/gtest.h>

#include "combat/CharacterCore.h"
#include "core/GameTest.h"
#include "fight/FightBench.h"
#include "fight/Kinds.h"

namespace {

/// A hero and a monster too far apart to notice each other.
struct Statuses : GameTest {
    // These three have to stay in this order: the hero is made by the bench, and the statuses
    // belong to the hero.
    FightBench bench{1};
    CharacterCore& hero = bench.PutHero(Kind(2, "hero/2"), {0, -7.5f});
    CharacterStatusHandler& statuses = hero.CharacterStatusHandler;

    void Grant(CharacterStatus status, float seconds, float value = 0) {
        DirectDamageParameter parameter;
        parameter.CharacterStatus01 = status;
        parameter.CharacterStatus01_Time = seconds;
        parameter.CharacterStatus01_Value = value;
        statuses.SetCharacterStatus(parameter, 1);
    }
    void GiveSkill(SkillContentType kind, float damage) {
        auto skill = std::make_shared<Skill>();
        skill->SkillContent.SkillContentType = kind;
        skill->SkillContent.DirectDamageParameter.Damage = damage;
        hero.skills.push_back(skill);
    }
};

}  // namespace

TEST_F(Statuses, EachJoinsWhatIsThereInItsOwnWay) {
    Grant(CharacterStatus::SEAL, 5);
    Grant(CharacterStatus::SEAL, 3);
    EXPECT_EQ(statuses.Get(StatusTime::Seal), 5) << "the longer one holds";
    Grant(CharacterStatus::SELFHEALING, 2);
    Grant(CharacterStatus::SELFHEALING, 2);
    EXPECT_EQ(statuses.Get(StatusTime::SelfHealing), 4) << "these add up";
    Grant(CharacterStatus::SHIELD_A, 5, 80);
    Grant(CharacterStatus::SHIELD_A, 9, 30);
    EXPECT_EQ(statuses.Get(StatusValue::Shield_A), 80) << "value and time rise apart";
    EXPECT_EQ(statuses.Get(StatusTime::Shield_A), 9);
    Grant(CharacterStatus::SCORPIONVENOM, 1, 2.7f);
    // The fraction is dropped: 2.7 becomes 2.
    EXPECT_EQ(statuses.Get(StatusValue::ScorpionVenom), 2);
    Grant(CharacterStatus::CHARM, 0);
    // Invincibility can't be granted this way even with 5 seconds, so a test that needs it has to
    // set the time itself.
    Grant(CharacterStatus::INVINCIBLE, 5);
    EXPECT_EQ(statuses.Get(StatusTime::Charm) + statuses.Get(StatusTime::Invincible), 0);
}

TEST_F(Statuses, ABlessingLeavesTheStatsAsTheyWere) {
    const float attack = hero.baseAbility.Attack;
    // A value of 50 adds half to attack and defense for half a second; the 40 frames below last
    // 0.67 seconds.
    Grant(CharacterStatus::PHOENIX_BLESSING, 0.5f, 50);
    EXPECT_FLOAT_EQ(hero.baseAbility.Attack, attack * 1.5f);
    EXPECT_FLOAT_EQ(hero.baseAbility.Defense.Rate(), 1.5f);
    Frames(40);
    EXPECT_FLOAT_EQ(hero.baseAbility.Attack, attack);
    EXPECT_FLOAT_EQ(hero.baseAbility.Defense.Rate(), 1);
}

TEST_F(Statuses, TheirSignsEndWithTheirBearer) {
    Grant(CharacterStatus::SHIELD_A, 5, 80);
    const SceneObject* light = hero.Object().FindBelow("CharacterStatusShader/ShieldAObj");
    ASSERT_TRUE(light && light->IsShown());
    hero.baseAbility.SetHealthpoint(0);
    Frames(2);
    // The shield had 5 seconds and only two frames have passed, so it's the death that put out the
    // light.
    EXPECT_FALSE(light->IsShown());
}

TEST_F(Statuses, WhoIsFrozenStandsStillAndGoesOnAfterwards) {
    // Lets the hero start walking, so that standing still afterwards is a change.
    Frames(10);
    Grant(CharacterStatus::FROZEN, 0.5f);
    const Vec2 place = hero.Position();
    // 25 frames are 0.42 seconds, just short of the freeze's end.
    Frames(25);
    EXPECT_EQ(hero.Position(), place);
    EXPECT_FALSE(hero.Body.GetAnimatorObjectsEnabling());
    Frames(60);
    EXPECT_NE(hero.Position(), place);
}

TEST_F(Statuses, APauseThatEndsDuringStagnationDoesNotHoldForGood) {
    Grant(CharacterStatus::STAGNATION, 1);
    statuses.Set(StatusTime::Pause, 0.3f);
    // After 0.67 seconds the pause is over but the stagnation still holds; after 1.33 seconds both
    // are gone.
    Frames(40);
    EXPECT_FALSE(hero.Body.GetAnimatorObjectsEnabling());
    Frames(40);
    EXPECT_TRUE(hero.Body.GetAnimatorObjectsEnabling());
    EXPECT_GT(hero.baseAbility.MoveSpeed, 0);
}

TEST_F(Statuses, ARestrainedFighterStrikesAsSoonAsItIsFree) {
    CharacterCore& monster = bench.AddMonster(Kind(2, "monster/2"), {0, -6});
    Frames(120);
    monster.CharacterStatusHandler.Set(StatusTime::Restraint, 2);
    // Waits a second so that a blow already begun can land before the health is noted. With the 50
    // frames below that makes 1.83 of the 2 seconds; the 75 after them reach about a second into
    // freedom.
    Frames(60);
    const float before = hero.baseAbility.Healthpoint();
    Frames(50);
    EXPECT_EQ(hero.baseAbility.Healthpoint(), before);
    Frames(75);
    EXPECT_LT(hero.baseAbility.Healthpoint(), before);
}

TEST_F(Statuses, ToughnessShortensAFreezeOnce) {
    GiveSkill(SkillContentType::ToughnessBoost, 50);
    Grant(CharacterStatus::FROZEN, 2);
    // Toughness of 50 takes half of the 2 seconds when the freeze is granted. Half a second later
    // half a second is left, so it isn't shortened again on the way.
    EXPECT_FLOAT_EQ(statuses.Get(StatusTime::Frozen), 1);
    Frames(30);
    EXPECT_NEAR(statuses.Get(StatusTime::Frozen), 0.5f, 0.01f);
    // Halved to 0.3 seconds, which is less than the 0.5 still to go, so the longer one stays.
    Grant(CharacterStatus::FROZEN, 0.6f);
    EXPECT_NEAR(statuses.Get(StatusTime::Frozen), 0.5f, 0.01f) << "a weak one doesn't cut it short";
}

TEST_F(Statuses, MuchFreezingInALifeMakesTheNextOneShort) {
    HeldTime held{100, 0};
    for (int frame = 0; held.left > 0; frame++) {
        held.CountDown(0.01f);
        // 2000 steps of 0.01 are 20 seconds, so 100 have to run out far faster than the clock.
        ASSERT_LT(frame, 2000);
    }
    EXPECT_GT(held.suffered, 30);
    held.left = 5;
    held.CountDown(0.01f);
    // After so much suffering a single step of 0.01 uses up all 5 seconds.
    EXPECT_EQ(held.left, 0);
}

TEST_F(Statuses, PoisonTakesAHundredthEverySecond) {
    const float full = hero.baseAbility.MaxHealthpoint;
    Grant(CharacterStatus::POISONING, 2.5f);
    // Four seconds outlast the poison, which hurts at two full seconds out of 2.5 and so takes 2
    // percent.
    Frames(60 * 4);
    EXPECT_NEAR(hero.baseAbility.Healthpoint(), full * 0.98f, 0.01f);
    Grant(CharacterStatus::POISONING, 2.5f);
    statuses.Set(StatusTime::Invincible, 5);
    Frames(60 * 4);
    EXPECT_NEAR(hero.baseAbility.Healthpoint(), full * 0.98f, 0.01f) << "nothing can hurt it";
}

TEST_F(Statuses, ShieldsTakeDamageFirstAndRunOut) {
    const float full = hero.baseAbility.MaxHealthpoint;
    Grant(CharacterStatus::SHIELD_A, 0.2f, 50);
    Grant(CharacterStatus::SHIELD_B, 60, 20);
    hero.LoseHealth(30, nullptr);
    // Shield A pays first: 50 falls to 20, and with B's 20 that makes 40.
    EXPECT_EQ(statuses.ShieldTotal(), 40);
    Frames(20);
    // A has run out and B is still whole. Had B paid first, nothing would be left now.
    EXPECT_EQ(statuses.ShieldTotal(), 20);
    hero.LoseHealth(30, nullptr);
    // B takes 20 of the 30, and the other 10 come from the hero's health.
    EXPECT_EQ(hero.baseAbility.Healthpoint(), full - 10);
}
