/*
 * Calls the methods that clips call in the middle of a blow or spell, mostly directly and without
 * playing the clip, and checks health, status, place and picture afterwards. A test gives the
 * fighter a skill first, since its values decide the damage; some also enter it as the next skill
 * by hand, as no cast has done so. What is delayed shows only after bench.Run. With attack 100 and
 * health 20000, one percent is worth 1 point of attack or 200 of health, which explains most of
 * the expected losses.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <tuple>

#include "combat/AnimatorSpecialAttackEvents.h"
#include "combat/figure/CharacterFigure.h"
#include "combat/look/GreatBlows.h"
#include "core/art/FigureTable.h"
#include "core/records/DefaultSkills.h"
#include "fight/GameKinds.h"
#include "flow/PlayState.h"
#include "platform/draw/Sprite.h"
#include "platform/object/Scenes.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "rooms/Room.h"
#include "skills/AnimatorSkillEventReciever.h"
#include "skills/SkillBench.h"
#include "skills/SkillManager.h"

namespace {

using enum SkillContentType;

/// What clips call in the middle of a blow or a spell.
struct ClipEvents : SkillBench {
    // The result is dereferenced unchecked, so the fighter needs a receiver at or below its
    // object.
    static AnimatorSkillEventReciever& Spells(CharacterCore& fighter) {
        return *fighter.Object().GetBelow<AnimatorSkillEventReciever>();
    }
    static AnimatorSpecialAttackEvents& Blows(CharacterCore& fighter) {
        return *fighter.Object().GetBelow<AnimatorSpecialAttackEvents>();
    }
    CharacterCore& AddMonster(int number, Vec2 place) {
        CharacterCore& added = bench.AddMonster(Statue(number, fmt::format("monster/{}", number)), place);
        added.TargetCharacterCore = &near;
        return added;
    }
    /// A monster that reaches everybody, in a row.
    CharacterCore& AddToACrowd(int number) {
        // Twelve heroes half a unit apart, from x = -3 to 2.5, make the floor crowded enough for
        // the monster to be given a row. The tests assert that row first, since without it they
        // would prove nothing about crowds.
        for (int i = 0; i < 12; ++i) bench.PutHero(Statue(2, "hero/2"), {-3 + 0.5f * static_cast<float>(i), -6});
        BaseData kind = Statue(number, fmt::format("monster/{}", number));
        // From (3.5, -3) it is about 3.6 to near. A statue can't walk, so the range has to cover
        // that.
        kind.AttackRange = 9;
        CharacterCore& added = bench.AddMonster(kind, {3.5f, -3});
        added.TargetCharacterCore = &near;
        bench.Run(1);
        return added;
    }
};

}  // namespace

// The first value is the first blow's percentage and the second the third's, with 90 for the blow
// between: 80, then 170, then 320 in all. Damage lands within the call, so no time has to pass
// before it is read.
TEST_F(ClipEvents, TheEarthquakeGrowsWithItsThirdBlow) {
    Give(monster, TripleEarthquakeStrike, {.damage = "80,150"});
    AnimatorSkillEventReciever& clip = Spells(monster);
    clip.AnimatorEvent_Skill_TripleEarthquakeStrike_01();
    EXPECT_EQ(Lost(near), 80);
    clip.AnimatorEvent_Skill_TripleEarthquakeStrike_02();
    EXPECT_EQ(Lost(near), 170);
    clip.AnimatorEvent_Skill_TripleEarthquakeStrike_03();
    EXPECT_EQ(Lost(near), 320);
    EXPECT_EQ(Lost(far), 0);
    // The picture changes only as time runs on, unlike the damage.
    bench.Run(0.1f);
    const std::string_view seen = monster.Figure.Object()->Get<Sprite>()->picture.Address();
    EXPECT_NE(seen.find("@attack-down-2"), seen.npos) << "its weapon lies on the floor: " << seen;
}

TEST_F(ClipEvents, TheEarthquakeLooksToItsTargetAllAlong) {
    Give(monster, TripleEarthquakeStrike, {.damage = "80,150"});
    for (const float side : {-1.0f, 1.0f}) {
        // Each target stands at the monster's own height, one unit to its side, so the direction
        // is beyond doubt. All three beats are checked, because any one of them could turn the
        // figure away again.
        CharacterCore& target = bench.PutHero(Statue(2, "hero/2"), {side, -3});
        monster.TargetCharacterCore = &target;
        for (const auto beat : {&AnimatorSkillEventReciever::AnimatorEvent_Skill_TripleEarthquakeStrike_01,
                                &AnimatorSkillEventReciever::AnimatorEvent_Skill_TripleEarthquakeStrike_02,
                                &AnimatorSkillEventReciever::AnimatorEvent_Skill_TripleEarthquakeStrike_03}) {
            (Spells(monster).*beat)();
            EXPECT_EQ(monster.Figure.Forward(), side);
        }
    }
}

TEST_F(ClipEvents, TheZoneOfDeathIsWideAndLow) {
    Give(monster, MekurabeDeathZone, {.damage = "10,100"});
    Spells(monster).AnimatorEvent_MekurabeDeathZone_Damage();
    // Ten percent of 20000 health is 2000, and 100 percent of the attack adds 100.
    EXPECT_EQ(Lost(near), 2100);
    EXPECT_EQ(Lost(far), 0) << "3.5 below";
}

TEST_F(ClipEvents, SweepsStrikeOneSideAndPulsesAll) {
    AnimatorSkillEventReciever& clip = Spells(monster);
    // Near has the same x as the monster. Such a victim must belong to exactly one side, or two
    // sweeps would strike it twice or not at all.
    clip.AnimatorEvent_Skill_AttackEnemiesOnLeft();
    EXPECT_EQ(Lost(near), 0) << "straight below is right";
    clip.AnimatorEvent_Skill_AttackEnemiesOnRight();
    EXPECT_EQ(Lost(near), 100);
    EXPECT_EQ(Lost(far), 100) << "3.5 away";
    clip.AnimatorEvent_Skill_AreaOfEffect();
    // The pulse adds 85 to the 100 of the sweep before.
    EXPECT_EQ(Lost(far), 185);
}

TEST_F(ClipEvents, ThunderTakesTrueDamage) {
    // With armour this high, ordinary damage would come out differently for near and far; true
    // damage takes 40 from both.
    near.baseAbility.Defense.SetBasic(1000);
    Spells(monster).AnimatorEvent_Skill_SelfThunder();
    EXPECT_EQ(Lost(near), 40);
    EXPECT_EQ(Lost(far), 40);
    Spells(monster).AnimatorEvent_Skill_Thunder();
    // Both have lost 40 before, 80 together, and this adds 40 more. Only the sum is checked, which
    // leaves open whom it strikes.
    EXPECT_EQ(Lost(near) + Lost(far), 120);
}

TEST_F(ClipEvents, InACrowdABeastChargesAllTheWayToItsVictim) {
    CharacterCore& charger = AddToACrowd(6);
    ASSERT_GE(charger.Figure.Crowd.row, 0);
    // SeenFeet is the place in the row and Leapt the way the figure has gone from it, so only
    // their sum tells where the charger is drawn. The distance shrinks during the charge and
    // returns to its first value afterwards.
    const auto apart = [&] {
        return Distance(charger.Figure.SeenFeet() + charger.Figure.Leapt(), near.Figure.SeenFeet());
    };
    const float before = apart();
    charger.CharacterStatusHandler.Set(StatusValue::Shield_A, 100);
    const SceneObject* shield = charger.Figure.Stance()->FindBelow("CharacterStatusShader/ShieldAObj");
    ASSERT_TRUE(shield);
    SkillTriggerEventHandler& charge = Give(charger, ChargedAttack, {.damage = "40"});
    charge.PlayCastingClip();
    // Steps by single frames, for 1.5 seconds at most, and stops in the frame of the hit. A longer
    // step could miss the moment when the charger stands at its victim.
    for (int frame = 0; frame < 90 && Lost(near) == 0; frame++) bench.Run(1 / 60.0f);
    ASSERT_GT(Lost(near), 0);
    // The waits add up: it is looked at in the frame of the hit and again 0.2 seconds later, when
    // it must not have gone back yet.
    for (const float later : {0.0f, 0.2f}) {  // the blow can be seen
        bench.Run(later);
        EXPECT_LT(apart(), 2) << before;
    }
    bench.Run(1);
    EXPECT_NEAR(apart(), before, 0.2f) << "it goes back";
    charge.PlayCastingClip();
    // Stops on the way, as soon as it has come more than one unit closer. The shield and the
    // lightning must then be at the moving body and not at the place in the row.
    for (int frame = 0; frame < 90 && apart() > before - 1; frame++) bench.Run(1 / 60.0f);
    ASSERT_LT(apart(), before - 1);
    const Vec2 body = charger.Figure.Object()->WorldPosition();
    EXPECT_LT(Distance(shield->WorldPosition(), body), 0.5f);
    GreatBlows::ShowLightning(charger);
    EXPECT_LT(Distance(Scenes::Root().FindBelow("Lightning_Hit")->WorldPosition(), body), 0.7f);
    charger.SetFingerChoosing(true);
    bench.Run(1);
    EXPECT_NEAR(apart(), before, 0.2f) << "also when the player holds it on its way";
    charger.SetFingerChoosing(false);
    // Nothing is cast anew here. Once let go, the charger has to set out again by itself, or the
    // stun below would find it at home and prove nothing.
    for (int frame = 0; frame < 90 && apart() > before - 1; frame++) bench.Run(1 / 60.0f);
    ASSERT_LT(apart(), before - 1);
    charger.CharacterStatusHandler.Set(StatusTime::Pause, 10);
    bench.Run(1);
    EXPECT_NEAR(apart(), before, 0.2f) << "or when it is stunned";
}

TEST_F(ClipEvents, InACrowdAStrikerRunsToWhoIsFarRatherForASkillThanForABlow) {
    CharacterCore& striker = AddToACrowd(9);
    ASSERT_GE(striker.Figure.Crowd.row, 0);
    SkillTriggerEventHandler& skill = Give(striker, IgnoreDefenseAttack, {.damage = "40"});
    const Vec2 feet = striker.Figure.SeenFeet();
    for (const auto& [isSkill, way, runs] : {std::tuple(true, Vec2{4, 0.5f}, true),
                                             {true, {2.7f, 1}, true},
                                             {true, {0, 1.8f}, false},
                                             {false, {4, 0.5f}, true},
                                             {false, {2.7f, 1}, false}}) {
        near.Figure.StepTo(feet - way);
        near.CharacterStatusHandler.Set(StatusTime::Petrified, 5);  // it stays there
        // Losses pile up from row to row, so each hit is told by comparing with the health just
        // before it.
        const float before = near.baseAbility.Healthpoint();
        if (isSkill)
            skill.PlayCastingClip();
        else
            striker.AttackHandler.AttackEvent();
        // Leaves off in the frame of the hit, when the striker is as close as it gets.
        for (int frame = 0; frame < 90 && near.baseAbility.Healthpoint() == before; frame++) bench.Run(1 / 60.0f);
        ASSERT_LT(near.baseAbility.Healthpoint(), before);
        EXPECT_EQ(striker.Figure.Leapt().Length() > 1.3f, runs) << isSkill << " from " << way.Length();
        const float apart = std::abs(feet.x + striker.Figure.Leapt().x - near.Figure.SeenFeet().x);
        if (runs) EXPECT_GT(apart, 0.7f * near.Figure.SeenBody().size.x) << "beside him, not on him";
        // Gives it time to go home, so that the next row doesn't begin with a leap left over.
        bench.Run(1);
    }
}

// The caster is a hero, and yet far, a hero too, is petrified: only the caster itself is left out.
TEST_F(ClipEvents, TheGorgonPetrifiesEverybodyElse) {
    Spells(near).AnimatorEvent_Skill_PetrificationToAll();
    EXPECT_EQ(monster.CharacterStatusHandler.Get(StatusTime::Petrified), 5);
    EXPECT_EQ(far.CharacterStatusHandler.Get(StatusTime::Petrified), 5);
    EXPECT_EQ(near.CharacterStatusHandler.Get(StatusTime::Petrified), 0);
}

TEST_F(ClipEvents, WhatTheGuardSuffersComesBack) {
    // The second beat must know what was suffered since the first, and both find their skill
    // through this handler, which a cast would otherwise have set.
    near.NextTimeAnimatorActionSkillTriggerEventHandler = &Give(near, AreaDamageReductionStatus, {});
    Spells(near).AnimatorEvent_Skill_ShieldBurst_01();
    near.LoseHealth(500, &monster);
    Spells(near).AnimatorEvent_Skill_ShieldBurst_02();
    // Sixty percent of the 500 suffered and 70 percent of the guard's attack of 100 make 370.
    EXPECT_FLOAT_EQ(Lost(monster), 500 * 0.6f + 100 * 0.7f);
    EXPECT_FLOAT_EQ(near.baseAbility.Defense.Rate(), 1);
}

TEST_F(ClipEvents, TheGraveThrowsItsTargetOnTheOthers) {
    monster.NextTimeAnimatorActionSkillTriggerEventHandler =
        &Give(monster, SkeletonDominance, {.area = "1,0.5", .damage = "10"});
    near.SetPosition(monster.Position() + Vec2{3, 0});
    Spells(monster).AnimatorEvent_Skill_SkeletonDominance_01();
    // The hold is far longer than the throw needs; it is the second beat that brings it to an end,
    // not the clock.
    EXPECT_GT(near.CharacterStatusHandler.Get(StatusTime::SkeletonDominance), 90);
    EXPECT_TRUE(Scenes::Root().FindBelow("blow-light")) << "it is seen who throws";
    Spells(monster).AnimatorEvent_Skill_SkeletonDominance_02();
    EXPECT_LT(near.Position().y, -5);
    // The second beat has already fixed where near comes down, but the damage is still to come. So
    // far can be put half a unit from that place, within the area of 1.
    far.SetPosition(near.Position() + Vec2{0.5f, 0});
    bench.Run(0.2f);
    // Ten percent of the thrown one's 20000, not of the thrower's attack.
    EXPECT_EQ(Lost(far), 2000) << "a tenth of the victim's health";
    bench.Run(1);
    EXPECT_FALSE(near.CharacterStatusHandler.IsHeld());
}

TEST_F(ClipEvents, WhoDiesInTheGraspOfTheGraveIsSeenFalling) {
    near.CharacterStatusHandler.Set(StatusTime::SkeletonDominance, 0.3f);
    near.baseAbility.SetHealthpoint(0);
    // The hold of 0.3 seconds has run out by now, and the body must not have vanished with it.
    bench.Run(0.4f);
    EXPECT_GT(near.Figure.Object()->Get<Sprite>()->colour.a, 0);
}

TEST_F(ClipEvents, TheGraveLetsGoWhenItFalls) {
    monster.NextTimeAnimatorActionSkillTriggerEventHandler = &Give(monster, SkeletonDominance, {});
    // The body has to be in its skill clip when the beat comes, so that death really breaks off a
    // running spell.
    monster.Body.SetTrigger("skill");
    bench.Run(0.05f);
    Spells(monster).AnimatorEvent_Skill_SkeletonDominance_01();
    bench.Run(0.05f);
    EXPECT_TRUE(near.CharacterStatusHandler.IsHeld());
    monster.baseAbility.SetHealthpoint(0);
    bench.Run(0.1f);
    EXPECT_FALSE(near.CharacterStatusHandler.IsHeld());
}

TEST_F(ClipEvents, TheWindSpiritBlessesTheStrongestWithItsLastBreath) {
    CharacterCore& spirit = AddMonster(38, {2, -2});
    CharacterCore& strongest = AddMonster(9, {-2, -2});
    strongest.baseAbility.Attack.SetBasic(200);
    // The last four values are chance 100, status 20, 9 seconds and value 30.
    Give(spirit, WindBlessing, {.damage = "0,0,0,100,20,9,30"});
    spirit.baseAbility.SetHealthpoint(0);
    bench.Run(0.1f);
    // Death is put off with one point of health left, until the blessing has been given.
    // Afterwards two monsters live, the first one and the blessed.
    EXPECT_EQ(spirit.baseAbility.Healthpoint(), 1);
    bench.Run(3);
    EXPECT_GT(strongest.CharacterStatusHandler.Get(StatusValue::WindBlessing), 0);
    EXPECT_EQ(monster.CharacterStatusHandler.Get(StatusValue::WindBlessing), 0);
    EXPECT_EQ(bench.CountAlive(true), 2) << "then it is gone";
}

TEST_F(ClipEvents, ThePhoenixIsHardWhileItFormsAnew) {
    CharacterCore& phoenix = AddMonster(34, {2, -2});
    phoenix.MonsterItem->MonsterNo = 0;  // as whoever was summoned
    // The third boost, 80, raises the defence rate from 1 to 1.8, and the sixth damage value makes
    // it last 3 seconds. One second after the fall it is whole, hard and held; after four all of
    // that is over.
    auto skill = Make(Regenerate, {.boost = "0,0,80", .damage = "0,0,0,0,0,3"});
    // Make turns casting off, but here the clip belongs to what is tested.
    skill->NeedCastingAction = true;
    Give(phoenix, skill);
    phoenix.baseAbility.SetHealthpoint(0);
    bench.Run(1);
    EXPECT_EQ(Lost(phoenix), 0);
    EXPECT_FLOAT_EQ(phoenix.baseAbility.Defense.Rate(), 1.8f);
    EXPECT_TRUE(phoenix.CharacterStatusHandler.IsHeld());
    bench.Run(3);
    EXPECT_FLOAT_EQ(phoenix.baseAbility.Defense.Rate(), 1);
    EXPECT_FALSE(phoenix.CharacterStatusHandler.IsHeld());
}

TEST_F(ClipEvents, ThePhoenixLosesItsShellWhateverComesBetween) {
    // Returns the defence rate 5 seconds after the disturbance, well beyond the 3 seconds of the
    // shell. The number moves the second phoenix one unit down, away from the first.
    const auto rate = [this](int number, auto happens) {
        CharacterCore& phoenix = AddMonster(34, {2, -2 - static_cast<float>(number)});
        auto skill = Make(Regenerate, {.boost = "0,0,80", .damage = "0,0,0,0,0,3"});
        skill->NeedCastingAction = true;
        Give(phoenix, skill);
        happens(phoenix);
        bench.Run(5);
        return phoenix.baseAbility.Defense.Rate();
    };
    EXPECT_FLOAT_EQ(rate(0,
                         [this](CharacterCore& phoenix) {
                             phoenix.baseAbility.SetHealthpoint(0);
                             bench.Run(1);
                             phoenix.Object().SetShown(false);  // the player leaves its dungeon
                             bench.Run(1);
                             phoenix.Object().SetShown(true);
                         }),
                    1);
    EXPECT_FLOAT_EQ(rate(1,
                         [this](CharacterCore& phoenix) {
                             Give(phoenix, Cheer, {}).PlayCastingClip();
                             bench.Run(0.1f);
                             phoenix.baseAbility.SetHealthpoint(0);  // in the middle of another cast
                         }),
                    1);
}

// With the target dead there is nobody to strike, and still each event has to clear the flag, or
// the monster would count as attacking for good. The flag is set anew before each one.
TEST_F(ClipEvents, ABlowAtNobodyIsOver) {
    near.baseAbility.SetHealthpoint(0);
    for (void (AnimatorSpecialAttackEvents::*blow)() :
         {&AnimatorSpecialAttackEvents::AnimatorEvent_JacksonDeathAttack,
          &AnimatorSpecialAttackEvents::AnimatorEvent_VenomConditionNormalAttack,
          &AnimatorSpecialAttackEvents::AnimatorEvent_SniperAttack,
          &AnimatorSpecialAttackEvents::AnimatorEvent_GrenadeLauncherAreaAttack}) {
        monster.SetTriggeringAttackAnimation(true);
        (Blows(monster).*blow)();
        EXPECT_FALSE(monster.IsTriggeringAttackAnimation());
    }
}

TEST_F(ClipEvents, WhoIsWeakEnoughIsExecuted) {
    CharacterCore& executioner = AddMonster(50, {0, -3});
    executioner.AttackHandler.DesignTargetCharacterCore = &near;
    // The limit is 14 percent of 20000, which is 2800. At full health the blow does nothing and
    // leaves no skill waiting; at 2700 it starts.
    Give(executioner, JacksonDeathAttack, {.damage = "14"});
    Blows(executioner).AnimatorEvent_JacksonDeathAttack();
    EXPECT_FALSE(executioner.NextTimeAnimatorActionSkillTriggerEventHandler);
    near.baseAbility.SetHealthpoint(2700);
    Blows(executioner).AnimatorEvent_JacksonDeathAttack();
    // The execution comes with a delay: right after the event little or nothing is lost, and a
    // second later only far is left.
    EXPECT_GT(near.baseAbility.Healthpoint(), 2500);
    bench.Run(1);
    EXPECT_EQ(bench.CountAlive(false), 1);
}

TEST_F(ClipEvents, WhoTakesThePlaceOfTheWeakIsSpared) {
    CharacterCore& executioner = AddMonster(50, {0, -3});
    executioner.AttackHandler.DesignTargetCharacterCore = &near;
    Give(executioner, JacksonDeathAttack, {.damage = "14"});
    near.baseAbility.SetHealthpoint(2700);
    Blows(executioner).AnimatorEvent_JacksonDeathAttack();
    // Between the event and the delayed blow, an unhurt hero takes over both place and target. The
    // execution has to look again at whom it strikes, and give up.
    far.SetPosition(near.Position());
    executioner.TargetCharacterCore = &far;
    bench.Run(1);
    EXPECT_FALSE(executioner.NextTimeAnimatorActionSkillTriggerEventHandler);
    EXPECT_EQ(Lost(far), 0);
}

// Of the two monsters, low stands deeper, so near aims at it and lands 1.5 below, at -5 - 1.5 =
// -6.5. Its position jumps at once, while the picture is still where it was.
TEST_F(ClipEvents, FlashesEndBelowTheLowestOpponent) {
    CharacterCore& low = AddMonster(9, {2, -5});
    const Vec2 from = near.Figure.Object()->WorldPosition();
    Spells(near).AnimatorEvent_Skill_Flash();
    EXPECT_EQ(near.TargetCharacterCore, &low);
    EXPECT_EQ(near.Position(), (Vec2{2, -6.5f}));
    EXPECT_LT(Distance(near.Figure.Object()->WorldPosition(), from), 0.1f) << "one sees where it came from";
}

// Beats come from clips, and a clip is played only for a skill that needs casting. A figure that
// has beats but no such skill would never show them. Heroes are looked up as enemies here, and the
// address, as in monster/9, gives the kind and the number.
TEST_F(ClipEvents, EveryoneWhoseSpellHasBeatsOfItsOwnCastsIt) {
    const GameKinds kinds;
    for (const Figure& figure : FigureTable::All()) {
        const bool hasBeats = std::ranges::any_of(
            figure.skill.calls, [](const ClipCall& call) { return call.method.starts_with("AnimatorEvent_Skill_"); });
        if (!hasBeats) continue;
        const auto parts = ::Split(std::string_view(figure.address), "/");
        const int number = Numbers::Int(parts[1]);
        const std::vector<int> skills = parts[0] == "hero" ? DataStorageHandler::GetGeneralEnemySkillNumbers(number)
                                                           : DataStorageHandler::GetGeneralMonsterSkillNumbers(number);
        if (skills.empty()) continue;  // only those with a name bring skills along
        EXPECT_TRUE(std::ranges::any_of(skills, [](int skill) {
            return SkillManager::Instance()->GetSkill(skill, 1)->NeedCastingAction;
        })) << figure.address;
    }
}

TEST_F(ClipEvents, ServantsStandInLimitedNumber) {
    const GameKinds kinds;
    Give(monster, Rarity1Summon, {.damage = "2"});
    // A servant appears some time after the event, so each call waits before it counts. The count
    // includes the summoner: a limit of 2 therefore means 3 at most.
    const auto call = [&] {
        Blows(monster).AnimatorEvent_NormalSummon(1);
        bench.Run(0.6f);
        return bench.Floor(0).Characters(CharacterGroup::DRUVAN);
    };
    EXPECT_EQ(call().size(), 2u);
    EXPECT_EQ(call().size(), 3u);
    const auto all = call();
    ASSERT_EQ(all.size(), 3u);
    EXPECT_EQ(all.back()->baseAbility.baseData->Rarity, 1);
    all.back()->baseAbility.SetHealthpoint(0);
    // No time passes between the death and its event, so the place is free for the very next call.
    all.back()->DieEventHandler.OnDieEvent();
    EXPECT_EQ(call().size(), 3u) << "one has made place";
}

TEST_F(ClipEvents, ServantsStayAwayOnceTheBattleIsOver) {
    const GameKinds kinds;
    Give(monster, Rarity1Summon, {.damage = "1"});
    Blows(monster).AnimatorEvent_NormalSummon(1);
    // The servant was called during the battle but hasn't appeared yet, so the state has to be
    // looked at again when it does. Only the summoner remains.
    PlayState::Instance()->SetState(GameState::IdleMode_Edit);
    bench.Run(0.6f);
    EXPECT_EQ(bench.Floor(0).Characters(CharacterGroup::DRUVAN).size(), 1u);
}

TEST_F(ClipEvents, ServantsAppearOnTheFloor) {
    const GameKinds kinds;
    // Near stands so low that servants sent to its side could end up below the floor.
    near.SetPosition({0, -8});
    Give(monster, Rarity1Summon, {.damage = "3"});
    for (int i = 0; i < 3; i++) Blows(monster).AnimatorEvent_NormalSummon(1);
    bench.Run(0.6f);
    const auto all = bench.Floor(0).Characters(CharacterGroup::DRUVAN);
    ASSERT_EQ(all.size(), 4u);
    for (const CharacterCore* servant : all) EXPECT_GE(servant->Position().y, -8);
}
