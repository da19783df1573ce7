#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <numbers>
#include <utility>

#include "combat/CharacterCore.h"
#include "platform/animation/Animator.h"
#include "platform/object/SceneObject.h"
#include "platform/object/Time.h"

namespace {

constexpr float kHeed = 12;                          // a second: how soon it feels another way
constexpr float kFastest = 6;                        // world units a second: who is quicker was put there
constexpr float kSlowest = 0.35f, kQuickest = 1.8f;  // of the usual pace
constexpr float kSlowestGallop = 0.8f;               // the same: slower it would hang in the air
constexpr float kStanding = 0.2f;                    // world units a second: who is slower doesn't get on
// Everybody is drawn from the side. The front of who goes or strikes up or down the room lies further up or down than
// its back. Nobody is seen to be squeezed.
constexpr float kNarrower = 0.05f, kSlope = 0.14f;  // of its width
constexpr float kAiming = 12;                       // a second: how soon it has turned there
constexpr float kThinnest = 0.9f;                   // of its width, in the middle of a turn
constexpr float kTurnSeconds = 0.3f, kBetweenTurns = 1.2f, kBeforeBlow = 0.5f;
constexpr float kFurthestBack = 0.8f;  // world units: then who walks backwards turns
constexpr float kSteep = 1.5f;         // so much more up or down than aside
constexpr float kBesideWall = 2;       // world units from the middle
constexpr float kOpenFloor = 1;        // the same: further out nobody turns to the wall
constexpr float kAtHand = 2.5f;        // world units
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

}  // namespace

/// Its legs keep step with the way that it is seen to cover.
void CharacterFigure::FeelWay() {
    const Vec2 feet = SeenFeet(), step = feet - std::exchange(lastFeet, feet);
    const float seconds = Time::Delta();
    if (self.IsInHand()) velocity = {};
    if (seconds <= 0 || self.IsInHand() || step.Length() > kFastest * seconds) return;
    velocity = Mix(velocity, step / seconds, std::min(kHeed * seconds, 1.0f));
    held = velocity.Length() < kStanding ? held + seconds : 0;
    const float steps = velocity.Length() / (stride * stance->Scale().x) * animator->Length("walk_idle");
    animator->SetFloat("steps", std::clamp(steps, isBeast ? kSlowestGallop : kSlowest, kQuickest));
}

bool CharacterFigure::IsWalking() const {
    return IsAnimatorObjectPlayingSpecificAnimation("walk_idle") && held == 0 && !IsCarried();
}

/// 1: straight up the room, -1: down.
float CharacterFigure::WayUp() const {
    if (IsWalking()) return velocity.y / std::max(velocity.Length(), kSlowly);
    const CharacterCore* victim = self.TargetCharacterCore.Get();
    if (!victim || IsCarried() || IsAnimatorObjectPlayingSpecificAnimation("walk_idle")) return 0;
    const Vec2 way = victim->Figure.SeenFeet() - SeenFeet();
    return way.y / std::max(way.Length(), Body().size.x);
}

/// Who walks looks where it is seen to go, but nobody noses along a wall or loses sight of a victim at hand.
void CharacterFigure::LookAhead() {
    const CharacterCore* victim = self.TargetCharacterCore.Get();
    if (victim && Distance(victim->Figure.SeenFeet(), SeenFeet()) < kAtHand) return LookAt(victim->Figure);
    const float forward = Forward(), toWall = SeenFeet().x * forward;
    const bool isSteep = std::abs(velocity.y) > kSteep * std::abs(velocity.x);
    if (std::abs(velocity.x) > std::abs(velocity.y))
        backwards = std::max(backwards - velocity.x * forward * Time::Delta(), 0.0f);
    const bool turns = isSteep ? toWall > kBesideWall : backwards > kFurthestBack && toWall > -kOpenFloor;
    wantedSide = turns ? -side : side;
}

/// With a hop, and seldom, or it would flicker.
void CharacterFigure::Turn() {
    constexpr float half = kTurnSeconds / 2;
    if (IsWalking()) LookAhead();
    if (isInTheDark && sinceArrival <= Time::Delta()) {  // when it is first seen it doesn't look at the wall
        LookTo(SeenFeet().x > 0);
        side = wantedSide;
    }
    const bool mayTurn = sinceTurn >= (IsStriking() ? kBeforeBlow : kBetweenTurns);
    if (side != wantedSide && mayTurn) sinceTurn = 0;
    const float before = std::exchange(sinceTurn, sinceTurn + Time::Delta());
    if (self.TriggeringMovingSkill)
        side = wantedSide;
    else if (before < half && sinceTurn >= half)
        side = -side;
    else
        return;
    backwards = 0;
}

/// 1 in the middle of a turn.
float CharacterFigure::Turning() const {
    return std::sin(std::min(sinceTurn / kTurnSeconds, 1.0f) * std::numbers::pi_v<float>);
}

bool CharacterFigure::LooksBack() const {
    return sinceTurn < kTurnSeconds / 2;
}

/// 1: all its way leads up or down the room.
float CharacterFigure::Marching() const {
    if (isBeast || flies || !IsWalking()) return 0;
    return std::clamp((std::abs(wayUp) - kSlanted) / (kUpright - kSlanted), 0.0f, 1.0f);
}

/// From foot to foot, -1 to 1.
float CharacterFigure::Swing() const {
    return std::sin(footsteps * std::numbers::pi_v<float>);
}

/// How its drawing is turned to its way.
void CharacterFigure::FaceWay() {
    wayUp += (WayUp() - wayUp) * std::min(kAiming * Time::Delta(), 1.0f);
    const float pace = velocity.Length() / (kStepLength * Body().size.y);
    footsteps += std::clamp(pace, kFewestSteps, kMostSteps) * Time::Delta();
    const float front = Forward() * side;  // of the drawing
    const float swing = Marching() * Swing();
    const float lean = flies ? -std::clamp(kBank * velocity.x * Forward(), -kMostBanked, kMostBanked) : kSway * swing;
    const Vec2 feet = -rest / kDrawnScale;
    const float turn = Turning(), width = std::lerp(1.0f, kThinnest, turn * turn);
    const Transform slanted{Vec2{1 - kNarrower * std::abs(wayUp), kSlope * wayUp * front} * width, {0, 1}, {}};
    animator->bearing =
        Transform::From(feet + Vec2{0, kBob * seen.y * std::abs(swing) / kDrawnScale}, front * lean, {1, 1}) * slanted *
        Transform::From(-feet, 0, {1, 1});
}

/// One foot up, both down, the other one up; on the way up it bends forward and raises its eyes.
std::string CharacterFigure::Stepping() const {
    if (Marching() <= kMarching) return {};
    const float swing = Swing();
    const int step = std::abs(swing) < kFootDown ? 0 : swing > 0 ? 1 : 2;
    return Posed(fmt::format("hop-{}.00", wayUp > 0 ? step + 3 : step));
}
