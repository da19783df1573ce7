#include "platform/animation/FigurePose.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace {

constexpr float kBreathSeconds = 1.2f;
constexpr float kBreathHeight = 0.02f;  // share of the figure
constexpr float kFlyHeight = 0.06f;     // world units, as all lengths here
constexpr float kHopSeconds = 0.25f;
constexpr float kHopHeight = 0.08f;
constexpr float kHopLean = 3;
constexpr float kLungeLength = 0.3f;
constexpr float kCastHeight = 0.12f;
constexpr float kCastGlow = 0.6f;  // more makes bright figures a white spot
constexpr float kFallLean = -80;

constexpr float kPi = std::numbers::pi_v<float>;

/// A whole number of beats fits into the clip, so that it starts over without a jolt.
float Beat(float share, float clipSeconds, float beatSeconds) {
    const float beats = std::max(std::round(clipSeconds / beatSeconds), 1.0f);
    return share * beats;
}

/// 0 to 1 and back.
float Swell(float beat) {
    return (1 - std::cos(beat * 2 * kPi)) / 2;
}

}  // namespace

FigurePose PoseAt(FigureMove move, float share, float clipSeconds, float hitAt) {
    FigurePose pose;
    switch (move) {
        case FigureMove::None:
            break;
        case FigureMove::Breathe:
            pose.scale.y = 1 + kBreathHeight * Swell(Beat(share, clipSeconds, kBreathSeconds));
            break;
        case FigureMove::Fly:
            pose.shift.y = kFlyHeight * Swell(Beat(share, clipSeconds, kBreathSeconds));
            break;
        case FigureMove::Hop:
            pose.shift.y = kHopHeight * std::abs(std::sin(Beat(share, clipSeconds, kHopSeconds) * kPi));
            pose.lean = kHopLean;
            break;
        case FigureMove::Lunge: {
            const float way = share < hitAt ? share / hitAt : (1 - share) / std::max(1 - hitAt, 0.01f);
            pose.shift.x = kLungeLength * way * way;
            break;
        }
        case FigureMove::Cast: {
            const float rise = std::sin(share * kPi);
            pose.shift.y = kCastHeight * rise;
            pose.glow = kCastGlow * rise;
            break;
        }
        case FigureMove::Die:
            pose.lean = kFallLean * std::min(share * 2, 1.0f) * std::min(share * 2, 1.0f);
            pose.dissolve = std::max(share * 2 - 1, 0.0f);
            break;
    }
    return pose;
}
