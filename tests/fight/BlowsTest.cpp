/*
 * Checks how fighters look while they strike, are struck, dodge, fly and fall, which may differ
 * from where the rules have them. A blow is started by the fight itself, by AttackEvent, or
 * directly on the figure with calls such as Smite, Recoil, Dodge and Hurl, while fighters who
 * should hold still are paused. Time then runs in steps, single frames where one bad frame
 * matters, and the tests read place, scale, glow and pose back from the figure's object and its
 * Sprite. The pose is taken from the address of the picture, and lights and marks are found by the
 * names of their objects. Loops that wait for an event have a limit of frames, so a blow that
 * doesn't come ends in a failed expectation and not in an endless run.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <tuple>
#include <utility>

#include "combat/figure/CharacterFigure.h"
#include "combat/figure/FigureShape.h"
#include "combat/look/DamageText.h"
#include "combat/look/GreatBlows.h"
#include "combat/look/HealthBar.h"
#include "fight/Fight.h"
#include "platform/draw/Sprite.h"
#include "skills/PlainDamage.h"
#include "skills/families/Strikes.h"

namespace {

// Used for a fighter who doesn't leap when he strikes, in contrast to kSoldier, and for one whose
// casting pose follows his target.
const BaseData kArcher = Kind(2, "hero/7");

/// Thrown across the room, a tenth of a second ago.
CharacterCore& PutHurledHero(FightBench& bench) {
    // The throw goes 5 units, from {-2, -4} to {2, -7}. The callers rely on his still being in the
    // air after the tenth of a second that follows Hurl.
    CharacterCore& hero = bench.PutHero(kSoldier, {-2, -4});
    bench.Run(0.1f);
    hero.Figure.Hurl({2, -7});
    bench.Run(0.1f);
    return hero;
}

/// Where an idler looks right before his blow lands; 0 if none does.
float SideOfBlow(FightBench& bench, CharacterCore& striker, CharacterCore& victim) {
    // A Pause of 0 sets the idler free. One frame passes before the target is set, so that a
    // target he picks for himself in that frame is overwritten by the wanted one.
    striker.CharacterStatusHandler.Set(StatusTime::Pause, 0);
    bench.Run(1 / 60.0f);
    striker.TargetCharacterCore = &victim;
    striker.AttackHandler.AttackEvent();
    const float health = victim.baseAbility.Healthpoint();
    for (int frame = 0; frame < 60; frame++) {
        // Read before the frame runs, because in the frame that takes the health the figure may
        // already turn elsewhere. 1 is right and -1 is left.
        const float forward = striker.Figure.Forward();
        bench.Run(1 / 60.0f);
        if (victim.baseAbility.Healthpoint() < health) return forward;
    }
    return 0;
}

}  // namespace

TEST_F(Fight, TheFallenAreSeenForNearlyASecond) {
    FightBench bench(1);
    CharacterCore& hero = bench.PutHero(kSoldier, {0, -4});
    hero.LoseHealth(1e9f, nullptr);
    bench.Run(0.9f);
    // A dissolve of 1 counts as gone, so after 0.9 seconds something of him must still be there.
    EXPECT_LT(hero.Figure.Object()->Get<Sprite>()->dissolve, 1);
}

TEST_F(Fight, WhoIsEndedWithHealthLeftIsSeenToFallLikeOthers) {
    FightBench bench(1);
    CharacterCore &frozen = bench.PutHero(kSoldier, {0, -4}), &climber = bench.AddHero(kSoldier);
    frozen.CharacterStatusHandler.Set(StatusTime::Frozen, 5);
    bench.Run(0.1f);
    for (CharacterCore* hero : {&frozen, &climber}) {
        const SceneObject& figure = *hero->Figure.Object();
        // The rim has to be visible first, or its absence afterwards would say nothing about the
        // fall.
        ASSERT_GT(figure.Find("Rim")->Get<Sprite>()->lookColour.a, 0);
        // The event is called directly while both still have health, so the change of look can't
        // depend on health reaching 0.
        hero->DieEventHandler.OnDieEvent();
        bench.Run(0.1f);
        EXPECT_EQ(figure.Find("Rim")->Get<Sprite>()->lookColour.a, 0);
        EXPECT_EQ(figure.Get<Sprite>()->look, Look::Normal);
        EXPECT_FALSE(hero->HealthCalculatingHandler.Bar()->Object().IsShown());
    }
}

TEST_F(Fight, ABlowPointsAtItsVictimAndNotIntoTheWall) {
    BaseData rooted = kBeast, soldier = kSoldier;
    // Without speed the monster can't walk away from the wall, and the soldier's million points
    // keep him alive through all 300 frames.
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
                // Where it looks between blows doesn't matter here, so other frames are skipped.
                if (!monster.Body.IsStriking()) continue;
                // A positive x scale means that the figure looks left, which is -1 here, the same
                // sign that side uses.
                const float look = monster.Figure.Object()->Scale().x > 0 ? -1 : 1;
                const float way = victim.Figure.SeenFeet().x - monster.Figure.SeenFeet().x;
                // Looking toward the wall is allowed just while the victim is seen more than 0.1
                // further that way. With side 1 and look 1, a victim 0.05 to the right fails and
                // one 0.5 to the right passes.
                ASSERT_TRUE(look != side || way * side > 0.1f) << "there is only the wall";
            }
            const Vec2 way = victim.Figure.SeenFeet() - monster.Figure.SeenFeet();
            // By the rules the victim was put one unit straight above or below. Drawn like that,
            // way.x would be 0 and the check would fail, so the figures have to be drawn side by
            // side.
            EXPECT_LT(std::abs(way.y), 0.3f * std::abs(way.x)) << "beside it, though the rules know it above or below";
        }
}

TEST_F(Fight, WhoCastsGlowsAndLightningIsStillSeenOnIt) {
    FightBench bench(1);
    CharacterCore& caster = bench.AddMonster(kBeast, {0, -4});
    const Sprite& body = *caster.Figure.Object()->Get<Sprite>();
    bench.Run(0.1f);
    EXPECT_EQ(body.glow, 0);
    caster.Body.SetTrigger("skill");
    bench.Run(0.2f);
    ASSERT_TRUE(caster.Body.IsAnimatorObjectPlayingSpecificAnimation("Skill"));
    // The glow of the cast alone is kept, since the scorching has to show on top of it and not
    // merely be above 0.
    const float casting = body.glow;
    EXPECT_GT(casting, 0.15f);
    caster.Figure.Scorch();
    bench.Run(0.02f);
    EXPECT_GT(body.glow, casting + 0.1f);
    bench.Run(2);
    EXPECT_EQ(body.glow, 0);
}

TEST_F(Fight, WhoStrikesIsNotCarriedAcrossTheFloor) {
    for (const int others : {0, 12}) {
        FightBench bench(1);
        bench.AddMonster(kBeast, {0, -3});
        const CharacterCore& hero = bench.PutHero(kSoldier, {0, -4});
        PutIdlers(bench, others, {0, -4});
        bench.Run(1);  // all have found their places
        int strikes = 0;
        for (int frame = 0; frame < 300; frame++) {
            const Vec2 before = hero.Figure.SeenFeet();
            const bool wasStriking = hero.Body.IsStriking();
            bench.Run(1 / 60.0f);
            // Frames in which a strike begins or ends are left out, as they may still hold a step
            // of the way there or back.
            if (!wasStriking || !hero.Body.IsStriking()) continue;
            ++strikes;
            ASSERT_LT(Distance(hero.Figure.SeenFeet(), before), 0.01f) << "frame " << frame;
        }
        // A hero who hardly struck would pass the loop without being tested.
        EXPECT_GT(strikes, 50);
    }
}

TEST_F(Fight, TwoWhoStrikeAtOnceDontRunIntoEachOther) {
    BaseData brute = kBeast, soldier = kSoldier;
    brute.HealthPoint = soldier.HealthPoint = 1e6f;
    FightBench bench(1);
    const CharacterCore& monster = bench.AddMonster(brute, {0, -4});
    const CharacterCore& hero = bench.PutHero(soldier, {1, -4});
    PutIdlers(bench, 12, {0, -6});  // a crowd keeps the two apart
    // 9 lies above the upper bound of 3. If the two don't strike at the same time in a single
    // frame, nearest keeps it and the second expectation fails, instead of the first one passing
    // for nothing.
    float nearest = 9;
    for (int frame = 0; frame < 600; frame++) {
        bench.Run(1 / 60.0f);
        // The hero counts only while he is the monster's target, because a monster that strikes an
        // idler may stand anywhere.
        if (!monster.Body.IsStriking() || !hero.Body.IsStriking() || monster.TargetCharacterCore != &hero) continue;
        nearest = std::min(nearest,
                           Distance(monster.Figure.Object()->WorldPosition(), hero.Figure.Object()->WorldPosition()));
    }
    EXPECT_GT(nearest, 0.8f);
    EXPECT_LT(nearest, 3);
}

TEST_F(Fight, WhoIsStruckIsSeenToGiveWayAndStandsAsBefore) {
    for (const bool left : {false, true}) {
        FightBench bench(1);
        CharacterCore& victim = bench.PutHero(kSoldier, {0, -4});
        victim.CharacterStatusHandler.Set(StatusTime::Pause, 10);
        left ? victim.Body.FaceToLeft() : victim.Body.FaceToRight();
        bench.Run(1);
        const SceneObject& figure = *victim.Figure.Object();
        // Copies of the resting place and size, taken after a second of standing still. Position()
        // and Scale() change with the blow, so references wouldn't do.
        const Vec2 place = figure.Position(), size = figure.Scale();
        victim.LoseHealth(victim.baseAbility.MaxHealthpoint / 3, nullptr);
        bench.Run(0.05f);
        // One who looks left is pushed to the right, so the factor of 1 or -1 makes both pushes
        // positive.
        EXPECT_GT((figure.Position().x - place.x) * (left ? 1 : -1), 0.1f) << "away from where it looks";
        EXPECT_LT(figure.Scale().y, size.y);
        EXPECT_EQ(victim.Position(), (Vec2{0, -4})) << "the rules' place stays";
        bench.Run(1);
        EXPECT_LT(Distance(figure.Position(), place), 0.01f);
    }
}

TEST_F(Fight, WhoDodgesAHeavyBlowIsStillPushedAwayFromItsStriker) {
    for (const float side : {-1.0f, 1.0f}) {
        FightBench bench(1);
        CharacterCore &striker = bench.AddMonster(kBeast, {0, -4}), &victim = bench.PutHero(kSoldier, {2 * side, -4});
        for (CharacterCore* each : {&striker, &victim}) each->CharacterStatusHandler.Set(StatusTime::Pause, 10);
        bench.Run(1);
        const float before = victim.Figure.Object()->WorldPosition().x;
        // Both rounds measure against the same resting place. The heavy one adds a recoil to the
        // dodge, and a recoil that threw him toward the striker would bring the distance below
        // 0.1.
        for (const bool isHeavy : {false, true}) {
            victim.Figure.Dodge(&striker);
            if (isHeavy) victim.Figure.Recoil(1);
            bench.Run(0.08f);
            EXPECT_GT((victim.Figure.Object()->WorldPosition().x - before) * side, 0.1f) << isHeavy;
        }
    }
}

TEST_F(Fight, WhoIsStruckHardFliesTheWayTheBlowGoes) {
    for (const Vec2 way : {Vec2{1, 0}, {0, 1}, {0, -1}}) {
        FightBench bench(1);
        const CharacterCore& striker = bench.AddMonster(kBeast, {0, -5});
        CharacterCore& victim = bench.PutHero(kSoldier, Vec2{0, -5} + way);
        bench.Run(1 / 60.0f);
        // What is left of the figure's place after taking away the feet and the push. Without
        // subtracting Shifted(), a push straight up for the way {0, 1} would pass for a jump.
        const auto height = [&] {
            return (victim.Figure.Object()->WorldPosition() - victim.Figure.SeenFeet() - victim.Figure.Shifted()).y;
        };
        const float before = height();
        victim.Figure.FeelBlowOf(&striker);
        victim.Figure.Recoil(1);
        bench.Run(0.1f);
        const Vec2 pushed = victim.Figure.Shifted();
        // The product measures the push along the blow: for the way {0, -1} a push of {0, -0.4}
        // gives 0.4, and one of {0.4, 0} gives 0 and fails.
        EXPECT_GT(pushed.x * way.x + pushed.y * way.y, 0.3f) << way.x << ' ' << way.y;
        EXPECT_GT(height(), before + 0.05f) << "a little into the air";
    }
}

TEST_F(Fight, WhoDiesInTheAirFallsWhereHeWasThrown) {
    FightBench bench(1);
    CharacterCore& hero = PutHurledHero(bench);
    bench.Run(0.1f);
    // PutHurledHero has let him fly for a tenth of a second, and another has just passed, so he
    // dies on his way.
    hero.LoseHealth(1e9f, nullptr);
    Vec2 last = hero.Figure.Object()->WorldPosition();
    for (int frame = 0; frame < 30; frame++) {
        bench.Run(1 / 60.0f);
        const Vec2 now = hero.Figure.Object()->WorldPosition();
        // The whole throw is 5 units long. A limit of 0.6 a frame lets him fly on, but catches a
        // body that is suddenly set down at the start or the end of it.
        EXPECT_LT(Distance(now, last), 0.6f) << "frame " << frame;
        last = now;
    }
    EXPECT_LT(Distance(hero.Figure.SeenFeet(), {2, -7}), 0.1f);
}

TEST_F(Fight, WhoStrikesByHandIsSeenBesideAVictimOutOfReach) {
    FightBench bench(1);
    CharacterCore &victim = bench.AddMonster(kBeast, {1.6f, -4}), &striker = bench.PutHero(kSoldier, {-1.6f, -4});
    victim.CharacterStatusHandler.Set(StatusTime::Pause, 10);
    striker.TargetCharacterCore = &victim;
    // The blow is started directly, although 3.2 units lie between the two, so the fighter has no
    // time to walk up first.
    ASSERT_TRUE(striker.AttackHandler.AttackEvent());
    const float health = victim.baseAbility.Healthpoint();
    const auto apart = [&] {
        return Distance(striker.Figure.Object()->WorldPosition(), victim.Figure.Object()->WorldPosition());
    };
    const float before = apart();
    // The loop ends with the frame that takes the health, so the distance is measured at the
    // moment of the blow.
    for (int frame = 0; frame < 60 && victim.baseAbility.Healthpoint() == health; frame++) bench.Run(1 / 60.0f);
    EXPECT_LT(victim.baseAbility.Healthpoint(), health);
    EXPECT_LT(apart(), before - 0.3f);
}

TEST_F(Fight, ASkillsBlowByHandTakesItsStrikerToTheVictim) {
    // The soldier is expected to leap at his victim and the archer to strike from where he stands.
    // Both go through the same steps.
    for (const auto& [kind, leaps] : {std::pair(&kSoldier, true), {&kArcher, false}}) {
        FightBench bench(1);
        CharacterCore &victim = bench.AddMonster(kBeast, {1.6f, -4}), &striker = bench.PutHero(*kind, {-1.6f, -4});
        victim.CharacterStatusHandler.Set(StatusTime::Pause, 10);
        striker.TargetCharacterCore = &victim;
        striker.Figure.LookAt(victim.Figure);
        striker.Figure.Smite(victim);
        bench.Run(0.12f);
        EXPECT_EQ(striker.Figure.Leapt().x > 0.15f, leaps);
        // Kept so that the leap after the recoil can be compared with the leap before it; a tenth
        // may be lost.
        const float leapt = striker.Figure.Leapt().x;
        striker.Figure.Recoil(1);
        bench.Run(0.06f);
        EXPECT_GE(striker.Figure.Leapt().x, leapt * 0.9f) << "struck itself, it stays there";
        bench.Run(0.4f);
        EXPECT_LT(striker.Figure.Leapt().x, 0.1f) << "it goes back";
    }
}

TEST_F(Fight, TwoWhoStrikeOneVictimDontLeapOntoEachOther) {
    // Gives the length of the leap of the last striker, who is the one left in the variable after
    // the loop. The first stands to the left of the victim and the second to the right, so the
    // leaps are compared by length and not by direction.
    const auto leap = [](int strikers) {
        FightBench bench(1);
        CharacterCore& victim = bench.AddMonster(kBeast, {0, -4});
        victim.CharacterStatusHandler.Set(StatusTime::Pause, 10);
        CharacterCore* striker = nullptr;
        for (int i = 0; i < strikers; i++) {
            striker = &bench.PutHero(kSoldier, {i == 0 ? -1.8f : 1.8f, -4});
            striker->TargetCharacterCore = &victim;
        }
        bench.Run(1 / 60.0f);
        // The figure is set to twice its distance from the middle, about 3.6 instead of 1.8, so
        // that it has a way to leap.
        striker->Figure.StepTo({2 * striker->Position().x, -4});
        striker->Figure.Smite(victim);
        bench.Run(0.08f);  // later it has run to its place
        return striker->Figure.Leapt().Length();
    };
    const float ofOne = leap(1), ofTwo = leap(2);
    EXPECT_GT(ofOne, 0.4f);
    EXPECT_LT(ofTwo, 0.8f * ofOne);
}

TEST_F(Fight, WhoStrikesFarFromItsPlaceRunsOn) {
    FightBench bench(1);
    CharacterCore &victim = bench.AddMonster(kBeast, {1, -4}), &striker = bench.PutHero(kSoldier, {-1, -4});
    victim.CharacterStatusHandler.Set(StatusTime::Pause, 10);
    bench.Run(1);
    const Vec2 place = striker.Figure.SeenFeet();
    // The figure is put 3 units below its place and strikes from there. It must come nearer than 2
    // while IsSmiting still holds, so the blow may not nail it to the spot.
    striker.Figure.StepTo(place - Vec2{0, 3});
    striker.Figure.Smite(victim);
    bench.Run(0.3f);
    ASSERT_TRUE(striker.Figure.IsSmiting());
    EXPECT_LT(Distance(striker.Figure.SeenFeet(), place), 2);
}

TEST_F(Fight, WeaponsPointUpOrDownToTheirVictim) {
    // It leaps to the side of one who is near.
    for (const auto& [way, pose] :
         {std::pair(Vec2{1, 3}, "@attack-up-2"), {{-1, -3}, "@attack-down-2"}, {{1, 1}, "@attack-2"}}) {
        FightBench bench(1);
        CharacterCore& striker = bench.PutHero(kSoldier, {0, -5});
        CharacterCore& victim = bench.AddMonster(kBeast, Vec2{0, -5} + way);
        bench.Run(1 / 60.0f);
        striker.Figure.Smite(victim);
        bench.Run(0.05f);
        const auto seen = [&] { return striker.Figure.Object()->Get<Sprite>()->picture.Address(); };
        EXPECT_NE(seen().find(pose), std::string::npos) << seen();
        // Swapping x and y turns the way {1, 3} into {3, 1}, which by itself would ask for the
        // level pose. The pose with which the blow began has to stay.
        victim.Figure.StepTo(striker.Figure.SeenFeet() + Vec2{way.y, way.x});
        bench.Run(2 / 60.0f);
        EXPECT_NE(seen().find(pose), std::string::npos) << seen() << ": it would flicker";
    }
}

TEST_F(Fight, WhoShootsInACrowdAimsUpAndHisShotLeavesTheBarrel) {
    FightBench bench(1);
    bench.AddMonster(kBeast, {0, -3}).CharacterStatusHandler.Set(StatusTime::Pause, 10);
    PutIdlers(bench, 8, {0, -6});
    // This kind has a picture for aiming up, which is what the search for @cast-up- below waits
    // for.
    const CharacterCore& shooter = bench.PutHero(Kind(2, "hero/35"), {0, -5});
    const Sprite& body = *shooter.Figure.Object()->Get<Sprite>();
    const auto aims = [&] { return body.picture.Address().find("@cast-up-") != std::string_view::npos; };
    // Waits at most five seconds. The assertion after it tells a shooter who didn't aim up from a
    // muzzle at the wrong height.
    for (int frame = 0; !aims() && frame < 300; frame++) bench.Run(1 / 60.0f);
    ASSERT_TRUE(aims());
    EXPECT_GT(shooter.Figure.Muzzle().y, shooter.Figure.SeenTop().y) << "over his head";
}

TEST_F(Fight, SpellsPointToTheTargetOfNowNotOfTheLastShot) {
    FightBench bench(1);
    CharacterCore& archer = bench.PutHero(kArcher, {0, -5});
    CharacterCore &above = bench.AddMonster(kBeast, {0, -3}), &below = bench.AddMonster(kBeast, {0, -7});
    for (CharacterCore* victim : {&above, &below}) victim->CharacterStatusHandler.Set(StatusTime::Pause, 10);
    // The two targets contradict each other on purpose: this one is below, while
    // TargetCharacterCore is set to the one above. The pose has to follow the latter.
    archer.AttackHandler.DesignTargetCharacterCore = &below;
    archer.Body.SetTrigger("skill");
    const Sprite& body = *archer.Figure.Object()->Get<Sprite>();
    for (int frame = 0; !body.picture.Address().ends_with("-2.00") && frame < 120; frame++) {
        // Set again before each frame, since the fight may choose another target while it runs.
        archer.TargetCharacterCore = &above;
        bench.Run(1 / 60.0f);
    }
    EXPECT_NE(body.picture.Address().find("@cast-up-2"), std::string_view::npos) << body.picture.Address();
}

TEST_F(Fight, WhoIsStruckHardReelsEvenWhileItStrikesButItsOwnBlowIsSeen) {
    FightBench bench(1);
    CharacterCore &victim = bench.AddMonster(kBeast, {1.2f, -4}), &striker = bench.PutHero(kSoldier, {-0.6f, -4});
    victim.CharacterStatusHandler.Set(StatusTime::Pause, 10);
    const float health = victim.baseAbility.Healthpoint();
    // Runs until the condition holds, for five seconds at most, and returns the picture seen then.
    // It doesn't report a condition that failed to come true, so the callers have to notice that
    // from the picture.
    const auto runUntil = [&](const auto& isThere) {
        for (int frame = 0; frame < 300 && !isThere(); frame++) bench.Run(1 / 60.0f);
        return striker.Figure.Object()->Get<Sprite>()->picture.Address();
    };
    runUntil([&] { return striker.Body.IsStriking(); });
    // The recoil comes in the middle of the strike. Pain is seen first, then the weapon at the
    // moment of the blow, and after that it may not fall back.
    striker.Figure.Recoil(1);
    bench.Run(0.05f);
    EXPECT_NE(striker.Figure.Object()->Get<Sprite>()->picture.Address().find("@hurt"), std::string::npos);
    const std::string atItsBlow(runUntil([&] { return victim.baseAbility.Healthpoint() < health; }));
    EXPECT_NE(atItsBlow.find("@attack"), std::string::npos) << atItsBlow;
    for (int frame = 0; frame < 20; frame++) {
        bench.Run(1 / 60.0f);
        const Sprite& body = *striker.Figure.Object()->Get<Sprite>();
        // StrikeIn reads from the picture how far the strike has come. Below 2 would be the time
        // before the blow again.
        ASSERT_GE(FigureShape::StrikeIn(body.picture.Address()), 2) << "it has struck back, frame " << frame;
    }
}

TEST_F(Fight, OfTwoWhoStrikeEachOtherAtOnceOneSeesTheBlowsThenThePain) {
    for (const int others : {0, 12}) {
        BaseData beast = kBeast;
        beast.HealthPoint = 200;  // a crowd sees great blows longer
        FightBench bench(1);
        PutIdlers(bench, others, {0, -7});
        CharacterCore &victim = bench.AddMonster(beast, {1.2f, -4}), &striker = bench.PutHero(kSoldier, {-0.6f, -4});
        victim.CharacterStatusHandler.Set(StatusTime::Pause, 10);
        for (int frame = 0; frame < 300 && victim.baseAbility.Healthpoint() == 200; frame++) bench.Run(1 / 60.0f);
        striker.Figure.Recoil(1);
        // The two waits add up on the same bench: 0.04 seconds after the recoil the attack must
        // still be seen, and at 0.35 seconds the pain.
        for (const auto& [seconds, pose] : {std::pair(0.04f, "@attack"), {0.31f, "@hurt"}}) {
            bench.Run(seconds);
            const std::string seen(striker.Figure.Object()->Get<Sprite>()->picture.Address());
            EXPECT_NE(seen.find(pose), std::string::npos) << seen << ", " << others << " others";
        }
    }
}

TEST_F(Fight, WhoIsStruckAtItsFirstBlowOfSeveralDoesNotFlicker) {
    FightBench bench(1);
    CharacterCore& victim = bench.AddMonster(kBeast, {1.2f, -4});
    CharacterCore& striker = bench.PutHero(Kind(2, "hero/13"), {-0.6f, -4});  // its knife strikes three times
    victim.CharacterStatusHandler.Set(StatusTime::Pause, 10);
    const float health = victim.baseAbility.Healthpoint();
    for (int frame = 0; frame < 300 && victim.baseAbility.Healthpoint() == health; frame++) bench.Run(1 / 60.0f);
    striker.Figure.Recoil(1);
    int changes = 0;
    bool wasHurt = false;
    for (int frame = 0; frame < 30; frame++) {
        bench.Run(1 / 60.0f);
        const Sprite& body = *striker.Figure.Object()->Get<Sprite>();
        const bool isHurt = body.picture.Address().find("@hurt") != std::string::npos;
        // std::exchange stores the new state and returns the old one, so each switch counts as 1.
        // Going into pain and out of it makes 2, and one more would be a flicker.
        changes += std::exchange(wasHurt, isHurt) != isHurt;
    }
    EXPECT_LE(changes, 2);
}

TEST_F(Fight, AmongFewPainHidesNeitherACastNorAFall) {
    FightBench bench(1);
    CharacterCore& victim = *PutIdlers(bench, 1, {0, -6}).front();
    // Lets 0.2 seconds pass before it looks, so each call moves the fight on.
    const auto isSeen = [&](std::string_view pose) {
        bench.Run(0.2f);
        return victim.Figure.Object()->Get<Sprite>()->picture.Address().find(pose) != std::string::npos;
    };
    // Ends the idler's pause, so that he can cast.
    victim.CharacterStatusHandler.Set(StatusTime::Pause, 0);
    victim.Body.SetTrigger("skill");
    bench.Run(0.05f);
    victim.Figure.Recoil(0.1f);
    EXPECT_TRUE(isSeen("@cast"));
    // The health is set directly, without a blow, while the recoil is less than half a second old.
    victim.baseAbility.SetHealthpoint(0);
    EXPECT_TRUE(isSeen("@die"));
}

TEST_F(Fight, InARowWhoStrikesIsSeenToBeLarger) {
    FightBench bench(1);
    PutIdlers(bench, 12, {0, -7});
    CharacterCore &victim = bench.AddMonster(kBeast, {0, -3}), &striker = bench.PutHero(kSoldier, {0, -4});
    victim.CharacterStatusHandler.Set(StatusTime::Pause, 10);
    bench.Run(1);
    ASSERT_GE(striker.Figure.Crowd.row, 0);
    // The two start at opposite extremes, so the first frame sets both. Over two seconds the hero
    // is seen waiting as well as striking, and the ratio of the two heights tells how much he
    // grows.
    float least = 1e6f, most = 0;
    for (int frame = 0; frame < 120; frame++) {
        bench.Run(1 / 60.0f);
        const float height = striker.Figure.Object()->Scale().y;
        least = std::min(least, height);
        most = std::max(most, height);
    }
    EXPECT_GT(most, 1.12f * least);
    EXPECT_LT(most, 1.3f * least);
}

TEST_F(Fight, AmongFewOneSeesWhomElseASkillReaches) {
    for (const int others : {12, 0}) {
        FightBench bench(1);
        PutIdlers(bench, others, {0, -7});
        CharacterCore &caster = bench.AddMonster(kBeast, {-2, -4}), &victim = bench.PutHero(kSoldier, {2, -6});
        bench.Run(0.5f);
        // With no target set, the victim counts as somebody else whom the skill reaches, and not
        // as the one it was aimed at.
        caster.TargetCharacterCore = nullptr;
        Strike(caster, victim, PlainDamage(1), 1);
        // The light is expected among few and must be missing with twelve others, so the order of
        // the rounds also shows that the crowd's bench left none behind.
        EXPECT_EQ(Scenes::Root().FindBelow("blow-light") != nullptr, others == 0) << others << " others";
    }
}

TEST_F(Fight, WhoStrikesTurnsToItsVictimAtOnceAlsoWhileItTurns) {
    FightBench bench(1);
    CharacterCore& striker = *PutIdlers(bench, 1, {0, -4}).front();
    bench.Run(2);
    // How long the turn has been under way when the blow begins: 0 for a turn just asked for, 0.05
    // for one in progress.
    for (const float already : {0.0f, 0.05f}) {
        const float side = -striker.Figure.Forward();
        // LookTo takes true for left, so this starts a turn toward side, where the victim will
        // stand. Smite has to complete it at once instead of waiting for it.
        striker.Figure.LookTo(side < 0);
        bench.Run(already);
        striker.Figure.Smite(*PutIdlers(bench, 1, {2 * side, -4}).front());
        EXPECT_EQ(striker.Figure.Forward(), side) << already;
        bench.Run(0.3f);
        EXPECT_EQ(striker.Figure.Forward(), side) << already;
        // The blow ends in this time, so the next round can start from a figure at rest and turn
        // it the other way.
        bench.Run(1.5f);
    }
    const float forward = striker.Figure.Forward();
    // The victim is 0.3 behind the striker's back but 2 units above him. So little to the side is
    // no reason to turn.
    striker.Figure.Smite(*PutIdlers(bench, 1, {-0.3f * forward, -2}).front());
    EXPECT_EQ(striker.Figure.Forward(), forward) << "he is straight above it";
}

TEST_F(Fight, WhoHasJustTurnedAwaySwingsTowardItsVictim) {
    FightBench bench(1);
    CharacterCore& striker = *PutIdlers(bench, 1, {0, -4}).front();
    bench.Run(2);
    const float side = striker.Figure.Forward();
    striker.Figure.LookTo(side > 0);
    bench.Run(0.2f);
    ASSERT_EQ(striker.Figure.Forward(), -side);
    CharacterCore& victim = bench.AddMonster(kBeast, {1.6f * side, -4});
    victim.CharacterStatusHandler.Set(StatusTime::Pause, 10);
    // The victim stands where the striker has just turned away from. SideOfBlow gives 0 if no blow
    // lands, and that fails here too, as side is 1 or -1.
    EXPECT_EQ(SideOfBlow(bench, striker, victim), side);
}

TEST_F(Fight, WhoHasFoundAnotherFoeStillSwingsTowardWhomHeStrikes) {
    FightBench bench(1);
    CharacterCore& striker = *PutIdlers(bench, 1, {0, -4}).front();
    // The other monster is 0.9 away on the left and the victim 1.6 on the right, so a striker who
    // looked at his closest foe would be caught with -1.
    CharacterCore &victim = bench.AddMonster(kBeast, {1.6f, -4}), &nearer = bench.AddMonster(kBeast, {-0.9f, -4});
    for (CharacterCore* monster : {&victim, &nearer}) monster->CharacterStatusHandler.Set(StatusTime::Pause, 10);
    bench.Run(2);
    EXPECT_EQ(SideOfBlow(bench, striker, victim), 1);
}

TEST_F(Fight, AWeaponIsSeenOnItsVictimUntilItsBlowHasBeenSeen) {
    for (const char* kind : {"hero/2", "hero/6", "hero/17"}) {  // a spear, a horseman and a sword
        BaseData beast = kBeast;
        beast.HealthPoint = 1e6f;
        FightBench bench(1);
        const CharacterCore& striker = bench.PutHero(Kind(2, kind), {-1, -4});
        CharacterCore& victim = bench.AddMonster(beast, {1, -4});
        victim.CharacterStatusHandler.Set(StatusTime::Pause, 10);
        // The exact comparison works because 1e6 can be held by a float without rounding and stays
        // untouched until the first hit.
        for (int frame = 0; frame < 300 && victim.baseAbility.Healthpoint() == 1e6f; frame++) bench.Run(1 / 60.0f);
        const Sprite &body = *striker.Figure.Object()->Get<Sprite>(), &other = *victim.Figure.Object()->Get<Sprite>();
        // The distance from the figure to the tip of its weapon: the value from the shape of this
        // kind, scaled like the figure that stands there.
        const float reach = FigureShape(kind, false, 0).strike * striker.Figure.Stance()->Scale().x;
        bench.Run(0.05f);
        for (int frame = 0; frame < 12; frame++) {
            bench.Run(1 / 60.0f);
            const float pose = FigureShape::StrikeIn(body.picture.Address());
            EXPECT_TRUE(pose >= 2 && pose < 2.5f) << kind << " in frame " << frame << ": " << pose;
            // The striker is drawn over the victim, or the body would hide the weapon on it.
            EXPECT_GT(body.order, other.order) << kind;
            const float tip = striker.Figure.Object()->WorldPosition().x + reach;
            // The striker is on the left, so the tip is at his x plus the reach. It must lie about
            // 0.3 of a body's width short of the victim's middle: for a body 1 wide, between 0.15
            // and 0.45.
            EXPECT_NEAR((victim.Figure.SeenFeet().x - tip) / victim.Figure.SeenBody().size.x, 0.3f, 0.15f) << kind;
        }
    }
}

TEST_F(Fight, WhoStrikesStaysAtItsVictimUntilThatIsSeenInACrowdOnlyAfterAHardBlow) {
    // The same blow is hard for a beast with 200 points and a scratch for one with a million.
    // Alone the striker stays even after a scratch; among twelve others he stays just after the
    // hard one.
    for (const auto& [others, health, stays] : {std::tuple(0, 1e6f, true), {12, 200.0f, true}, {12, 1e6f, false}}) {
        BaseData beast = kBeast;
        beast.HealthPoint = health;
        FightBench bench(1);
        PutIdlers(bench, others, {0, -7});
        CharacterCore &victim = bench.AddMonster(beast, {1.2f, -4}), &striker = bench.PutHero(kSoldier, {-0.6f, -4});
        victim.CharacterStatusHandler.Set(StatusTime::Pause, 10);
        const float before = victim.baseAbility.Healthpoint();
        for (int frame = 0; frame < 300 && victim.baseAbility.Healthpoint() == before; frame++) bench.Run(1 / 60.0f);
        // Without a hit IsSmiting would be false for the wrong reason, and the last round would
        // pass.
        ASSERT_LT(victim.baseAbility.Healthpoint(), before);
        bench.Run(0.35f);
        EXPECT_EQ(striker.Figure.IsSmiting(), stays) << others << " others, " << health;
    }
}

TEST_F(Fight, WhoTurnsToStoneInHisSkillStaysAsHeIs) {
    FightBench bench(1);
    CharacterCore &victim = bench.AddMonster(kBeast, {1.2f, -4}), &striker = bench.PutHero(kSoldier, {0, -4});
    bench.Run(0.5f);
    striker.CharacterStatusHandler.Set(StatusTime::Petrified, 10);
    bench.Run(0.1f);
    const float before = striker.Figure.Forward();
    // The victim is set two units behind the striker's back, where a fighter who can move would
    // turn around. One of stone has to keep his side.
    victim.Figure.StepTo(striker.Figure.SeenFeet() - Vec2{2 * before, 0});
    striker.Figure.Smite(victim);
    EXPECT_EQ(striker.Figure.Forward(), before);
}

TEST_F(Fight, AWeaponThatStaysOnItsVictimDoesntFlicker) {
    for (const char* figure : {"monster/2", "monster/14"}) {  // one blow, and two in one clip
        BaseData soldier = kSoldier;
        soldier.HealthPoint = 1e6f;
        FightBench bench(1);
        CharacterCore &striker = bench.AddMonster(Kind(2, figure), {1.2f, -4}),
                      &victim = bench.PutHero(soldier, {0, -4});
        victim.CharacterStatusHandler.Set(StatusTime::Pause, 10);
        int frames = 0;
        for (int frame = 0; frame < 300; frame++) {
            const bool stays = striker.Figure.IsSmiting();
            bench.Run(1 / 60.0f);
            // Just the frames that begin and end with the weapon on its victim count; the first
            // and the last of a blow are left out.
            if (!stays || !striker.Figure.IsSmiting()) continue;
            ++frames;
            const std::string_view picture = striker.Figure.Object()->Get<Sprite>()->picture.Address();
            const float pose = FigureShape::StrikeIn(picture);
            ASSERT_TRUE(pose > 1 && pose <= 3) << picture;
        }
        // Shows that the assertion in the loop was reached, and not skipped in nearly all frames.
        EXPECT_GT(frames, 40);
    }
}

TEST_F(Fight, NoWeaponStaysOnWhoHasDodgedIt) {
    BaseData soldier = kSoldier;
    soldier.HealthPoint = soldier.Evasion = 1e6f;  // half of the blows
    FightBench bench(1);
    CharacterCore &striker = bench.AddMonster(kBeast, {1.2f, -4}), &victim = bench.PutHero(soldier, {0, -4});
    victim.CharacterStatusHandler.Set(StatusTime::Pause, 30);
    // 1800 frames are 30 seconds, as long as the victim's pause. The loop stops in the frame of
    // the first dodge, so what follows tells how quickly the weapon is taken back.
    for (int frame = 0; frame < 1800 && !victim.Figure.HasDodged(); frame++) bench.Run(1 / 60.0f);
    ASSERT_TRUE(victim.Figure.HasDodged());
    EXPECT_FALSE(striker.Figure.IsSmiting());
    EXPECT_FALSE(victim.Figure.Stance()->FindBelow(striker.Figure.Mark()));
}

TEST_F(Fight, OnlyTheBlowThatMissesLeavesNoCut) {
    FightBench bench(1);
    CharacterCore &first = bench.AddMonster(kBeast, {1.2f, -4}), &second = bench.AddMonster(kBeast, {-1.2f, -4}),
                  &victim = bench.PutHero(kSoldier, {0, -4});
    GreatBlows::ShowBlow(first, victim);
    // Kept by address, because both monsters are of one kind and a search by the name of the mark
    // may find either cut.
    const SceneObject* cut = victim.Figure.Stance()->FindBelow(first.Figure.Mark());
    ASSERT_TRUE(cut);
    GreatBlows::ShowBlow(second, victim);
    // The second striker's blow misses, which must leave the first one's cut alone, and so must a
    // dodge from nobody.
    victim.Figure.Dodge(&second);
    victim.Figure.Dodge(nullptr);  // a trap
    EXPECT_EQ(victim.Figure.Stance()->FindBelow(first.Figure.Mark()), cut);
    // Now the first one's own blow misses, and the cut that ShowBlow had already left has to go.
    victim.Figure.Dodge(&first);
    EXPECT_FALSE(victim.Figure.Stance()->FindBelow(first.Figure.Mark()));
}

TEST_F(Fight, EachWeaponLeavesItsOwnMarkWhichPointsWhereItStrikes) {
    for (const auto& [figure, mark, degrees] : {std::tuple("hero/2", "Attack_Sword/spear", 90.0f),
                                                {"hero/4", "Attack_Sword/club", 90.0f},
                                                {"hero/5", "slash", 0.0f}}) {
        FightBench bench(1);
        CharacterCore &victim = bench.AddMonster(kBeast, {0, -3}), &striker = bench.PutHero(Kind(2, figure), {0, -5});
        GreatBlows::ShowBlow(striker, victim);
        const SceneObject* left = victim.Figure.Stance()->FindBelow(mark);
        ASSERT_TRUE(left) << figure;
        // The victim is two units straight above the striker, so a mark that points along the blow
        // is turned by about 90 degrees, while the slash lies near 0. The sign is dropped, as 90
        // and -90 lie along the same line.
        EXPECT_NEAR(std::abs(left->Rotation()), degrees, 20) << figure;
    }
}

TEST_F(Fight, WhoStrikesSomebodyDoesntFinishItsTurnToTheNextOne) {
    FightBench bench(1);
    CharacterCore &striker = bench.AddMonster(kBeast, {0, -4}), &left = bench.PutHero(kSoldier, {-1.2f, -4}),
                  &right = bench.PutHero(kSoldier, {1.2f, -4});
    for (CharacterCore* hero : {&left, &right}) hero->CharacterStatusHandler.Set(StatusTime::Pause, 10);
    bench.Run(2);
    // A blow already under way has to end first, or it would be taken for the one that the test
    // starts.
    for (int frame = 0; frame < 60 && striker.Figure.IsSmiting(); frame++) bench.Run(1 / 60.0f);
    ASSERT_TRUE(striker.TargetCharacterCore);
    // Whom the monster has chosen is up to the fight, so the test takes the other hero and derives
    // the expected side from that.
    CharacterCore& other = striker.TargetCharacterCore == &left ? right : left;
    const float forward = &other == &right ? 1 : -1;
    // Smite comes a tenth of a second into this turn and goes to the same hero, so the figure must
    // end up facing him.
    striker.Figure.TurnTo(other.Figure);
    bench.Run(0.1f);  // it has begun to turn back
    striker.Figure.Smite(other);
    bench.Run(0.2f);
    ASSERT_TRUE(striker.Figure.IsSmiting());
    EXPECT_EQ(striker.Figure.Forward(), forward);
}

TEST_F(Fight, WhoHasFelledItsVictimGoesOnWithoutLeapingOverIt) {
    BaseData weak = kBeast;
    weak.HealthPoint = 20;
    FightBench bench(1);
    CharacterCore& victim = bench.AddMonster(weak, {1, -4});
    // The weak victim is on the right and the next one on the left, so a leap at the next has a
    // negative x.
    CharacterCore &next = bench.AddMonster(kBeast, {-2.4f, -4}), &striker = bench.PutHero(kSoldier, {-0.6f, -4});
    for (CharacterCore* each : {&victim, &next}) each->CharacterStatusHandler.Set(StatusTime::Pause, 10);
    striker.TargetCharacterCore = &victim;
    for (int frame = 0; frame < 300 && victim.IsAlive(); frame++) bench.Run(1 / 60.0f);
    ASSERT_FALSE(victim.IsAlive());
    for (int frame = 0; frame < 30; frame++) {
        bench.Run(1 / 60.0f);
        // A leap to the right would carry the striker over the fallen one, so just that direction
        // is limited.
        ASSERT_LT(striker.Figure.Leapt().x, 0.1f) << "frame " << frame;
    }
}

TEST_F(Fight, AnOldWoundMakesNoBlowHard) {
    FightBench bench(1);
    PutIdlers(bench, 12, {0, -7});
    CharacterCore &victim = bench.AddMonster(kBeast, {1.2f, -4}), &striker = bench.PutHero(kSoldier, {-0.6f, -4});
    victim.Figure.Recoil(1);
    victim.CharacterStatusHandler.Set(StatusTime::Pause, 10);
    // The victim can't be harmed, so the recoil from before is the only thing that could make the
    // blow count as hard and hold the striker there, as a hard blow does in a crowd.
    victim.CharacterStatusHandler.Set(StatusTime::Invincible, 10);
    for (int frame = 0; frame < 300 && !striker.Body.IsStriking(); frame++) bench.Run(1 / 60.0f);
    ASSERT_TRUE(striker.Body.IsStriking());
    for (int frame = 0; frame < 40; frame++) {
        bench.Run(1 / 60.0f);
        ASSERT_FALSE(striker.Figure.IsSmiting()) << "frame " << frame;
    }
}

TEST_F(Fight, WhoIsCalledOutOfAnotherLeapsToItsPlace) {
    FightBench bench(1);
    CharacterCore& copy = bench.AddMonster(kBeast, {2, -5});
    copy.CharacterStatusHandler.Set(StatusTime::Pause, 10);
    const Vec2 from{-1, -3}, place = copy.Figure.Object()->WorldPosition();
    copy.Figure.LeapFrom(from, 0.3f);
    bench.Run(1 / 60.0f);
    // From {-1, -3} to the copy's place it is about 3.6 units. After one frame of a leap of 0.3
    // seconds it must still be near the start.
    EXPECT_LT(Distance(copy.Figure.Object()->WorldPosition(), from), 1.2f);
    EXPECT_FALSE(copy.HealthCalculatingHandler.Bar()->Object().IsShown());
    bench.Run(1);
    EXPECT_LT(Distance(copy.Figure.Object()->WorldPosition(), place), 0.5f);
    EXPECT_TRUE(copy.HealthCalculatingHandler.Bar()->Object().IsShown());
}

TEST_F(Fight, TheStarOfABlowGoesAlongWithWhoIsInTheAir) {
    FightBench bench(1);
    CharacterCore& hero = PutHurledHero(bench);
    hero.Figure.ShowWhereStruck();
    GreatBlows::ShowImpact(hero, 1);
    // Read before a frame has passed, so the flash has to be put on the flying figure from the
    // beginning.
    const Vec2 flash = hero.Figure.Stance()->FindBelow("impact")->WorldPosition();
    EXPECT_LT(Distance(flash, hero.Figure.Object()->WorldPosition()), 0.01f);
    // The star is found once and then followed. The hero still has a part of his 5 units to go, so
    // a star left where the blow fell would stay behind him.
    const SceneObject& star = *hero.Figure.Stance()->FindBelow("Hit_monster");
    for (int frame = 0; frame < 10; frame++) {
        bench.Run(1 / 60.0f);
        EXPECT_LT(Distance(star.WorldPosition(), hero.Figure.Object()->WorldPosition()), 1) << "frame " << frame;
    }
}

TEST_F(Fight, BarAndNumberFlyWithWhoLeapsAtAFoe) {
    FightBench bench(1);
    CharacterCore& monster = bench.AddMonster(kBeast, {-2, -5});
    monster.CharacterStatusHandler.Set(StatusTime::Pause, 10);
    bench.Run(0.5f);
    HealthCalculatingHandler& health = monster.HealthCalculatingHandler;
    health.ShowDamageText("12", {{1, 1, 1, 1}, 1}, AnimationDamageType::RestoreHealthPoint);
    // The rules' place and the figure are both moved, and then the leap lets the body start again
    // from the old place. A bar that followed the place and not the body would be 4 units off in
    // frame 0.
    monster.SetPosition({2, -5});
    monster.Figure.StepTo({2, -5});
    monster.Figure.LeapFrom({-2, -5});
    for (int frame = 0; frame < 12; ++frame) {
        const float body = monster.Figure.Object()->WorldPosition().x;
        EXPECT_NEAR(health.Bar()->Place().Centre().x, body, 0.3f) << "in frame " << frame;
        EXPECT_NEAR(health.LastText()->Place().Centre().x, body, 0.3f) << "in frame " << frame;
        // Time passes after the checks, so frame 0 tests the moment right after LeapFrom.
        bench.Run(1 / 60.0f);
    }
    // 0 is half of the way. A monster that had stayed at -2 would satisfy the loop, but not this.
    EXPECT_GT(health.LastText()->Place().Centre().x, 0);
}

TEST_F(Fight, TheLightOfABlowJoinsItsStrikerAndHisVictimUntilOneHasLeaptAway) {
    FightBench bench(1);
    CharacterCore& striker = bench.PutHero(kSoldier, {-2, -4});
    GreatBlows::ShowBlow(striker, bench.AddMonster(kBeast, {-1, -4}));
    EXPECT_FALSE(Scenes::Root().FindBelow("blow-light")) << "they stand side by side, and in no crowd";
    CharacterCore& victim = bench.AddMonster(kBeast, {3, -6});
    GreatBlows::ShowBlow(striker, victim);
    // A Ref and not a plain reference, because the light goes away during the test; the Ref then
    // turns false, which the last expectation reads.
    const Ref<SceneObject> light = Scenes::Root().FindBelow("blow-light");
    ASSERT_TRUE(light);
    const auto expectToJoinThem = [&] {
        const Vec2 start = striker.Figure.Object()->WorldPosition(), end = victim.Figure.Object()->WorldPosition();
        // Before its transform the light reaches from -1.5 to 1.5, so World() carries these two
        // points to its ends. The one at -1.5 belongs to the striker.
        const Vec2 tail = light->World() * Vec2{-1.5f, 0};
        EXPECT_LT(Distance(light->World() * Vec2{1.5f, 0}, end), 0.2f);
        EXPECT_LT(Distance(tail, start), 0.2f);
    };
    expectToJoinThem();
    victim.Figure.Hurl({3, -7});
    bench.Run(0.1f);
    expectToJoinThem();
    // The striker is suddenly somewhere else, and the light must end instead of stretching after
    // him.
    striker.Figure.StepTo({3, -2});
    bench.Run(2 / 60.0f);
    EXPECT_FALSE(light);
}

TEST_F(Fight, TheGreaterABlowTheBroaderItsLight) {
    FightBench bench(1);
    CharacterCore &striker = bench.PutHero(kSoldier, {-2, -4}), &victim = bench.AddMonster(kBeast, {3, -6});
    const auto breadth = [&](float loss) {
        GreatBlows::ShowBlow(striker, victim);
        victim.Figure.Recoil(loss);  // it is known only then
        bench.Run(0.1f);
        SceneObject* light = Scenes::Root().FindBelow("blow-light");
        const float seen = std::abs(light->Scale().y);
        // Destroyed, with one more frame to pass, so that the next call finds its own light and
        // not this one.
        light->Destroy();
        bench.Run(1 / 60.0f);
        return seen;
    };
    const float scratch = breadth(0.02f), great = breadth(0.3f);
    EXPECT_GT(great, 1.5f * scratch);
}

TEST_F(Fight, TheGreaterABlowTheLargerItsFlash) {
    FightBench bench(1);
    CharacterCore& victim = bench.AddMonster(kBeast, {0, -4});
    const auto flash = [&](float share) {
        victim.HealthCalculatingHandler.ShowDamage(AnimationDamageType::NormalDamage,
                                                   victim.baseAbility.MaxHealthpoint * share, 1);
        SceneObject* shown = Scenes::Root().FindBelow("impact");
        // No flash at all counts as size 0, which is just what a scratch of 0.02 is expected to
        // give.
        const float size = shown ? shown->Scale().y : 0;
        // Removed before the next call, so that the search by name can't find the old flash.
        if (shown) shown->Destroy();
        bench.Run(1 / 60.0f);
        return size;
    };
    const float scratch = flash(0.02f), heavy = flash(0.1f), great = flash(0.3f);
    EXPECT_EQ(scratch, 0);
    EXPECT_GT(heavy, 0.3f);
    EXPECT_GT(great, heavy * 1.1f);
    const auto inACrowd = [&](float share) {
        // Set before each blow, since the frame that runs at the end of flash may work the density
        // out anew.
        victim.Figure.Crowd.density = 1;
        return flash(share);
    };
    // This also holds if the lesser blow shows no flash, because its size is then 0.
    EXPECT_GT(inACrowd(0.3f), 2 * inACrowd(0.1f)) << "there only the greatest are seen from afar";
}
