/*
 * Tests what springs a trap and what it does to heroes. Some tests let the bench run so that a
 * trap finds its victim by itself; others call TrapEffect directly through Strike(), which leaves
 * out the triggering. Heroes are made without speed or skills, so a change in their health or
 * place comes from the trap.
 */
#include <gtest/gtest.h>

#include "combat/BattleRoster.h"
#include "combat/CharacterCore.h"
#include "core/GameTest.h"
#include "fight/FightBench.h"
#include "fight/Kinds.h"
#include "modes/GameCoreSystem.h"
#include "platform/draw/Sprite.h"
#include "rooms/Room.h"
#include "rooms/traps/Trap.h"
#include "rooms/traps/TrapEffect.h"

namespace {

// The smallest roster a fight can have: it only names the mode, and its UsedTrapList records the
// traps that were used up.
struct Battle : BattleRoster {
    ::GameStageMode Mode() const override { return ::GameStageMode::StageMode; }
};

class TrapTest : public GameTest {
protected:
    FightBench bench{1};
    // Refers into the bench, which therefore has to be declared before it.
    Room& room = bench.Floor(0);
    Battle& battle = NewObject().Add<Battle>();

    CharacterCore& PutHero(Vec2 place) {
        BaseData kind = Kind(1, "hero/1");
        kind.MoveSpeed = kind.RunSpeed = 0;
        CharacterCore& hero = bench.PutHero(kind, place);
        hero.skills.clear();
        return hero;
    }

    static void GiveSkill(CharacterCore& hero, SkillContentType kind) {
        auto skill = std::make_shared<Skill>();
        skill->SkillContent.SkillContentType = kind;
        hero.skills.push_back(skill);
    }

    /// Until it works: some traps fail now and then.
    static void Strike(const Trap& trap, CharacterCore& hero) {
        // Stops at the first change of health, so damage is counted once. If all ten tries fail,
        // health is unchanged and the caller's comparison reports it.
        const float before = hero.baseAbility.Healthpoint();
        for (int i = 0; i < 10 && hero.baseAbility.Healthpoint() == before; i++) TrapEffect::Apply(trap, hero);
    }
};

}  // namespace

TEST_F(TrapTest, SpringsOnceOnTheFirstHeroOfAFight) {
    GameCoreSystem::Instance()->SetState(GameState::MainBattleMode_Edit);
    Trap& trap = Trap::Create(6, room, {0, -3});
    PutHero({0, -3});
    bench.Run(0.2f);
    EXPECT_FALSE(trap.Triggering) << "the monsters are still being placed";

    GameCoreSystem::Instance()->SetState(GameState::MainBattleMode_Battle);
    Trap& second = Trap::Create(6, room, {2, -6});
    // This hero stands right on the trap, so only the skill can keep it from springing.
    GiveSkill(PutHero({2, -6}), SkillContentType::TrapNullify);
    bench.Run(0.2f);
    EXPECT_FALSE(second.Triggering) << "some walk through traps";
    const CharacterCore& victim = PutHero({2, -6});
    bench.Run(0.5f);
    EXPECT_TRUE(second.Triggering);
    EXPECT_FLOAT_EQ(victim.baseAbility.Healthpoint(), victim.baseAbility.MaxHealthpoint * 0.8f);
    // The hero is hurt while the trap is still triggering. Only when that is over does the trap
    // enter the list and leave the room.
    EXPECT_TRUE(battle.UsedTrapList.empty());
    bench.Run(1);
    EXPECT_EQ(battle.UsedTrapList, std::vector{6});
    EXPECT_EQ(room.Traps.size(), 1u);
}

TEST_F(TrapTest, LiesBelowWhoeverStandsOnIt) {
    const auto* drawn = Trap::Create(7, room, {0, -3}).Object().GetBelow<Sprite>();
    EXPECT_LT(drawn->sortingLayer.Level(), SortingLayer("Default").Level());
}

TEST_F(TrapTest, EachKindHurtsInItsOwnWay) {
    const struct {
        int trap;
        float near, far;  // health left of a hero that stands beside the trap, and of one out of reach
    } cases[] = {{6, 0.8f, 1}, {7, 0.4f, 1}, {8, 0.6f, 1}, {12, 0.6f, 1}};
    for (const auto& [no, nearShare, farShare] : cases) {
        CharacterCore &near = PutHero({0, -3}), &far = PutHero({0, -6.5f});
        Strike(Trap::Create(no, room, {0, -3}), near);
        EXPECT_FLOAT_EQ(near.baseAbility.Healthpoint(), near.baseAbility.MaxHealthpoint * nearShare) << no;
        EXPECT_FLOAT_EQ(far.baseAbility.Healthpoint(), far.baseAbility.MaxHealthpoint * farShare) << no;
        // Both heroes go before the next case, or they would still be standing within reach of its
        // trap.
        near.Object().Destroy();
        far.Object().Destroy();
    }
}

TEST_F(TrapTest, ThrowsBackWhoFlanksTheFloor) {
    // Close to the right edge of the floor. Trap 7 reaches him 3.7 units sideways, though 3.5
    // units downwards are out of its reach. His own speed is 0, so the way from -3.4 to below -7
    // is the throw alone.
    CharacterCore& rider = PutHero({3.7f, -3.4f});
    Strike(Trap::Create(7, room, {0, -3.4f}), rider);
    bench.Run(0.7f);
    EXPECT_LT(rider.Position().y, -7);
}

TEST_F(TrapTest, HitsEveryoneNearButFewBosses) {
    CharacterCore &target = PutHero({0, -3}), &boss = PutHero({1, -3}), &immune = PutHero({-1, -3});
    boss.IsBoss = true;
    GiveSkill(immune, SkillContentType::TrapDestroy);
    room.LeftTreasure = std::make_shared<Treasure>();
    room.LeftTreasure->ID = 18;
    room.LeftTreasure->Level = 4;
    Strike(Trap::Create(8, room, {0, -3}), target);
    // Trap 8 alone takes 0.4 of the health; a quarter more makes 0.4 * 1.25 = 0.5.
    EXPECT_FLOAT_EQ(target.baseAbility.Healthpoint(), target.baseAbility.MaxHealthpoint * 0.5f)
        << "a treasure adds a quarter";
    // A boss takes a quarter of that: 0.5 / 4 = 0.125.
    EXPECT_FLOAT_EQ(boss.baseAbility.Healthpoint(), boss.baseAbility.MaxHealthpoint * 0.875f);
    EXPECT_FLOAT_EQ(immune.baseAbility.Healthpoint(), immune.baseAbility.MaxHealthpoint);
}

TEST_F(TrapTest, PoisonsAndPetrifies) {
    CharacterCore& hero = PutHero({0, -3});
    const Trap &poison = Trap::Create(4, room, {0, -3}), &stone = Trap::Create(5, room, {0, -3});
    // Ten tries allow for traps that fail. The exact times below have to come out however many
    // tries take hold, so they must not add up.
    for (int i = 0; i < 10; i++) {
        TrapEffect::Apply(poison, hero);
        TrapEffect::Apply(stone, hero);
    }
    EXPECT_FLOAT_EQ(hero.CharacterStatusHandler.Get(StatusTime::Poisoning), 15);
    EXPECT_FLOAT_EQ(hero.CharacterStatusHandler.Get(StatusTime::Petrified), 5);
}
