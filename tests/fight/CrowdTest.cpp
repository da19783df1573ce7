/*
 * Checks where fighters are drawn when they share a floor with others, as against where the rules
 * place them. A test sets up a FightBench, puts monsters and heroes on chosen spots, lets time run
 * and then holds what Figure reports (feet, body, row, draw order, colour) against limits.
 * Position and SetPosition belong to the rules' place, the Seen values to the picture, and StepTo
 * puts a figure somewhere else to see whether it finds its way. Huge health, speeds of 0 or a long
 * Pause keep the fight itself from disturbing the picture. What may go wrong for a moment is
 * sampled frame by frame at 1/60 of a second.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <functional>
#include <map>
#include <ranges>
#include <span>
#include <utility>
#include <vector>

#include "combat/figure/CharacterFigure.h"
#include "combat/look/DamageText.h"
#include "combat/look/FreeFloor.h"
#include "fight/Fight.h"
#include "fight/GameKinds.h"
#include "platform/draw/Sprite.h"
#include "platform/object/Time.h"
#include "protocol/Floors.h"
#include "rooms/Room.h"
#include "rooms/traps/Trap.h"
#include "screens/rooms/finger/FingerSelection.h"
#include "skills/SkillBeats.h"

TEST_F(Fight, WhoIsHalfAsLargeIsSeenToBeInACrowdToo) {
    FightBench bench(1);
    BaseData copy = Kind(2, "monster/2");
    const CharacterCore& whole = bench.AddMonster(copy, {-2, -3});
    copy.Scale = 0.5f;
    const CharacterCore& half = bench.AddMonster(copy, {2, -3});
    PutIdlers(bench, 12, {0, -7});
    bench.Run(3);
    // If the crowd shrank both alike, the ratio would be 0.5. The room up to 0.65 is for small
    // fighters, which a crowd shrinks less than the others.
    EXPECT_LT(half.Figure.SeenBody().size.y, 0.65f * whole.Figure.SeenBody().size.y);
}

TEST_F(Fight, WhoStandsBetweenTwoWhoFightLetsThemPass) {
    FightBench bench(1, 2);
    std::vector<BaseData> kinds{Kind(2, "hero/6"), Kind(2, "hero/17"), Kind(2, "monster/22"), Kind(2, "monster/30")};
    // With 1e6 health nobody dies within the three seconds, and with no speed nobody walks, so
    // what changes is the arrangement of the figures.
    for (BaseData& kind : kinds) kind.HealthPoint = 1e6f, kind.MoveSpeed = kind.RunSpeed = 0;
    CharacterCore &rider = bench.PutHero(kinds[0], {3.2f, 0}), &swordsman = bench.PutHero(kinds[1], {0, 0});
    CharacterCore &troll = bench.AddMonster(kinds[2], {-0.8f, 0}), &gaunt = bench.AddMonster(kinds[3], {2.4f, 0});
    float x = -3;
    // The figures start at x = -3, -1, 1 and 3 in this order, so the rider and the gaunt are 6
    // apart with the other pair between them, though by the rules they stand 0.8 apart.
    for (CharacterCore* each : {&rider, &swordsman, &troll, &gaunt}) {
        each->Figure.StepTo({x, -4.6f});
        x += 2;
    }
    bench.Run(3);
    // From 6 apart this can be reached only if one of them gets past the middle pair. That pair
    // starts 2 apart, so the next check asks that it is not torn apart by letting them through.
    EXPECT_LT(Distance(rider.Figure.SeenFeet(), gaunt.Figure.SeenFeet()), 2.8f);
    EXPECT_LT(Distance(swordsman.Figure.SeenFeet(), troll.Figure.SeenFeet()), 2.8f);
}

TEST_F(Fight, AmongFewWhoFightStandLevelAlsoBetweenWalls) {
    BaseData beast = kBeast, soldier = kSoldier;
    beast.HealthPoint = soldier.HealthPoint = 1e6f;
    beast.MoveSpeed = beast.RunSpeed = soldier.MoveSpeed = soldier.RunSpeed = 0;
    for (const int room : {1, 4}) {
        FightBench bench(1, room);
        // The hero's place is derived from the monster's, after it was fitted into the room, so
        // the offset of 0.1 and 1 between them is the same in both rooms.
        const Vec2 place = bench.Floor(0).Inside({1, -5});
        const CharacterCore &monster = bench.AddMonster(beast, place),
                            &hero = bench.PutHero(soldier, place - Vec2{0.1f, 1});
        PutIdlers(bench, 2, {-2, -8});
        bench.Run(3);
        // Both conditions are asserted first, because the limit below is about a small crowd:
        // without any density, or among many, other arrangements would be tested.
        ASSERT_GT(hero.Figure.Crowd.density, 0);
        ASSERT_TRUE(hero.Figure.Crowd.isAmongFew);
        // By the rules the hero stands 1 below the monster, so a difference under 0.45 shows that
        // the figures were brought level.
        EXPECT_LT(std::abs(monster.Figure.SeenFeet().y - hero.Figure.SeenFeet().y), 0.45f) << "room " << room;
    }
}

TEST_F(Fight, InRowsTwoPairsWhoStandCrosswiseChangePlaces) {
    const GameKinds kinds;
    FightBench bench(140, 3);
    bench.AddTeam(kinds.Monsters({6, 14, 30}), 6);
    for (const int hero : {7, 5, 21}) bench.AddHero(kinds.Hero(hero), 6);
    int far = 0;
    for (int frame = 0; frame < 600; frame++) {
        bench.Run(1 / 60.0f);
        for (const CharacterCore* hero : bench.Floor(0).Characters(CharacterGroup::ENEMY)) {
            const CharacterCore* foe = hero->TargetCharacterCore.Get();
            // Counted are pairs in which both aim at each other and the hero stands in the front
            // row. A hero without a target, or one whose foe fights somebody else, may well be far
            // from him.
            if (!foe || foe->TargetCharacterCore != hero || hero->Figure.Crowd.row != 0) continue;
            far += std::abs(foe->Figure.SeenFeet().x - hero->Figure.SeenFeet().x) > 3 ? 1 : 0;
        }
    }
    // Three heroes over 600 frames could add up to 1800. A limit of 60 lets one pair stand wrongly
    // for about a second, the time needed to change places.
    EXPECT_LT(far, 60);
}

TEST_F(Fight, NobodyIsKeptFromHisPlaceInARowForLong) {
    struct Case {
        std::uint32_t seed;
        int room;
        std::vector<int> monsters, heroes;
        const char* way;
    };
    const GameKinds kinds;
    // The first element names its type and the second takes it over. The seed belongs to the room
    // and the teams of its case, so changing one of them gives a different fight.
    for (const auto& [seed, room, monsters, heroes, way] :
         {Case{11, 4, {9, 22, 14, 6, 2}, {1, 1, 2, 2, 7, 17, 6, 21}, "past others"},
          {911, 3, {14, 9, 12}, {7, 2, 7, 7}, "around the pond"}}) {
        FightBench bench(seed, room);
        bench.AddTeam(kinds.Monsters(monsters), 6);
        for (const int hero : heroes) bench.AddHero(kinds.Hero(hero), 6);
        float longest = 0;
        for (int frame = 0; frame < 9 * 60; frame++) {
            bench.Run(1 / 60.0f);
            // Both sides are looked at after each frame, and the largest value is kept, since a
            // look at the end would miss a delay that is already over.
            for (const CharacterGroup group : {CharacterGroup::DRUVAN, CharacterGroup::ENEMY})
                for (const CharacterCore* fighter : bench.Floor(0).Characters(group))
                    longest = std::max(longest, fighter->Figure.Crowd.away);
        }
        EXPECT_LT(longest, 1.8f) << way;
    }
}

TEST_F(Fight, NobodyRunsAroundAWallToStandBehindOthers) {
    const GameKinds kinds;
    FightBench bench(2, 4);
    bench.AddTeam(kinds.Monsters({6, 14, 26, 9, 22, 28, 10, 46, 2, 3}), 8);
    for (const int hero : {6, 10, 12, 38, 44, 5, 17, 1, 20, 21}) bench.AddHero(kinds.Hero(hero), 8);
    int around = 0;
    for (int frame = 0; frame < 15 * 60; frame++) {
        bench.Run(1 / 60.0f);
        for (const CharacterCore* monster : bench.Floor(0).Characters(CharacterGroup::DRUVAN)) {
            const Vec2 feet = monster->Figure.SeenFeet();
            // One monster adds 1 for each frame in which it is behind the front row and within
            // this strip above the wall. At 25 frames a run, one run passes, while two make 50 and
            // fail.
            around += monster->Figure.Crowd.row > 0 && feet.y > -0.9f && std::abs(feet.x) < 1.2f ? 1 : 0;
        }
    }
    EXPECT_LT(around, 50) << "frames above the wall: one run takes 25, for whom there was no room on his side";
}

TEST_F(Fight, APairBeforeTheRulerLetsHisFaceBeSeen) {
    BaseData beast = kBeast, soldier = kSoldier;
    beast.HealthPoint = soldier.HealthPoint = 1e6f;
    FightBench bench(1);
    bench.AddMonster(beast, {-3.5f, -0.75f});
    const CharacterCore& hero = bench.PutHero(soldier, {-2.7f, -1.5f});
    bench.Run(2);
    EXPECT_LT(hero.Figure.SeenTop().y, 0.2f) << "the ruler is twice as tall";
}

TEST_F(Fight, TwoPairsWhoFollowEachOtherDontRunToTheWall) {
    FightBench bench(1, 4);
    PutIdlers(bench, 2, {-3, -2});
    std::vector<CharacterCore*> fighters;
    for (const float x : {-0.5f, 0.5f}) {
        fighters.push_back(&bench.AddMonster(kBeast, {x, -7}));
        fighters.push_back(&bench.PutHero(kSoldier, {x, -7.5f}));
    }
    for (CharacterCore* fighter : fighters) {
        fighter->CharacterStatusHandler.Set(StatusTime::Pause, 10);
        // The list holds monster, hero, monster, hero, so index 3 is the right hero and 2 the
        // right monster. The right pair thus aim at each other, while the left pair pursue them.
        fighter->TargetCharacterCore = fighters[fighter->IsMonster() ? 3 : 2];  // the right one
    }
    bench.Run(2);
    for (const CharacterCore* fighter : fighters) EXPECT_LT(std::abs(fighter->Figure.SeenFeet().x), 2);
}

TEST_F(Fight, NobodyReachesOverTheWalls) {
    for (const float side : {-1.0f, 1.0f}) {
        FightBench bench(1);
        for (int i = 0; i < 6; i++)
            bench.PutHero(Kind(3, "hero/12"), {3.7f * side, 0}).CharacterStatusHandler.Set(StatusTime::Pause, 10);
        bench.Run(2);
        for (const CharacterCore* hero : bench.Floor(0).Characters(CharacterGroup::ENEMY)) {
            // The absolute value lets one limit serve both walls. At the rules' x of 3.7 a reach
            // of 0.7 would already be too much, so who reaches further has to be drawn nearer to
            // the middle.
            EXPECT_LT(std::abs(hero->Figure.SeenFeet().x) + hero->Figure.SeenReach(), 4.4f) << "what a phone shows";
            EXPECT_LT(hero->Figure.SeenTop().y, 1.6f) << "where the wall ends";
        }
    }
}

TEST_F(Fight, FriendsStepAsideFromWhoDies) {
    FightBench bench(1);
    const std::vector<CharacterCore*> heroes = PutIdlers(bench, 3, {0, -4});
    bench.Run(1);
    CharacterFigure &dying = heroes[0]->Figure, &friends = heroes[1]->Figure;
    // This takes the seen place, not {0, -4}, because the three share that square by the rules and
    // have been spread out during the first second.
    const Vec2 feet = dying.SeenFeet();
    // The friend is put exactly on the dying one, so the gap measured below has to arise after the
    // death.
    friends.StepTo(feet);
    heroes[0]->baseAbility.SetHealthpoint(0);
    bench.Run(0.6f);
    EXPECT_LT(Distance(dying.SeenFeet(), feet), 0.1f);
    EXPECT_GT(Distance(friends.SeenFeet(), feet), 0.7f);
}

TEST_F(Fight, HeroesOnOneSquareAreSeenBesideEachOther) {
    FightBench bench(1);
    const std::vector<CharacterCore*> heroes = PutIdlers(bench, 10, {1, -4});
    bench.Run(3);
    // Accepts whomever it is asked about, so that FighterAt has to choose by place alone.
    const auto any = [](const CharacterCore&) { return true; };
    for (const CharacterCore* hero : heroes) {
        EXPECT_EQ(hero->Position(), (Vec2{1, -4})) << "the rules' place stays";
        // All ten have the same rules' place, so a search by that could not tell them apart.
        // Finding the right one needs the seen centres, which the next check keeps more than 0.5
        // apart for each pair.
        EXPECT_EQ(FighterAt(hero->Figure.SeenCentre(), CharacterGroup::ENEMY, any), hero) << "but a finger finds it";
        for (const CharacterCore* other : heroes)
            if (other != hero) EXPECT_GT(Distance(hero->Figure.SeenCentre(), other->Figure.SeenCentre()), 0.5f);
    }
}

TEST_F(Fight, WhoStandsFurtherDownIsSeenInFrontHoweverWideItIs) {
    for (const char* wide : {"hero/12", "hero/36", "hero/43"}) {
        FightBench bench(1);
        const CharacterCore& behind = bench.PutHero(kSoldier, {0, -4});
        const CharacterCore& before = bench.PutHero(Kind(3, wide), {0, -4.8f});
        bench.Run(0.1f);
        // The greater order is drawn on top. The wide hero stands 0.8 further down, and that has
        // to decide, whatever the size of its picture.
        EXPECT_GT(before.Figure.Object()->Get<Sprite>()->order, behind.Figure.Object()->Get<Sprite>()->order) << wide;
    }
}

TEST_F(Fight, FeetAreSeenWhereverTheRulesLetThemStand) {
    // Room types count from 1, hence the <=, while the floors below count from 0.
    for (int type = 1; type <= Floors::kRoomTypes; type++) {
        FightBench bench(1, type, 2);
        for (const int floor : {0, 1})
            for (const GridSquare& square : bench.Floor(floor).GridSystem.Squares())
                if (square.IsWalkable())
                    EXPECT_LT(Distance(FreeFloor::Nearest(square.Position, bench.Floor(floor)), square.Position), 0.1f)
                        << "room " << type << ", " << square.Position.x << ", " << square.Position.y;
    }
}

TEST_F(Fight, WhoCutsACornerIsOnTheFloor) {
    for (int type = 1; type <= Floors::kRoomTypes; type++) {
        FightBench bench(1, type);
        GridSystem& grid = bench.Floor(0).GridSystem;
        // A blocked square gets an empty span, so the body is skipped for it. The span's type is
        // spelled out to give both branches of the condition a common one.
        for (std::size_t i = 0; i < grid.Squares().size(); i++)
            for (const int next : grid.Squares()[i].IsWalkable() ? grid.NeighboursOf(i) : std::span<const int>()) {
                const Vec2 from = grid.Squares()[i].Position;
                // Half way along is where a diagonal step comes closest to the corner it cuts, and
                // so the point most likely to lie off the floor.
                const Vec2 corner = Mix(from, grid.Squares()[static_cast<std::size_t>(next)].Position, 0.5f);
                EXPECT_TRUE(FreeFloor::Holds(corner, bench.Floor(0)))
                    << "room " << type << ", " << corner.x << ", " << corner.y;
            }
    }
}

TEST_F(Fight, ACrowdIsSeenToLeaveThroughTheGate) {
    FightBench bench(1, 5, 2);
    std::vector<const CharacterCore*> heroes;
    // The height of one floor is subtracted, so they start on the lower one, whose index is 1, and
    // 6 below the gate at {0, -kHeight}.
    for (int i = 0; i < 10; i++) heroes.push_back(&bench.PutHero(kSoldier, {0, -Floors::kHeight - 6}));
    int below = 10;
    std::map<const CharacterCore*, Vec2> seen;
    for (int frame = 0; frame < 900 && below > 0; frame++) {
        for (const CharacterCore* hero : heroes) seen[hero] = hero->Figure.SeenFeet();
        const auto isBelow = [](const CharacterCore* hero) { return hero->Room->Index == 1; };
        // This has to come before the frame: whoever is no longer below after Run has then left
        // during that very frame, and is counted once, as he is dropped here in the next round.
        std::erase_if(heroes, std::not_fn(isBelow));
        bench.Run(1 / 60.0f);
        for (const CharacterCore* hero : heroes)
            if (!isBelow(hero)) {
                --below;
                // The place seen before the frame is compared, since afterwards the hero belongs
                // to the other floor. He must have been drawn near the gate when the rules moved
                // him.
                EXPECT_LT(Distance(seen[hero], {0, -Floors::kHeight}), 1.8f);
            }
    }
    // Without this the test would pass if nobody left within the 900 frames, as the check of the
    // distance would never run.
    EXPECT_EQ(below, 0);
}

TEST_F(Fight, WhomThePlayerSendsThroughACrowdIsSeenToGoThere) {
    BaseData beast = kBeast;
    // Without a speed of its own, the monster is moved by the loop below alone.
    beast.MoveSpeed = beast.RunSpeed = 0;
    FightBench bench(1, 3);
    CharacterCore& monster = bench.AddMonster(beast, {-3, -4});
    PutIdlers(bench, 12, {0, -6});
    monster.FingerCommandMoving = true;
    bench.Run(2);
    for (int frame = 0; frame < 120; frame++) {
        // At 0.05 a frame it goes from -3 to 2.95 along y = -6, straight through the idlers at x =
        // 0. The first call also takes it down from -4 to -6.
        monster.SetPosition(Vec2{-3 + 0.05f * static_cast<float>(frame), -6});
        bench.Run(1 / 60.0f);
    }
    EXPECT_LT(monster.Figure.Aside().Length(), 1.5f);
}

TEST_F(Fight, ACrowdThatGoesAroundThePitIsNotSeenInIt) {
    constexpr Vec2 start{2, -7.5f}, corner{2.7f, -4.2f}, end{3, -2};
    // A corner and a size: x from -1.4 to 1.4 and y from -3.8 to -1.5.
    constexpr Rect kPit{{-1.4f, -3.8f}, {2.8f, 2.3f}};  // where no planks lie over it
    FightBench bench(1, 4);
    PutIdlers(bench, 10, start);
    // The first goal is the place where they stand, so for 120 frames the crowd just spreads out
    // there before it sets off.
    for (const Vec2 goal : {start, corner, end})
        for (int frame = 0; frame < 120; frame++) {
            bench.Run(1 / 60.0f);
            for (CharacterCore* hero : bench.Floor(0).Characters(CharacterGroup::ENEMY)) {
                const Vec2 seen = hero->Figure.SeenFeet(), way = goal - hero->Position();
                ASSERT_FALSE(kPit.Contains(seen)) << seen.x << ", " << seen.y;
                // A step is 0.02 long, and nearer than that the factor becomes 1, so he lands on
                // the goal and nothing is divided by zero. In 120 frames this makes at most 2.4,
                // less than the 3.4 from start to corner, so they turn towards the end before they
                // reach the corner.
                hero->SetPosition(hero->Position() + way * (0.02f / std::max(way.Length(), 0.02f)));
            }
        }
}

TEST_F(Fight, WhoBelongsBesideTheWallComesBackAllTheWay) {
    FightBench bench(1);
    // The returned vector is gone after this line, but it held just pointers, so the reference
    // stays valid as long as the hero itself.
    const CharacterCore& hero = *PutIdlers(bench, 1, {3.75f, -5.25f}).front();
    hero.Figure.Stance()->SetWorldPosition({3, -7.5f});
    bench.Run(4);
    EXPECT_LT(std::abs(hero.Figure.Aside().y), 0.3f);
}

TEST_F(Fight, WhomAWallPartsFromItsPlaceRunsAroundThatWall) {
    FightBench bench(1, 2);
    CharacterCore& hero = *PutIdlers(bench, 1, {-2.25f, -4.5f}).front();
    hero.Figure.StepTo({-1.75f, -0.4f});
    float right = 0;
    for (int frame = 0; frame < 400; frame++) {
        bench.Run(1 / 60.0f);
        // The way back from -1.75 to -2.25 leads left, so a large x can come only from the detour.
        // It is kept as a maximum because at the end the hero is on the left again.
        right = std::max(right, hero.Figure.SeenFeet().x);
    }
    EXPECT_GT(right, 1.8f) << "there the wall ends";
    EXPECT_LT(hero.Figure.Aside().Length(), 0.3f) << "nobody keeps it from there";
}

TEST_F(Fight, NobodyIsSeenToStopWhereTheCornerOfAWallLiesStraightBeforeHim) {
    std::vector<BaseData> kinds{Kind(2, "monster/9"), Kind(2, "hero/5")};
    for (BaseData& kind : kinds) kind.HealthPoint = 1e6f;
    FightBench bench(1, 4);
    CharacterCore& monster = bench.AddMonster(kinds[0], {-3, -2.6f});
    bench.PutHero(kinds[1], {-3.74f, -3.66f});
    bench.Run(2);
    // After two seconds of fighting, the monster's figure alone is put up here. It then has two
    // more seconds to come from y = -1.3 to below -4, which fails if it stops at the corner.
    monster.Figure.StepTo({-1.6f, -1.3f});
    bench.Run(2);
    EXPECT_LT(monster.Figure.SeenFeet().y, -4);
}

TEST_F(Fight, TwoWhoMeetBehindAWallFightBeforeItUnlessACrowdIsThere) {
    BaseData beast = kBeast, soldier = kSoldier;
    beast.HealthPoint = soldier.HealthPoint = 1e6f;
    for (const int others : {0, 10}) {
        FightBench bench(1, 2);
        PutIdlers(bench, others, {2, -7});
        const CharacterCore& monster = bench.AddMonster(beast, {-2.9f, 0});
        CharacterCore& hero = bench.PutHero(soldier, {-3.7f, -0.1f});
        // The rules leave him behind the wall beside the monster, so the two figures start on
        // different sides of it and one of them has to go round.
        hero.Figure.StepTo({-2.4f, -4.3f});  // before that wall
        bench.Run(4);
        EXPECT_LT(Distance(hero.Figure.SeenFeet(), monster.Figure.SeenFeet()), 3.5f) << others;
        // Compares two truths: with no others both must stand below -4, before the wall, and with
        // ten others neither may.
        for (const float y : {monster.Figure.SeenFeet().y, hero.Figure.SeenFeet().y})
            EXPECT_EQ(y < -4, others == 0) << y;
    }
}

TEST_F(Fight, WhoGoesToAFightBehindWallsLeavesItsRow) {
    FightBench bench(1, 2);
    CharacterCore& hero = bench.PutHero(kSoldier, {-0.8f, 0});
    CharacterCore &first = bench.AddMonster(kBeast, {-1.5f, 0}), &second = bench.AddMonster(kBeast, {2.3f, -3});
    PutIdlers(bench, 8, {2.3f, -5});
    // The inner assignment raises the maximum first and hands the same number on, so health and
    // its maximum agree.
    for (CharacterCore* fighter : {&hero, &first, &second})
        fighter->baseAbility.SetHealthpoint(fighter->baseAbility.MaxHealthpoint = 1e6f);
    bench.Run(1);
    // It must have a row to begin with, or the check for leaving it would prove nothing.
    ASSERT_GE(second.Figure.Crowd.row, 0);
    // This takes the monster from the crowd on the right to 0.7 beside the hero. Both targets are
    // then set, so that the two fight each other from the next frame on.
    second.SetPosition({-0.1f, 0});
    hero.TargetCharacterCore = &second;
    second.TargetCharacterCore = &hero;
    bench.Run(0.1f);
    // A negative row means that the fighter stands in none. It has to be given up within 0.1
    // seconds, before the next blow.
    EXPECT_LT(second.Figure.Crowd.row, 0) << "it would strike him through the rack";
    bench.Run(4);
    for (const CharacterCore* fighter : {&hero, &first, &second})
        EXPECT_LT(std::abs(fighter->Figure.Aside().x), 2.4f) << "at the corner they would stand on each other";
}

TEST_F(Fight, WhomAWallPartsFromTheFightWaitsWhereItIs) {
    FightBench bench(1, 2);
    PutIdlers(bench, 10, {3, -6});
    for (const float x : {-3.0f, -1.5f})
        bench.AddMonster(kBeast, {x, 0.3f}).CharacterStatusHandler.Set(StatusTime::Pause, 60);
    bench.Run(3);
    for (const CharacterCore* monster : bench.Floor(0).Characters(CharacterGroup::DRUVAN))
        EXPECT_LT(std::abs(monster->Figure.Aside().x), 0.5f);
}

TEST_F(Fight, WhomACrowdPushesBehindAWallIsNotSeenToTremble) {
    FightBench bench(1, 2);
    const std::vector<CharacterCore*> heroes = PutIdlers(bench, 10, {0, -4.5f});
    bench.Run(3);
    std::map<const CharacterCore*, Vec2> seen;
    std::map<const CharacterCore*, float> ways;
    for (int frame = 0; frame < 60; frame++) {
        for (const CharacterCore* hero : heroes) seen[hero] = hero->Figure.SeenFeet();
        bench.Run(1 / 60.0f);
        // Adds up the way of each frame instead of comparing start and end. Shaking by 0.02 to and
        // fro would end where it began, but makes 1.2 in 60 frames and fails.
        for (const CharacterCore* hero : heroes) ways[hero] += Distance(seen[hero], hero->Figure.SeenFeet());
    }
    EXPECT_LT(std::ranges::max(ways | std::views::values), 1);
}

TEST_F(Fight, WhoWalksThroughACrowdIsNotSeenToTremble) {
    FightBench bench(1);
    for (int i = 0; i < 8; i++) bench.PutHero(kSoldier, {0, -4}).CharacterStatusHandler.Set(StatusTime::Pause, 60);
    CharacterCore& walker = bench.PutHero(kSoldier, {-2.5f, -4});
    walker.CharacterStatusHandler.Set(StatusTime::Pause, 60);
    bench.Run(2);
    Time::SetScale(1.8f);  // the highest speed of a fight
    int turns = 0;
    float seen = 0, step = 0;
    for (int frame = 0; frame < 200; frame++) {
        // 200 steps of 0.025 make 5, so the walker goes from -2.5 to 2.5 and passes right through
        // the eight at x = 0.
        walker.SetPosition(walker.Position() + Vec2{0.025f, 0});
        bench.Run(1 / 60.0f);
        // Each exchange stores the new value and returns the former, so step is this frame's way
        // and stepBefore that of the frame before.
        const float before = std::exchange(seen, walker.Figure.Stance()->WorldPosition().x);
        const float stepBefore = std::exchange(step, seen - before);
        // A negative product means that the direction has changed. The step of frame 0 is measured
        // from 0 and not from a real place, so comparisons count from frame 2 on. Steps up to
        // 0.015 are too small to be seen as a turn.
        if (frame > 1 && step * stepBefore < 0 && std::abs(step) > 0.015f) ++turns;
    }
    // The scale is not the bench's own, so it is set back for whatever runs next. For this reason
    // no ASSERT, which would leave the test early, may stand between the two calls.
    Time::SetScale(1);
    EXPECT_LE(turns, 2);
}

TEST_F(Fight, InACrowdWhoStrikesStandsOut) {
    const auto brightness = [](const CharacterCore& hero) { return hero.Figure.Object()->Get<Sprite>()->colour.r; };
    for (const int others : {1, 14}) {
        FightBench bench(1);
        const CharacterCore* waiting = nullptr;
        for (int i = 0; i < others; i++) {
            CharacterCore& hero = bench.PutHero(kSoldier, {-3, -7});
            hero.CharacterStatusHandler.Set(StatusTime::Pause, 20);
            waiting = &hero;
        }
        const CharacterCore& striker = bench.PutHero(kSoldier, {0, -4.5f});
        bench.Run(3);
        // A crowd alone must not darken anybody, so this is checked before the monster comes, also
        // with 14 others.
        EXPECT_GT(brightness(*waiting), 0.99f) << "nobody fights yet";
        bench.AddMonster(kBeast, {0, -3});
        bench.Run(3);
        for (int i = 0; i < 30; i++) {
            bench.Run(0.1f);
            EXPECT_GT(brightness(striker), 0.91f) << "also between its blows";
            // Who waits must be darker among 14 others, but just as bright as before when he is
            // the only one.
            EXPECT_EQ(brightness(*waiting) < 0.91f, others > 1) << brightness(*waiting);
        }
    }
}

TEST_F(Fight, TheGroundTellsTheSidesApartUntilSomebodyFalls) {
    FightBench bench(1);
    CharacterCore& monster = bench.AddMonster(kBeast, {0, -3});
    CharacterCore& hero = bench.PutHero(kSoldier, {0, -7});
    const auto ground = [](const CharacterCore& fighter) { return fighter.Figure.Stance()->FindBelow("Ground"); };
    bench.Run(0.1f);
    // The colours are copied now, as the hero's ground is hidden once he has fallen.
    const Colour green = ground(monster)->Get<Sprite>()->colour, blue = ground(hero)->Get<Sprite>()->colour;
    EXPECT_GT(green.g, green.b + 0.3f);
    EXPECT_GT(blue.b, blue.g + 0.2f);
    EXPECT_GT(std::min(green.a, blue.a), 0.3f);
    hero.LoseHealth(1e9f, nullptr);
    bench.Run(0.1f);
    EXPECT_FALSE(ground(hero)->IsShown());
    EXPECT_TRUE(ground(monster)->IsShown());
}

TEST_F(Fight, WhoFallsLosesItsSidesColourAndLiesBelowAllWhoLive) {
    FightBench bench(1);
    const auto body = [](const CharacterCore& of) { return of.Figure.Object()->Get<Sprite>(); };
    const CharacterCore& behind = bench.AddMonster(kBeast, {0, -2});
    CharacterCore& hero = bench.PutHero(kSoldier, {0, -6});
    bench.Run(0.1f);
    // Alive, the hero is in front because he stands further down. Without this the reversed order
    // after his fall would show nothing.
    ASSERT_GT(body(hero)->order, body(behind)->order);
    const Sprite& rim = *hero.Figure.Object()->FindBelow("Rim")->Get<Sprite>();
    // A copy, whereas rim is a reference that goes on showing the present colour, so the two can
    // be compared after the fall.
    const Colour blue = rim.lookColour;
    hero.LoseHealth(1e9f, nullptr);
    bench.Run(0.05f);
    EXPECT_LT(body(hero)->order, body(behind)->order);
    // Measures how much blue exceeds red: a surplus of 0.6, for example, must have sunk below 0.3
    // after 0.05 seconds.
    EXPECT_LT(rim.lookColour.b - rim.lookColour.r, (blue.b - blue.r) / 2);
}

TEST_F(Fight, BossesAreLargerAndSmallOnesStayLegibleInACrowd) {
    FightBench bench(1);
    const CharacterCore& small = bench.AddMonster(Kind(2, "monster/2"), {-2, -3});
    const CharacterCore& usual = bench.AddMonster(Kind(9, "monster/9"), {0, -3});
    CharacterCore& boss = bench.AddMonster(Kind(9, "monster/9"), {2, -3});
    const auto height = [](const CharacterCore& fighter) { return fighter.Figure.SeenBody().size.y; };
    boss.Figure.ShowAsBoss();
    EXPECT_GT(height(boss), 1.25f * height(usual));
    // Taken before the idlers arrive, as the crowd shrinks the figures and the checks below need
    // their former heights.
    const float smallBefore = height(small), usualBefore = height(usual);
    PutIdlers(bench, 14, {0, -7});
    bench.Run(5);
    EXPECT_LT(height(usual), 0.7f * usualBefore);
    // Compares how much of its height each one keeps: if the usual one shrinks to 0.6, the small
    // one must keep more than 0.72.
    EXPECT_GT(height(small) / smallBefore, 1.2f * height(usual) / usualBefore);
    EXPECT_GT(height(boss), 1.25f * height(usual));
}

TEST_F(Fight, WhoFightHandToHandAreSeenSideBySide) {
    FightBench bench(1);
    const CharacterCore& monster = bench.AddMonster(kBeast, {0, -3});
    const CharacterCore& first = bench.PutHero(kSoldier, {0, -4});
    const CharacterCore& second = bench.PutHero(kSoldier, {0.1f, -4});
    bench.Run(3);
    ASSERT_TRUE(monster.IsAlive() && first.IsAlive() && second.IsAlive());
    const Vec2 one = first.Figure.SeenFeet() - monster.Figure.SeenFeet();
    const Vec2 other = second.Figure.SeenFeet() - monster.Figure.SeenFeet();
    // The product is negative only if the two heroes are on opposite sides of the monster.
    EXPECT_LT(one.x * other.x, 0) << "one on each side";
    // Beside means at least twice as far sideways as up or down: at 1.6 to the side, less than 0.8
    // in height.
    for (const Vec2 way : {one, other}) EXPECT_LT(std::abs(way.y), 0.5f * std::abs(way.x));
}

TEST_F(Fight, WhoStrikeEachOtherAreSeenNearEachOther) {
    struct Case {
        int room, pairs;
        float apart, up;  ///< of monsters
    };
    for (const auto& [room, pairs, apart, up] : {Case{2, 2, 5, -1}, {5, 6, 1, -3}}) {
        int blows = 0, fromAfar = 0;
        // Eight starts, each shifted by a further 0.04, keep the result from depending on one
        // lucky arrangement.
        for (int start = 0; start < 8; start++) {  // a step aside decides whether somebody finds room in front
            const float step = 0.04f * static_cast<float>(start);
            FightBench bench(3, room);
            std::vector<CharacterCore*> fighters;
            for (int i = 0; i < pairs; i++) {
                // Centres the pairs around 0: two stand at -0.5 and 0.5, six from -2.5 to 2.5.
                // With apart = 5 the two monsters are at -2.5 and 2.5 before the shift.
                const float x = static_cast<float>(i) - static_cast<float>(pairs - 1) / 2;
                fighters.push_back(&bench.AddMonster(kBeast, {x * apart + step, up - step}));
                fighters.push_back(&bench.PutHero(kSoldier, {x, -6 - step}));
            }
            for (CharacterCore* fighter : fighters)
                fighter->baseAbility.SetHealthpoint(fighter->baseAbility.MaxHealthpoint *= 20);
            for (int i = 0; i < 80; i++) {
                bench.Run(0.1f);
                for (const CharacterCore* fighter : fighters) {
                    const CharacterCore* victim = fighter->AttackHandler.DesignTargetCharacterCore.Get();
                    // Strikes over more than 2 by the rules are left out, since there the figures
                    // may rightly be far apart too.
                    if (!victim || !fighter->Body.IsStriking() || Distance(fighter->Position(), victim->Position()) > 2)
                        continue;
                    ++blows;
                    fromAfar += Distance(fighter->Figure.SeenFeet(), victim->Figure.SeenFeet()) > 3.2f;
                }
            }
        }
        // Blows are samples taken every 0.1 seconds, so a long one counts several times. Of 1280
        // samples per pair more than 100 must be strikes, or the share below would say little.
        EXPECT_GT(blows, 100 * pairs);
        EXPECT_LT(fromAfar, blows / 20) << pairs << " pairs in room " << room << ", of " << blows;
    }
}

TEST_F(Fight, AStatueBehindWallsStaysThereAndIsStruckThere) {
    for (const int room : {3, 4}) {
        FightBench bench(1, room);
        CharacterCore& monster = bench.AddMonster(kBeast, {-3.4f, -3});
        const CharacterCore& hero = bench.PutHero(kSoldier, {-3.4f, -6});
        monster.baseAbility.SetHealthpoint(monster.baseAbility.MaxHealthpoint *= 20);
        // Lasts 10 seconds, longer than the 5.5 that the test runs, so the monster is a statue to
        // the end.
        monster.CharacterStatusHandler.Set(StatusTime::Petrified, 10);
        bench.Run(0.5f);
        const Vec2 statue = monster.Figure.SeenFeet();
        int blows = 0;
        for (int i = 0; i < 50; i++) {
            bench.Run(0.1f);
            // Between his blows the hero may stand elsewhere, so his distance counts only while he
            // strikes. The check of blows after the loop makes sure that this happened often
            // enough.
            if (!hero.Body.IsStriking()) continue;
            ++blows;
            EXPECT_LT(Distance(hero.Figure.SeenFeet(), statue), 2.4f) << "in room " << room;
        }
        EXPECT_GT(blows, 10);
        EXPECT_LT(Distance(monster.Figure.SeenFeet(), statue), 0.05f) << "in room " << room;
    }
}

TEST_F(Fight, WhoCameBeforeTheWallsStaysThereWhileStunned) {
    FightBench bench(1, 3);
    CharacterCore &monster = bench.AddMonster(kBeast, {-3.4f, -2}), &hero = bench.PutHero(kSoldier, {-3.4f, -3});
    hero.TargetCharacterCore = &monster;
    bench.Run(0.1f);
    const Vec2 before{-2.4f, -4.15f};
    // The figure is put 1 to the right of and 1.15 below the rules' place, so that going back to
    // it would show as a rise in y.
    hero.Figure.StepTo(before);
    monster.Figure.StepTo(before - Vec2{1.2f, 0});
    // The pause of 1 second outlasts the 0.8 that follow, so both are stunned during the whole
    // measurement.
    for (CharacterCore* fighter : {&monster, &hero}) fighter->CharacterStatusHandler.Set(StatusTime::Pause, 1);
    bench.Run(0.8f);
    EXPECT_LT(hero.Figure.SeenFeet().y, before.y + 0.3f);
}

TEST_F(Fight, SeveralWhoStrikeABossReachHim) {
    FightBench bench(1, 2);
    CharacterCore& boss = bench.AddMonster(kBeast, {0, -5});
    boss.Figure.ShowAsBoss();
    boss.baseAbility.SetHealthpoint(boss.baseAbility.MaxHealthpoint *= 20);
    std::map<const CharacterCore*, float> nearest;  // between their bodies, from side to side
    // Starts at 9, wider than the gaps on this floor, so that the first sample replaces it.
    for (const float x : {-2.0f, 0.0f, 2.0f}) nearest[&bench.PutHero(kSoldier, {x, -7})] = 9;
    bench.Run(3);
    for (int frame = 0; frame < 180; frame++) {
        bench.Run(1 / 60.0f);
        for (auto& [hero, gap] : nearest) {
            const CharacterFigure& figure = hero->Figure;
            // The leap of a blow is not part of SeenFeet, so it is added to the hero's side.
            // Without it a hero who jumps at the boss would seem to stay away.
            const float apart = std::abs(boss.Figure.SeenFeet().x - figure.SeenFeet().x - figure.Leapt().x);
            // From centre to centre minus half of each width: 1.5 apart with bodies of 1.6 and 0.8
            // leaves 0.3. Where they overlap, the gap is negative, which passes as well.
            gap = std::min(gap, apart - (boss.Figure.SeenBody().size.x + figure.SeenBody().size.x) / 2);
        }
    }
    for (const auto& [hero, gap] : nearest) EXPECT_LT(gap, 0.6f);
}

TEST_F(Fight, WhileOneOfSixChargesTheOthersStayInTheirRows) {
    FightBench bench(1, 2);
    std::vector<CharacterCore*> fighters;
    for (const float x : {1.0f, 2.0f, 3.0f}) {
        fighters.push_back(&bench.AddMonster(kBeast, {x, -3}));
        fighters.push_back(&bench.PutHero(kSoldier, {x, -6}));
    }
    bench.Run(2);
    fighters.front()->TriggeringMovingSkill = true;
    bench.Run(0.5f);
    // The one who charges is in the list too, so it must not lose its row either.
    for (const CharacterCore* fighter : fighters) EXPECT_GE(fighter->Figure.Crowd.row, 0);
}

TEST_F(Fight, InACrowdMonstersAreSeenAboveHeroes) {
    FightBench bench(1);
    BaseData beast = kBeast, soldier = kSoldier;
    beast.HealthPoint = soldier.HealthPoint = 1e6f;
    std::vector<const CharacterCore*> monsters, heroes;
    for (const float x : {-3.0f, -1.0f, 1.0f, 3.0f}) {
        // The start is mixed on purpose: in each column two heroes begin above the monster and one
        // below, so the order checked at the end has to be made by the crowd.
        monsters.push_back(&bench.AddMonster(beast, {x, -6}));
        for (const float y : {-5.0f, -5.5f, -7.0f}) heroes.push_back(&bench.PutHero(soldier, {x, y}));
    }
    bench.Run(4);
    const auto height = [](const CharacterCore* fighter) { return fighter->Figure.SeenFeet().y; };
    // The lowest monster against the highest hero, so one fighter in the wrong place is enough to
    // fail.
    EXPECT_GT(std::ranges::min(monsters | std::views::transform(height)),
              std::ranges::max(heroes | std::views::transform(height)) + 0.5f);
}

TEST_F(Fight, MonstersThatAreArrangedStayOnTheirCirclesHoweverManyHeroesWait) {
    FightBench bench(1, std::vector{5}, GameState::IdleMode_Edit);
    CharacterCore& monster = bench.AddMonster(kBeast, {0.5f, -5});
    monster.FingerCommandMoving = true;  // the player has just put it there
    PutIdlers(bench, 8, {0, -5});
    bench.Run(2);
    EXPECT_LT(Distance(monster.Figure.SeenFeet(), monster.Position()), 0.1f);
}

TEST_F(Fight, WhoShootsStandsBehindWhoFightsByHandToTheEnd) {
    BaseData beast = kBeast, soldier = kSoldier, archer = Kind(7, "hero/7");
    beast.HealthPoint = soldier.HealthPoint = archer.HealthPoint = 1e6f;
    FightBench bench(1);
    std::vector<CharacterCore*> soldiers;
    for (const float x : {-3.0f, -1.0f, 1.0f, 3.0f}) {
        bench.AddMonster(beast, {x, -3});
        soldiers.push_back(&bench.PutHero(soldier, {x, -5}));
    }
    const CharacterCore& shooter = bench.PutHero(archer, {0, -8});
    for (const int left : {4, 1}) {
        // The body kills the last soldier before pop_back drops him, so the dead are not checked
        // below. With left = 4 nobody falls, and with 1 three do: 1e9 is far above their health of
        // 1e6.
        for (; static_cast<int>(soldiers.size()) > left; soldiers.pop_back())
            soldiers.back()->LoseHealth(1e9f, nullptr);
        bench.Run(4);
        for (const CharacterCore* hero : soldiers)
            EXPECT_GT(hero->Figure.SeenFeet().y, shooter.Figure.SeenFeet().y + 0.5f) << left;
    }
}

TEST_F(Fight, InACrowdAnArcherWhoIsStruckStandsInFront) {
    BaseData beast = kBeast, archer = Kind(2, "hero/7");
    beast.HealthPoint = archer.HealthPoint = 1e6f;
    FightBench bench(1);
    PutIdlers(bench, 8, {0, -3});
    const CharacterCore& shooter = bench.PutHero(archer, {0, -8});
    bench.AddMonster(beast, {0.5f, -8});
    bench.Run(2);
    // Row 0 is the front. An archer otherwise stands behind those who fight by hand, but here a
    // monster is only 0.5 beside him.
    EXPECT_EQ(shooter.Figure.Crowd.row, 0);
}

TEST_F(Fight, WhoFlashesToAFoeInACrowdLandsInHisRow) {
    FightBench bench(1);
    for (const float x : {-3.0f, -1.0f, 1.0f, 3.0f}) bench.AddMonster(kBeast, {x, -3});
    CharacterCore& hero = bench.PutHero(kSoldier, {-3, -5});
    for (const float x : {-1.0f, 1.0f, 3.0f}) bench.PutHero(kSoldier, {x, -5});
    bench.AddMonster(kBeast, {3, -4});
    bench.Run(1);
    const Vec2 before = hero.Figure.SeenFeet();
    SkillBeats::Flash(hero);
    // The rules' place changes at once, by more than 4 to the right, without a frame in between.
    EXPECT_GT(hero.Position().x, 1);
    // The figure must not follow in the same moment. It then has one second to reach the new place
    // in its row, at the height where it stood before.
    EXPECT_LT(Distance(hero.Figure.SeenFeet(), before), 0.01f) << "or he would land on others";
    bench.Run(1);
    EXPECT_NEAR(hero.Figure.SeenFeet().y, before.y, 0.3f);
}

TEST_F(Fight, InACrowdTooAHeroIsSeenToWalkIntoATrap) {
    FightBench bench(1);
    BaseData still = kSoldier;
    still.MoveSpeed = still.RunSpeed = 0;
    bench.AddMonster(kBeast, {3.5f, -1}).CharacterStatusHandler.Set(StatusTime::Pause, 10);
    PutIdlers(bench, 8, {0, -6});
    // Without speed he stays 1.5 below the trap, so the crowd of idlers is the only thing that
    // could draw his figure away from his place.
    const CharacterCore& hero = bench.PutHero(still, {-2, -3.5f});
    Trap::Create(6, bench.Floor(0), {-2, -2});
    bench.Run(1);
    EXPECT_LT(Distance(hero.Figure.SeenFeet(), hero.Position()), 0.3f);
}

TEST_F(Fight, NobodyIsSentToAndFroWhereThereIsNoRoomForAll) {
    BaseData beast = kBeast, soldier = kSoldier;
    beast.HealthPoint = soldier.HealthPoint = 1e6f;
    beast.MoveSpeed = beast.RunSpeed = soldier.MoveSpeed = soldier.RunSpeed = 0;
    FightBench bench(1, 4);
    std::vector<const CharacterCore*> monsters;
    // Six monsters share two spots in the narrow strip beside the pit, more than fit into one row,
    // so some have to give way and could go on changing with each other.
    for (const float besideThePit : {2.5f, 2.5f, 2.5f, 3.5f, 3.5f, 3.5f})
        monsters.push_back(&bench.AddMonster(beast, {besideThePit, -3}));
    for (const float x : {2.5f, 3.5f}) bench.PutHero(soldier, {x, -4});
    PutIdlers(bench, 4, {0, -7});
    bench.Run(2);
    int changes = 0;
    for (int frame = 0; frame < 120; frame++) {
        std::vector<int> rows;
        // The rows are noted before the frame and compared after it. One monster that changed its
        // row in each frame would add 120, while fewer than 10 changes are allowed for all six.
        for (const CharacterCore* monster : monsters) rows.push_back(monster->Figure.Crowd.row);
        bench.Run(1 / 60.0f);
        for (std::size_t i = 0; i < rows.size(); i++) changes += monsters[i]->Figure.Crowd.row != rows[i];
    }
    EXPECT_LT(changes, 10);
}

TEST_F(Fight, WhomSeveralStrikeIsNotHiddenByThemBetweenTheirBlows) {
    BaseData beast = kBeast, soldier = kSoldier;
    beast.HealthPoint = soldier.HealthPoint = 1e6f;
    FightBench bench(1);
    const CharacterCore& hero = bench.PutHero(soldier, {0, -4});
    const CharacterCore& left = bench.AddMonster(beast, {-0.75f, -4});
    const CharacterCore& right = bench.AddMonster(beast, {0.75f, -4});
    bench.Run(2);
    const auto order = [](const CharacterCore& of) { return of.Figure.Object()->Get<Sprite>()->order; };
    for (int frame = 0; frame < 180; frame++) {
        bench.Run(1 / 60.0f);
        // All three stand at the same height, so their places do not settle the order. It is
        // asserted in each frame, because being covered for just one would be seen as flicker.
        ASSERT_GT(order(hero), std::max(order(left), order(right))) << "frame " << frame;
    }
}

TEST_F(Fight, NobodyStandsBeforeWhomHeStrikes) {
    BaseData beast = kBeast, soldier = kSoldier;
    beast.HealthPoint = soldier.HealthPoint = 1e6f;
    beast.MoveSpeed = beast.RunSpeed = 0;
    FightBench bench(1);
    const CharacterCore& monster = bench.AddMonster(beast, {0, -4});
    std::vector<const CharacterCore*> heroes;
    for (const Vec2 place : {Vec2{0, -5}, Vec2{0.1f, -5}, Vec2{0, -3}, Vec2{0.1f, -3}})
        heroes.push_back(&bench.PutHero(soldier, place));
    PutIdlers(bench, 10, {0, -6});
    bench.Run(5);
    int left = 0;
    for (const CharacterCore* hero : heroes) {
        const Vec2 way = hero->Figure.SeenFeet() - monster.Figure.SeenFeet(), body = monster.Figure.SeenBody().size;
        // He must be beside the monster by more than half its width, or above or below it by more
        // than its height. At a width of 1.6 that means more than 0.8 to the side.
        EXPECT_TRUE(std::abs(way.x) > body.x / 2 || std::abs(way.y) > body.y) << way.x << ", " << way.y;
        left += way.x < 0;
    }
    // The heroes come in two pairs, from below and from above, nearly on one line. One to three of
    // the four must end on the left, so neither side may stay empty.
    EXPECT_TRUE(left > 0 && left < 4) << "on both sides";
}

TEST_F(Fight, OthersMakeRoomForWhoIsHurledAtThem) {
    FightBench bench(1);
    CharacterCore& hurled = bench.PutHero(kSoldier, {-2, -4});
    CharacterCore& bystander = bench.PutHero(kSoldier, {2, -7});
    for (CharacterCore* hero : {&hurled, &bystander}) hero->CharacterStatusHandler.Set(StatusTime::Pause, 10);
    // A text is shown first, so that there is one to lose. Otherwise the last check would pass
    // without testing anything.
    hurled.HealthCalculatingHandler.ShowDamageText("123", {{1, 1, 1, 1}, 1});
    bench.Run(0.1f);
    hurled.HealthCalculatingHandler.SetHidden(true);
    hurled.Figure.Hurl({2, -7});
    bench.Run(0.5f);
    // The hurled one must land exactly where it was sent, although the bystander has that very
    // place by the rules, so it is the bystander's figure that has to yield.
    EXPECT_LT(Distance(hurled.Figure.SeenFeet(), {2, -7}), 0.1f);
    EXPECT_GT(Distance(bystander.Figure.SeenFeet(), {2, -7}), 0.5f);
    EXPECT_EQ(hurled.HealthCalculatingHandler.LastText(), nullptr) << "above the floor that it has left";
}
