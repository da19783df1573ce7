/*
 * Checks how hits, shots and area effects take health from fighters, and where shots and bursts
 * are drawn along the way. Tests start from one monster and one hero on a bench, set targets,
 * health or statuses by hand, launch an attack and then step the game with Frames. Outcomes are
 * read from the hero's missing health, or by finding scene objects by name. Nothing moves between
 * Frames calls unless a test moves it, so values read right after a launch belong to the moment
 * before flight.
 */
#include <gtest/gtest.h>

#include "combat/BattleRoster.h"
#include "combat/CharacterCore.h"
#include "combat/DirectedProjectile.h"
#include "combat/EffectArea.h"
#include "combat/Projectile.h"
#include "combat/figure/CharacterFigure.h"
#include "core/GameTest.h"
#include "fight/FightBench.h"
#include "fight/Kinds.h"
#include "platform/draw/Sprite.h"
#include "platform/object/Scenes.h"
#include "rooms/Room.h"

namespace {

struct Roster : BattleRoster {
    ::GameStageMode Mode() const override { return ::GameStageMode::StageMode; }
};

/// A monster and a hero who don't notice each other: what happens to them, the tests do.
struct Damage : GameTest {
    // Must stay declared before the two fighters: members are initialised in order of declaration,
    // and both initialisers below call the bench.
    FightBench bench{1};
    CharacterCore& monster = bench.AddMonster(Kind(2, "monster/2"), {0, -0.75f});
    CharacterCore& hero = bench.PutHero(Kind(2, "hero/2"), {0, -8});

    static DirectDamageParameter Parameter(const char* numbers) { return DirectDamageParameter(numbers); }
    // Counts from full health, so losses add up over several hits unless a test refills the hero
    // in between.
    float Lost() const { return hero.baseAbility.MaxHealthpoint - hero.baseAbility.Healthpoint(); }
    static void GiveSkill(CharacterCore& fighter, SkillContentType kind) {
        auto skill = std::make_shared<Skill>();
        skill->SkillContent.SkillContentType = kind;
        fighter.skills.push_back(skill);
    }
};

}  // namespace

TEST_F(Damage, ASkillHitFollowsItsNumbers) {
    struct Case {
        const char* numbers;
        float attack, lost;
    };
    // Taken from the calculator itself, so the first row checks that a hit applies the defence
    // rate, and follows along if the formula changes.
    const float rate = DamageCalculator::GetDefenseRate(10, 100);
    // The first number is a percentage of the attack that defence reduces; the second gets past
    // defence, so 50 takes the full 50. With an attack of 0 the first kind still costs 1 point,
    // while a hit whose numbers are all zero costs nothing.
    for (const auto& [numbers, attack, lost] : {
             Case{"100,0,0,0,0,0,0,0,0,0,0", 100, 100 * rate},
             Case{"0,50,0,0,0,0,0,0,0,0,0", 100, 50},
             Case{"100,0,0,0,0,0,0,0,0,0,0", 0, 1},
             Case{"0,0,0,0,0,0,0,0,0,0,0", 100, 0},
         }) {
        // Far above the hero's maximum on purpose: the rows rely on health being capped there, so
        // that each one starts with a loss of 0.
        hero.baseAbility.SetHealthpoint(1e6f);
        hero.SetDirectDamage(Parameter(numbers), attack, nullptr, false);
        EXPECT_FLOAT_EQ(Lost(), lost) << numbers << " of " << attack;
    }
}

TEST_F(Damage, ABlowFollowsTheStatsOfBothSides) {
    // Refills the target before striking, so the result is the loss from this one blow, and
    // exactly 0 when it misses.
    const auto blow = [](CharacterCore& attacker, CharacterCore& target) {
        const float health = target.baseAbility.MaxHealthpoint;
        target.baseAbility.SetHealthpoint(health);
        attacker.AttackHandler.DamageCalculate(target);
        return health - target.baseAbility.Healthpoint();
    };
    EXPECT_FLOAT_EQ(blow(monster, hero), 45) << "attack less defence";
    // A rate of 1 makes each of the monster's blows critical, which takes chance out of the sums.
    // It stays set, so the next expectation for the monster keeps the factor 1.5: 45 * 1.5 * 1.15
    // = 77.625.
    monster.baseAbility.CriticalRate = 1;
    EXPECT_FLOAT_EQ(blow(monster, hero), 45 * 1.5f);
    hero.baseAbility.CharacterType = CharacterType::RANGED;
    EXPECT_FLOAT_EQ(blow(monster, hero), 45 * 1.5f * 1.15f);
    EXPECT_FLOAT_EQ(blow(hero, monster), 45 * 0.85f);
    // Even an enormous dodge lets about half the blows through, so the chance to evade has a
    // ceiling. Of 40 blows some 20 should miss; the margin of 10 is about three standard
    // deviations. Dodge counts for the one being struck, so the hero's own blows must land every
    // time.
    hero.baseAbility.Dodge.SetBasic(1e4f);
    int missed = 0;
    for (int i = 0; i < 40; ++i) {
        missed += int{blow(monster, hero) == 0};
        EXPECT_GT(blow(hero, monster), 0);
    }
    EXPECT_NEAR(missed, 20, 10);
}

TEST_F(Damage, OnlySomeSkillsReachTheInvincible) {
    hero.CharacterStatusHandler.Set(StatusTime::Invincible, 5);
    // Besides the damage, this hit carries a Seal of 3. Both have to be held back while the hero
    // is invincible; the same numbers with the last argument true must deliver both.
    hero.SetDirectDamage(Parameter("0,50,0,100,4,3,0,0,0,0,0"), 100, &monster, false);
    EXPECT_EQ(Lost(), 0);
    EXPECT_EQ(hero.CharacterStatusHandler.Get(StatusTime::Seal), 0);
    hero.SetDirectDamage(Parameter("0,50,0,100,4,3,0,0,0,0,0"), 100, &monster, true);
    EXPECT_EQ(Lost(), 50);
    // Exactly 3 can be expected because no frame has run since the hit to wear the status down.
    EXPECT_EQ(hero.CharacterStatusHandler.Get(StatusTime::Seal), 3);
}

TEST_F(Damage, AHomingShotHitsWhenItArrives) {
    monster.TargetCharacterCore = &hero;
    monster.AttackHandler.DesignTargetCharacterCore = &hero;
    Projectile::ShootNormalAttack(monster, ProjectileKind::Of("Projectile_Fireball"));
    // Two checkpoints show that the damage comes on arrival: nothing after 20 frames, something
    // after 80.
    Frames(20);
    EXPECT_EQ(Lost(), 0);
    Frames(60);
    EXPECT_GT(Lost(), 0);
}

TEST_F(Damage, AShotOutlivesItsShooterAndItsTarget) {
    monster.TargetCharacterCore = &hero;
    monster.AttackHandler.DesignTargetCharacterCore = &hero;
    const ProjectileKind& kind = ProjectileKind::Of("Projectile_Arrow");
    Projectile::ShootNormalAttack(monster, kind);
    // The shooter falls before the first frame of flight, so the arrow has to deal its full damage
    // without a living shooter.
    monster.baseAbility.SetHealthpoint(0);
    // The monster shoots again after this wait, so its body must still exist by then; a fallen
    // hero in a later test is gone after 72 frames.
    Frames(50);
    EXPECT_FLOAT_EQ(Lost(), 40) << "attack less defence";
    Projectile::ShootNormalAttack(monster, kind);
    // From here on neither the hero nor Lost() may be used, since the reference points to a
    // destroyed object.
    hero.Object().Destroy();
    Frames(120);
    EXPECT_EQ(bench.Floor(0).Object().FindBelow("Projectile"), nullptr);
}

TEST_F(Damage, TheShotsOfAFallenArcherShareItsAttack) {
    CharacterCore& archer = bench.AddMonster(Kind(9, "monster/9"), {1, -0.75f});  // three for each attack
    archer.TargetCharacterCore = &hero;
    archer.AttackHandler.DesignTargetCharacterCore = &hero;
    Projectile::ShootNormalAttack(archer, ProjectileKind::Of("Projectile_Arrow"));
    archer.baseAbility.SetHealthpoint(0);
    Frames(55);
    // One shot carries a third of the attack's damage, 40 / 3 = 13.33, even though its archer fell
    // right after shooting.
    EXPECT_NEAR(Lost(), 40 / 3.0f, 0.01f);
}

TEST_F(Damage, AShotAtAPlaceHitsEveryoneOnItsWayOnce) {
    // Stands between the monster and the first hero, while the shot aims at y = -10, beyond both.
    // A shot that stopped at the first victim would spare one of them, and one that struck twice
    // would take 20 instead of 10.
    CharacterCore& second = bench.PutHero(Kind(2, "hero/2"), {0, -5});
    DirectedProjectile::Launch(ProjectileKind::Of("Projectile_Arrow"), monster, {0, -10}, 15,
                               {.DirectDamageParameter = Parameter("0,20,0,0,0,0,0,0,0,0,0")});
    Frames(45);
    EXPECT_FLOAT_EQ(Lost(), 10);
    EXPECT_FLOAT_EQ(second.baseAbility.MaxHealthpoint - second.baseAbility.Healthpoint(), 10);
}

TEST_F(Damage, AShotIsFirstSeenWhereItsShootersWeaponIsDrawn) {
    monster.Figure.StepTo(monster.Position() + Vec2{1, 0});
    DirectedProjectile::Launch(ProjectileKind::Of("Projectile_Arrow"), monster, {0, -10}, 15, {});
    const SceneObject& arrow = *bench.Floor(0).Object().FindBelow("ArrowProjectile");
    EXPECT_FALSE(arrow.IsShown()) << "it still lies flat";
    // The arrow gets its drawn place in the first frame, so its position is compared only after
    // this step.
    Frames(1);
    EXPECT_TRUE(arrow.IsShown());
    EXPECT_NEAR(arrow.WorldPosition().x, monster.Figure.Muzzle().x, 0.1f);
    EXPECT_LT(arrow.WorldPosition().x, monster.Figure.SeenCentre().x) << "it looks to the left";
}

TEST_F(Damage, AShotIsSeenToFlyPastFriends) {
    // Right on the straight line from shooter to target, so a ball that didn't swerve would pass
    // through this friend.
    const CharacterCore& friendly = bench.AddMonster(Kind(2, "monster/2"), {0, -4.5f});
    monster.TargetCharacterCore = &hero;
    monster.AttackHandler.DesignTargetCharacterCore = &hero;
    Projectile::ShootNormalAttack(monster, ProjectileKind::Of("Projectile_Fireball"));
    const Ref<SceneObject> ball = bench.Floor(0).Object().FindBelow("FireBall");
    float nearest = 10;
    Vec2 last;
    // The reference turns false once the ball is destroyed, which ends the loop. The place is
    // copied on each pass because it can't be read afterwards.
    for (; ball; Frames(1)) {
        last = ball->WorldPosition();
        nearest = std::min(nearest, Distance(last, friendly.Figure.SeenBody().Centre()));
    }
    EXPECT_GT(nearest, 0.9f);
    EXPECT_LT(Distance(last, hero.Figure.SeenCentre()), 0.8f);
}

TEST_F(Damage, AShotFliesOverAPitButNotOverWalls) {
    struct Case {
        int room;
        std::vector<Vec2> friends;
        float furthest, nearest;
    };
    // In the first row a friend blocks the straight line, so the ball must bend by more than 0.5
    // but stay within 1.8 of the middle. In the second the friends stand 2.6 to either side and
    // leave the middle free.
    for (const auto& [room, friends, furthest, nearest] : {
             Case{1, {{0, -4.5f}}, 1.8f, 0.5f},
             Case{4, {{-2.6f, -4.5f}, {2.6f, -4.5f}}, 1.8f, 0.9f},
         }) {
        // Each room gets its own bench and fighters; those of the fixture take no part.
        FightBench other(1, room);
        CharacterCore& shooter = other.AddMonster(Kind(2, "monster/2"), {0, -0.75f});
        CharacterCore& victim = other.PutHero(Kind(2, "hero/2"), {0, -8});
        std::vector<const CharacterCore*> between;
        for (const Vec2 place : friends) {
            CharacterCore& standing = other.AddMonster(Kind(2, "monster/2"), place);
            // Keeps the friends where they were put, as the distances are measured against their
            // bodies during the whole flight.
            standing.CharacterStatusHandler.Set(StatusTime::Pause, 20);
            between.push_back(&standing);
        }
        shooter.TargetCharacterCore = shooter.AttackHandler.DesignTargetCharacterCore = &victim;
        Projectile::ShootNormalAttack(shooter, ProjectileKind::Of("Projectile_Fireball"));
        const Ref<SceneObject> ball = other.Floor(0).Object().FindBelow("FireBall");
        for (Frames(1); ball; Frames(1)) {
            EXPECT_LT(std::abs(ball->WorldPosition().x), furthest) << "room " << room;
            for (const CharacterCore* each : between)
                EXPECT_GT(Distance(ball->WorldPosition(), each->Figure.SeenBody().Centre()), nearest)
                    << "room " << room;
        }
    }
}

TEST_F(Damage, AShotDoesntSwingRoundWhomItHits) {
    monster.Figure.StepTo({0.5f, -2});
    hero.Figure.StepTo({-1, -2});
    Projectile::Launch(
        ProjectileKind::Of("Projectile_Fireball"), bench.Floor(0).Object(), monster.Body.Centre(),
        {.ThisCharacterCore = &monster, .TargetCharacterCore = &hero, .target = &hero.Object(), .Fly_speed = 40});
    const Ref<SceneObject> ball = bench.Floor(0).Object().FindBelow("FireBall");
    // Begins to the right of the shooter and sinks to the leftmost x the ball reaches. The victim
    // stands at x = -1, so a ball that circled round him would end up below the x of his feet.
    float furthest = 1;
    for (Frames(1); ball; Frames(1)) furthest = std::min(furthest, ball->WorldPosition().x);
    EXPECT_GT(furthest, hero.Figure.SeenFeet().x) << "it comes from the right";
}

TEST_F(Damage, AnArrowSticksInItsVictimUnlessHeDodgesAndAStoneBurstsUpright) {
    monster.Figure.StepTo({0, -2});
    // Puts the hero back, shoots, and runs up to 60 frames until the object named after the kind's
    // explosion appears. If it never does, the returned reference is empty, which the callers
    // assert against.
    const auto shoot = [&](const char* kind) {
        hero.Figure.StepTo({0, -7});
        Projectile::Launch(ProjectileKind::Of(kind), bench.Floor(0).Object(), monster.Body.Centre(),
                           {.ThisCharacterCore = &monster, .target = &hero.Object(), .Fly_speed = 40});
        const std::string hit(ProjectileKind::Of(kind).explosion);
        for (int frame = 0; frame < 60 && !Scenes::Root().FindBelow(hit); frame++) Frames(1);
        return Ref<SceneObject>(Scenes::Root().FindBelow(hit));
    };
    const Ref<SceneObject> stone = shoot("Projectile_StoneBall");
    ASSERT_TRUE(stone);
    EXPECT_EQ(stone->World().right.y, 0);
    for (const bool dodges : {false, true}) {
        if (dodges) hero.Figure.Dodge(&monster);
        const Ref<SceneObject> arrow = shoot("Projectile_Arrow");
        ASSERT_TRUE(arrow);
        EXPECT_LT(arrow->World().right.y, -0.8f) << "downward";
        const float before = arrow->WorldPosition().x;
        // The arrow's x was noted just before this step to the right. Stuck in the hero it must
        // move by 1 with him; after a dodge it must stay where it is.
        hero.Figure.StepTo({1, -7});
        EXPECT_NEAR(arrow->WorldPosition().x, dodges ? before : before + 1, 0.01f) << "it goes along with him";
        // Without this, the second round would find the first arrow by its name and take it for
        // its own.
        arrow->Destroy();
    }
}

TEST_F(Damage, AShotGoesBehindItsShooterAndWhomItCantAvoid) {
    std::vector<const CharacterCore*> friends{&monster};
    // Seven monsters at most 1.4 apart form a row across the line of fire, leaving the ball no way
    // round.
    for (const float x : {-4.0f, -2.7f, -1.4f, 0.0f, 1.4f, 2.7f, 4.0f})
        friends.push_back(&bench.AddMonster(Kind(2, "monster/2"), {x, -4}));
    monster.TargetCharacterCore = &hero;
    monster.AttackHandler.DesignTargetCharacterCore = &hero;
    Projectile::ShootNormalAttack(monster, ProjectileKind::Of("Projectile_Fireball"));
    const Ref<SceneObject> ball = bench.Floor(0).Object().FindBelow("FireBall");
    int passing = 0;
    for (Frames(1); ball; Frames(1)) {
        const Vec2 place = ball->WorldPosition();
        if (std::ranges::none_of(friends, [&](const auto* each) { return each->Figure.SeenBody().Contains(place); }))
            continue;
        passing++;
        // Only frames in which the ball's centre lies inside a friend's drawn body count, the
        // shooter's included; there it must be sorted below the Effect layer.
        EXPECT_LT(ball->GetBelow<Sprite>()->sortingLayer.Level(), SortingLayer("Effect").Level());
    }
    // Guards against an empty success: had the ball never crossed a body, the check in the loop
    // would not have run.
    EXPECT_GT(passing, 0);
}

TEST_F(Damage, WhoShootsDownTheRoomLooksToItsVictimsSide) {
    Frames(1);
    monster.Figure.StepTo({-2, -0.75f});
    for (const float aside : {-0.6f, 0.6f}) {
        hero.Figure.StepTo({-2 + aside, -8});
        monster.Figure.LookAt(hero.Figure);
        // Updates the figure alone, so it can finish turning while the rest of the game stands
        // still.
        for (int frame = 0; frame < 40; frame++) monster.Figure.Update();
        // The product is positive only if the muzzle lies on the victim's side of the feet: an
        // offset of -0.3 with aside -0.6 gives 0.18.
        EXPECT_GT((monster.Figure.Muzzle().x - monster.Figure.SeenFeet().x) * aside, 0) << aside;
    }
}

TEST_F(Damage, ABurstsLightDiesDownByItself) {
    EffectAreaParameter area;
    area.AreaSize = 1;
    area.AreaDuration = 0.2f;
    EffectArea::Create("IceBall_hit_on_monster", bench.Floor(0), {0, -4}, area, {});
    // Long enough for the area to end but not for its light, which hangs below the scene root
    // rather than the floor and so outlasts it.
    Frames(18);
    EXPECT_EQ(bench.Floor(0).Object().FindBelow("EffectArea"), nullptr);
    EXPECT_NE(Scenes::Root().FindBelow("IceBall_hit_on_monster"), nullptr);
}

TEST_F(Damage, ABurstIsSeenWhereItsShotIsSeenToEnd) {
    hero.Figure.StepTo(hero.Position() + Vec2{1.5f, 0});
    const auto hail = std::make_shared<Skill>();
    hail->SkillContent.EffectAreaParameter = EffectAreaParameter("1,0.2,0,0");
    // A kind made up on the spot; its last name is the burst looked for below.
    Projectile::Launch({"", "IceBall", "IceBall_hit_on_monster"}, bench.Floor(0).Object(), {0, -6},
                       {.TargetCharacterCore = &hero,
                        .target = &hero.Object(),
                        .Fly_speed = 20,
                        .Skill = hail,
                        .IsAreaEffectExplosion = true});
    Frames(8);
    const SceneObject* light = Scenes::Root().FindBelow("IceBall_hit_on_monster");
    ASSERT_TRUE(light);
    EXPECT_LT(Distance(light->WorldPosition(), hero.Figure.SeenFeet() + Vec2{0, 0.5f}), 0.2f) << "on its chest";
}

TEST_F(Damage, AnAreaIsSeenToBurnWhomItStrikes) {
    hero.Figure.StepTo(hero.Position() + Vec2{2, 0});  // aside of it
    GiveSkill(hero, SkillContentType::SkillEvasion);
    // The evading round has to come first: the loss isn't reset between rounds, so after a hit
    // Lost() > 0 would stay true and the comparison would fail for an evaded one.
    for (const float evasion : {100.0f, -1.0f}) {
        hero.skills.back()->SkillContent.SelfBoostingParameter.Dodge = evasion;
        EffectArea::Create("EffectAreaBlaze", bench.Floor(0), hero.Position(), EffectAreaParameter("1,0.1,0,0"),
                           {.CharacterCoreAttack = 10,
                            .Target_group = CharacterGroup::ENEMY,
                            .DirectDamageParameter = Parameter("100,0,0,0,0,0,0,0,0,0,0")});
        // Removes the area's own flames, so that any found by this name later are those on the
        // struck hero.
        Scenes::Root().FindBelow("EffectAreaBlaze")->Destroy();
        Frames(10);
        const SceneObject* flames = Scenes::Root().FindBelow("EffectAreaBlaze");
        EXPECT_EQ(flames != nullptr, Lost() > 0) << evasion;
        if (flames) EXPECT_LT(Distance(flames->WorldPosition(), hero.Figure.SeenFeet()), 0.5f);
    }
    // The loop only demands that flames and loss go together; this makes sure that at least one
    // round really hit.
    EXPECT_GT(Lost(), 0);
}

TEST_F(Damage, TheFallenLeaveEveryList) {
    // Added after the fixture's hero but before the next one, which is why the list is expected to
    // hold 1 and not 2.
    auto& roster = NewObject().Add<Roster>();
    CharacterCore& fallen = bench.PutHero(Kind(12, "hero/12"), {0, -8});
    monster.TargetCharacterCore = &fallen;
    ASSERT_EQ(roster.Enemies.size(), 1u);
    fallen.baseAbility.SetHealthpoint(0);
    Frames(2);
    EXPECT_EQ(roster.Enemies.size(), 0u);
    EXPECT_EQ(roster.DefeatedEnemiesIDList, std::vector{12});
    EXPECT_FALSE(monster.TargetCharacterCore == &fallen);
    for (const GridSquare& square : bench.Floor(0).GridSystem.Squares())
        EXPECT_FALSE(square.Holds(fallen.Object().Id()));
    // Follows the body without keeping it alive; the plain reference may not be used after the 70
    // frames, when the object is gone.
    const Ref<CharacterCore> body = &fallen;
    EXPECT_TRUE(body) << "it still dissolves";
    Frames(70);
    EXPECT_FALSE(body);
}

TEST_F(Damage, APotionInTheTeamSavesEveryoneOnce) {
    GiveSkill(hero, SkillContentType::WhiteDoctorsPotion);
    hero.baseAbility.SetHealthpoint(0);
    Frames(2);
    EXPECT_EQ(hero.baseAbility.Healthpoint(), 1);
    EXPECT_GT(hero.CharacterStatusHandler.Get(StatusTime::Invincible), 4);
    // Health is set directly, so the invincibility just gained doesn't prevent this second fall.
    // The potion is spent, and the hero has to go on to die.
    hero.baseAbility.SetHealthpoint(0);
    Frames(20);
    EXPECT_TRUE(hero.IsProcessingCharacterDeath);
}
