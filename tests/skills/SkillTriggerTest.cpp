/*
 * Checks when a skill's trigger leads to a cast: after attacks, after a time, or on a loss of
 * health. The tests give the bench's monster a skill, then raise attacks, let time run or change
 * its health, and count the casts. A skill without a casting action takes effect at once; one with
 * it first plays a clip, or waits for the next attack, and can be interrupted until the clip
 * reaches its middle. The game state decides whether triggers run at all and how long the first
 * wait is.
 */
#include <gtest/gtest.h>

#include <vector>

#include "combat/AnimatorAttackEventReciever.h"
#include "modes/GameCoreSystem.h"
#include "skills/SkillBench.h"

namespace {

using enum SkillTriggerCondition;

struct SkillTriggers : SkillBench {
    /// Each cast adds 1 to a sum that it keeps, and does nothing else.
    SkillTriggerEventHandler& GiveCounter(std::string_view trigger) {
        auto skill = Make(SkillContentType::PersonalityFieryPassion, {.boost = "0,0,0,0,1"});
        // The trigger is replaced before the skill is given to the monster, so its handler begins
        // with the right one.
        skill->SkillTrigger = SkillTrigger(trigger);
        return Give(monster, skill);
    }
    // The handler's sum serves as the count, because a cast adds exactly 1 to it.
    static int Casts(const SkillTriggerEventHandler& counter) {
        return static_cast<int>(counter.PersonalityFieryPassionValue);
    }
    void SetState(GameState state) { GameCoreSystem::Instance()->SetState(state); }
    // Raises the event of a finished attack directly, without playing a strike.
    void Attack() { monster.Object().GetBelow<AnimatorAttackEventReciever>()->AttackedEvent.Raise({}); }
};

}  // namespace

TEST_F(SkillTriggers, CountAttacks) {
    // The state is set before the counter is given, because it decides how far the count has got
    // at the start. Each call gives a new counter and reads only that one.
    const auto castsAfterEachAttack = [&](GameState state) {
        SetState(state);
        const SkillTriggerEventHandler& counter = GiveCounter("2,0,0,4");
        std::vector<int> casts;
        for (int attack = 0; attack < 9; attack++) {
            Attack();
            casts.push_back(Casts(counter));
        }
        return casts;
    };
    // With an interval of 4, the main battle casts on attacks 1, 5 and 9, the idle battle on 2 and
    // 6.
    EXPECT_EQ(castsAfterEachAttack(GameState::MainBattleMode_Battle), (std::vector{1, 1, 1, 1, 2, 2, 2, 2, 3}));
    EXPECT_EQ(castsAfterEachAttack(GameState::IdleMode_Battle), (std::vector{0, 1, 1, 1, 1, 2, 2, 2, 2}));
}

TEST_F(SkillTriggers, WaitForTheirTime) {
    struct Case {
        GameState state;
        const char* trigger;
        float seconds;
    };
    // A long interval has a shortened first wait: in the main battle 40 s becomes 1 s and 20 s
    // becomes 3 s, in the idle battle 40 s becomes 10 s. Short ones, such as 2 s and 8 s, are
    // waited out in full.
    for (const auto& [state, trigger, seconds] :
         {Case{GameState::MainBattleMode_Battle, "1,0,40,0", 1}, Case{GameState::MainBattleMode_Battle, "1,0,20,0", 3},
          Case{GameState::MainBattleMode_Battle, "1,0,2,0", 2}, Case{GameState::IdleMode_Battle, "1,0,40,0", 10},
          Case{GameState::IdleMode_Battle, "1,0,8,0", 8}}) {
        SetState(state);
        const SkillTriggerEventHandler& counter = GiveCounter(trigger);
        // Looking 0.1 s before and 0.1 s after the expected moment shows a cast that comes too
        // early as well as one that comes too late.
        bench.Run(seconds - 0.1f);
        EXPECT_EQ(Casts(counter), 0) << trigger << " in " << seconds;
        bench.Run(0.2f);
        EXPECT_EQ(Casts(counter), 1) << trigger << " in " << seconds;
    }
}

TEST_F(SkillTriggers, StandStillBeforeTheBattleAndInThePlayersHand) {
    const SkillTriggerEventHandler& counter = GiveCounter("1,0,1,0");
    SetState(GameState::MainBattleMode_Edit);
    // Neither these 2 s of editing nor the 2 s in the hand may count towards the trigger's 1 s. If
    // they did, a cast would show before the monster is let go.
    bench.Run(2);
    SetState(GameState::MainBattleMode_Battle);
    monster.SetFingerChoosing(true);
    bench.Run(2);
    monster.SetFingerChoosing(false);
    EXPECT_EQ(Casts(counter), 0);
    bench.Run(1.1f);
    EXPECT_EQ(Casts(counter), 1);
}

TEST_F(SkillTriggers, HearOfWoundsBelowTheirThreshold) {
    const SkillTriggerEventHandler& counter = GiveCounter("0,50,0,0");
    const float full = monster.baseAbility.MaxHealthpoint;
    // Exactly half is not yet below a threshold of 50. After that each new loss below it casts
    // again, at once and without a frame in between.
    monster.baseAbility.SetHealthpoint(full / 2);
    EXPECT_EQ(Casts(counter), 0);
    monster.baseAbility.SetHealthpoint(full * 0.499f);
    monster.baseAbility.SetHealthpoint(full * 0.4f);
    EXPECT_EQ(Casts(counter), 2);
}

TEST_F(SkillTriggers, DontFireThemselves) {
    auto will = Make(SkillContentType::IndomitableWill, {.boost = "4,30"});  // sets its caster's health to 1
    will->SkillTrigger = SkillTrigger("0,50,0,0");
    Give(monster, will);
    // The cast itself lowers the health to 1, which is below the threshold again. It must not set
    // off another cast, so the attack grows by 30% just once, to 1.3.
    monster.baseAbility.SetHealthpoint(100);
    EXPECT_EQ(monster.baseAbility.Healthpoint(), 1);
    EXPECT_FLOAT_EQ(monster.baseAbility.Attack.Rate(), 1.3f);
}

TEST_F(SkillTriggers, WaitUntilThereIsSomebodyToUseThemOn) {
    auto delusion = Make(SkillContentType::PersonalityHeroicDelusion, {.damage = "0,0,0,0,0,1.5"});
    delusion->SkillTrigger = SkillTrigger("1,0,1,0");
    delusion->CastOnceOnly = true;
    Give(monster, delusion);
    // The time is up after 1 s, but this skill needs a health of 90% or less. It stays ready, and
    // its only cast is not used up.
    bench.Run(3);  // it feels too well to need it
    EXPECT_EQ(monster.CharacterStatusHandler.Get(StatusTime::Invincible), 0);
    // Being hidden and shown again must not cost the skill its turn.
    monster.Object().SetShown(false);  // the player leaves its dungeon for a while
    monster.Object().SetShown(true);
    monster.baseAbility.SetHealthpoint(monster.baseAbility.MaxHealthpoint * 0.9f);
    bench.Run(1);
    EXPECT_GT(monster.CharacterStatusHandler.Get(StatusTime::Invincible), 0);
    // Repeated each second, 1.5 s of invincibility would never run out, so 0 at the end proves
    // that there was no second cast.
    bench.Run(5);
    EXPECT_EQ(monster.CharacterStatusHandler.Get(StatusTime::Invincible), 0) << "once is once";
}

TEST_F(SkillTriggers, AreLostToASealedCaster) {
    const SkillTriggerEventHandler& counter = GiveCounter("1,0,1,0");
    // The seal holds the cast back but doesn't stop the clock. If the 1 s began anew after the
    // seal, the cast would come at about 3 s, not by 2.1 s.
    monster.CharacterStatusHandler.Set(StatusTime::Seal, 2);
    bench.Run(1.9f);
    EXPECT_EQ(Casts(counter), 0);
    bench.Run(0.2f);
    EXPECT_EQ(Casts(counter), 1) << "it has been ready all the time";
}

TEST_F(SkillTriggers, CastInTheMiddleOfTheirClip) {
    SkillTriggerEventHandler& counter = GiveCounter("1,0,1,0");
    counter.Skill->NeedCastingAction = true;
    // The clip has begun by now, but the skill takes effect only on the way through it. The
    // monster keeps the waiting handler until then, and lets go of it afterwards.
    bench.Run(1.1f);
    EXPECT_TRUE(monster.Body.IsAnimatorObjectPlayingSpecificAnimation("Skill"));
    EXPECT_EQ(Casts(counter), 0);
    bench.Run(1);
    EXPECT_EQ(Casts(counter), 1);
    EXPECT_FALSE(monster.NextTimeAnimatorActionSkillTriggerEventHandler);
}

TEST_F(SkillTriggers, MayFireAgainWhenTheClipIsBrokenOff) {
    auto once = Make(SkillContentType::AutoHeal, {.damage = "10"});
    once->SkillTrigger.SkillTriggerCondition = SkillTriggerCondition::HpBelow;
    once->SkillTrigger.HealthPointThreshold = 50;
    once->NeedCastingAction = once->CastOnceOnly = true;
    Give(monster, once);
    // 5000 points are below half of the maximum here, so the trigger fires.
    monster.baseAbility.SetHealthpoint(5000);
    bench.Run(0.1f);
    // A skill that is cast once is locked as soon as its clip begins, before it has healed
    // anything. Hiding the monster breaks the clip off, and the lock has to be undone or the skill
    // would be lost.
    EXPECT_FALSE(once->CanCastSpell);
    monster.Object().SetShown(false);  // the player leaves its dungeon
    monster.Object().SetShown(true);
    EXPECT_TRUE(once->CanCastSpell);
}

TEST_F(SkillTriggers, AreNotCastOnceTheBattleIsOver) {
    SkillTriggerEventHandler& counter = GiveCounter("1,0,1,0");
    counter.Skill->NeedCastingAction = true;
    bench.Run(1.1f);
    // The clip is already playing when the battle ends, and it must not bring a cast any more.
    // Back in battle, one second is enough for exactly one.
    SetState(GameState::IdleMode_Edit);  // the player shuts the gate
    bench.Run(2);
    EXPECT_EQ(Casts(counter), 0);
    SetState(GameState::IdleMode_Battle);
    bench.Run(1);
    EXPECT_EQ(Casts(counter), 1);
}

TEST_F(SkillTriggers, TakeThePlaceOfTheNextAttack) {
    SkillTriggerEventHandler& counter = GiveCounter("2,0,0,3");
    counter.Skill->NeedCastingAction = true;
    // This attack completes the count, but a skill with a casting action doesn't start at once: it
    // is noted for the next attack, which then plays the skill instead of a strike.
    Attack();
    EXPECT_TRUE(monster.CastSkillOnNextAttack);
    monster.AttackHandler.AttackEvent();
    bench.Run(1.5f);
    EXPECT_EQ(Casts(counter), 1);
    EXPECT_FALSE(monster.CastSkillOnNextAttack);
}

TEST_F(SkillTriggers, AreCastOnceWhenTheirTimeIsUpDuringAStrike) {
    SkillTriggerEventHandler& counter = GiveCounter("1,0,6,0");
    counter.Skill->NeedCastingAction = true;
    bench.Run(2.9f);
    // The strike begins shortly before the skill's time is up. The skill must neither be lost to
    // the strike nor be cast both during and after it.
    monster.Body.SetTrigger("attack");
    bench.Run(4);
    EXPECT_EQ(Casts(counter), 1);
}

TEST_F(SkillTriggers, LeaveOthersTheirNextAttack) {
    GiveCounter("2,0,0,3").Skill->NeedCastingAction = true;
    Attack();
    // This skill casts directly and has no claim to the next attack, so it must leave the mark
    // that the first skill set.
    GiveCounter("1,0,9,0").CastSkill();
    EXPECT_TRUE(monster.CastSkillOnNextAttack);
}
