/*
 * Computes the pose of a whole figure from the share of its clip that has passed. Nothing is
 * remembered between calls, so the same share gives the same pose; Lunge and Cast change their
 * course at `hitAt` and share the winding up before it.
 */
#include "platform/animation/FigurePose.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace {

constexpr float kFlyHeight = 0.08f;  // world units, as all lengths here
constexpr float kLunge = 0.3f;
constexpr float kRunUp = 0.6f;
constexpr float kCastHeight = 0.05f;
constexpr float kCastGlow = 0.12f;                  // more makes bright figures a white spot
constexpr float kBreath = 0.1f, kBreathOut = 0.3f;  // the second of the clip
constexpr float kCastLean = 4;
constexpr float kTremble = 0.03f, kTrembles = 14;

constexpr float kPi = std::numbers::pi_v<float>;

/// Takes a breath, and trembles with what it holds back.
void WindUp(FigurePose& pose, float share, float way) {
    // `way` runs from 0 to 1 up to the hit. The trembling grows with its square and is added to
    // the shift, so a caller must set its own shift first.
    pose.height = 1 + kBreath * way;
    pose.shift.x += kTremble * way * way * std::sin(share * kTrembles * 2 * kPi);
}

}  // namespace

FigurePose PoseAt(FigureMove move, float share, float hitAt) {
    FigurePose pose;
    switch (move) {
        case FigureMove::None:
            break;
        case FigureMove::Fly:
            pose.shift.y = kFlyHeight * (1 - std::cos(share * 2 * kPi)) / 2;
            break;
        case FigureMove::Lunge: {
            // Rises to 1 at the hit and falls back to 0 at the end. A `hitAt` of 0 never reaches
            // the first division, and the lower limit keeps the second from dividing by 0 when it
            // is 1.
            const float way = share < hitAt ? share / hitAt : (1 - share) / std::max(1 - hitAt, 0.01f);
            // Back a little, all at once there, and slowly home.
            const float there = way * way * way * way;
            // With `hitAt` 0.5, a share of 0.25 gives way 0.5 and a shift of about -0.083, which
            // is backwards; at the hit it is the full 0.3.
            pose.shift.x = kLunge * (share < hitAt ? there * there - kRunUp * way * (1 - there) : way * (2 - way));
            if (share < hitAt) WindUp(pose, share, way);
            break;
        }
        case FigureMove::Cast: {
            const float rise = std::sin(share * kPi);
            pose.shift.y = kCastHeight * rise;
            pose.glow = kCastGlow * rise;
            if (share < hitAt) {
                WindUp(pose, share, share / hitAt);
            } else {
                // Breathing out takes 0.3 of the clip, or what is left after the hit if that is
                // less.
                const float out = std::max(std::min(kBreathOut, 1 - hitAt), 0.01f);
                const float left = std::max(1 - (share - hitAt) / out, 0.0f);
                pose.height = 1 - kBreath * left;
                pose.lean = kCastLean * left;
            }
            break;
        }
        case FigureMove::Die:
            // Nothing for the first two thirds, then up to 1: a share of 5/6 gives 0.5.
            pose.dissolve = std::max(share * 3 - 2, 0.0f);
            break;
    }
    return pose;
}
