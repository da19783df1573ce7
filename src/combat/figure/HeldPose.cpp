/*
 * Poses the body sprite of a fighter from the clock alone: each function picks a picture, and all
 * but Lie also set a swing or a bounce. Nothing is kept between calls, so they must be repeated in
 * each frame to move.
 */
#include "combat/figure/HeldPose.h"

#include <cmath>
#include <numbers>

#include "combat/figure/FigureShape.h"
#include "platform/draw/Sprite.h"
#include "platform/object/Time.h"

namespace {

constexpr float kSwing = 11, kReel = 4;  // degrees
constexpr float kSwingsPerSecond = 1.4f;
constexpr float kGallopsPerSecond = 3;
constexpr float kGallopHeight = 0.1f;
constexpr float kGallopLean = 8;  // degrees

/// To and fro about a point of its drawing.
Transform Swinging(Vec2 about, float degrees) {
    const auto share = static_cast<float>(std::sin(Time::Now() * kSwingsPerSecond * 2 * std::numbers::pi));
    // Moves the point to the origin, turns there and moves back, so that point stays still.
    return Transform::From(about, degrees * share, {1, 1}) * Transform::From(-about, 0, {1, 1});
}

}  // namespace

void HeldPose::Dangle(Sprite& body, const FigureShape& shape) {
    body.Show(shape.Moment("held"));
    // Hangs from the top edge: at height 2 and middle.y 0.8 that is 1.2 above the middle.
    body.pose = Swinging({0, shape.size.y - shape.middle.y}, kSwing);
}

void HeldPose::Gallop(Sprite& body, const FigureShape& shape) {
    body.Show(shape.Moment("move"));
    const auto beat = static_cast<float>(std::fmod(Time::Now() * kGallopsPerSecond, 1)) * 2 * std::numbers::pi_v<float>;
    // Never dips below its place; halfway through a beat it is 0.2 up and level.
    body.pose = Transform::From({0, kGallopHeight * (1 - std::cos(beat))}, kGallopLean * std::sin(beat), {1, 1});
}

void HeldPose::Lie(Sprite& body, const FigureShape& shape) {
    body.Show(shape.Picture("die-3.00"));
}

void HeldPose::Reel(Sprite& body, const FigureShape& shape) {
    const auto trembles = static_cast<float>(shape.ShareOf(1)) * FigureShape::kTremblesPerSecond;
    body.Show(shape.Trembling("hurt", trembles));
    body.pose = Swinging(-shape.middle, kReel);
}
