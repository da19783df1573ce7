// Whose fighter it is: what the player owns strengthens his own side only, at home and in another ruler's dungeon.

#include <gtest/gtest.h>

#include "combat/BattleRoster.h"
#include "combat/CharacterCore.h"
#include "core/DataStorageHandler.h"
#include "core/GameTest.h"
#include "fight/FightBench.h"
#include "fight/Kinds.h"
#include "flow/PlayState.h"
#include "platform/object/SceneObject.h"
#include "platform/object/Scenes.h"
#include "protocol/ItemNumbers.h"
#include "rooms/Room.h"
#include "skills/SpawnMonster.h"

using namespace DataStorageHandler;

namespace {

struct Owners : GameTest {
    // Answers with the same mode whatever the play state is, so a difference between two states
    // can't come from here.
    struct Roster : BattleRoster {
        ::GameStageMode Mode() const override { return ::GameStageMode::AttackOtherDruvanMode; }
    };

    static Treasure Level(int treasure, int level) {
        // A treasure's text is its number, a 1 and its level, with the number shifted by
        // kTreasures.
        return Treasure(fmt::format("{},1,{}", treasure + ItemNumbers::kTreasures, level));
    }
    /// Health and attack, and what is left after a spell.
    static std::string Strength(CharacterCore& fighter) {
        const BaseAbility& stats = fighter.baseAbility;
        // Written down before the spell. The stats are a reference, so the health read at the end
        // is what the spell has left.
        const std::string text = fmt::format("{} {} {}", stats.MaxHealthpoint, static_cast<float>(stats.Attack),
                                             static_cast<float>(stats.AttackInterval));
        DirectDamageParameter spell;
        spell.TrueDamage = 100;
        fighter.SetDirectDamage(spell, 20, nullptr, true);
        return fmt::format("{} {}", text, stats.Healthpoint());
    }
};

}  // namespace

TEST_F(Owners, TalentsAndTreasuresServeThePlayersSideOnly) {
    const auto strengths = [](GameState state) {
        FightBench bench(1);
        // Replaces the state that the bench has set, before any fighter is made and takes its
        // stats from it.
        PlayState::Instance()->SetState(state);
        const std::string monster = Strength(bench.AddMonster(Kind(2, "monster/2"), {0, -2}));
        return std::pair(monster, Strength(bench.PutHero(Kind(2, "hero/2"), {0, -5})));
    };
    // Both measured before the player owns anything, to compare with afterwards.
    const auto atHome = strengths(GameState::MainBattleMode_Battle), abroad = strengths(GameState::PvP_Battle);
    // The talent and both treasures are raised together and the treasures equipped, so the test
    // shows whether they count, not how much each one gives.
    SetTalentHealthPointLevel(20);
    SetTreasureDynamicInfo(Level(1, 9));
    SetTreasureDynamicInfo(Level(9, 9));
    SetEquipTreasure("1,9,0,0,0,0");
    // The first of the pair is the monster, which is the player's own at home.
    EXPECT_NE(strengths(GameState::MainBattleMode_Battle).first, atHome.first);
    // Abroad neither the monster nor the hero may change by a single digit.
    EXPECT_EQ(strengths(GameState::PvP_Battle), abroad);
}

TEST_F(Owners, AnotherRulersTreasuresServeHisMonstersAtHisLevel) {
    // The player's own level 9 is a decoy: the room is given the same two treasures at levels 0
    // and 4 below, and those have to count.
    SetTreasureDynamicInfo(Level(27, 9));
    SetTreasureDynamicInfo(Level(8, 9));
    FightBench bench(1);
    PlayState::Instance()->SetState(GameState::PvP_Battle);
    Room& room = bench.Floor(0);
    // A plain number taken before the room has treasures, so it stays the measure for the second
    // monster.
    const float health = bench.AddMonster(Kind(2, "monster/2"), {0, -2}).baseAbility.MaxHealthpoint;
    // The room gets its two places by hand before the treasures are loaded into it.
    room.LeftTreasureTransform = &room.Object().AddChild("Left");
    room.RightTreasureTransform = &room.Object().AddChild("Right");
    room.LoadEquipTreasureInfo(Level(27, 0), Level(8, 4));
    const BaseAbility& monster = bench.AddMonster(Kind(2, "monster/2"), {0, -2}).baseAbility;
    EXPECT_FLOAT_EQ(monster.MaxHealthpoint, health * 2);
    EXPECT_FLOAT_EQ(monster.Defense.Rate(), 0.9f);
    // The hero stands in the same room, but its defense stays at the rate of 1.
    EXPECT_FLOAT_EQ(bench.PutHero(Kind(2, "hero/2"), {0, -5}).baseAbility.Defense.Rate(), 1);
}

TEST_F(Owners, WhomADefenderCallsDoesNotCount) {
    // The two rounds differ in the state alone: abroad the roster stays empty, at home it holds
    // one.
    for (const auto& [state, counted] :
         {std::pair(GameState::PvP_Battle, 0u), {GameState::MainBattleMode_Battle, 1u}}) {
        FightBench bench(1);
        PlayState::Instance()->SetState(state);
        const auto& roster = Scenes::Root().AddChild("Roster").Add<Roster>();
        CharacterCore& caller = bench.AddMonster(Kind(2, "monster/2"), {0, -2});
        SpawnMonster(caller, caller.baseAbility.baseData, caller.MonsterItem, {1, -2});
        // Checked before the scene is emptied, because the roster is part of it.
        EXPECT_EQ(roster.Monsters.size(), counted);
        Scenes::Root().DestroyChildren();
    }
}
