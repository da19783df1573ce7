/*
 * Lets fights play out on a FightBench and checks what comes of them: who is left, which room a
 * hero reaches, how fighters stand and turn, and whether a blow lands. Kinds get extreme numbers
 * where one behaviour is to decide the outcome, such as a million health for somebody who must not
 * fall or no attack for somebody who must not hurt. Some tests run several fights in a row; where
 * they empty the scene and run a frame of no length in between, nobody from the last fight meddles
 * in the next.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <map>
#include <ranges>
#include <tuple>
#include <utility>
#include <vector>

#include "core/BaseDataLoadingHandler.h"
#include "fight/Fight.h"
#include "fight/GameKinds.h"
#include "platform/object/Time.h"
#include "protocol/Floors.h"
#include "rooms/PlaceOnSquare.h"
#include "rooms/Room.h"

TEST_F(Fight, AMonsterAndAHeroFindEachOtherAndFightToTheDeath) {
    FightBench bench(1);
    bench.AddMonster(kBeast, {0, -3});
    bench.AddHero(kSoldier);
    bench.RunToTheEnd(60);
    // A sum of 2 means that they didn't finish within the minute, and 0 that neither was left.
    EXPECT_EQ(bench.CountAlive(true) + bench.CountAlive(false), 1) << fmt::format("{}", fmt::join(bench.Log(), "\n"));
}

TEST_F(Fight, TheSameSeedGivesTheSameFight) {
    const auto fight = [](std::uint32_t seed) {
        FightBench bench(seed);
        for (int i = 0; i < 4; i++) {
            // The four stand at -3, -1, 1 and 3.
            bench.AddMonster(kBeast, {static_cast<float>(i * 2 - 3), -3});
            bench.AddHero(kSoldier);
        }
        bench.Run(30);
        Scenes::Root().DestroyChildren();
        Engine::Frame(0);
        // The lambda returns by value, so the log is copied before the bench is gone.
        return bench.Log();
    };
    const auto first = fight(7);
    EXPECT_EQ(first, fight(7));
    // Without this, a log that ignored the seed would pass as well.
    EXPECT_NE(first, fight(8));
}

TEST_F(Fight, PausesAndHasteLeaveNobodyStuck) {
    FightBench bench(3);
    for (int i = 0; i < 3; i++) {
        bench.AddMonster(kBeast, {static_cast<float>(i * 2 - 2), -3});
        bench.AddHero(kSoldier);
    }
    // Of the 600 turns 200 stand still and 400 run at 1.8, ten frames each, which makes at most
    // 400 * 10 / 60 * 1.8 = 120 seconds of scaled time.
    for (int i = 0; i < 600 && bench.CountAlive(true) > 0 && bench.CountAlive(false) > 0; i++) {
        Time::SetScale(i % 3 == 0 ? 0 : 1.8f);
        bench.Run(0.17f);
    }
    // The scale belongs to no bench, so it would stay on after this test.
    Time::SetScale(1);
    EXPECT_TRUE(bench.CountAlive(true) == 0 || bench.CountAlive(false) == 0);
}

TEST_F(Fight, WallsKeepNobodyFromTheFightOrFromTheRuler) {
    BaseData guard = kBeast;
    guard.HealthPoint = 1e6f;
    guard.Attack = 0;
    for (int roomType = 1; roomType <= 5; roomType++) {
        FightBench bench(1, roomType, 2);
        for (int i = 0; i < 3; i++) bench.AddMonster(kBeast, {static_cast<float>(i * 3 - 3), -20});
        // The floor has to be named, since the default would put the guard among the others on the
        // deepest one.
        bench.AddMonster(guard, {0, -3}, 1, 0);
        std::vector<Ref<CharacterCore>> heroes;
        for (int i = 0; i < 5; i++) heroes.emplace_back(&bench.AddHero(kSoldier, 20));
        bench.Run(90);
        // A hero who is gone fails this just like one who is still on floor 1.
        for (const auto& hero : heroes) EXPECT_TRUE(hero && hero->Room->Index == 0) << "room " << roomType;
        // The one left is the guard, so the three below must have fallen.
        EXPECT_EQ(bench.CountAlive(true), 1) << "room " << roomType;
        Scenes::Root().DestroyChildren();
        Engine::Frame(0);
    }
}

/// A hunt has no time limit: two sides that never meet would go on for ever.
TEST_F(Fight, NobodyGoesUpWhileADefenderStands) {
    FightBench bench(1, 5, 2);
    BaseData hidden = kBeast;
    // With hardly any sight, no speed and no attack it does nothing to be found, and its health
    // outlasts whatever the hero could do in 30 seconds.
    hidden.SearchRange = 0.1f;
    hidden.HealthPoint = 1'000'000;
    hidden.Attack = hidden.MoveSpeed = hidden.RunSpeed = 0;
    CharacterCore& monster = bench.AddMonster(hidden, {-3.5f, -1});
    BaseData hasty = kSoldier;
    hasty.SearchRange = 1;
    const CharacterCore& hero = bench.PutHero(hasty, {3, -25});
    bench.Run(30);
    EXPECT_EQ(hero.Room->Index, 1);
    // Falls by the test's hand, so that its death is all that changes between the two checks.
    monster.baseAbility.SetHealthpoint(0);
    bench.Run(20);
    EXPECT_EQ(hero.Room->Index, 0);
}

TEST_F(Fight, WhoIsThrownOffItsWayStillGoesAroundTheWalls) {
    FightBench bench(1, 4, 2);
    CharacterCore& hero = bench.PutHero(kSoldier, {3.5f, -25});
    bench.Run(1);
    // Throws it to the other side at the same height after a second of walking, so the way it had
    // chosen from the right no longer starts where it stands.
    hero.SetPosition({-3.5f, -25});
    const Ref<Room> floor = hero.Room;
    for (int frame = 0; frame < 1200 && hero.Room == floor; frame++) {
        Engine::Frame(kFrame);
        // Asked again because the frame may have taken the hero to the next floor, where the old
        // floor's bounds mean nothing. It may be at most half a unit away from where Inside would
        // put it.
        if (hero.Room == floor) ASSERT_LT(Distance(floor->Inside(hero.Position()), hero.Position()), 0.5f);
    }
    EXPECT_EQ(hero.Room->Index, 0);
}

TEST_F(Fight, NobodyTurnsBackAndForthOrStandsInAnother) {
    FightBench bench(2);
    std::vector<Ref<CharacterCore>> fighters;
    for (int i = 0; i < 8; i++) {
        // Two rows of four, at -3, -1, 1 and 3 across.
        fighters.emplace_back(&bench.AddMonster(kBeast, {static_cast<float>(i % 4 * 2 - 3), i < 4 ? -1.5f : -3}));
        fighters.emplace_back(&bench.AddHero(kSoldier));
    }
    std::map<CharacterCore*, int> turns;
    std::map<CharacterCore*, bool> facing;
    int standing = 0, crowded = 0;
    // Whoever walks is left out, since turning and passing close by are part of walking.
    const auto stands = [](const Ref<CharacterCore>& fighter) {
        return fighter && fighter->IsOpen() && !fighter->Body.IsAnimatorObjectPlayingSpecificAnimation("walk_idle");
    };
    for (int frame = 0; frame < 60 * 20; frame++) {
        Engine::Frame(kFrame);
        for (const auto& one : fighters) {
            if (!stands(one)) continue;
            const bool isLeft = one->Body.IsFacingToLeft;
            // The exchange stores the new side and gives back the one from the last frame in which
            // this fighter stood. The map starts at false, so somebody first seen facing left
            // already has one turn.
            turns[one.Get()] += std::exchange(facing[one.Get()], isLeft) != isLeft;
            for (const auto& other : fighters) {
                if (other == one || !stands(other)) continue;
                // Each pair is counted from both ends, here and in crowded, so the share stays
                // right.
                standing++;
                crowded += Distance(one->Position(), other->Position()) < 0.4f;
            }
        }
    }
    EXPECT_LE(std::ranges::max(turns | std::views::values), 6);
    // At most 2 in 1000 may be too close. If nobody ever stood, 0 < 0 fails the test too.
    EXPECT_LT(static_cast<float>(crowded), 0.002f * static_cast<float>(standing));
}

TEST_F(Fight, TwoWhoChoseTheSameSquarePart) {
    BaseData tough = kBeast, soldier = kSoldier;
    tough.HealthPoint = soldier.HealthPoint = 1e6f;
    FightBench bench(1);
    CharacterCore& monster = bench.AddMonster(tough, {0, -4.5f});
    CharacterCore& hero = bench.PutHero(soldier, {0, -4.5f});
    // The two share a spot and a square, but one has its target below and the other above, and
    // with so much health none of the four falls within the 2 seconds.
    monster.TargetCharacterCore = &bench.PutHero(soldier, {0, -6});
    hero.TargetCharacterCore = &bench.AddMonster(tough, {0, -3.75f});
    monster.GridSquare = hero.GridSquare = bench.Floor(0).GridSystem.GetNearestSquare({0, -4.5f});
    bench.Run(2);
    EXPECT_GT(Distance(monster.Position(), hero.Position()), 0.5f);
}

TEST_F(Fight, WhoStandsKeepsItsEyesOnItsTarget) {
    BaseData tough = kBeast, soldier = kSoldier;
    tough.HealthPoint = soldier.HealthPoint = 1e6f;
    tough.AttackInterval = 0;
    FightBench bench(1);
    CharacterCore& monster = bench.AddMonster(tough, {0, -3});
    monster.TargetCharacterCore = &bench.PutHero(soldier, {0.75f, -4.5f});
    monster.GridSquare = bench.Floor(0).GridSystem.GetNearestSquare({0, -3});
    // Stands 0.2 to the right of its square while its target is further right, so going back to
    // the square and facing the target pull in opposite directions.
    monster.SetPosition({0.2f, -3});
    int turns = 0;
    for (int frame = 0; frame < 300; frame++) {
        const bool looksLeft = monster.Body.IsFacingToLeft;
        Engine::Frame(kFrame);
        turns += monster.Body.IsFacingToLeft != looksLeft;
    }
    // One turn is allowed, to face the target in the first place.
    EXPECT_LE(turns, 1);
}

TEST_F(Fight, WhoDrawsAHeroAwayFromTheRulerSavesIt) {
    FightBench bench(1);
    CharacterCore& hero = bench.PutHero(kSoldier, {0, -0.4f});
    bench.Run(2);
    EXPECT_GT(hero.AI.AttackOnDruvan(), 0.5f);
    bench.AddMonster(kBeast, {1.5f, -0.5f});
    bench.Run(0.2f);
    // Has to be exactly 0: a fifth of a second after the monster appears nothing may be left of
    // what had built up.
    EXPECT_EQ(hero.AI.AttackOnDruvan(), 0);
}

TEST_F(Fight, EveryKindHurtsWhoComesNear) {
    // Has to live through the whole test, since it creates the handler that the kinds below are
    // read from.
    const GameKinds kinds;
    BaseData wall = kSoldier;
    wall.HealthPoint = 1e6f;
    wall.Attack = 0;
    const auto hurts = [&](bool isMonster, const BaseData& kind) {
        FightBench bench(1);
        isMonster ? bench.AddMonster(kind, {0, -3}) : bench.PutHero(kind, {0, -5});
        // The victim has the hero's figure on either side. It doesn't strike back, so the attacker
        // has the full 12 seconds.
        CharacterCore& victim = isMonster ? bench.PutHero(wall, {0, -4.5f}) : bench.AddMonster(wall, {0, -3});
        bench.Run(12);
        // Read before the scene is emptied, as the victim goes with it.
        const float left = victim.baseAbility.Healthpoint();
        Scenes::Root().DestroyChildren();
        Engine::Frame(0);
        return left < wall.HealthPoint;
    };
    // Copies: a new scene reads the kinds anew.
    const auto monsters = BaseDataLoadingHandler::Instance()->MonsterBaseDatas;
    const auto heroes = BaseDataLoadingHandler::Instance()->EnemyBaseDatas;
    for (const auto& kind : monsters) EXPECT_TRUE(hurts(true, *kind)) << "monster " << kind->No << " " << kind->Name;
    for (const auto& kind : heroes) EXPECT_TRUE(hurts(false, *kind)) << "hero " << kind->No << " " << kind->Name;
}

TEST_F(Fight, WhoIsDroppedStandsOnFreeGround) {
    for (int roomType = 1; roomType <= Floors::kRoomTypes; ++roomType) {
        FightBench bench(1, roomType);
        CharacterCore& monster = bench.AddMonster(Kind(2, "monster/2"), {0, -3});
        for (const GridSquare& square : bench.Floor(0).GridSystem.Squares()) {
            // Squares inside walls are tried too: Inside corrects the point first, and
            // PlaceOnFreeSquare has to do the rest.
            monster.SetPosition(bench.Floor(0).Inside(square.Position));
            PlaceOnFreeSquare(monster);
            EXPECT_EQ(bench.Floor(0).GridSystem.GetNearestSquare(monster.Position())->GridType, GridType::None)
                << "room " << roomType << ", column " << square.Col << ", row " << square.Row;
        }
    }
}

/// Otherwise robbers would get away with the loot, and whoever kept them from fighting had won.
TEST_F(Fight, WhoIsInThePlayersHandHoldsNobodyUp) {
    FightBench bench(1, 5, 2);
    // Unlike the hidden defender further up, this one is held in the hand, so the hero has to pass
    // it and reach floor 0.
    bench.AddMonster(Kind(2, "monster/2"), {0, -14}).SetFingerChoosing(true);
    const CharacterCore& hero = bench.AddHero(kSoldier);
    bench.Run(40);
    EXPECT_EQ(hero.Room->Index, 0);
}

TEST_F(Fight, WhoStandsInTheLowestRowCanBeStruck) {
    FightBench bench(1, 5, 2);
    BaseData beast = Kind(1, "monster/1");
    beast.HealthPoint = 1'000'000;
    // It neither walks away nor fights, so any loss of health shows that a blow reached it where
    // it was put.
    beast.Attack = beast.MoveSpeed = beast.RunSpeed = 0;
    const CharacterCore& monster = bench.AddMonster(beast, {0, -25.5f});
    for (int i = 0; i < 3; i++) bench.AddHero(kSoldier);
    bench.Run(30);
    EXPECT_LT(monster.baseAbility.Healthpoint(), monster.baseAbility.MaxHealthpoint);
}

TEST_F(Fight, ACommandThatCantBeCarriedOutIsOver) {
    FightBench bench(1, 3);
    CharacterCore& monster = bench.AddMonster(Kind(2, "monster/2"), {0, -6});
    GridSystem& grid = bench.Floor(0).GridSystem;
    // Room type 3 has to contain such a square, because the result is used without a check.
    const auto wall = std::ranges::find(grid.Squares(), GridType::NotWalkable, &GridSquare::GridType);
    for (GridSquare* goal : {static_cast<GridSquare*>(nullptr), &*wall}) {
        monster.FingerCommandMoving = true;
        monster.CurrentTargetSquare = goal;
        // Otherwise the way from the round before could still be followed instead of the new goal.
        monster.CharacterMovementHandler.ForgetPath();
        bench.Run(10);
        EXPECT_FALSE(monster.FingerCommandMoving) << "it would fight nobody";
    }
}

TEST_F(Fight, ATouchBreaksOffAStrikeButNoCast) {
    FightBench bench(1);
    CharacterCore& monster = bench.AddMonster(Kind(2, "monster/2"), {0, -3});
    for (const auto& [trigger, state, goesOn] : {std::tuple("attack", "attack", false), {"skill", "Skill", true}}) {
        monster.Body.SetTrigger(trigger);
        bench.Run(0.1f);
        // Makes sure that the state was reached; otherwise the attack would seem broken off
        // without having begun.
        ASSERT_TRUE(monster.Body.IsAnimatorObjectPlayingSpecificAnimation(state));
        monster.Body.SetTrigger("FingerAction");
        bench.Run(0.05f);
        EXPECT_EQ(monster.Body.IsAnimatorObjectPlayingSpecificAnimation(state), goesOn) << state;
    }
}
