/*
 * Bends a share of time into a share of the way. Eased() settles both ends itself and leaves what
 * lies between to a formula for each ease; the "In" shapes are written out, and their "Out"
 * partners are mostly the same shape run backwards.
 */
#include "platform/animation/Ease.h"

#include <cmath>
#include <numbers>

namespace {

constexpr float kOvershoot = 1.70158f;  // a back movement goes 10 % too far
constexpr float kPi = std::numbers::pi_v<float>;

// Four parabolas, each touching 1 where it meets the next. The steepness is 2.75 squared, so the
// first one reaches 1 at 1 / 2.75; the second dips to 0.75 in its middle.
float Bounce(float t) {
    constexpr float kSteepness = 7.5625f;
    if (t < 1 / 2.75f) return kSteepness * t * t;
    if (t < 2 / 2.75f) return kSteepness * (t - 1.5f / 2.75f) * (t - 1.5f / 2.75f) + 0.75f;
    if (t < 2.5f / 2.75f) return kSteepness * (t - 2.25f / 2.75f) * (t - 2.25f / 2.75f) + 0.9375f;
    return kSteepness * (t - 2.625f / 2.75f) * (t - 2.625f / 2.75f) + 0.984375f;
}

// A swing around 1 that dies away; the shift of 0.075, a quarter of its period, makes it begin at
// 0.
float Elastic(float t) {
    return std::pow(2.0f, -10 * t) * std::sin((t - 0.075f) * 2 * kPi / 0.3f) + 1;
}

float BackIn(float t) {
    // Negative at first: 0.5 gives about -0.088, a step back before the start.
    return t * t * ((kOvershoot + 1) * t - kOvershoot);
}

/// Slow at both ends: the first half is the movement's beginning, the second its mirror.
template <class In>
float Both(float t, In in) {
    // For a cubic, 0.75 gives 1 - 0.125 / 2 = 0.9375.
    return t < 0.5f ? in(2 * t) / 2 : 1 - in(2 - 2 * t) / 2;
}

}  // namespace

float Eased(Ease ease, float t) {
    // Makes the ends exact, which Elastic() alone would miss slightly at 1.
    if (t <= 0) return 0;
    if (t >= 1) return 1;
    const float left = 1 - t;
    switch (ease) {
        case Ease::Linear:
            return t;
        case Ease::OutSine:
            return std::sin(t * kPi / 2);
        case Ease::InOutSine:
            return (1 - std::cos(t * kPi)) / 2;
        case Ease::InQuad:
            return t * t;
        case Ease::OutQuad:
            return 1 - left * left;
        case Ease::InCubic:
            return t * t * t;
        case Ease::OutCubic:
            return 1 - left * left * left;
        case Ease::InOutCubic:
            return Both(t, [](float x) { return x * x * x; });
        case Ease::OutQuint:
            return 1 - left * left * left * left * left;
        case Ease::InBack:
            return BackIn(t);
        case Ease::OutBack:
            return 1 - BackIn(left);
        case Ease::OutElastic:
            return Elastic(t);
        case Ease::OutBounce:
            return Bounce(t);
    }
    return t;
}
