/*
 * Shows a spell being cast by a countdown: Begin winds it up, and Step runs it down by the frame's
 * time and reads the pose from what is left, so the movement needs no clock of its own. The rays
 * are a child of the stance, made by the first ShowRays; until then MoveRays does nothing.
 */
#include "combat/figure/Conjuring.h"

#include <algorithm>
#include <cmath>

#include "combat/CharacterCore.h"
#include "combat/figure/FigureMoment.h"
#include "combat/look/Effects.h"
#include "core/art/Effect.h"
#include "platform/draw/Sprite.h"
#include "platform/object/SceneObject.h"
#include "platform/object/Time.h"

namespace {

constexpr float kLastBolt = 0.25f;                      // seconds: so long it is still seen
constexpr float kThrowsPerSecond = 2, kLifted = 0.45f;  // of the time of one
constexpr float kThrown = 9, kDrawnBack = -0.35f;       // degrees, and of that
constexpr float kMightier = 0.1f;
constexpr float kWhiterRays = 0.35f;  // than the side's colour

}  // namespace

void Conjuring::Begin(float seconds) {
    left = std::max(left, seconds + kLastBolt);
}

void Conjuring::ShowRays(SceneObject& stance, const Sprite& body, float height, Colour side, float light) {
    // Size and layer are set only once, so a later call with another height changes the tint and
    // order but not the size.
    if (!rays) {
        rays = &stance.AddChild("Rays").Add<Effect>();
        rays->Object().SetScale(height / Effects::kUsualHeight);
        rays->sortingLayer = body.sortingLayer;
    }
    rays->tint = Mix({0, 0, 0, 1}, Mix(side, {1, 1, 1, 1}, kWhiterRays), light);
    rays->order = body.order - 2;  // behind it and its rim
    rays->Play("casting-rays");
}

void Conjuring::MoveRays(Vec2 middle) {
    if (rays) rays->Object().SetPosition(middle);
}

void Conjuring::Step(const FigureMoment& now, Posture& posture) {
    left = std::max(left - Time::Delta(), 0.0f);
    if (!IsOn()) return;
    posture.scale = posture.scale * (1 + kMightier);
    if (now.isStatue) return;
    // What is left falls, so this rises: with 1.25 seconds left it is 0.5, and thrown becomes 1 -
    // 0.05 / 2 = 0.975.
    const float share = 1 - std::fmod(left * kThrowsPerSecond, 1);
    // 1: just thrown forward, below 0: drawn back for that.
    const float thrown = share < kLifted ? kDrawnBack * share / kLifted : 1 - (share - kLifted) / 2;
    posture.lean -= posture.forward * kThrown * thrown;
    // During a blow the clip keeps its picture, though lean and size still apply.
    if (now.fighter.Body.IsAnimatorObjectPlayingSpecificAnimation("attack")) return;
    posture.picture = thrown > 0 ? now.shape.Picture("cast-2.00")
                                 : now.shape.Trembling("conjure", left * FigureShape::kTremblesPerSecond);
}
