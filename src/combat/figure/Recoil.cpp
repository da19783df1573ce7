#include "combat/figure/Recoil.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "combat/CharacterCore.h"
#include "combat/figure/CharacterFigure.h"
#include "combat/figure/FigureMoment.h"
#include "platform/object/Time.h"

namespace {

constexpr float kHeldSeconds = 0.16f, kHurtSeconds = 0.5f, kLongSeconds = 0.6f;
constexpr float kEasing = 13, kSwinging = 20;  // a second
constexpr float kScratch = 0.3f;               // the least force that is seen
constexpr float kForceByLoss = 3;              // of all its health
constexpr float kDodge = -0.7f;                // against the force of a blow
constexpr float kCalmerInACrowd = 0.5f;        // after the least blow
constexpr float kPushed = 0.42f;               // world units: no further, or he would stand in walls
constexpr float kThrown = 0.55f;               // of that, into the air
constexpr float kBackInPlace = 4.5f;           // a second
constexpr float kBent = 7;                     // degrees
constexpr float kSquashed = 0.13f;
constexpr int kShakes = 5;
constexpr float kShakeSeconds = 0.05f, kMonsterShakes = 0.03f, kHeroShakes = 0.06f;  // world units
constexpr float kFlash = 0.4f, kFlashSeconds = 0.05f;
constexpr float kHard = 0.75f;      // the least force of a great blow
constexpr float kFromAbove = 0.3f;  // the sine of a blow's way: steeper it strikes in front

}  // namespace

void Recoil::Take(float loss) {
    force = std::min(kScratch + loss * kForceByLoss, 1.0f);
    since = 0;
    isPainOver = false;
}

void Recoil::Dodge() {
    force = kDodge;
    since = 0;
}

float Recoil::Flank(float forward) const {
    return std::abs(way.x) > kFromAbove ? -std::copysign(1.0f, way.x) : forward;
}

float Recoil::Felt() const {
    return IsOver() ? kScratch : std::max(force, kScratch);
}

bool Recoil::IsHard() const {
    return force > kHard && !IsOver();
}

bool Recoil::IsOver() const {
    return since > kLongSeconds;
}

/// To and fro, whatever else it does.
float Recoil::Shake(float width) const {
    const int shake = force > 0 ? static_cast<int>(since / kShakeSeconds) : kShakes;
    return shake >= kShakes ? 0 : shake % 2 == 0 ? width : -width;
}

void Recoil::Step(const FigureMoment& now, Posture& posture) {
    if (!now.fighter.TriggeringMovingSkill) since += Time::Delta();
    // In a crowd small blows are shown with less ado.
    const float calm = 1 - kCalmerInACrowd * now.crowd * (1 - std::abs(force)), felt = force * calm;
    const float after = std::max(since - kHeldSeconds, 0.0f);
    const float swing = std::abs(felt) * std::exp(-kEasing * after) * std::cos(kSwinging * after);
    const float squash = std::copysign(kSquashed, force) * swing;
    const float pushed = kPushed * felt * felt / now.place.right.x;
    posture.onFloor += way * (pushed * std::exp(-kBackInPlace * after));
    const float landing = std::min(since / (2 * kHeldSeconds), 1.0f);
    if (force > 0 && !now.isStatue) posture.inAir.y += kThrown * pushed * std::sin(landing * std::numbers::pi_v<float>);
    posture.inAir.x += Shake(now.fighter.IsMonster() ? kMonsterShakes : kHeroShakes);
    posture.lean -= way.x * kBent * swing;
    posture.scale = posture.scale * Vec2{1 + squash * 0.7f, 1 - squash};
    if (since < kFlashSeconds) posture.light = kFlash * force * calm;
    if (force <= 0 || since >= kHurtSeconds) return;
    // One sees who strikes, unless he is struck hard before his own blow lands. In a crowd that goes for great blows,
    // among few for each: there the pain comes after it, and lasts longer.
    const bool isAmongFew = now.fighter.Figure.Crowd.isAmongFew;
    const auto shows = [](std::string_view picture) {  // from one of several quick blows to the next
        return std::abs(FigureShape::StrikeIn(picture) - 1.9f) < 0.6f;
    };
    const bool hits = shows(now.clip), showsBlow = isAmongFew ? hits || isPainOver : shows(posture.picture);
    const bool isStriking = now.fighter.Body.IsStriking() || now.fighter.Figure.IsSmiting();
    const bool isBusy = hits || (isStriking && !IsHard()) || !now.fighter.IsAlive();
    const bool isHeldLonger = isAmongFew && FigureShape::StrikeIn(now.clip) >= 0;  // not who casts or falls
    if (!showsBlow && (!isBusy || since < (isHeldLonger ? 2 : 1) * kHeldSeconds))
        posture.picture = now.shape.Trembling("hurt", since * FigureShape::kTremblesPerSecond);
    else
        isPainOver |= isAmongFew && since >= kHeldSeconds;  // or it would flicker
}
