/*
 * Plays short battles on a bench, step by step, and checks what a player would see of fighters who
 * walk, turn, freeze or come up the stairs. The tests place fighters, let time pass and read back
 * two things: the state of the fight, such as position and facing, and the drawn figure with its
 * feet, scale, colour and pose. Some demand a rule in every picture, others count slips over the
 * whole run and allow a few, since a figure may need a moment to turn. Pausing one fighter for
 * longer than the test lasts leaves the other as the one to watch.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <iterator>
#include <map>
#include <set>
#include <string>
#include <tuple>
#include <utility>
#include <vector>

#include "combat/figure/CharacterFigure.h"
#include "combat/look/HealthBar.h"
#include "fight/Fight.h"
#include "platform/draw/Sprite.h"
#include "rooms/Room.h"

TEST_F(Fight, WhoRunsAfterAHeroWithOthersIsNotSeenToFlicker) {
    BaseData soldier = kSoldier;
    // With a million health points the hero can hardly die within the 80 frames of 0.05 s, so the
    // beasts have somebody to run after for all four seconds.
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
    // Four beasts over 80 frames give 320 looks, so the limit leaves each fewer than five changes
    // of side on average.
    EXPECT_LT(turns, 20);
}

TEST_F(Fight, AWalkerFacesItsNextStepNotALaterTurn) {
    FightBench bench(1, 2);
    const CharacterCore& hero = bench.PutHero(kSoldier, {2, -7});
    // A reference, not a copy, so the loop sees the path as it is at that moment, empty or not.
    const std::vector<GridSquare*>& path = hero.CharacterMovementHandler.pathGridSquares;
    int turns = 0;
    for (int frame = 0; frame < 600; frame++) {
        // Has to be read before the frame runs, because a step that leads hardly sideways must
        // leave the facing as it was.
        const bool before = hero.Body.IsFacingToLeft;
        bench.Run(1 / 60.0f);
        if (path.empty()) continue;
        const float way = hero.CharacterMovementHandler.Target_Pos.x - hero.Position().x;
        // With the next target 0.4 to the left, way is -0.4 and the hero must face left. With 0.05
        // to either side he must keep the side he had, or he would flip on steps straight up or
        // down.
        ASSERT_EQ(hero.Body.IsFacingToLeft, std::abs(way) < 0.1f ? before : way < 0) << "in frame " << frame;
        turns += hero.Body.IsFacingToLeft != before;
    }
    // Without a single turn the check above could pass for a hero who never had to change sides.
    EXPECT_GT(turns, 0);
}

TEST_F(Fight, WhoStrollsLooksWhereItGoes) {
    FightBench bench(3);
    bench.AddTeam(std::vector(5, &kBeast), 1);
    std::map<const CharacterCore*, float> places;
    float forwards = 0, backwards = 0;
    for (int frame = 0; frame < 1800; frame++) {
        bench.Run(1 / 60.0f);
        for (const CharacterCore* monster : bench.Floor(0).Characters(CharacterGroup::DRUVAN)) {
            // The map starts each monster at 0, so its first difference is no real step. That is
            // why frame 0 is left out of the sums below.
            const float now = monster->Figure.SeenFeet().x, before = std::exchange(places[monster], now);
            // Forward is -1 or 1, which makes the product positive for a step to the side the
            // monster looks to: feet going from 1.00 to 0.98 with Forward at -1 give 0.02
            // forwards.
            const float way = (now - before) * monster->Figure.Forward();
            if (frame > 0) (way > 0 ? forwards : backwards) += std::abs(way);
        }
    }
    EXPECT_GT(forwards, 5);
    EXPECT_LT(backwards, forwards / 2) << "it may have to wait before it turns";
}

TEST_F(Fight, WhoWalksToAFarVictimDoesntLookAway) {
    FightBench bench(1);
    CharacterCore &hero = bench.PutHero(kSoldier, {3, -8}), &victim = bench.AddMonster(kBeast, {-2, -3});
    // The pause of 10 s outlasts the two seconds of the test, so the victim doesn't come to meet
    // the hero.
    victim.CharacterStatusHandler.Set(StatusTime::Pause, 10);
    hero.Figure.LookTo(false);
    int away = 0;
    for (int frame = 0; frame < 120; frame++) {
        bench.Run(1 / 60.0f);
        const float way = victim.Figure.SeenFeet().x - hero.Figure.SeenFeet().x;
        // Counts pictures in which a hero with a target looks away from it by more than half a
        // unit. A victim 3 to the left gives -3 while he looks right and counts; one 0.3 to the
        // left gives -0.3 and doesn't, as they are nearly above each other.
        away += hero.TargetCharacterCore && way * hero.Figure.Forward() < -0.5f;
    }
    // Fewer than 30 of 120 frames leaves him up to half a second to turn round.
    EXPECT_LT(away, 30);
}

TEST_F(Fight, WhoRunsInAlongAWallIsNotSeenOnIt) {
    FightBench bench(1);
    std::vector<Ref<CharacterCore>> heroes;
    for (int i = 0; i < 10; i++) heroes.emplace_back(&bench.AddHero(kSoldier));
    for (int frame = 0; frame < 180; frame++) {
        bench.Run(1 / 60.0f);
        // The reach of the body is added to the distance of the feet from the middle: feet at -3.9
        // with a reach of 0.3 make 4.2 and pass, with a reach of 0.5 they make 4.4 and fail.
        for (const auto& hero : heroes)
            ASSERT_LT(std::abs(hero->Figure.SeenFeet().x) + hero->Figure.SeenReach(), 4.3f) << "frame " << frame;
    }
}

TEST_F(Fight, WhoClimbsTheStairsAloneIsNotSeenToRunAhead) {
    FightBench bench(1);
    const CharacterCore& hero = bench.AddHero(kSoldier);
    for (int frame = 0; frame < 120; frame++) {
        bench.Run(1 / 60.0f);
        // The absolute value bounds the figure in both directions, and the message tells at which
        // height of the way it went too far.
        ASSERT_LT(std::abs(hero.Figure.Aside().y), 0.12f) << hero.Position().y;
    }
}

TEST_F(Fight, WhoComesToACrowdIsAsSmallAsItFromTheBeginning) {
    FightBench bench(1);
    const CharacterCore& other = *PutIdlers(bench, 14, {0, -4}).front();
    // Three seconds let the crowd settle to its size before the hero arrives to be compared with
    // it.
    bench.Run(3);
    const CharacterCore& hero = bench.AddHero(kSoldier);
    for (int frame = 0; frame < 30; frame++) {
        bench.Run(1 / 60.0f);
        // While the sprite is fully transparent nobody can see its size, so the comparison starts
        // with the first visible picture. From then on a fifth more than the other's height is the
        // limit.
        if (hero.Figure.Object()->Get<Sprite>()->colour.a > 0)
            ASSERT_LT(hero.Figure.SeenBody().size.y, 1.2f * other.Figure.SeenBody().size.y) << "frame " << frame;
    }
}

TEST_F(Fight, WhoWalksWhileTheFrontHoldsHimIsNotSeenToTremble) {
    FightBench bench(6, 1);
    bench.AddTeam({&kBeast, &kBeast, &kBeast, &kBeast, &kBeast}, 1);
    for (int i = 0; i < 9; i++) bench.AddHero(kSoldier);
    // What is remembered of a hero from one picture to the next: where his feet were, and the step
    // that led there.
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
            // The order matters: feet takes its new value first, and the new step is then measured
            // from the old place. Both exchanges hand back the values of the picture before.
            const Vec2 before = std::exchange(feet, hero->Figure.SeenFeet()), last = std::exchange(step, feet - before);
            // A negative dot product means that the step goes back against the last one. After
            // (-0.02, 0) a step of (0.02, 0) gives -0.0004 and is longer than 0.015, so it counts;
            // a shorter one or one that goes on sets the row back to 0.
            turns = step.x * last.x + step.y * last.y < 0 && step.Length() > 0.015f ? turns + 1 : 0;
            // The third reversal in a row is the first to count, and each further one adds another
            // picture, so a single change of direction costs nothing.
            trembling += turns >= 3;
        }
    }
    EXPECT_LT(trembling, 8) << "pictures";
}

TEST_F(Fight, WhoTurnsHopsAndIsNeitherSqueezedNorFlickers) {
    FightBench bench(1);
    CharacterCore& rider = bench.PutHero(Kind(3, "hero/12"), {0, -4});
    rider.CharacterStatusHandler.Set(StatusTime::Pause, 10);
    rider.Body.FaceToLeft();
    bench.Run(1.5f);
    const SceneObject& figure = *rider.Figure.Object();
    // Taken after 1.5 s, when the turn to the left is over, as the measure for the mirrored scale
    // and the height of the hop.
    const float before = figure.Scale().x, ground = figure.Position().y;
    rider.Body.FaceToRight();
    int turns = 0;
    for (int frame = 0; frame < 24; frame++) {
        const float last = figure.Scale().x;
        bench.Run(1 / 60.0f);
        // The turn has to show as a change of sign in the scale. A body squeezed flat on the way
        // would bring this value towards 0.
        EXPECT_GT(figure.Get<Sprite>()->pose.right.x, 0.85f);
        // The product of two scales is negative only in the frame where the sign flips, and only
        // that frame goes on to the checks below.
        if (last * figure.Scale().x > 0) continue;
        ++turns;
        EXPECT_GT(figure.Position().y, ground + 0.05f) << "in the air";
        // The order to turn back comes in mid-hop. It may not take effect within the rest of the
        // 24 frames, or a second turn would be counted.
        rider.Body.FaceToLeft();
    }
    EXPECT_EQ(turns, 1) << "who changes its mind has to wait";
    EXPECT_NEAR(figure.Scale().x, -before, 0.02f);
    // Time enough for the delayed turn back, after which the scale has its first sign again.
    bench.Run(1.5f);
    EXPECT_NEAR(figure.Scale().x, before, 0.02f);
}

TEST_F(Fight, StatuesOfIceNeitherTurnNorThrowSpells) {
    FightBench bench(1);
    CharacterCore &monster = bench.AddMonster(kBeast, {-1.5f, -4}), &hero = bench.PutHero(kSoldier, {0, -4});
    monster.CharacterStatusHandler.Set(StatusTime::Pause, 10);
    bench.Run(2);
    ASSERT_EQ(hero.Figure.Forward(), -1);
    // The ice lasts 4 s. Half a second and 60 frames pass before the facing is checked, so he is
    // still frozen then; the 4 s after that bring the sum to 5.5 and let him thaw.
    hero.CharacterStatusHandler.Set(StatusTime::Frozen, 4);
    hero.Figure.Conjure(4);
    bench.Run(0.5f);
    const SceneObject& figure = *hero.Figure.Object();
    const Vec2 place = figure.Position();
    // The monster changes from his left to his right, which gives him a reason to turn as soon as
    // he can.
    monster.SetPosition({1.5f, -4});
    for (int frame = 0; frame < 60; frame++) {
        bench.Run(1 / 60.0f);
        ASSERT_LT(Distance(figure.Position(), place), 0.02f) << "frame " << frame;
    }
    EXPECT_EQ(hero.Figure.Forward(), -1);
    bench.Run(4);
    EXPECT_EQ(hero.Figure.Forward(), 1);
}

TEST_F(Fight, WhoFreezesInABlowStaysBentToHisVictim) {
    FightBench bench(1);
    CharacterCore& monster = bench.AddMonster(kBeast, {0, -3});
    PutIdlers(bench, 12, {0, -6});
    const Sprite& body = *monster.Figure.Object()->Get<Sprite>();
    // Looks at the sprite's present picture each time it is called, so the same test serves before
    // and after the freeze.
    const auto isBent = [&] { return body.picture.Address().find("@attack-down-2") != std::string_view::npos; };
    // Stops at the first picture of the blow, or after 600 frames. The assertion below tells the
    // two ends apart, so the freeze is sure to hit the right moment.
    for (int frame = 0; !isBent() && frame < 600; frame++) bench.Run(1 / 60.0f);
    ASSERT_TRUE(isBent());
    monster.CharacterStatusHandler.Set(StatusTime::Frozen, 2);
    bench.Run(0.5f);
    EXPECT_TRUE(isBent()) << body.picture.Address();
}

TEST_F(Fight, WhoGoesUpOrDownTheRoomTurnsThereWithBothFeetNearTheGround) {
    const BaseData rider = Kind(3, "hero/12");
    // The last value of each row is the expected slope: 1 for going up the room, -1 for down, 0
    // for straight across. The first row spells out std::tuple because the type of the others is
    // taken from it.
    for (const auto& [monsterAt, heroAt, kind, isMonster, up] :
         {std::tuple(Vec2{0, -2}, Vec2{0, -7}, &kSoldier, false, 1.0f),
          {Vec2{0, -2}, Vec2{0, -7}, &kSoldier, true, -1.0f},
          {Vec2{0, -2}, Vec2{0, -7}, &rider, false, 1.0f},
          {Vec2{3, -5}, Vec2{-3, -5}, &kSoldier, false, 0.0f}}) {
        FightBench bench(1);
        CharacterCore &monster = bench.AddMonster(kBeast, monsterAt), &hero = bench.PutHero(*kind, heroAt);
        (isMonster ? hero : monster).CharacterStatusHandler.Set(StatusTime::Pause, 10);
        const CharacterCore& walker = isMonster ? monster : hero;
        // Must be taken before any time passes. The pose is applied to this point below to see how
        // far it lifts it.
        const Vec2 feet = -walker.Figure.Object()->Position() / FigureShape::kDrawnScale;
        bench.Run(0.5f);
        const Sprite& body = *walker.Figure.Object()->Get<Sprite>();
        std::set<std::string> steps;
        float highest = 0, slope = 0;
        for (int frame = 0; frame < 60; frame++) {
            bench.Run(1 / 60.0f);
            steps.insert(body.picture.Address());
            // Sixty frames add a sixtieth each, so this ends as the average over a second, in
            // which the swaying largely cancels out.
            slope += body.pose.right.y / 60;  // it sways about that
            highest = std::max(highest, (body.pose * feet - feet).y);
        }
        // Makes sure that the second measured belonged to a walk, not to a fighter who had already
        // arrived.
        ASSERT_TRUE(walker.Body.IsAnimatorObjectPlayingSpecificAnimation("walk_idle"));
        const float front = isMonster ? -1 : 1;  // where it was drawn to look
        // The monster is drawn looking the other way, so its slope has the opposite sign: going
        // down, with up at -1, it needs a slope of about 0.15, while a hero going up needs the
        // same 0.15 with front at 1.
        EXPECT_NEAR(front * slope, 0.15f * up, 0.05f) << up;
        EXPECT_GT(steps.size(), 2u) << "it slides";
        EXPECT_LT(highest, 0.06f * walker.Figure.SeenSize().y);
    }
}

TEST_F(Fight, WhoClimbsTheStairsComesOutOfTheDarkInFullSize) {
    FightBench bench(1);
    CharacterCore& hero = bench.PutHero(kSoldier, {0, -8});
    hero.Figure.ClimbStairs();
    const SceneObject& body = *hero.Figure.Object();
    const Sprite& picture = *body.Get<Sprite>();
    // Before the first frame he is invisible. The next step must show him at full alpha but
    // darkened, so he comes out of the dark and isn't faded in.
    EXPECT_EQ(picture.colour.a, 0);
    bench.Run(0.02f);
    EXPECT_EQ(picture.colour.a, 1);
    EXPECT_LT(picture.colour.g, 0.8f);
    const float size = body.Scale().y;
    bench.Run(1);
    EXPECT_GT(picture.colour.g, 0.8f);
    // The size was taken at the first visible picture, so growing on the stairs by more than a
    // tenth fails here.
    EXPECT_NEAR(body.Scale().y, size, 0.1f * size);
    EXPECT_TRUE(hero.HealthCalculatingHandler.Bar()->Object().IsShown());
}

TEST_F(Fight, AllOfATroopAreFirstSeenOnTheStairsAndLookIntoTheRoom) {
    FightBench bench(4);
    std::set<CharacterCore*> hidden;
    for (int i = 0; i < 8; i++) hidden.insert(&bench.AddHero(kSoldier));
    for (int frame = 0; frame < 60; frame++) {
        bench.Run(1 / 60.0f);
        // Each hero is judged once, in the first picture that shows him, and then leaves the set.
        // Whoever is left at the end was never seen.
        std::erase_if(hidden, [](const CharacterCore* hero) {
            if (hero->Figure.Object()->Get<Sprite>()->colour.a == 0) return false;
            EXPECT_LT(hero->Figure.SeenFeet().y, -8.5f) << "it is already in the room";
            // Whoever stands right of the middle must look left and the other way round: at 0.5 a
            // Forward of -1 gives -0.5 and passes, 1 gives 0.5 and fails. Within 0.1 of the middle
            // either side will do.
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
        // Both targets in one place leave no way between them, the shortest way in there can be.
        // It has to be set before the first frame.
        heroes.back()->SpawnTarget2 = heroes.back()->SpawnTarget1;
    }
    for (int frame = 0; frame < 60; frame++) {
        std::vector<CharacterCore*> open;
        // Collected before the frame and checked after it, so whoever becomes open during a frame
        // is first looked at in the next one.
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
            // Only feet below -8.6 are checked: at (1.3, -9) a hero fails, at (1.3, -8) he is far
            // enough in to be anywhere.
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
                // The side starts at 0, so the first product is 0 and no turn. It is updated for
                // hidden heroes too, which keeps a turn made out of sight from being counted once
                // they appear.
                turns += std::exchange(side, now) * now < 0 && isSeen;
            }
            bench.Run(1 / 60.0f);
        }
    }
    EXPECT_LE(turns, 16) << "of 80 heroes";
}
