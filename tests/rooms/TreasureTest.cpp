/*
 * Tests the treasures equipped on floor 0, in two groups. Some change stats or skill values by
 * calculation: stats are settled when a character comes to the floor, so Equip() has to run before
 * it is added, while skill values are looked up when asked for. The others act by themselves at
 * intervals; for these PutIntoSlots() gives the bench's room its treasures, and the test lets time
 * pass and watches the characters.
 */
#include <gtest/gtest.h>

#include "combat/CharacterCore.h"
#include "core/DataStorageHandler.h"
#include "core/GameTest.h"
#include "fight/FightBench.h"
#include "fight/GameKinds.h"
#include "fight/Kinds.h"
#include "rooms/Room.h"
#include "rooms/TreasureEffectCalcHandler.h"

using namespace DataStorageHandler;

namespace {

class TreasureTest : public GameTest {
protected:
    /// On floor 0, with levels counted from 0.
    void Equip(int left, int leftLevel, int right = 0, int rightLevel = 0) {
        // The first two numbers are the left and right treasure of floor 0. Levels are stored
        // apart from the slots, and ID 0 means an empty slot that has no level to store.
        SetEquipTreasure(fmt::format("{},{},0,0,0,0", left, right));
        for (const auto& [id, level] : {std::pair(left, leftLevel), std::pair(right, rightLevel)}) {
            Treasure treasure;
            treasure.ID = id;
            treasure.Level = level;
            if (id > 0) SetTreasureDynamicInfo(treasure);
        }
    }

    /// The bench has no slots of its own.
    static void PutIntoSlots(Room& room) {
        room.LeftTreasureTransform = &room.Object().AddChild("Left");
        room.RightTreasureTransform = &room.Object().AddChild("Right");
        room.LeftTreasureTransform->SetPosition({-3, -1});
        // Reads what Equip() stored and needs both slot transforms, so it comes last.
        room.LoadEquipTreasureInfo(GetRoomTreasure(0, true), GetRoomTreasure(0, false));
    }
};

}  // namespace

TEST_F(TreasureTest, ChangesTheStatsOfWhoComesToItsFloor) {
    FightBench bench(1);
    BaseData melee = Kind(2, "monster/2");
    melee.CharacterType = CharacterType::MELEE;
    melee.Rarity = 2;
    // Measured before anything is equipped, as the base for the health shares below.
    const float health = bench.AddMonster(melee, {0, -2}).baseAbility.MaxHealthpoint;
    // The rates are factors on the plain stats: treasure 5 at level 4 makes the attack 1.4 times
    // as strong. Treasures 12 and 16 change nothing for this melee monster of rarity 2, even at
    // level 9.
    const struct {
        int treasure, level;
        float health, attackRate, dodgeRate;
    } cases[] = {{4, 0, 1.1f, 1, 1},          {5, 4, 1, 1.4f, 1},     {12, 9, 1, 1, 1},
                 {13, 1, 1.5f, 1, 1},         {14, 1, 0.9f, 1.4f, 1}, {16, 9, 1, 1, 1},
                 {32, 0, 1.05f, 1.05f, 1.05f}};
    for (const auto& [treasure, level, healthShare, attackRate, dodgeRate] : cases) {
        Equip(treasure, level);
        const BaseAbility& stats = bench.AddMonster(melee, {0, -2}).baseAbility;
        EXPECT_FLOAT_EQ(stats.MaxHealthpoint, health * healthShare) << treasure;
        EXPECT_FLOAT_EQ(stats.Healthpoint(), stats.MaxHealthpoint) << treasure;
        EXPECT_FLOAT_EQ(stats.Attack.Rate(), attackRate) << treasure;
        EXPECT_FLOAT_EQ(stats.Dodge.Rate(), dodgeRate) << treasure;
    }
    Equip(27, 0, 27, 0);
    EXPECT_FLOAT_EQ(bench.AddHero(Kind(1, "hero/1")).baseAbility.Defense.Rate(), 0.8f) << "heroes too, and twice";
    for (const int forMonsters : {3, 5, 32}) {
        Equip(forMonsters, 9);
        const BaseAbility& stats = bench.AddHero(Kind(1, "hero/1")).baseAbility;
        // Checks two stats at once: the attack rate has to stay 1 and the critical damage that of
        // the kind.
        EXPECT_FLOAT_EQ(stats.Attack.Rate() + stats.CriticalDamage, 1 + Kind(1, "hero/1").CriticalDamage)
            << forMonsters;
    }
}

TEST_F(TreasureTest, ChangesWhatSkillsDo) {
    FightBench bench(1, 5, 2);
    const CharacterCore& above = bench.AddMonster(Kind(2, "monster/2"), {0, -2}, 1, 0);
    const CharacterCore& below = bench.AddMonster(Kind(2, "monster/2"), {0, -20}, 1, 1);
    // Equipped after the monsters have come, and it still counts. The monster on floor 1 gets
    // nothing from the treasures of floor 0.
    Equip(1, 3, 2, 0);
    EXPECT_FLOAT_EQ(TreasureEffectCalcHandler::GetTreasureSkillDamageEffect(above), -0.15f);
    EXPECT_FLOAT_EQ(TreasureEffectCalcHandler::GetTreasureSkillDamageEffect(below), 0);
    EXPECT_FLOAT_EQ(TreasureEffectCalcHandler::TypeTriangleShare(above), 1);
    Equip(31, 9);
    EXPECT_FLOAT_EQ(TreasureEffectCalcHandler::TypeTriangleShare(above), 0);
}

TEST_F(TreasureTest, AFireBallWaitsForTheFirstHero) {
    const GameKinds kinds;
    Equip(21, 0);
    FightBench bench(1);
    PutIntoSlots(bench.Floor(0));
    // Longer than the treasure's interval of thirteen seconds, with nobody there to hit. The ball
    // has to be kept ready instead of being spent.
    bench.Run(20);
    BaseData tough = Kind(1, "hero/1");
    // Enough health to live through both balls, and no speed, so the hero stays in place.
    tough.HealthPoint = 1e6f;
    tough.MoveSpeed = tough.RunSpeed = 0;
    const CharacterCore& hero = bench.PutHero(tough, {0, -4});
    bench.Run(2);
    const float afterFirst = hero.baseAbility.Healthpoint();
    EXPECT_LT(afterFirst, hero.baseAbility.MaxHealthpoint) << "thirteen seconds had long passed";
    // The first ball fell within 2 seconds of the hero's arrival, so the next is due after 13 to
    // 15. At 12 seconds there is none yet; at 16 it has hit.
    bench.Run(10);
    EXPECT_FLOAT_EQ(hero.baseAbility.Healthpoint(), afterFirst);
    bench.Run(4);
    EXPECT_LT(hero.baseAbility.Healthpoint(), afterFirst);
}

TEST_F(TreasureTest, PoisonGreetsEveryHeroFromBothSlots) {
    const GameKinds kinds;
    Equip(28, 2, 28, 2);
    FightBench bench(1);
    PutIntoSlots(bench.Floor(0));
    CharacterCore& hero = bench.AddHero(Kind(1, "hero/1"));
    bench.Run(1);
    EXPECT_EQ(hero.CharacterStatusHandler.Get(StatusTime::Poisoning), 0) << "still on its way in";
    // Poisoning runs down once it has begun, so the highest of the samples is compared. Sampling
    // every 0.1 seconds may miss the start, hence the tolerance.
    float longest = 0;
    for (int i = 0; i < 80; i++) {
        bench.Run(0.1f);
        longest = std::max(longest, hero.CharacterStatusHandler.Get(StatusTime::Poisoning));
    }
    EXPECT_NEAR(longest, 5, 0.2f);
}

TEST_F(TreasureTest, MonstersAreShieldedAndSharpened) {
    const GameKinds kinds;
    Equip(26, 9, 22, 5);
    FightBench bench(1);
    PutIntoSlots(bench.Floor(0));
    CharacterCore& monster = bench.AddMonster(Kind(2, "monster/2"), {0, -2});
    // The shield is there after 4.1 seconds, the sharpening only at the check after 8.2. By 16.3
    // seconds a second one has raised it from 3 to 6, so the charges add up.
    bench.Run(4.1f);
    EXPECT_EQ(monster.CharacterStatusHandler.Get(StatusValue::Shield_C), 200);
    EXPECT_EQ(monster.CharacterStatusHandler.Get(StatusValue::AbsoluteCritical), 0) << "each counts for itself";
    bench.Run(4.1f);
    EXPECT_EQ(monster.CharacterStatusHandler.Get(StatusValue::AbsoluteCritical), 3);
    bench.Run(8.1f);
    EXPECT_EQ(monster.CharacterStatusHandler.Get(StatusValue::AbsoluteCritical), 6);
}
