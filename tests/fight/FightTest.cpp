#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <iterator>
#include <map>
#include <ranges>
#include <set>
#include <string>
#include <tuple>
#include <utility>
#include <vector>

#include "combat/CharacterCore.h"
#include "combat/figure/CharacterFigure.h"
#include "combat/look/DamageText.h"
#include "combat/look/GreatBlows.h"
#include "combat/look/HealthBar.h"
#include "core/BaseDataLoadingHandler.h"
#include "core/GameTest.h"
#include "fight/FightBench.h"
#include "fight/GameKinds.h"
#include "fight/Kinds.h"
#include "platform/draw/Sprite.h"
#include "platform/draw/Text.h"
#include "platform/object/Time.h"
#include "protocol/Floors.h"
#include "rooms/PlaceOnSquare.h"
#include "rooms/Room.h"
#include "rooms/RoomBoundary.h"
#include "screens/rooms/finger/FingerSelection.h"

namespace {

const BaseData kBeast = Kind(2, "monster/2");
const BaseData kSoldier = Kind(2, "hero/2");
const BaseData kArcher = Kind(2, "hero/7");

/// With its bar on its head.
BaseData WithBar(BaseData kind) {
    kind.HPBarPosition = {0, 1.5f};
    return kind;
}

struct Fight : GameTest {};

/// Heroes on one spot who only stand there.
std::vector<CharacterCore*> PutIdlers(FightBench& bench, int count, Vec2 place) {
    std::vector<CharacterCore*> idlers;
    for (int i = 0; i < count; i++) {
        idlers.push_back(&bench.PutHero(kSoldier, place));
        idlers.back()->CharacterStatusHandler.Set(StatusTime::Pause, 10);
    }
    return idlers;
}

}  // namespace

TEST_F(Fight, AMonsterAndAHeroFindEachOtherAndFightToTheDeath) {
    FightBench bench(1);
    bench.AddMonster(kBeast, {0, -3});
    bench.AddHero(kSoldier);
    bench.RunToTheEnd(60);
    EXPECT_EQ(bench.CountAlive(true) + bench.CountAlive(false), 1) << fmt::format("{}", fmt::join(bench.Log(), "\n"));
}

TEST_F(Fight, TheSameSeedGivesTheSameFight) {
    const auto fight = [](std::uint32_t seed) {
        FightBench bench(seed);
        for (int i = 0; i < 4; i++) {
            bench.AddMonster(kBeast, {static_cast<float>(i * 2 - 3), -3});
            bench.AddHero(kSoldier);
        }
        bench.Run(30);
        Scenes::Root().DestroyChildren();
        Engine::Frame(0);
        return bench.Log();
    };
    const auto first = fight(7);
    EXPECT_EQ(first, fight(7));
    EXPECT_NE(first, fight(8));
}

TEST_F(Fight, PausesAndHasteLeaveNobodyStuck) {
    FightBench bench(3);
    for (int i = 0; i < 3; i++) {
        bench.AddMonster(kBeast, {static_cast<float>(i * 2 - 2), -3});
        bench.AddHero(kSoldier);
    }
    for (int i = 0; i < 600 && bench.CountAlive(true) > 0 && bench.CountAlive(false) > 0; i++) {
        Time::SetScale(i % 3 == 0 ? 0 : 1.8f);
        bench.Run(0.17f);
    }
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
        bench.AddMonster(guard, {0, -3}, 1, 0);
        std::vector<Ref<CharacterCore>> heroes;
        for (int i = 0; i < 5; i++) heroes.emplace_back(&bench.AddHero(kSoldier, 20));
        bench.Run(90);
        for (const auto& hero : heroes) EXPECT_TRUE(hero && hero->Room->Index == 0) << "room " << roomType;
        EXPECT_EQ(bench.CountAlive(true), 1) << "room " << roomType;
        Scenes::Root().DestroyChildren();
        Engine::Frame(0);
    }
}

/// A hunt has no time limit: two sides that never meet would go on for ever.
TEST_F(Fight, NobodyGoesUpWhileADefenderStands) {
    FightBench bench(1, 5, 2);
    BaseData hidden = kBeast;
    hidden.SearchRange = 0.1f;
    hidden.HealthPoint = 1'000'000;
    hidden.Attack = hidden.MoveSpeed = hidden.RunSpeed = 0;
    CharacterCore& monster = bench.AddMonster(hidden, {-3.5f, -1});
    BaseData hasty = kSoldier;
    hasty.SearchRange = 1;
    const CharacterCore& hero = bench.PutHero(hasty, {3, -25});
    bench.Run(30);
    EXPECT_EQ(hero.Room->Index, 1);
    monster.baseAbility.SetHealthpoint(0);
    bench.Run(20);
    EXPECT_EQ(hero.Room->Index, 0);
}

TEST_F(Fight, WhoIsThrownOffItsWayStillGoesAroundTheWalls) {
    FightBench bench(1, 4, 2);
    CharacterCore& hero = bench.PutHero(kSoldier, {3.5f, -25});
    bench.Run(1);
    hero.SetPosition({-3.5f, -25});
    const Ref<Room> floor = hero.Room;
    for (int frame = 0; frame < 1200 && hero.Room == floor; frame++) {
        Engine::Frame(kFrame);
        if (hero.Room == floor) ASSERT_LT(Distance(floor->Inside(hero.Position()), hero.Position()), 0.5f);
    }
    EXPECT_EQ(hero.Room->Index, 0);
}

TEST_F(Fight, NobodyTurnsBackAndForthOrStandsInAnother) {
    FightBench bench(2);
    std::vector<Ref<CharacterCore>> fighters;
    for (int i = 0; i < 8; i++) {
        fighters.emplace_back(&bench.AddMonster(kBeast, {static_cast<float>(i % 4 * 2 - 3), i < 4 ? -1.5f : -3}));
        fighters.emplace_back(&bench.AddHero(kSoldier));
    }
    std::map<CharacterCore*, int> turns;
    std::map<CharacterCore*, bool> facing;
    int standing = 0, crowded = 0;
    const auto stands = [](const Ref<CharacterCore>& fighter) {
        return fighter && fighter->IsOpen() && !fighter->Body.IsAnimatorObjectPlayingSpecificAnimation("walk_idle");
    };
    for (int frame = 0; frame < 60 * 20; frame++) {
        Engine::Frame(kFrame);
        for (const auto& one : fighters) {
            if (!stands(one)) continue;
            const bool isLeft = one->Body.IsFacingToLeft;
            turns[one.Get()] += std::exchange(facing[one.Get()], isLeft) != isLeft;
            for (const auto& other : fighters) {
                if (other == one || !stands(other)) continue;
                standing++;
                crowded += Distance(one->Position(), other->Position()) < 0.4f;
            }
        }
    }
    EXPECT_LE(std::ranges::max(turns | std::views::values), 6);
    EXPECT_LT(static_cast<float>(crowded), 0.002f * static_cast<float>(standing));
}

TEST_F(Fight, WhoRunsAfterAHeroWithOthersIsNotSeenToFlicker) {
    BaseData soldier = kSoldier;
    soldier.HealthPoint = 1e6f;
    FightBench bench(1);
    std::map<const CharacterCore*, bool> looks;
    for (const Vec2 place : {Vec2{0.5f, -5.25f}, Vec2{-1.5f, -6.25f}, Vec2{-0.25f, -3.5f}, Vec2{-0.25f, -6}})
        looks[&bench.AddMonster(kBeast, place)] = true;
    bench.PutHero(soldier, {0, -2});
    int turns = 0;
    for (int frame = 0; frame < 80; frame++) {
        Engine::Frame(0.05f);  // as on a slow machine
        for (auto& [monster, looksLeft] : looks)
            turns += std::exchange(looksLeft, monster->Figure.Object()->Scale().x > 0) != looksLeft;
    }
    EXPECT_LT(turns, 20);
}

TEST_F(Fight, TwoWhoChoseTheSameSquarePart) {
    BaseData tough = kBeast, soldier = kSoldier;
    tough.HealthPoint = soldier.HealthPoint = 1e6f;
    FightBench bench(1);
    CharacterCore& monster = bench.AddMonster(tough, {0, -4.5f});
    CharacterCore& hero = bench.PutHero(soldier, {0, -4.5f});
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
    monster.SetPosition({0.2f, -3});
    int turns = 0;
    for (int frame = 0; frame < 300; frame++) {
        const bool looksLeft = monster.Body.IsFacingToLeft;
        Engine::Frame(kFrame);
        turns += monster.Body.IsFacingToLeft != looksLeft;
    }
    EXPECT_LE(turns, 1);
}

TEST_F(Fight, WhoDrawsAHeroAwayFromTheRulerSavesIt) {
    FightBench bench(1);
    CharacterCore& hero = bench.PutHero(kSoldier, {0, -0.4f});
    bench.Run(2);
    EXPECT_GT(hero.AI.AttackOnDruvan(), 0.5f);
    bench.AddMonster(kBeast, {1.5f, -0.5f});
    bench.Run(0.2f);
    EXPECT_EQ(hero.AI.AttackOnDruvan(), 0);
}

TEST_F(Fight, EveryKindHurtsWhoComesNear) {
    const GameKinds kinds;
    BaseData wall = kSoldier;
    wall.HealthPoint = 1e6f;
    wall.Attack = 0;
    const auto hurts = [&](bool isMonster, const BaseData& kind) {
        FightBench bench(1);
        isMonster ? bench.AddMonster(kind, {0, -3}) : bench.PutHero(kind, {0, -5});
        CharacterCore& victim = isMonster ? bench.PutHero(wall, {0, -4.5f}) : bench.AddMonster(wall, {0, -3});
        bench.Run(12);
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

TEST_F(Fight, HealthBarsOfACrowdDontLieOnEachOther) {
    FightBench bench(1);
    for (const float x : {0.0f, 0.2f, 0.4f, 0.6f}) {
        CharacterCore& hero = bench.PutHero(kSoldier, {x, -4});
        hero.CharacterStatusHandler.Set(StatusTime::Pause, 10);
        hero.baseAbility.SetHealthpoint(100);
    }
    bench.Run(2);
    std::vector<Vec2> places;
    for (const HealthBar* bar : bench.Floor(0).Object().GetAllBelow<HealthBar>())
        places.push_back(bar->Object().World() * bar->Bounds().Centre());
    ASSERT_EQ(places.size(), 4u);
    for (std::size_t i = 0; i < places.size(); i++)
        for (std::size_t j = 0; j < i; j++)
            EXPECT_TRUE(std::abs(places[i].x - places[j].x) > 0.7f || std::abs(places[i].y - places[j].y) > 0.1f)
                << places[i].x << " " << places[i].y << ", " << places[j].x << " " << places[j].y;
}

TEST_F(Fight, ABarMakesWayForTheFaceOfWhoStandsBehind) {
    for (const float side : {-1.0f, 1.0f}) {
        FightBench bench(1);
        CharacterCore& behind = bench.PutHero(kSoldier, {0, -4});
        CharacterCore& before = bench.PutHero(WithBar(kSoldier), {0, -5});
        for (CharacterCore* hero : {&behind, &before}) hero->CharacterStatusHandler.Set(StatusTime::Pause, 10);
        for (int frame = 0; frame < 30; frame++) {
            behind.Figure.StepTo({0, -4});
            before.Figure.StepTo({0.4f * side, -5});
            bench.Run(1 / 60.0f);
        }
        const float aside = before.HealthCalculatingHandler.Bar()->Place().Centre().x - before.Figure.SeenTop().x;
        EXPECT_GT(aside * side, 0.2f);
        EXPECT_LT(aside * side, 0.5f) << "nobody would know whose it is";
    }
}

TEST_F(Fight, AHerosBarIsSmallerThanAMonsters) {
    FightBench bench(1);
    const auto widthOf = [](const CharacterCore& fighter) {
        return fighter.HealthCalculatingHandler.Bar()->Bounds().size.x;
    };
    EXPECT_NEAR(widthOf(bench.PutHero(kSoldier, {0, -4})), 0.7f * widthOf(bench.AddMonster(kBeast, {0, -6})), 0.001f);
}

TEST_F(Fight, ABarDoesntTrembleWhileItsRoomChanges) {
    FightBench bench(1);
    HealthBar& bar = *bench.PutHero(kSoldier, {0, -4}).HealthCalculatingHandler.Bar();
    bench.Run(1);
    for (int frame = 0; frame < 60; frame++) {
        const float before = bar.Place().corner.x;
        bar.Move({frame % 2 == 0 ? 0.5f : 0, 0});  // as in a crowd
        bar.OnFrame();
        ASSERT_NEAR(bar.Place().corner.x, before, 0.03f) << "in frame " << frame;
    }
}

TEST_F(Fight, QuickNumbersClimb) {
    FightBench bench(1);
    HealthCalculatingHandler& health = bench.PutHero(kSoldier, {0, -4}).HealthCalculatingHandler;
    bench.Run(0.2f);
    for (const float height : {0.0f, 0.3f, 0.6f, 0.9f, 0.9f}) {
        health.ShowDamageText("12", {{1, 1, 1, 1}, 1});
        EXPECT_NEAR(health.LastText()->Place().corner.y - health.Bar()->Place().End().y, height + 0.05f, 0.01f);
    }
    EXPECT_EQ(bench.Floor(0).Object().GetAllBelow<DamageText>().size(), 4u);
    bench.Run(1);
    health.ShowDamageText("12", {{1, 1, 1, 1}, 1});
    EXPECT_LT(health.LastText()->Place().corner.y, health.Bar()->Place().End().y + 0.1f) << "it is alone again";
}

TEST_F(Fight, AWalkerFacesItsNextStepNotALaterTurn) {
    FightBench bench(1, 2);
    const CharacterCore& hero = bench.PutHero(kSoldier, {2, -7});
    const std::vector<GridSquare*>& path = hero.CharacterMovementHandler.pathGridSquares;
    int turns = 0;
    for (int frame = 0; frame < 600; frame++) {
        const bool before = hero.Body.IsFacingToLeft;
        bench.Run(1 / 60.0f);
        if (path.empty()) continue;
        const float way = hero.CharacterMovementHandler.Target_Pos.x - hero.Position().x;
        ASSERT_EQ(hero.Body.IsFacingToLeft, std::abs(way) < 0.1f ? before : way < 0) << "in frame " << frame;
        turns += hero.Body.IsFacingToLeft != before;
    }
    EXPECT_GT(turns, 0);
}

TEST_F(Fight, WhoIsHalfAsLargeIsSeenToBeInACrowdToo) {
    FightBench bench(1);
    BaseData copy = Kind(2, "monster/2");
    const CharacterCore& whole = bench.AddMonster(copy, {-2, -3});
    copy.Scale = 0.5f;
    const CharacterCore& half = bench.AddMonster(copy, {2, -3});
    PutIdlers(bench, 12, {0, -7});
    bench.Run(3);
    EXPECT_LT(half.Figure.SeenBody().size.y, 0.65f * whole.Figure.SeenBody().size.y);
}

TEST_F(Fight, TheFallenAreSeenForNearlyASecond) {
    FightBench bench(1);
    CharacterCore& hero = bench.PutHero(kSoldier, {0, -4});
    hero.LoseHealth(1e9f, nullptr);
    bench.Run(0.9f);
    EXPECT_LT(hero.Figure.Object()->Get<Sprite>()->dissolve, 1);
}

TEST_F(Fight, NobodyReachesOverTheWalls) {
    for (const float side : {-1.0f, 1.0f}) {
        FightBench bench(1);
        for (int i = 0; i < 6; i++)
            bench.PutHero(Kind(3, "hero/12"), {3.7f * side, 0}).CharacterStatusHandler.Set(StatusTime::Pause, 10);
        bench.Run(2);
        for (const CharacterCore* hero : bench.Floor(0).Characters(CharacterGroup::ENEMY)) {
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
    const Vec2 feet = dying.SeenFeet();
    friends.StepTo(feet);
    heroes[0]->baseAbility.SetHealthpoint(0);
    bench.Run(0.6f);
    EXPECT_LT(Distance(dying.SeenFeet(), feet), 0.1f);
    EXPECT_GT(Distance(friends.SeenFeet(), feet), 0.7f);
}

TEST_F(Fight, WhoRunsInAlongAWallIsNotSeenOnIt) {
    FightBench bench(1);
    std::vector<Ref<CharacterCore>> heroes;
    for (int i = 0; i < 10; i++) heroes.emplace_back(&bench.AddHero(kSoldier));
    for (int frame = 0; frame < 180; frame++) {
        bench.Run(1 / 60.0f);
        for (const auto& hero : heroes)
            ASSERT_LT(std::abs(hero->Figure.SeenFeet().x) + hero->Figure.SeenReach(), 4.3f) << "frame " << frame;
    }
}

TEST_F(Fight, ABlowPointsAtItsVictimAndNotIntoTheWall) {
    BaseData rooted = kBeast, soldier = kSoldier;
    rooted.MoveSpeed = rooted.RunSpeed = 0;
    soldier.HealthPoint = 1e6f;
    for (const float side : {-1.0f, 1.0f})
        for (const float above : {-1.0f, 1.0f}) {
            FightBench bench(1);
            const CharacterCore& monster = bench.AddMonster(rooted, {3.75f * side, -4.5f});
            CharacterCore& victim = bench.PutHero(soldier, {3.75f * side, -4.5f + above});
            victim.CharacterStatusHandler.Set(StatusTime::Pause, 20);
            for (int frame = 0; frame < 300; frame++) {
                bench.Run(1 / 60.0f);
                if (!monster.Body.IsStriking()) continue;
                const float look = monster.Figure.Object()->Scale().x > 0 ? -1 : 1;
                const float way = victim.Figure.SeenFeet().x - monster.Figure.SeenFeet().x;
                ASSERT_TRUE(look != side || way * side > 0.1f) << "there is only the wall";
            }
            const Vec2 way = victim.Figure.SeenFeet() - monster.Figure.SeenFeet();
            EXPECT_LT(std::abs(way.y), 0.3f * std::abs(way.x)) << "beside it, though the rules know it above or below";
        }
}

TEST_F(Fight, TwoWhoStrikeAtOnceDontRunIntoEachOther) {
    BaseData brute = kBeast, soldier = kSoldier;
    brute.HealthPoint = soldier.HealthPoint = 1e6f;
    FightBench bench(1);
    const CharacterCore& monster = bench.AddMonster(brute, {0, -4});
    const CharacterCore& hero = bench.PutHero(soldier, {1, -4});
    PutIdlers(bench, 12, {0, -6});  // a crowd keeps the two apart
    float nearest = 9;
    for (int frame = 0; frame < 600; frame++) {
        bench.Run(1 / 60.0f);
        if (!monster.Body.IsStriking() || !hero.Body.IsStriking() || monster.TargetCharacterCore != &hero) continue;
        nearest = std::min(nearest,
                           Distance(monster.Figure.Object()->WorldPosition(), hero.Figure.Object()->WorldPosition()));
    }
    EXPECT_GT(nearest, 0.8f);
    EXPECT_LT(nearest, 3);
}

TEST_F(Fight, HeroesOnOneSquareAreSeenBesideEachOther) {
    FightBench bench(1);
    const std::vector<CharacterCore*> heroes = PutIdlers(bench, 10, {1, -4});
    bench.Run(3);
    const auto any = [](const CharacterCore&) { return true; };
    for (const CharacterCore* hero : heroes) {
        EXPECT_EQ(hero->Position(), (Vec2{1, -4})) << "the rules' place stays";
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
        EXPECT_GT(before.Figure.Object()->Get<Sprite>()->order, behind.Figure.Object()->Get<Sprite>()->order) << wide;
    }
}

TEST_F(Fight, ACrowdThatGoesAroundTheCornerOfAWallIsNotSeenInIt) {
    constexpr Vec2 start{2, -7.5f}, corner{2.7f, -7.2f}, end{3, -5};
    constexpr float kDrawnSmaller = 0.6f;  // what stands in the middle
    FightBench bench(1, 4);
    PutIdlers(bench, 10, start);
    for (const Vec2 goal : {start, corner, end})
        for (int frame = 0; frame < 120; frame++) {
            bench.Run(1 / 60.0f);
            for (CharacterCore* hero : bench.Floor(0).Characters(CharacterGroup::ENEMY)) {
                const Vec2 seen = hero->Figure.Stance()->WorldPosition(), way = goal - hero->Position();
                ASSERT_LT(Distance(seen, bench.Floor(0).Inside(seen)), kDrawnSmaller) << seen.x << ", " << seen.y;
                hero->SetPosition(hero->Position() + way * (0.02f / std::max(way.Length(), 0.02f)));
            }
        }
}

TEST_F(Fight, WhoBelongsBesideTheWallComesBackAllTheWay) {
    FightBench bench(1);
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
        right = std::max(right, hero.Figure.SeenFeet().x);
    }
    EXPECT_GT(right, 1.8f) << "there the wall ends";
    EXPECT_LT(hero.Figure.Aside().Length(), 0.3f) << "nobody keeps it from there";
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
        for (const CharacterCore* hero : heroes) ways[hero] += Distance(seen[hero], hero->Figure.SeenFeet());
    }
    EXPECT_LT(std::ranges::max(ways | std::views::values), 1);
}

TEST_F(Fight, WhoClimbsTheStairsAloneIsNotSeenToRunAhead) {
    FightBench bench(1);
    const CharacterCore& hero = bench.AddHero(kSoldier);
    for (int frame = 0; frame < 120; frame++) {
        bench.Run(1 / 60.0f);
        ASSERT_LT(std::abs(hero.Figure.Aside().y), 0.12f) << hero.Position().y;
    }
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
        walker.SetPosition(walker.Position() + Vec2{0.025f, 0});
        bench.Run(1 / 60.0f);
        const float before = std::exchange(seen, walker.Figure.Stance()->WorldPosition().x);
        const float stepBefore = std::exchange(step, seen - before);
        if (frame > 1 && step * stepBefore < 0 && std::abs(step) > 0.015f) ++turns;
    }
    Time::SetScale(1);
    EXPECT_LE(turns, 2);
}

TEST_F(Fight, WhoWalksWhileTheFrontHoldsHimIsNotSeenToTremble) {
    FightBench bench(6, 1);
    bench.AddTeam({&kBeast, &kBeast, &kBeast, &kBeast, &kBeast}, 1);
    for (int i = 0; i < 9; i++) bench.AddHero(kSoldier);
    struct Seen {
        Vec2 feet, step;
        int turns = 0;  ///< in a row
    };
    std::map<const CharacterCore*, Seen> seen;
    int trembling = 0;
    for (int frame = 0; frame < 360; frame++) {
        bench.Run(1 / 60.0f);
        for (const CharacterCore* hero : bench.Floor(0).Characters(CharacterGroup::ENEMY)) {
            auto& [feet, step, turns] = seen[hero];
            const Vec2 before = std::exchange(feet, hero->Figure.SeenFeet()), last = std::exchange(step, feet - before);
            turns = step.x * last.x + step.y * last.y < 0 && step.Length() > 0.015f ? turns + 1 : 0;
            trembling += turns >= 3;
        }
    }
    EXPECT_LT(trembling, 5) << "pictures";
}

TEST_F(Fight, WhoIsStruckIsSeenToGiveWayAndStandsAsBefore) {
    for (const bool left : {false, true}) {
        FightBench bench(1);
        CharacterCore& victim = bench.PutHero(kSoldier, {0, -4});
        victim.CharacterStatusHandler.Set(StatusTime::Pause, 10);
        left ? victim.Body.FaceToLeft() : victim.Body.FaceToRight();
        bench.Run(1);
        const SceneObject& figure = *victim.Figure.Object();
        const Vec2 place = figure.Position(), size = figure.Scale();
        victim.LoseHealth(victim.baseAbility.MaxHealthpoint / 3, nullptr);
        bench.Run(0.05f);
        EXPECT_GT((figure.Position().x - place.x) * (left ? 1 : -1), 0.1f) << "away from where it looks";
        EXPECT_LT(figure.Scale().y, size.y);
        EXPECT_EQ(victim.Position(), (Vec2{0, -4})) << "the rules' place stays";
        bench.Run(1);
        EXPECT_LT(Distance(figure.Position(), place), 0.01f);
    }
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
        EXPECT_GT(brightness(*waiting), 0.99f) << "nobody fights yet";
        bench.AddMonster(kBeast, {0, -3});
        bench.Run(3);
        for (int i = 0; i < 30; i++) {
            bench.Run(0.1f);
            EXPECT_GT(brightness(striker), 0.91f) << "also between its blows";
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
    ASSERT_GT(body(hero)->order, body(behind)->order);
    const Sprite& rim = *hero.Figure.Object()->FindBelow("Rim")->Get<Sprite>();
    const Colour blue = rim.lookColour;
    hero.LoseHealth(1e9f, nullptr);
    bench.Run(0.05f);
    EXPECT_LT(body(hero)->order, body(behind)->order);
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
    const float smallBefore = height(small), usualBefore = height(usual);
    PutIdlers(bench, 14, {0, -7});
    bench.Run(5);
    EXPECT_LT(height(usual), 0.7f * usualBefore);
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
    EXPECT_LT(one.x * other.x, 0) << "one on each side";
    for (const Vec2 way : {one, other}) EXPECT_LT(std::abs(way.y), 0.5f * std::abs(way.x));
}

TEST_F(Fight, InACrowdOpponentsAreSeenNearEachOther) {
    int blows = 0, fromAfar = 0;
    for (int start = 0; start < 8; start++) {  // a step aside decides whether somebody finds room in front
        const float step = 0.04f * static_cast<float>(start);
        FightBench bench(3);
        std::vector<CharacterCore*> fighters;
        for (int i = 0; i < 6; i++) {
            const float x = static_cast<float>(i) - 2.5f;
            fighters.push_back(&bench.AddMonster(kBeast, {x + step, -3 - step}));
            fighters.push_back(&bench.PutHero(kSoldier, {x, -6 - step}));
        }
        for (CharacterCore* fighter : fighters)
            fighter->baseAbility.SetHealthpoint(fighter->baseAbility.MaxHealthpoint *= 20);
        for (int i = 0; i < 80; i++) {
            bench.Run(0.1f);
            for (const CharacterCore* fighter : fighters) {
                const CharacterCore* victim = fighter->AttackHandler.DesignTargetCharacterCore.Get();
                if (!victim || !fighter->Body.IsStriking() || Distance(fighter->Position(), victim->Position()) > 2)
                    continue;
                ++blows;
                fromAfar += Distance(fighter->Figure.SeenFeet(), victim->Figure.SeenFeet()) > 3.2f;
            }
        }
    }
    EXPECT_GT(blows, 800);
    EXPECT_LT(fromAfar, blows / 20) << "of " << blows;
}

TEST_F(Fight, InACrowdMonstersAreSeenAboveHeroes) {
    FightBench bench(1);
    BaseData beast = kBeast, soldier = kSoldier;
    beast.HealthPoint = soldier.HealthPoint = 1e6f;
    std::vector<const CharacterCore*> monsters, heroes;
    for (const float x : {-3.0f, -1.0f, 1.0f, 3.0f}) {
        monsters.push_back(&bench.AddMonster(beast, {x, -6}));
        for (const float y : {-5.0f, -5.5f, -7.0f}) heroes.push_back(&bench.PutHero(soldier, {x, y}));
    }
    bench.Run(4);
    const auto height = [](const CharacterCore* fighter) { return fighter->Figure.SeenFeet().y; };
    EXPECT_GT(std::ranges::min(monsters | std::views::transform(height)),
              std::ranges::max(heroes | std::views::transform(height)) + 0.5f);
}

TEST_F(Fight, WhomSeveralStrikeIsNotHiddenByThem) {
    BaseData beast = kBeast, soldier = kSoldier;
    beast.HealthPoint = soldier.HealthPoint = 1e6f;
    FightBench bench(1);
    const CharacterCore& hero = bench.PutHero(soldier, {0, -4});
    const CharacterCore& left = bench.AddMonster(beast, {-0.75f, -4});
    const CharacterCore& right = bench.AddMonster(beast, {0.75f, -4});
    bench.Run(3);
    const auto order = [](const CharacterCore& of) { return of.Figure.Object()->Get<Sprite>()->order; };
    EXPECT_GT(order(hero), std::max(order(left), order(right)));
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
        EXPECT_TRUE(std::abs(way.x) > body.x / 2 || std::abs(way.y) > body.y) << way.x << ", " << way.y;
        left += way.x < 0;
    }
    EXPECT_TRUE(left > 0 && left < 4) << "on both sides";
}

TEST_F(Fight, ABarWarnsOfTheLastHealth) {
    FightBench bench(1);
    CharacterCore& monster = bench.AddMonster(kBeast, {0, -4});
    const auto colour = [&](float health) {
        monster.baseAbility.SetHealthpoint(monster.baseAbility.MaxHealthpoint * health);
        return monster.HealthCalculatingHandler.Bar()->RimColour();
    };
    EXPECT_EQ(colour(1), colour(0.5f));
    EXPECT_NE(colour(0.1f), colour(0.5f));
}

TEST_F(Fight, WordsAtTheWallStayOnTheScreen) {
    FightBench bench(1);
    bench.PutHero(kSoldier, {4.1f, -4}).HealthCalculatingHandler.ShowDamageText("Invincible", {{1, 1, 1, 1}, 1});
    bench.Run(0.02f);
    const Text& word = *bench.Floor(0).Object().GetBelow<DamageText>()->Get<Text>();
    EXPECT_LT((word.Object().World() * (word.PreferredSize() / 2)).x, 4.5f) << "half of what a phone shows";
}

TEST_F(Fight, NumbersDontFallWithTheirFighter) {
    FightBench bench(1);
    CharacterCore& hero = bench.PutHero(kSoldier, {0, -4});
    hero.HealthCalculatingHandler.ShowDamageText("123", {{1, 1, 1, 1}, 1});
    bench.Run(0.2f);
    const DamageText& number = *hero.HealthCalculatingHandler.LastText();
    const float height = number.Place().corner.y;
    hero.LoseHealth(1e9f, nullptr);
    bench.Run(1 / 60.0f);
    EXPECT_NEAR(number.Place().corner.y, height, 0.1f);
}

TEST_F(Fight, TheKillingNumberStandsWhereItsFighterFell) {
    FightBench bench(1);
    CharacterCore& hero = bench.PutHero(kSoldier, {0, -4});
    bench.Run(0.2f);
    const Vec2 bar = hero.HealthCalculatingHandler.Bar()->Place().Centre();
    hero.LoseHealth(1e9f, nullptr);
    hero.HealthCalculatingHandler.ShowDamageText("423", {{1, 1, 1, 1}, 1});
    bench.Run(0.3f);
    ASSERT_NE(hero.HealthCalculatingHandler.LastText(), nullptr) << "it can be read";
    EXPECT_LT(Distance(hero.HealthCalculatingHandler.LastText()->Place().Centre(), bar), 0.2f);
}

TEST_F(Fight, TheBarOfWhoLiesAfterAFallIsAboveTheBody) {
    FightBench bench(1);
    CharacterCore& hero = bench.PutHero(WithBar(kSoldier), {-2, -4});
    bench.Run(0.1f);
    const auto aboveFeet = [&] {
        return hero.HealthCalculatingHandler.Bar()->Place().corner.y - hero.Figure.SeenFeet().y;
    };
    const float standing = aboveFeet();
    hero.Figure.Hurl({2, -7});
    bench.Run(0.5f);
    hero.Figure.SetHidden(false);
    hero.CharacterStatusHandler.Set(StatusTime::Pause, 1);
    bench.Run(0.3f);
    EXPECT_GT(aboveFeet(), standing - 0.1f);
}

TEST_F(Fight, WhoDiesInTheAirFallsWhereHeWasThrown) {
    FightBench bench(1);
    CharacterCore& hero = bench.PutHero(kSoldier, {-2, -4});
    bench.Run(0.1f);
    hero.Figure.Hurl({2, -7});
    bench.Run(0.2f);
    hero.LoseHealth(1e9f, nullptr);
    Vec2 last = hero.Figure.Object()->WorldPosition();
    for (int frame = 0; frame < 30; frame++) {
        bench.Run(1 / 60.0f);
        const Vec2 now = hero.Figure.Object()->WorldPosition();
        EXPECT_LT(Distance(now, last), 0.6f) << "frame " << frame;
        last = now;
    }
    EXPECT_LT(Distance(hero.Figure.SeenFeet(), {2, -7}), 0.1f);
}

TEST_F(Fight, OthersMakeRoomForWhoIsHurledAtThem) {
    FightBench bench(1);
    CharacterCore& hurled = bench.PutHero(kSoldier, {-2, -4});
    CharacterCore& bystander = bench.PutHero(kSoldier, {2, -7});
    for (CharacterCore* hero : {&hurled, &bystander}) hero->CharacterStatusHandler.Set(StatusTime::Pause, 10);
    hurled.HealthCalculatingHandler.ShowDamageText("123", {{1, 1, 1, 1}, 1});
    bench.Run(0.1f);
    hurled.HealthCalculatingHandler.SetHidden(true);
    hurled.Figure.Hurl({2, -7});
    bench.Run(0.5f);
    EXPECT_LT(Distance(hurled.Figure.SeenFeet(), {2, -7}), 0.1f);
    EXPECT_GT(Distance(bystander.Figure.SeenFeet(), {2, -7}), 0.5f);
    EXPECT_EQ(hurled.HealthCalculatingHandler.LastText(), nullptr) << "above the floor that it has left";
}

TEST_F(Fight, WhoTurnsHopsAndIsNeitherSqueezedNorFlickers) {
    FightBench bench(1);
    CharacterCore& rider = bench.PutHero(Kind(3, "hero/12"), {0, -4});
    rider.CharacterStatusHandler.Set(StatusTime::Pause, 10);
    rider.Body.FaceToLeft();
    bench.Run(1.5f);
    const SceneObject& figure = *rider.Figure.Object();
    const float before = figure.Scale().x, ground = figure.Position().y;
    rider.Body.FaceToRight();
    int turns = 0;
    for (int frame = 0; frame < 24; frame++) {
        const float last = figure.Scale().x;
        bench.Run(1 / 60.0f);
        EXPECT_GT(figure.Get<Sprite>()->pose.right.x, 0.85f);
        if (last * figure.Scale().x > 0) continue;
        ++turns;
        EXPECT_GT(figure.Position().y, ground + 0.05f) << "in the air";
        rider.Body.FaceToLeft();
    }
    EXPECT_EQ(turns, 1) << "who changes its mind has to wait";
    EXPECT_NEAR(figure.Scale().x, -before, 0.02f);
    bench.Run(1.5f);
    EXPECT_NEAR(figure.Scale().x, before, 0.02f);
}

TEST_F(Fight, WhoGoesUpOrDownTheRoomTurnsThereWithBothFeetNearTheGround) {
    const BaseData rider = Kind(3, "hero/12");
    for (const auto& [monsterAt, heroAt, kind, isMonster, up] :
         {std::tuple(Vec2{0, -2}, Vec2{0, -7}, &kSoldier, false, 1.0f),
          {Vec2{0, -2}, Vec2{0, -7}, &kSoldier, true, -1.0f},
          {Vec2{0, -2}, Vec2{0, -7}, &rider, false, 1.0f},
          {Vec2{3, -5}, Vec2{-3, -5}, &kSoldier, false, 0.0f}}) {
        FightBench bench(1);
        CharacterCore &monster = bench.AddMonster(kBeast, monsterAt), &hero = bench.PutHero(*kind, heroAt);
        (isMonster ? hero : monster).CharacterStatusHandler.Set(StatusTime::Pause, 10);
        const CharacterCore& walker = isMonster ? monster : hero;
        const Vec2 feet = -walker.Figure.Object()->Position() / FigureShape::kDrawnScale;
        bench.Run(0.5f);
        const Sprite& body = *walker.Figure.Object()->Get<Sprite>();
        std::set<std::string> steps;
        float highest = 0, slope = 0;
        for (int frame = 0; frame < 60; frame++) {
            bench.Run(1 / 60.0f);
            steps.insert(body.picture.Address());
            slope += body.pose.right.y / 60;  // it sways about that
            highest = std::max(highest, (body.pose * feet - feet).y);
        }
        ASSERT_TRUE(walker.Body.IsAnimatorObjectPlayingSpecificAnimation("walk_idle"));
        const float front = isMonster ? -1 : 1;  // where it was drawn to look
        EXPECT_NEAR(front * slope, 0.15f * up, 0.05f) << up;
        EXPECT_GT(steps.size(), 2u) << "it slides";
        EXPECT_LT(highest, 0.06f * walker.Figure.SeenSize().y);
    }
}

TEST_F(Fight, WhoStrikesByHandIsSeenBesideAVictimOutOfReach) {
    FightBench bench(1);
    CharacterCore &victim = bench.AddMonster(kBeast, {1.2f, -4}), &striker = bench.PutHero(kSoldier, {-1.2f, -4});
    victim.CharacterStatusHandler.Set(StatusTime::Pause, 10);
    striker.TargetCharacterCore = &victim;
    ASSERT_TRUE(striker.AttackHandler.AttackEvent());
    const float health = victim.baseAbility.Healthpoint();
    const auto apart = [&] {
        return Distance(striker.Figure.Object()->WorldPosition(), victim.Figure.Object()->WorldPosition());
    };
    const float before = apart();
    for (int frame = 0; frame < 60 && victim.baseAbility.Healthpoint() == health; frame++) bench.Run(1 / 60.0f);
    EXPECT_LT(victim.baseAbility.Healthpoint(), health);
    EXPECT_LT(apart(), before - 0.3f);
}

TEST_F(Fight, ASkillsBlowByHandTakesItsStrikerToTheVictim) {
    for (const auto& [kind, leaps] : {std::pair(&kSoldier, true), {&kArcher, false}}) {
        FightBench bench(1);
        CharacterCore &victim = bench.AddMonster(kBeast, {1.2f, -4}), &striker = bench.PutHero(*kind, {-1.2f, -4});
        victim.CharacterStatusHandler.Set(StatusTime::Pause, 10);
        striker.TargetCharacterCore = &victim;
        striker.Figure.LookAt(victim.Figure);
        striker.Figure.Smite();
        bench.Run(0.12f);
        EXPECT_EQ(striker.Figure.Leapt().x > 0.15f, leaps);
        const float leapt = striker.Figure.Leapt().x;
        striker.Figure.Recoil(1);
        bench.Run(0.06f);
        EXPECT_GE(striker.Figure.Leapt().x, leapt * 0.9f) << "struck itself, it stays there";
        bench.Run(0.4f);
        EXPECT_LT(striker.Figure.Leapt().x, 0.1f) << "it goes back";
    }
}

TEST_F(Fight, WhoIsCalledOutOfAnotherLeapsToItsPlace) {
    FightBench bench(1);
    CharacterCore& copy = bench.AddMonster(kBeast, {2, -5});
    copy.CharacterStatusHandler.Set(StatusTime::Pause, 10);
    const Vec2 from{-1, -3}, place = copy.Figure.Object()->WorldPosition();
    copy.Figure.LeapFrom(from);
    bench.Run(1 / 60.0f);
    EXPECT_LT(Distance(copy.Figure.Object()->WorldPosition(), from), 1.2f);
    EXPECT_FALSE(copy.HealthCalculatingHandler.Bar()->Object().IsShown());
    bench.Run(1);
    EXPECT_LT(Distance(copy.Figure.Object()->WorldPosition(), place), 0.5f);
    EXPECT_TRUE(copy.HealthCalculatingHandler.Bar()->Object().IsShown());
}

TEST_F(Fight, WhoClimbsTheStairsComesOutOfTheDarkInFullSize) {
    FightBench bench(1);
    CharacterCore& hero = bench.PutHero(kSoldier, {0, -8});
    hero.Figure.ClimbStairs();
    const SceneObject& body = *hero.Figure.Object();
    const Sprite& picture = *body.Get<Sprite>();
    EXPECT_EQ(picture.colour.a, 0);
    bench.Run(0.02f);
    EXPECT_EQ(picture.colour.a, 1);
    EXPECT_LT(picture.colour.g, 0.8f);
    const float size = body.Scale().y;
    bench.Run(1);
    EXPECT_GT(picture.colour.g, 0.8f);
    EXPECT_NEAR(body.Scale().y, size, 0.1f * size);
    EXPECT_TRUE(hero.HealthCalculatingHandler.Bar()->Object().IsShown());
}

TEST_F(Fight, AllOfATroopAreFirstSeenOnTheStairsAndLookIntoTheRoom) {
    FightBench bench(4);
    std::set<CharacterCore*> hidden;
    for (int i = 0; i < 8; i++) hidden.insert(&bench.AddHero(kSoldier));
    for (int frame = 0; frame < 60; frame++) {
        bench.Run(1 / 60.0f);
        std::erase_if(hidden, [](const CharacterCore* hero) {
            if (hero->Figure.Object()->Get<Sprite>()->colour.a == 0) return false;
            EXPECT_LT(hero->Figure.SeenFeet().y, -8.5f) << "it is already in the room";
            EXPECT_LE(hero->Figure.Forward() * hero->Figure.SeenFeet().x, 0.1f);
            return true;
        });
    }
    EXPECT_TRUE(hidden.empty());
}

TEST_F(Fight, WhoCanBeStruckIsSeenHoweverShortHisWayIn) {
    FightBench bench(1);
    std::vector<CharacterCore*> heroes;
    for (int i = 0; i < 8; i++) {
        heroes.push_back(&bench.AddHero(kSoldier));
        heroes.back()->SpawnTarget2 = heroes.back()->SpawnTarget1;
    }
    for (int frame = 0; frame < 60; frame++) {
        std::vector<CharacterCore*> open;
        std::ranges::copy_if(heroes, std::back_inserter(open), &CharacterCore::IsOpen);
        bench.Run(1 / 60.0f);
        for (const CharacterCore* hero : open) ASSERT_GT(hero->Figure.Object()->Get<Sprite>()->colour.a, 0);
    }
}

TEST_F(Fight, TheLastOfATroopAreSeenToComeThroughTheGate) {
    for (std::uint32_t seed = 1; seed <= 4; ++seed) {
        FightBench bench(seed);
        for (int i = 0; i < 12; i++) bench.AddHero(kSoldier);
        for (int frame = 0; frame < 90; frame++) {
            bench.Run(1 / 60.0f);
            for (const CharacterCore* hero : bench.Floor(0).Characters(CharacterGroup::ENEMY))
                if (const Vec2 feet = hero->Figure.SeenFeet(); feet.y < -8.6f) ASSERT_LT(std::abs(feet.x), 1.1f);
        }
    }
}

TEST_F(Fight, HeroesSpreadOutWithoutTurningToTheWalls) {
    int turns = 0;
    for (std::uint32_t seed = 1; seed <= 8; ++seed) {
        FightBench bench(seed);
        std::map<const CharacterCore*, float> sides;
        for (int i = 0; i < 10; i++) sides[&bench.AddHero(kSoldier)];
        bench.Run(0.4f);
        for (int frame = 0; frame < 90; frame++) {
            for (auto& [hero, side] : sides) {
                const float now = hero->Figure.Object()->Scale().x;
                const bool isSeen = hero->Figure.Object()->Get<Sprite>()->colour.a > 0;
                turns += std::exchange(side, now) * now < 0 && isSeen;
            }
            bench.Run(1 / 60.0f);
        }
    }
    EXPECT_LE(turns, 16) << "of 80 heroes";
}

TEST_F(Fight, BlowsFromAfarAreSeenOnTheirWay) {
    FightBench bench(1);
    const CharacterCore& striker = bench.PutHero(kSoldier, {-2, -4});
    GreatBlows::ShowBlow(striker, bench.AddMonster(kBeast, {-1, -4}));
    EXPECT_FALSE(Scenes::Root().FindBelow("far-blow")) << "it stands beside him";
    const CharacterCore& victim = bench.AddMonster(kBeast, {3, -6});
    GreatBlows::ShowBlow(striker, victim);
    const SceneObject* light = Scenes::Root().FindBelow("far-blow");
    ASSERT_TRUE(light);
    const Vec2 start = striker.Figure.SeenBody().Centre(), end = victim.Figure.SeenBody().Centre();
    EXPECT_LT(Distance(light->World() * Vec2{1.5f, 0}, end), 0.1f);
    const Vec2 tail = light->World() * Vec2{-1.5f, 0};
    EXPECT_NEAR(Distance(tail, end), 2.2f, 0.1f) << "no beam across the room";
    EXPECT_NEAR(Distance(start, tail) + Distance(tail, end), Distance(start, end), 0.1f) << "it comes from the striker";
}

TEST_F(Fight, TheGreaterABlowTheLargerItsFlash) {
    FightBench bench(1);
    CharacterCore& victim = bench.AddMonster(kBeast, {0, -4});
    const auto flash = [&](float share) {
        victim.HealthCalculatingHandler.ShowDamage(AnimationDamageType::NormalDamage,
                                                   victim.baseAbility.MaxHealthpoint * share, 1);
        SceneObject* shown = Scenes::Root().FindBelow("impact");
        const float size = shown ? shown->Scale().y : 0;
        if (shown) shown->Destroy();
        bench.Run(1 / 60.0f);
        return size;
    };
    const float scratch = flash(0.02f), heavy = flash(0.1f), great = flash(0.3f);
    EXPECT_EQ(scratch, 0);
    EXPECT_GT(heavy, 0.3f);
    EXPECT_GT(great, heavy * 1.1f);
    const auto inACrowd = [&](float share) {
        victim.Figure.Crowd.density = 1;
        return flash(share);
    };
    EXPECT_GT(inACrowd(0.3f), 2 * inACrowd(0.1f)) << "there only the greatest are seen from afar";
}

TEST_F(Fight, BlowsOnAnInvincibleFighterShowOneWord) {
    FightBench bench(1);
    CharacterCore& hero = bench.PutHero(kSoldier, {0, -4});
    hero.CharacterStatusHandler.Set(StatusTime::Invincible, 60);
    const auto strike = [&] {
        hero.HealthCalculatingHandler.ShowDamage(AnimationDamageType::NormalDamage, 5, 1);
        return hero.HealthCalculatingHandler.LastText();
    };
    const DamageText* word = strike();
    ASSERT_NE(word, nullptr);
    EXPECT_EQ(strike(), word) << "it doesn't begin anew with each blow";
    bench.Run(2);
    EXPECT_EQ(hero.HealthCalculatingHandler.LastText(), nullptr);
    EXPECT_NE(strike(), nullptr) << "another one when the first has gone";
}

TEST_F(Fight, WhoIsDroppedStandsOnFreeGround) {
    for (int roomType = 1; roomType <= Floors::kRoomTypes; ++roomType) {
        FightBench bench(1, roomType);
        CharacterCore& monster = bench.AddMonster(Kind(2, "monster/2"), {0, -3});
        for (const GridSquare& square : bench.Floor(0).GridSystem.Squares()) {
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
    bench.AddMonster(Kind(2, "monster/2"), {0, -14}).SetFingerChoosing(true);
    const CharacterCore& hero = bench.AddHero(kSoldier);
    bench.Run(40);
    EXPECT_EQ(hero.Room->Index, 0);
}

TEST_F(Fight, WhoStandsInTheLowestRowCanBeStruck) {
    FightBench bench(1, 5, 2);
    BaseData beast = Kind(1, "monster/1");
    beast.HealthPoint = 1'000'000;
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
    const auto wall = std::ranges::find(grid.Squares(), GridType::NotWalkable, &GridSquare::GridType);
    for (GridSquare* goal : {static_cast<GridSquare*>(nullptr), &*wall}) {
        monster.FingerCommandMoving = true;
        monster.CurrentTargetSquare = goal;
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
        ASSERT_TRUE(monster.Body.IsAnimatorObjectPlayingSpecificAnimation(state));
        monster.Body.SetTrigger("FingerAction");
        bench.Run(0.05f);
        EXPECT_EQ(monster.Body.IsAnimatorObjectPlayingSpecificAnimation(state), goesOn) << state;
    }
}
