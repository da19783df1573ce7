#include "combat/figure/Flight.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "combat/CharacterCore.h"
#include "combat/figure/FigureMoment.h"
#include "platform/object/Time.h"

namespace {

constexpr float kFlightSeconds = 0.45f;  // and as long it lies there
constexpr float kFlightHeight = 1.7f;    // world units
constexpr float kNearer = 0.25f;         // so much larger it is up there
constexpr float kHighest = 0.4f;         // of its time: from there it falls
constexpr float kOverLanding = 0.7f;     // the same: from there it falls straight down
constexpr float kTumble = 450;           // degrees: once over, and onto its back
constexpr float kLeapSeconds = 0.35f, kLeapHeight = 0.9f;
constexpr float kLongLeap = 2;        // world units: a shorter one is lower
constexpr float kLeapsDiffer = 0.4f;  // of that time and height

}  // namespace

void Flight::Hurl(Vec2 newFrom, Vec2 newTo) {
    kind = Kind::Hurled;
    seconds = 0;
    from = newFrom;
    to = newTo;
}

void Flight::LeapFrom(Vec2 newFrom, float newSize, float difference) {
    kind = Kind::Leaping;
    seconds = 0;
    from = newFrom;
    size = newSize;
    pace = 1 + kLeapsDiffer * (newSize < 1 ? difference : -1);  // at a foe it lands before its blow
}

void Flight::End() {
    if (std::exchange(kind, Kind::None) == Kind::Hurled) lying = kFlightSeconds;
}

std::optional<Vec2> Flight::LandingPlace() const {
    return IsHurled() || Lies() ? std::optional(to) : std::nullopt;
}

void Flight::GetUp() {
    lying = std::max(lying - Time::Delta(), 0.0f);
}

Flight::Moment Flight::Step(const FigureMoment& now, Posture& posture) {
    seconds += Time::Delta();
    if (!IsHurled()) return Leap(now.Feet());
    const bool isAlive = now.fighter.IsAlive();
    if (isAlive) posture.picture = now.shape.Trembling("held", seconds * FigureShape::kTremblesPerSecond);
    return Tumble(isAlive);
}

/// Head over heels, high up and down like a stone.
Flight::Moment Flight::Tumble(bool isAlive) const {
    const float share = std::min(seconds / kFlightSeconds, 1.0f);
    const float fromTop = share < kHighest ? 1 - share / kHighest : (share - kHighest) / (1 - kHighest);
    const float height = 1 - fromTop * fromTop;
    return {.below = Mix(from, to, std::min(share / kOverLanding, 1.0f)),
            .height = height,
            .above = kFlightHeight * height,
            .turned = (isAlive ? kTumble : 360) * share,
            .size = 1 + kNearer * height,
            .isInTheAir = share < 1};
}

/// On its feet.
Flight::Moment Flight::Leap(Vec2 place) {
    const float share = std::min(seconds / (kLeapSeconds * pace), 1.0f);
    const float far = std::min(Distance(from, place) / kLongLeap, 1.0f);
    const float height = 4 * share * (1 - share) * far;
    if (share >= 1) kind = Kind::None;
    return {.below = Mix(from, place, share),
            .height = height,
            .above = kLeapHeight * pace * height,
            .size = std::lerp(size, 1.0f, share),
            .isInTheAir = share < 1};
}
