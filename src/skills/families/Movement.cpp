/*
 * Carries out blows that shift a fighter or its figure: leaps, whirls, pushes, a rush across the
 * floor, and a grab followed by a slam. Short blows act at once on the caster's current target,
 * while longer ones run as routines that check each frame or blow whether their fighter is still
 * there. The rush moves only the figure and borrows several of the caster's settings, which one
 * cleanup gives back however the routine ends. Grab and SlamDown belong together: the first holds
 * the victim under a long status, the second cuts that short and lets the victim's fall hurt those
 * around it.
 */
#include "skills/families/Movement.h"

#include <algorithm>

#include "combat/CharacterCore.h"
#include "combat/EffectArea.h"
#include "combat/figure/CharacterFigure.h"
#include "combat/look/GreatBlows.h"
#include "platform/Finally.h"
#include "platform/Log.h"
#include "platform/object/SceneObject.h"
#include "platform/object/Time.h"
#include "rooms/Room.h"
#include "rooms/RoomBoundary.h"
#include "skills/CharacterDamageArea.h"
#include "skills/SkillBeats.h"
#include "skills/SkillFamily.h"
#include "skills/SkillTargets.h"
#include "skills/SkillTriggerEventHandler.h"
#include "skills/families/Strikes.h"

/// Blows that move somebody.

namespace {

constexpr float kBlowPause = 0.5f;
constexpr float kJumpPause = 0.1f;
constexpr float kWhirlSeconds = 0.8f;

constexpr float kBarrierPause = 0.35f;
constexpr float kBarrierForce = 8;
constexpr float kBarrierSeconds = 0.25f;

constexpr int kRushingKind = 24;
constexpr float kRushBeyondFloor = 5;
constexpr float kRushReturn = 20;  // it comes back from so far behind its end
constexpr float kArrival = 0.5f;

constexpr float kGrabbedSeconds = 100;
constexpr float kSlamSeconds = 0.3f;
constexpr float kSlamPause = 0.85f;
constexpr float kQuakeScale = 0.6f;
constexpr Vec2 kBelowFeet{0, -0.2f};

// A unit vector, or zero when both points practically coincide, which avoids a division by zero.
// Callers that step along the result have to expect the zero.
Vec2 Toward(Vec2 from, Vec2 to) {
    const Vec2 way = to - from;
    const float length = way.Length();
    return length > 1e-5f ? way / length : Vec2{};
}

void ExecuteChargedAttack(SkillTriggerEventHandler& skill) {
    CharacterCore* victim = skill.Caster().TargetCharacterCore.Get();
    if (!victim) return;
    skill.Caster().Figure.Smite(*victim);
    Strike(skill, *victim);
    victim->CharacterStatusHandler.AddTime(StatusTime::Pause, kBlowPause);
    victim->Figure.Recoil(1);
    GreatBlows::ShowDazed(*victim);
}

void ExecuteJumpAttack(SkillTriggerEventHandler& skill) {
    CharacterCore* victim = skill.Caster().TargetCharacterCore.Get();
    if (!victim) return;
    skill.Caster().Figure.Smite(*victim);
    Strike(skill, *victim);
    victim->CharacterStatusHandler.AddTime(StatusTime::Pause, kJumpPause);
}

// The attack value is taken at the cast and passed in, so a boost or its end during the whirl
// doesn't change the later blows. A quantity of 4 strikes every 0.2 s. The loop stops early once
// the victim is gone.
Routine ExecuteXAttackCor(SkillTriggerEventHandler& skill, Ref<CharacterCore> victim, float attack) {
    const float quantity = skill.Content().ProjectileParameter.Quantity;
    for (int i = 0; static_cast<float>(i) < quantity && victim; i++) {
        if (victim == skill.Caster().TargetCharacterCore) skill.Caster().Figure.Smite(*victim);  // it may have fallen
        Strike(skill.Caster(), *victim, skill.Content().DirectDamageParameter, attack);
        co_await Seconds(kWhirlSeconds / quantity);
    }
}

void ExecuteXAttack(SkillTriggerEventHandler& skill) {
    if (const auto& victim = skill.Caster().TargetCharacterCore)
        skill.Run(ExecuteXAttackCor(skill, victim, skill.Caster().baseAbility.Attack));
}

void ExecuteInvisibleBarrier(SkillTriggerEventHandler& skill) {
    const Vec2 here = skill.Caster().Position();
    for (CharacterCore* victim : SkillTargets::OpponentsAround(skill.Caster())) {
        // Victims more than 0.1 above the caster are spared. With the caster at height 2, one at
        // 2.05 is struck and one at 2.2 is not.
        if (here.y < victim->Position().y - 0.1f) continue;
        Strike(skill, *victim);
        victim->CharacterStatusHandler.AddTime(StatusTime::Pause, kBarrierPause);
        // Force is a speed here: 8 units a second for 0.25 s drive the victim about 2 units, less
        // if the edge of the floor is nearer.
        skill.Run(PushCharacter(victim, Toward(here, victim->Position()), kBarrierForce, kBarrierSeconds));
    }
}

/// The first step outside the floor and some way on.
Vec2 GetRushAttackTargetPosition(const Room& room, Vec2 origin, Vec2 direction) {
    // Walks from a point on the floor in steps of the direction until clamping to the room moves
    // the point. The direction must not be zero, or the walk would never end. With a unit
    // direction and the edge 3.4 units away, the fourth step is the first outside, and the result
    // lies 4 + 5 = 9 units from the start.
    Vec2 point = room.Inside(origin);
    while (SquaredDistance(room.Inside(point), point) < 1e-10f) point = point + direction;
    return point + direction * kRushBeyondFloor;
}

/// Only the figure runs; its fighter stays where it is. Who falls runs no further.
Routine MoveToPosition(const CharacterCore& runner, Vec2 target, float speed) {
    // Steps by speed and frame time, aiming afresh from the present place. A step rarely ends
    // exactly on the target, so within half a unit the figure is set onto it and the run ends
    // after one more frame.
    SceneObject& figure = *runner.Figure.Object();
    for (bool isNear = false; !isNear && runner.IsAlive(); co_await NextFrame()) {
        const Vec2 place = figure.WorldPosition();
        isNear = Distance(place, target) <= kArrival;
        figure.SetWorldPosition(isNear ? target : place + Toward(place, target) * (speed * Time::Delta()));
    }
}

Routine ExecuteRushAttackCor(SkillTriggerEventHandler& skill, Vec2 end) {
    CharacterCore& caster = skill.Caster();
    BaseAbility& stats = caster.baseAbility;
    SceneObject& figure = *caster.Figure.Object();
    const Vec2 origin = figure.WorldPosition();
    // Kept as plain numbers because the live rates are set to 0 below; the cleanup needs the old
    // ones.
    const float moveRate = stats.MoveSpeed.Rate(), runRate = stats.RunSpeed.Rate();
    // Worked out before the run rate drops to 0, so the rush keeps the caster's own pace. A run
    // speed of 90 gives 90 / 30 + 5 = 8 units a second.
    const float speed = stats.RunSpeed / 30 + 5;

    // The player may leave the dungeon meanwhile; then it has come back, too.
    const Finally restore([=, &stats, rushing = Ref<CharacterCore>(&caster), place = figure.Position(),
                           area = Ref<CharacterDamageArea>(&CharacterDamageArea::Create(caster, skill.Skill))] {
        // The damage area was created along with this cleanup, so it lasts through both runs and
        // goes when the routine ends, finished or broken off.
        if (area) area->Object().Destroy();
        // The stats are held by reference inside the caster, so they may be touched only after
        // this check.
        if (!rushing) return;
        rushing->Figure.Object()->SetPosition(place);
        rushing->TriggeringMovingSkill = false;
        rushing->Body.SetAnimatorObjectsEnabling(true);
        stats.MoveSpeed.SetRate(moveRate);
        stats.RunSpeed.SetRate(runRate);
    });
    // From here on ExecuteRushAttack refuses another cast until the cleanup clears the flag. The
    // cleanup is set up before the first change, so no change can be left behind.
    caster.TriggeringMovingSkill = true;
    stats.MoveSpeed.SetRate(0);
    stats.RunSpeed.SetRate(0);
    caster.Body.SetAnimatorObjectsEnabling(false);
    if (end.x > origin.x) caster.Body.FaceToRight();
    if (end.x < origin.x) caster.Body.FaceToLeft();
    co_await MoveToPosition(caster, end, speed);
    // Puts the figure 20 units back along the line of the rush, so that it comes home in the same
    // direction. If the end was 9 units from the origin, it reappears 11 units behind the origin
    // and runs those 11 forward.
    figure.SetWorldPosition(end - Toward(origin, end) * kRushReturn);
    co_await MoveToPosition(caster, origin, speed);
}

/// Over the farthest of those below.
void ExecuteRushAttack(SkillTriggerEventHandler& skill) {
    CharacterCore& caster = skill.Caster();
    const Vec2 here = caster.Position();
    // A second rush on top of the first would save the zeroed rates as the old ones and later
    // restore those.
    if (caster.baseAbility.baseData->No != kRushingKind || caster.TriggeringMovingSkill || !caster.Room) return;
    std::vector<CharacterCore*> candidates = SkillTargets::OpponentsAround(caster);
    // Opponents at the caster's own height don't count as below.
    std::erase_if(candidates, [&](const CharacterCore* each) { return each->Position().y >= here.y; });
    if (candidates.empty()) return;
    const CharacterCore* farthest = *std::ranges::max_element(
        candidates, {}, [&](const CharacterCore* each) { return SquaredDistance(each->Position(), here); });
    const Vec2 direction = Toward(here, farthest->Position());
    // A zero direction would keep GetRushAttackTargetPosition walking forever.
    if (direction == Vec2{}) return;
    caster.Figure.StandStill();
    // The way is measured from the middle of the damage area but added to the figure's world
    // position, so the figure moves by the same stretch without being shifted onto that middle.
    const Vec2 middle = CharacterDamageArea::MiddleOf(caster);
    const Vec2 way = GetRushAttackTargetPosition(*caster.Room, middle, direction) - middle;
    skill.Run(ExecuteRushAttackCor(skill, caster.Figure.Object()->WorldPosition() + way));
}

// Where the room yields no place on the side the caster faces, the victim's own position serves.
Vec2 LandingPlace(const CharacterCore& caster, const CharacterCore& victim) {
    return caster.GetBottomOfRoomTargetPosition(caster.Body.IsFacingToLeft).value_or(victim.Position());
}

// The cast does no more than log; the throw itself is done by SkillBeats::Grab and
// SkillBeats::SlamDown.
void ExecuteSkeletonDominance(SkillTriggerEventHandler&) {
    Log::Debug("ExecuteSkeletonDominance");
}

bool AreTwoOpponentsNear(const CharacterCore& caster, const Skill&) {
    return SkillTargets::OpponentsAround(caster).size() >= 2;
}

bool IsAnyOpponentBelow(const CharacterCore& caster, const Skill&) {
    return std::ranges::any_of(SkillTargets::OpponentsAround(caster), [&](const CharacterCore* opponent) {
        return opponent->Position().y < caster.Position().y;
    });
}

bool AimsAtOpponent(const CharacterCore& caster, const Skill&) {
    const CharacterCore* target = caster.TargetCharacterCore.Get();
    return target && target->CharacterGroup != caster.CharacterGroup;
}

const SkillFamily kFamily = {
    {.kind = SkillContentType::ChargedAttack, .cast = ExecuteChargedAttack, .runsToTarget = true, .effects = {"dazed"}},
    {.kind = SkillContentType::JumpAttack, .cast = ExecuteJumpAttack},
    {.kind = SkillContentType::XAttack, .cast = ExecuteXAttack, .runsToTarget = true},
    {.kind = SkillContentType::InvisibleBarrier,
     .cast = ExecuteInvisibleBarrier,
     .canCast = AreTwoOpponentsNear,
     .isForMany = true},
    {.kind = SkillContentType::RushAttack, .cast = ExecuteRushAttack, .canCast = IsAnyOpponentBelow},
    {.kind = SkillContentType::SkeletonDominance,
     .cast = ExecuteSkeletonDominance,
     .canCast = AimsAtOpponent,
     .effects = {"earthquake", "EffectArea_SkeletonDominance", "dazed"}},
};

}  // namespace

// Target and room are tested again after each frame, since either may be gone by then. Each step
// passes through the room's boundary check on its own, so a strong push can't carry the target off
// the floor midway.
Routine PushCharacter(Ref<CharacterCore> target, Vec2 direction, float force, float duration) {
    for (float elapsed = 0; elapsed < duration && target && target->Room; elapsed += Time::Delta()) {
        if (target->PreparingBattle) co_return;  // still on the stairs
        const Vec2 place = target->Position() + direction * (force * Time::Delta());
        target->SetPosition(RoomPathingHelper::CheckRoomBoundary(place, target->Room->Index));
        co_await NextFrame();
    }
}

/// Lifts the target out of sight …
CharacterCore* SkillBeats::Grab(CharacterCore& caster) {
    CharacterCore* target = caster.TargetCharacterCore.Get();
    // Null tells the caller that nothing was grabbed; up to here nothing has been changed.
    if (!target || !target->IsAlive() || !caster.NextTimeAnimatorActionSkillTriggerEventHandler) return nullptr;
    caster.CastSkillOnNextAttack = false;
    caster.SetTriggeringAttackAnimation(false);
    // The 100 s are merely an upper bound, as SlamDown sets the same status to 0.3 s.
    target->CharacterStatusHandler.AddTime(StatusTime::SkeletonDominance, kGrabbedSeconds);
    GreatBlows::ShowBlow(caster, *target);
    target->Figure.Hurl(LandingPlace(caster, *target));
    return target;
}

/// … and slams it down elsewhere, on whoever stands there.
bool SkillBeats::SlamDown(CharacterCore& caster, CharacterCore* target) {
    const SkillTriggerEventHandler* skill = caster.NextTimeAnimatorActionSkillTriggerEventHandler.Get();
    // Checked afresh, because victim, skill and room may all have changed since the grab.
    if (!target || !target->IsAlive() || !skill || !caster.Room) return false;
    caster.CastSkillOnNextAttack = false;
    caster.SetTriggeringAttackAnimation(false);
    target->SetPosition(LandingPlace(caster, *target));
    target->CharacterStatusHandler.Set(StatusTime::SkeletonDominance, kSlamSeconds);
    // The pause outlasts the 0.3 s of the hold, so the victim stays helpless for another 0.55 s.
    target->CharacterStatusHandler.Set(StatusTime::Pause, kSlamPause);

    // Depends on the new position set above; taken earlier, the quake would open at the old place.
    const Vec2 ground = target->Position() + kBelowFeet;
    const EffectAreaParameter& size = skill->Content().EffectAreaParameter;
    target->Figure.SetHidden(false);  // the player sees whom it hit
    target->Figure.StepTo(target->Position());
    target->Figure.Recoil(1);
    GreatBlows::ShowEarthquake(ground, size.AreaSize * kQuakeScale);
    GreatBlows::ShowDazed(*target);
    // The victim's full health serves as the attack, so a sturdier victim hurts the others more.
    // The skill still supplies the reach and the damage percentages.
    EffectArea::Create({}, *caster.Room, ground, size,
                       {.CharacterCoreAttack = target->baseAbility.MaxHealthpoint,
                        .Target_group = CharacterGroup::ENEMY,
                        .DirectDamageParameter = skill->Content().DirectDamageParameter})
        .Object()
        .Destroy(kSkillEffectSeconds);
    caster.Body.ResetTrigger("skill");
    caster.TargetCharacterCore = nullptr;
    return true;
}
