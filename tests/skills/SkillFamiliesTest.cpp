/*
 * Casts skills of many kinds with CastSkill, without a clip, and compares what they do with what
 * their values promise. Most tests give a skill to a fighter of SkillBench, cast it, run the bench
 * as long as the effect needs and read health, status or place. Skills from Make are passive, so
 * those given earlier in a test don't fire along with the one being cast. Others are set off by a
 * death, which the test brings about by setting health to 0. The last test needs no fighters and
 * looks through all kinds for missing effects.
 */
#include <gtest/gtest.h>

#include "combat/figure/CharacterFigure.h"
#include "combat/figure/FigureShape.h"
#include "core/art/Effect.h"
#include "platform/draw/Sprite.h"
#include "platform/object/EnumNames.h"
#include "platform/object/Time.h"
#include "platform/overlap/OverlapShape.h"
#include "rooms/Room.h"
#include "skills/SkillBench.h"
#include "skills/SkillFamily.h"

namespace {

using enum SkillContentType;

/// What a monster's skill costs the hero in its reach and the one farther down.
struct HurtCase {
    SkillContentType kind;
    SkillBench::Values values;
    float near;
    float far;

    // GoogleTest finds this through the argument's type and names the kind in a failure, where it
    // would otherwise print raw bytes.
    friend void PrintTo(const HurtCase& hurt, std::ostream* out) { *out << "kind " << static_cast<int>(hurt.kind); }
};

// The bench is built anew for each case, so the losses of one kind never count for another.
struct SkillsThatHurt : SkillBench, testing::WithParamInterface<HurtCase> {};

}  // namespace

TEST_P(SkillsThatHurt, TakeTheirShareOfHealth) {
    const auto& [kind, values, nearLoss, farLoss] = GetParam();
    Give(monster, kind, values).CastSkill();
    // Long enough for missiles to arrive and for burning areas to end.
    bench.Run(5);
    EXPECT_FLOAT_EQ(Lost(near), nearLoss);
    EXPECT_FLOAT_EQ(Lost(far), farLoss);
}

// With attack 100, a damage of 40 costs 40 for each hit: two missiles make 80, and a quantity of
// 2.5 makes three hits, 120. IgnoreDefenseAttack takes its percentage from the second value.
// PersonalityCompetitive counts in health, 40 percent of 20000 being 8000, and JacksonDeathAttack
// costs a flat 9999. The number of the kind becomes the name of the test, and since GoogleTest
// wants unique names, a kind can be listed only once.
INSTANTIATE_TEST_SUITE_P(
    OfAllFamilies, SkillsThatHurt,
    testing::Values(HurtCase{Fireball, {.projectile = "1,9,2", .damage = "40"}, 80, 0},                            //
                    HurtCase{BigFireball, {.projectile = "1,9,1", .damage = "40"}, 40, 0},                         //
                    HurtCase{Frostbite, {.projectile = "1,9,2.5", .damage = "40"}, 120, 0},                        //
                    HurtCase{Blaze, {.projectile = "1,9,2", .area = "1,1", .damage = "40"}, 80, 0},                //
                    HurtCase{Blizzard, {.projectile = "1,9,2", .area = "0.5,0.2", .damage = "40"}, 80, 80},        //
                    HurtCase{MorningStar, {.projectile = "1,9,1", .area = "0.5,0.2", .damage = "40"}, 80, 0},      //
                    HurtCase{MultiplePoisonBall, {.projectile = "1,9,0", .area = "0,0", .damage = "40"}, 40, 40},  //
                    HurtCase{BeelzebubPoison, {.projectile = "1,9,0", .area = "0,0", .damage = "40"}, 40, 40},     //
                    HurtCase{KunaiShotAttack, {.projectile = "1,9,0", .damage = "40"}, 0, 40},                     //
                    HurtCase{
                        BladePiercingProjectile, {.projectile = "1,6,0", .area = "1,2", .damage = "40"}, 40, 40},  //
                    HurtCase{BelialLightning, {.projectile = "1,0,1", .damage = "40"}, 40, 0},                     //
                    HurtCase{MysticPower, {.damage = "40"}, 40, 40},                                               //
                    HurtCase{Curse, {.damage = "40"}, 40, 0},                                                      //
                    HurtCase{Exorcism, {.damage = "40"}, 80, 0},                                                   //
                    HurtCase{DemonAttack, {.damage = "40"}, 40, 0},                                                //
                    HurtCase{Petrification, {.damage = "40"}, 40, 40},                                             //
                    HurtCase{IgnoreDefenseAttack, {.damage = "0,40"}, 40, 0},                                      //
                    HurtCase{JacksonDeathAttack, {.damage = "100"}, 9999, 0},                                      //
                    HurtCase{AreaAttack, {.damage = "40"}, 40, 40},                                                //
                    HurtCase{BiteAreaAttack, {.damage = "40"}, 40, 40},                                            //
                    HurtCase{PoisonExplosion, {.damage = "40"}, 40, 0},                                            //
                    HurtCase{KunaiAreaAttack, {.area = "3", .damage = "40"}, 40, 0},                               //
                    HurtCase{ChargedAttack, {.damage = "40"}, 40, 0},                                              //
                    HurtCase{JumpAttack, {.damage = "40"}, 40, 0},                                                 //
                    HurtCase{XAttack, {.projectile = "0,0,2.5", .damage = "40"}, 120, 0},                          //
                    HurtCase{InvisibleBarrier, {.damage = "40"}, 40, 40},                                          //
                    HurtCase{PersonalityCompetitive, {.damage = "40"}, 8000, 0}),
    [](const auto& test) { return fmt::format("{}", static_cast<int>(test.param.kind)); });

TEST_F(SkillBench, WeakVictimsSufferMoreFromCurses) {
    // The boost of 30 is a limit in percent of health. At exactly 30 percent, 6000, the curse
    // still costs 40; at 5980 it is below the limit and costs three times as much, 120.
    for (const auto [share, loss] : {std::pair{0.3f, 40}, std::pair{0.299f, 120}}) {
        near.baseAbility.SetHealthpoint(near.baseAbility.MaxHealthpoint * share);
        const float before = near.baseAbility.Healthpoint();
        Give(monster, Curse, {.boost = "30", .damage = "40"}).CastSkill();
        EXPECT_NEAR(before - near.baseAbility.Healthpoint(), loss, 0.01f);
    }
}

TEST_F(SkillBench, VenomBurstsInLayers) {
    // Three layers at 70 percent of the attack each make 210.
    near.CharacterStatusHandler.Set(StatusValue::ScorpionVenom, 3);
    Give(monster, VenomConditionBurst, {.damage = "0,70"}).CastSkill();
    EXPECT_EQ(Lost(near), 210);
}

TEST_F(SkillBench, OneLightJoinsACasterAndWhomHeStrikesFarAway) {
    // Far is 3.5 away, beyond the usual reach, as the table above shows for this kind.
    monster.baseAbility.AttackRange.SetBasic(5);
    Give(monster, DemonAttack, {.damage = "40"}).CastSkill();
    EXPECT_EQ(Lost(far), 40);
    // Exactly one: a light for the caster and another for the victim would make two.
    EXPECT_EQ(std::ranges::count(Scenes::Root().Children(), "blow-light", &SceneObject::name), 1);
}

TEST_F(SkillBench, ThunderRainsOnTheWholeFloor) {
    Give(monster, Thunderstrike, {.projectile = "0,0,5", .damage = "40"}).CastSkill();
    bench.Run(1);
    // Five bolts of 40 make 200. How they are shared out between the heroes is left open.
    EXPECT_EQ(Lost(near) + Lost(far), 200);
}

TEST_F(SkillBench, EachHealingHasItsReceivers) {
    CharacterCore& friendly = bench.AddMonster(Statue(9, "monster/9"), {1.5f, -3});
    const float full = monster.baseAbility.MaxHealthpoint;
    // Puts both monsters at half health, casts once and returns what each has gained. Half leaves
    // 10000 of room, so no healing is cut off at the maximum.
    const auto healedBy = [&](SkillContentType kind, float damage) {
        for (CharacterCore* each : {&monster, &friendly}) each->baseAbility.SetHealthpoint(full / 2);
        Give(monster, kind, {.damage = std::to_string(damage)}).CastSkill();
        return std::pair{monster.baseAbility.Healthpoint() - full / 2, friendly.baseAbility.Healthpoint() - full / 2};
    };
    // Ten percent of the full 20000, not of what is left.
    EXPECT_EQ(healedBy(AutoHeal, 10), std::pair(2000.0f, 0.0f));
    // The gain is the damage dealt, 50 percent of the attack of 100.
    EXPECT_EQ(healedBy(Bloodsuck, 50), std::pair(50.0f, 0.0f));
    EXPECT_EQ(healedBy(MultipleTargetHeal, 10), std::pair(4000.0f, 2000.0f)) << "a hurt caster is healed twice";
    EXPECT_EQ(healedBy(UnstablePlasma, 10), std::pair(-2000.0f, 2000.0f)) << "it pays a fifth";
    // Either of the two may be chosen, so only the sum is certain.
    const auto [own, others] = healedBy(SingleTargetHeal, 10);
    EXPECT_EQ(own + others, 2000);

    // It is enough that the skill is in the list; no handler is added, and none has to act for the
    // refusal.
    friendly.skills.push_back(Make(PersonalityAmbitious, {}));
    EXPECT_EQ(healedBy(MultipleTargetHeal, 10).second, 0) << "the ambitious take no help";

    // No frame passes between death and blow. The blood it draws must not lift it above 0 again,
    // or the fallen would come back to life.
    monster.baseAbility.SetHealthpoint(0);
    Give(monster, Bloodsuck, {.damage = "50"}).CastSkill();
    EXPECT_EQ(monster.baseAbility.Healthpoint(), 0) << "its last blow lands in the frame in which it falls";
}

TEST_F(SkillBench, ShieldsAreWorthAShareOfTheCaster) {
    // Shields are shares of the caster's defence: 200 percent of 50 is 100. The friend has no
    // defence of its own and still gets 300 percent, 150, so the caster's counts for the group
    // too.
    monster.baseAbility.Defense.SetBasic(50);
    CharacterCore& friendly = bench.AddMonster(Statue(9, "monster/9"), {1.5f, -3});
    const auto shield = [](const CharacterCore& fighter) {
        return fighter.CharacterStatusHandler.Get(StatusValue::Shield_A);
    };
    Give(monster, ForceShield, {.damage = "0,0,0,100,12,5,200"}).CastSkill();
    EXPECT_EQ(shield(monster), 100);
    EXPECT_EQ(shield(friendly), 0);
    Give(monster, GroupShield, {.damage = "0,0,0,100,12,5,300"}).CastSkill();
    EXPECT_EQ(shield(friendly), 150);
    Give(monster, PersonalityStubborn, {.damage = "0,0,0,100,12,5,10"}).CastSkill();
    // This one is a share of health, 10 percent of 20000. Exactly 2000 also means that the shield
    // from before isn't added on top.
    EXPECT_EQ(shield(monster), 2000);
}

TEST_F(SkillBench, SleepersHealTwiceASecondInTheirIce) {
    monster.baseAbility.SetHealthpoint(100);
    // Two seconds with healing twice a second give four times 20, so 100 becomes 180. The third
    // boost is a share here, not a percentage: 0.5 makes the defence rate 1.5.
    Give(monster, SelfFreeze, {.boost = "20,0,0.5", .damage = "0,0,0,0,0,2"}).CastSkill();
    EXPECT_FLOAT_EQ(monster.baseAbility.Defense.Rate(), 1.5f);
    EXPECT_TRUE(monster.CharacterStatusHandler.IsHeld());
    bench.Run(2.1f);
    EXPECT_EQ(monster.baseAbility.Healthpoint(), 180);
    EXPECT_FLOAT_EQ(monster.baseAbility.Defense.Rate(), 1);

    Give(monster, SelfFreeze, {.boost = "20,0,0.5", .damage = "0,0,0,0,0,2"}).CastSkill();
    bench.Run(0.5f);
    monster.Object().SetShown(false);  // the player leaves its dungeon
    // Read without another frame: hiding the fighter has to take the bonus back at once, as no
    // time will run for it while it is away.
    EXPECT_FLOAT_EQ(monster.baseAbility.Defense.Rate(), 1);
}

TEST_F(SkillBench, TelekinesisAddsUpToItsLimitForMonstersAndAgainstHeroes) {
    // Each cast adds 10 percent until the limit of 25, so the third adds only 5 and the fourth
    // nothing. The caster is a hero, and still monsters rise to 1.25 while heroes sink to 0.75.
    SkillTriggerEventHandler& skill = Give(near, Telekinesis, {.boost = "0,0,10,25"});
    for (const float percent : {10.0f, 20.0f, 25.0f, 25.0f}) {
        skill.CastSkill();
        EXPECT_FLOAT_EQ(monster.baseAbility.Defense.Rate(), 1 + percent / 100);
        EXPECT_FLOAT_EQ(far.baseAbility.Defense.Rate(), 1 - percent / 100);
    }
}

TEST_F(SkillBench, TauntsTurnOpponentsAround) {
    CharacterCore& loud = bench.AddMonster(Statue(9, "monster/9"), {1.5f, -3});
    // No frame is run, so the heroes turn within the cast itself.
    Give(loud, Taunt, {.damage = "10"}).CastSkill();
    EXPECT_EQ(near.TargetCharacterCore, &loud);
    EXPECT_EQ(far.TargetCharacterCore, &loud);
}

TEST_F(SkillBench, ATauntDrawsWhoFightsHandToHand) {
    // Not a statue: this one walks and strikes, and chooses its own target. It starts about 2.5
    // from monster and 4.9 from where loud will stand, so nearness alone wouldn't turn it around.
    const CharacterCore& soldier = bench.PutHero(Kind(2, "hero/2"), {-1.5f, -5});
    bench.Run(2);
    ASSERT_EQ(soldier.TargetCharacterCore, &monster);
    CharacterCore& loud = bench.AddMonster(Statue(9, "monster/9"), {3, -3});
    Give(loud, Taunt, {.damage = "10"}).CastSkill();
    // Half a second lets it choose again, and the taunt has to hold against that.
    bench.Run(0.5f);
    EXPECT_EQ(soldier.TargetCharacterCore, &loud);
}

TEST_F(SkillBench, ALeapIsGoodForOneAttackOfAnyKind) {
    CharacterCore& archer = bench.AddMonster(Statue(11, "monster/11"), {0, -3});
    archer.CharacterStatusHandler.FlashAttackTimes = 1;
    archer.TargetCharacterCore = &near;
    // A statue's interval is so long that it never strikes by itself within the test, so the
    // attack is started by hand. It must use up the one leap, whatever kind of attack this monster
    // has.
    archer.AttackHandler.AttackEvent();
    bench.Run(3);
    EXPECT_EQ(archer.CharacterStatusHandler.FlashAttackTimes, 0);
}

TEST_F(SkillBench, TheBarrierThrowsBack) {
    const Vec2 before = near.Position();
    Give(monster, InvisibleBarrier, {.damage = "40"}).CastSkill();
    bench.Run(1);
    // Near is thrown two units down, from -4 to about -6, and far is pushed on from -6.5.
    EXPECT_NEAR(near.Position().y, before.y - 2, 0.2f);
    EXPECT_LT(far.Position().y, -6.5f);
}

TEST_F(SkillBench, TheRushTramplesWhoStandsBelowAndEndsWhereItBegan) {
    CharacterCore& beast = bench.AddMonster(
        [] {
            BaseData kind = Statue(24, "monster/24");
            // Statues have a speed of 0, which would make the damage 0 as well. With 40 it is 0.7
            // * 40 = 28 percent of 2000, so 560.
            kind.RunSpeed = 40;
            return kind;
        }(),
        {0, -2});
    const Vec2 figure = beast.Figure.Object()->Position();  // the crowd may push all of it aside
    Give(beast, RushAttack, {.boost = "10"}).CastSkill();
    bench.Run(8);
    // 0.7 percent for each unit of speed, of a tenth of its health.
    EXPECT_FLOAT_EQ(Lost(near), 0.28f * 2000);
    EXPECT_FLOAT_EQ(Lost(far), 0.28f * 2000);
    EXPECT_LT(Distance(beast.Figure.Object()->Position(), figure), 0.01f);
    // The rush works with this flag and the speed, and whatever it changed has to be put back when
    // it ends.
    EXPECT_FALSE(beast.TriggeringMovingSkill);
    EXPECT_EQ(beast.baseAbility.RunSpeed, 40);

    // The recoil moves the picture just before the rush. The place to return to must still be the
    // true one, not the shifted one from which it starts.
    beast.Figure.Recoil(1);
    bench.Run(0.05f);
    Give(beast, RushAttack, {.boost = "10"}).CastSkill();
    bench.Run(0.5f);
    ASSERT_TRUE(beast.TriggeringMovingSkill);
    EXPECT_EQ(beast.Figure.Object()->GetBelow<OverlapShape>()->size, beast.Object().Get<OverlapShape>()->size)
        << "it tramples with the room that it takes, however large it is drawn";
    const SceneObject& area = *beast.Object().FindBelow("CharacterDamageArea");
    EXPECT_NEAR((area.WorldPosition() - beast.Figure.Object()->WorldPosition()).y, 0.88f - figure.y, 0.01f)
        << "and at the same height, wherever its picture has its middle";
    // No frame lies between hiding and showing, so everything has to be undone in that moment:
    // flag, speed, place and animator.
    beast.Object().SetShown(false);  // the player leaves its dungeon
    beast.Object().SetShown(true);
    EXPECT_FALSE(beast.TriggeringMovingSkill);
    EXPECT_EQ(beast.baseAbility.RunSpeed, 40);
    EXPECT_LT(Distance(beast.Figure.Object()->Position(), figure), 0.01f);
    EXPECT_TRUE(beast.Body.GetAnimatorObjectsEnabling());

    Give(beast, RushAttack, {.boost = "10"}).CastSkill();
    bench.Run(0.5f);
    // A death in the middle of the rush must bring the figure home too, with a little tolerance
    // because it is already falling.
    beast.baseAbility.SetHealthpoint(0);
    bench.Run(0.6f);
    EXPECT_LT(Distance(beast.Figure.Object()->Position(), figure), 0.1f) << "it falls where it stood";
}

TEST_F(SkillBench, SeveralGreatStrokesAreSeenAsSeveral) {
    SkillTriggerEventHandler& whirl = Give(near, XAttack, {.projectile = "0,0,4", .damage = "40"});
    for (const double frame : {1 / 60.0, 1 / 30.0}) {  // slow machines, too
        Time::SetScale(1.8f);
        whirl.CastSkill();
        // Counts changes into a picture with the weapon drawn back, not frames, so one that stays
        // for several frames counts once. The number must be the same at 60 and at 30 frames a
        // second, or strokes would be lost on a slow machine.
        int drawnBack = 0;
        Picture last;
        for (int i = 0; i < 60; i++) {
            Frames(1, frame);
            const Picture now = near.Figure.Object()->Get<Sprite>()->picture;
            if (now != last && FigureShape::StrikeIn(now.Address()) == 1) drawnBack++;
            last = now;
        }
        EXPECT_EQ(drawnBack, 3) << frame;
    }
}

TEST_F(SkillBench, WhoCantBeHeldSeesNoStarsAfterAHeavyBlow) {
    SkillTriggerEventHandler& blow = Give(monster, ChargedAttack, {.damage = "40"});
    // A fighter in a moving skill can't be held, so the stars would claim a daze that isn't there.
    // The same blow is cast again without the flag, to show that it does bring them otherwise.
    near.TriggeringMovingSkill = true;
    blow.CastSkill();
    EXPECT_FALSE(near.Object().FindBelow("dazed"));
    near.TriggeringMovingSkill = false;
    blow.CastSkill();
    EXPECT_TRUE(near.Object().FindBelow("dazed"));
    bench.Run(0.7f);
    EXPECT_FALSE(near.Object().FindBelow("dazed")) << "it is free again";
}

TEST_F(SkillBench, SomeSkillsCheatDeathOnce) {
    struct Case {
        SkillContentType kind;
        float left;
    };
    // The first skill leaves a single point of health, the second gives back all 20000. A new
    // fighter is used for each, as the rescue is spent after one death; the second time the death
    // takes its course.
    for (const auto& [kind, left] : {Case{IndomitableWill, 1}, Case{Regenerate, 20000}}) {
        CharacterCore& fighter = bench.AddMonster(Statue(2, "monster/2"), {2, -2});
        Give(fighter, kind, {.boost = "0.5,30"});
        fighter.baseAbility.SetHealthpoint(0);
        bench.Run(0.1f);
        EXPECT_EQ(fighter.baseAbility.Healthpoint(), left);
        fighter.baseAbility.SetHealthpoint(0);
        bench.Run(0.1f);
        EXPECT_TRUE(fighter.IsProcessingCharacterDeath);
    }
}

TEST_F(SkillBench, DeathsAreFelt) {
    CharacterCore& friendly = bench.AddMonster(Statue(9, "monster/9"), {1.5f, -3});
    // Low enough to leave room for the healing of 2000, a tenth of 20000, which brings it to 3000.
    friendly.baseAbility.SetHealthpoint(1000);
    Give(monster, PersonalityCompetitive, {.damage = "10"});
    Give(monster, PersonalityCompassionateHeart, {.damage = "10"});
    Give(monster, PersonalityObsessiveSpirit, {.damage = "0,0,0,0,0,2"});
    // Nothing is cast: the death alone sets off all three. Near pays a tenth of its health, the
    // friend gains as much, and far is stunned and thrown back.
    monster.baseAbility.SetHealthpoint(0);
    bench.Run(0.5f);
    EXPECT_EQ(Lost(near), 2000);
    EXPECT_EQ(friendly.baseAbility.Healthpoint(), 3000);
    EXPECT_NEAR(far.CharacterStatusHandler.Get(StatusTime::Pause), 2.1f, 0.05f);
    EXPECT_LT(far.Position().y, -7);
}

TEST_F(SkillBench, TheFallenSplitInTwoWithoutTheirDivision) {
    // The two lists belong together by index. When 35 is left out, its level 2 must go as well, or
    // 43 would end up with the wrong level.
    monster.MonsterItem->SkillSerialNumbers = {24, 35, 43};
    monster.MonsterItem->SkillLevels = {1, 2, 3};
    Give(monster, Split, {.summon = "0,0,0,50"});
    monster.baseAbility.SetHealthpoint(0);
    bench.Run(0.1f);
    const auto copies = bench.Floor(0).Characters(CharacterGroup::DRUVAN);
    // The fallen one is no longer counted, only its two copies, each with 50 percent of 20000
    // health.
    ASSERT_EQ(copies.size(), 2u);
    for (const CharacterCore* copy : copies) {
        EXPECT_EQ(copy->baseAbility.MaxHealthpoint, 10000);
        EXPECT_GE(copy->baseAbility.CriticalDamage, 1) << "its critical hits would be weaker than its others";
        EXPECT_EQ(copy->MonsterItem->SkillSerialNumbers, (std::vector{24, 43}));
        EXPECT_EQ(copy->MonsterItem->SkillLevels, (std::vector{1, 3})) << "each keeps its own level";
    }
}

TEST_F(SkillBench, EveryEffectOfASkillExists) {
    // Counts up from 0 until a number has no name, so the kinds have to follow one another without
    // a gap; anything behind a gap would go unchecked.
    for (SkillContentType kind{}; !EnumNames<SkillContentType>::Of(kind).empty();
         kind = static_cast<SkillContentType>(static_cast<int>(kind) + 1))
        for (const std::string_view effect : SkillFamily::ActionOf(kind).effects)
            EXPECT_TRUE(Effect::Exists(effect)) << effect;
}
