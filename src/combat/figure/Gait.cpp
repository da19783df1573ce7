#include "combat/figure/Gait.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <numbers>
#include <utility>

#include "combat/CharacterCore.h"
#include "combat/figure/CharacterFigure.h"
#include "combat/figure/FigureMoment.h"
#include "platform/animation/Animator.h"
#include "platform/object/Time.h"
#include "rooms/Room.h"

namespace {

constexpr float kHeed = 12;                          // a second: how soon it feels another way
constexpr float kFastest = 9;                        // world units a second: who is quicker was put there
constexpr float kSlowest = 0.35f, kQuickest = 1.8f;  // of the usual pace
constexpr float kSlowestGallop = 0.8f;               // the same: slower it would hang in the air
constexpr float kStanding = 0.2f;                    // world units a second: who is slower doesn't get on
constexpr float kPatience = 0.15f;                   // seconds: so long it walks on the spot
constexpr float kDriftsPerSecond = 8;
constexpr float kDrifting = 0.3f;  // world units a second: who is pushed faster moves its feet
// Everybody is drawn from the side. The front of who goes or strikes up or down the room lies further up or down than
// its back. Nobody is seen to be squeezed.
constexpr float kNarrower = 0.05f, kSlope = 0.14f;  // of its width
constexpr float kAiming = 12;                       // a second: how soon it has turned there
constexpr float kThinnest = 0.9f;                   // of its width, in the middle of a turn
constexpr float kTurningHop = 0.09f;                // of its height
constexpr float kTurnSeconds = 0.3f, kBetweenTurns = 1.2f, kBeforeBlow = 0.5f;
constexpr float kFurthestBack = 0.4f;  // world units: then who walks backwards turns
constexpr float kSteep = 1.5f;         // so much more up or down than aside
constexpr float kBesideWall = 2;       // world units from the middle
constexpr float kOpenFloor = 1;        // the same: further out nobody turns to the wall
constexpr float kAtHand = 2.5f;        // world units
constexpr float kBeside = 0.4f;        // the same: less far aside it doesn't turn to its victim
constexpr float kStraight = 0.2f;      // the same: who is less far aside is straight above or below
// On a way up or down it lifts one foot after the other. Who has four legs or wings moves them as on any way.
constexpr float kSlanted = 0.45f, kUpright = 0.85f;  // the sine of its way: there it begins, and is all steps
constexpr float kMarching = 0.4f;                    // of a full march: from there its legs march, too
constexpr float kSlowly = 0.8f;                      // world units a second: who is slower hardly leans
constexpr float kStepLength = 0.24f;                 // of its height
constexpr float kFewestSteps = 3, kMostSteps = 5;    // a second
constexpr float kFootDown = 0.35f;                   // of the height of a step: below it both feet are down
constexpr float kBob = 0.05f;                        // of its height
constexpr float kSway = 3;                           // degrees
constexpr float kBank = 4, kMostBanked = 10;         // degrees for each world unit a second
constexpr double kGlanceEvery = 6, kGlanceSeconds = 0.8;

}  // namespace

void Gait::LookAt(Vec2 victim, Vec2 feet) {
    const Vec2 way = victim - feet;
    const float aside = way.x - kStraight * std::min(std::abs(way.y), 1.0f) * std::clamp(feet.x, -1.0f, 1.0f);
    if (std::abs(aside) > kBeside) LookTo(aside < 0);
}

void Gait::TurnTo(Vec2 victim, Vec2 feet) {
    LookAt(victim, feet);
    forward = wanted;
}

void Gait::FeelPush(float way, Animator& animator) {
    drift += std::min(way - drift * Time::Delta(), Time::Delta()) * kDriftsPerSecond;
    animator.SetBool("is_pushed", drift > kDrifting);
}

void Gait::Step(const FigureMoment& now, Animator& animator, Posture& posture) {
    FeelWay(now, animator);
    isWalking = now.fighter.Body.IsAnimatorObjectPlayingSpecificAnimation("walk_idle") && held == 0 && !now.isCarried;
    if (isWalking) LookAhead(now);
    Turn(now);
    posture.forward = forward;
    FaceWay(now, posture);
    posture.picture = Picture(now);
}

void Gait::FeelWay(const FigureMoment& now, Animator& animator) {
    const Vec2 step = now.Feet() - std::exchange(lastFeet, now.Feet());
    const float seconds = Time::Delta();
    const bool isInHand = now.fighter.IsInHand();
    if (isInHand) velocity = {};
    if (seconds <= 0 || isInHand || step.Length() > kFastest * seconds) return;
    velocity = Mix(velocity, step / seconds, std::min(kHeed * seconds, 1.0f));
    held = velocity.Length() < kStanding ? held + seconds : 0;
    const float steps = velocity.Length() / (now.shape.stride * now.scale) * animator.Length("walk_idle");
    animator.SetFloat("steps", std::clamp(steps, now.shape.isBeast ? kSlowestGallop : kSlowest, kQuickest));
}

/// Where it goes, or to a victim that is at hand or on that side; nobody noses along a wall.
void Gait::LookAhead(const FigureMoment& now) {
    if (!now.fighter.Room->IsEnemyExist()) return LookTo(now.fighter.Body.IsFacingToLeft);
    const CharacterCore* victim = now.fighter.TargetCharacterCore.Get();
    const Vec2 toVictim = victim ? victim->Figure.SeenFeet() - now.Feet() : Vec2();
    if (victim && (toVictim.Length() < kAtHand || toVictim.x * velocity.x > 0))
        return LookAt(victim->Figure.SeenFeet(), now.Feet());
    const bool isSteep = std::abs(velocity.y) > kSteep * std::abs(velocity.x);
    if (!isSteep) backwards = std::max(backwards - velocity.x * forward * Time::Delta(), 0.0f);
    const float toWall = now.Feet().x * forward;
    const bool turns = isSteep ? toWall > kBesideWall : backwards > kFurthestBack && toWall > -kOpenFloor;
    wanted = turns ? -forward : forward;
}

/// With a hop, and seldom, or it would flicker; but at once when it swings at its victim.
void Gait::Turn(const FigureMoment& now) {
    constexpr float half = kTurnSeconds / 2;
    if (now.appears) {  // not with its face to the wall
        LookTo(now.Feet().x > 0);
        forward = wanted;
    }
    const bool mayTurn = sinceTurn >= (now.fighter.Body.IsStriking() ? kBeforeBlow : kBetweenTurns);
    const bool showsBlow = now.fighter.Figure.IsSmiting();  // on a victim from which it would turn away
    const float strike = FigureShape::StrikeIn(now.clip);
    const bool swings = strike > 0.5f && strike < 2 && !showsBlow && now.fighter.Body.GetAnimatorObjectsEnabling();
    if (forward != wanted && mayTurn && !showsBlow && !now.isStatue) sinceTurn = 0;
    const float before = std::exchange(sinceTurn, sinceTurn + Time::Delta());
    if (!now.fighter.TriggeringMovingSkill && !swings && (showsBlow || before >= half || sinceTurn < half)) return;
    forward = wanted;
    backwards = 0;
}

/// 1: straight up the room, -1: down.
float Gait::WayUp(const FigureMoment& now) const {
    if (isWalking) return velocity.y / std::max(velocity.Length(), kSlowly);
    const CharacterCore* victim = now.fighter.TargetCharacterCore.Get();
    if (!victim || now.isCarried || now.fighter.Body.IsAnimatorObjectPlayingSpecificAnimation("walk_idle")) return 0;
    const Vec2 way = victim->Figure.SeenFeet() - now.Feet();
    return way.y / std::max(way.Length(), now.Size().x);
}

/// 1: all its way leads up or down the room.
float Gait::Marching(const FigureShape& shape) const {
    if (shape.isBeast || shape.flies || !isWalking) return 0;
    return std::clamp((std::abs(wayUp) - kSlanted) / (kUpright - kSlanted), 0.0f, 1.0f);
}

/// From foot to foot, -1 to 1.
float Gait::Swing() const {
    return std::sin(footsteps * std::numbers::pi_v<float>);
}

void Gait::FaceWay(const FigureMoment& now, Posture& posture) {
    const FigureShape& shape = now.shape;
    wayUp += (WayUp(now) - wayUp) * std::min(kAiming * Time::Delta(), 1.0f);
    const float pace = velocity.Length() / (kStepLength * now.Size().y);
    footsteps += std::clamp(pace, kFewestSteps, kMostSteps) * Time::Delta();
    const float swing = Marching(shape) * Swing();
    const float bank = -std::clamp(kBank * velocity.x * forward, -kMostBanked, kMostBanked);
    const float turn = std::sin(std::min(sinceTurn / kTurnSeconds, 1.0f) * std::numbers::pi_v<float>);
    const float width = std::lerp(1.0f, kThinnest, turn * turn);
    const Transform slanted{Vec2{1 - kNarrower * std::abs(wayUp), kSlope * wayUp * shape.front} * width, {0, 1}, {}};
    const Vec2 feet = -shape.middle / FigureShape::kDrawnScale;
    const Vec2 bob{0, kBob * shape.size.y * std::abs(swing) / FigureShape::kDrawnScale};
    posture.bearing = Transform::From(feet + bob, shape.front * (shape.flies ? bank : kSway * swing), {1, 1}) *
                      slanted * Transform::From(-feet, 0, {1, 1});
    posture.inAir.y += kTurningHop * shape.size.y * turn;
}

std::string Gait::Picture(const FigureMoment& now) const {
    const FigureShape& shape = now.shape;
    const CharacterBody& body = now.fighter.Body;
    const bool strikes = body.IsStriking(), isHeldUp = held > kPatience;
    if (sinceTurn < kTurnSeconds / 2 && !strikes) return shape.Picture(shape.isBeast ? "hop-1.00" : "turn-0.00");
    if (body.IsAnimatorObjectPlayingSpecificAnimation("walk_idle"))
        return isHeldUp ? shape.Moment("idle") : shape.Picture(MarchingPose(shape));
    // Now and then who stands there with nothing to do looks over its shoulder, each at a time of its own.
    const bool isIdle = !strikes && isHeldUp && body.IsAnimatorObjectPlayingSpecificAnimation("attack_idle") &&
                        !now.fighter.TargetCharacterCore;
    return isIdle && shape.ShareOf(kGlanceEvery) * kGlanceEvery < kGlanceSeconds ? shape.Picture("turn-0.00") : "";
}

/// One foot up, both down, the other one up; on the way up it bends forward and raises its eyes.
std::string Gait::MarchingPose(const FigureShape& shape) const {
    if (Marching(shape) <= kMarching) return {};
    const float swing = Swing();
    const int step = std::abs(swing) < kFootDown ? 0 : swing > 0 ? 1 : 2;
    return fmt::format("hop-{}.00", wayUp > 0 ? step + 3 : step);
}
