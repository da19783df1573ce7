#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <numbers>
#include <utility>

#include "combat/CharacterCore.h"
#include "combat/Effects.h"
#include "platform/animation/Animator.h"
#include "platform/animation/Clip.h"
#include "platform/draw/Sprite.h"
#include "platform/object/SceneObject.h"
#include "platform/object/Time.h"

namespace {

// How a blow is taken: held for a moment, then it swings back.
constexpr float kHeldSeconds = 0.07f, kHurtSeconds = 0.2f;
constexpr float kEasing = 13, kSwinging = 20;  // a second
constexpr float kScratch = 0.3f;               // the least force that is seen
constexpr float kForceByLoss = 3;              // of all its health
constexpr float kPushed = 0.2f;                // world units
constexpr float kBent = 13;                    // degrees
constexpr float kSquashed = 0.17f;
constexpr float kFlash = 0.35f;
constexpr float kHurting = 0.4f, kDusty = 0.5f, kDustSeconds = 0.5f;
constexpr float kCalmerInACrowd = 0.35f;
// How it carries itself on its way.
constexpr float kHeed = 12;        // a second: how soon it feels another way
constexpr float kFastest = 3;      // world units a second: who is quicker was put there
constexpr float kFullTilt = 0.5f;  // the same: from there it leans as far as it can
constexpr float kTilt = 10;        // degrees: beasts climb up and down the room
constexpr float kForeshortened = 0.16f;
constexpr float kStride = 0.85f;                    // of its height, with both legs
constexpr float kSlowest = 0.6f, kQuickest = 1.4f;  // of the usual pace
constexpr float kAim = 20, kAiming = 9;             // degrees, and how soon it has aimed, a second
constexpr float kTurnSeconds = 0.14f, kDuck = 0.1f;
constexpr float kGallopsPerSecond = 3;
constexpr float kGallopHeight = 0.1f;
constexpr float kGallopLean = 8;  // degrees
constexpr float kSwing = 11;      // degrees
constexpr float kSwingsPerSecond = 1.2f;
constexpr float kShadowSize = 1.25f;                           // of the drawn one: it looks out from under a rim
constexpr float kFlightSeconds = 0.45f, kFlightHeight = 1.8f;  // world units
constexpr float kSmallFromAbove = 0.3f;
constexpr float kTumble = 100;  // degrees
constexpr int kOverHeads = 2000;
constexpr float kTremblesPerSecond = 8;
constexpr float kInnerLight = 0.2f;
constexpr float kReel = 4;  // degrees
constexpr float kReelsPerSecond = 1.6f;

}  // namespace

void CharacterFigure::Recoil(float force) {
    blow = std::min(kScratch + force * kForceByLoss, 1.0f);
    const float dust = blow * Calm();
    if (dust > kDusty && sinceBlow > kDustSeconds && !flies) Effects::Show("dust", SeenFeet(), 1, {.scale = dust});
    sinceBlow = 0;
}

/// In a crowd all that happens to one is shown with less ado.
float CharacterFigure::Calm() const {
    return 1 - kCalmerInACrowd * Crowd;
}

/// Its legs keep step with the way that it is seen to cover.
void CharacterFigure::FeelWay() {
    const Vec2 feet = SeenFeet(), step = feet - std::exchange(lastFeet, feet);
    const float seconds = Time::Delta();
    if (self.IsInHand()) velocity = {};
    if (seconds <= 0 || self.IsInHand() || step.Length() > kFastest * seconds) return;
    velocity = Mix(velocity, step / seconds, std::min(kHeed * seconds, 1.0f));
    const float steps = velocity.Length() / (kStride * seen.y * stance->Scale().x) * animator->Length("walk_idle");
    animator->SetFloat("steps", std::clamp(steps, kSlowest, kQuickest));
}

/// Where its blow shall point.
float CharacterFigure::Aim() const {
    const CharacterCore* victim = self.TargetCharacterCore.Get();
    if (!victim || !IsAnimatorObjectPlayingSpecificAnimation("attack")) return 0;
    const Vec2 way = victim->Figure.Body().Centre() - Body().Centre();
    const float up = std::atan2(way.y, std::abs(way.x)) * 180 / std::numbers::pi_v<float>;
    return std::clamp(up, -kAim, kAim);
}

/// The whole body leans into its way and its strike, ducks in a turn and gives way to a blow. Its feet stay.
void CharacterFigure::Balance() {
    const Vec2 facing = Vec2{side, 1} * kDrawnScale;
    if (self.TriggeringMovingSkill) {  // which moves the figure
        figure->SetRotation(0);
        figure->SetScale(facing);
        return;
    }
    sinceBlow += Time::Delta();
    sinceTurn += Time::Delta();
    const float forward = Forward();
    const float after = std::max(sinceBlow - kHeldSeconds, 0.0f);
    const float hit = blow * Calm() * std::exp(-kEasing * after) * std::cos(kSwinging * after);
    const float duck = kDuck * std::max(1 - sinceTurn / kTurnSeconds, 0.0f);
    const float climb = isBeast ? velocity.y / std::max(velocity.Length(), kFullTilt) : 0;
    const float squash = kSquashed * hit + duck;
    const Vec2 scale{1 + squash * 0.7f - kForeshortened * std::abs(climb), 1 - squash};
    aim += (Aim() - aim) * std::min(kAiming * Time::Delta(), 1.0f);
    const float lean = forward * (kBent * hit + kTilt * climb + aim);
    const Transform stands = Transform::From({-forward * kPushed * hit, 0}, lean, scale);
    figure->SetPosition(stands * rest);
    figure->SetRotation(lean);
    figure->SetScale(scale * facing);
}

void CharacterFigure::Hurl(Vec2 to) {
    isHurled = true;
    sinceHurled = 0;
    takeOff = SeenFeet();
    landing = to;
    body->colour.a = rim->colour.a = 1;
}

/// Over everybody's heads, on its back.
void CharacterFigure::Soar() {
    if (!self.IsAlive()) StepTo(landing);  // there it stays
    sinceHurled += Time::Delta();
    const float share = std::min(sinceHurled / kFlightSeconds, 1.0f), height = 4 * share * (1 - share);
    const Vec2 ground = Mix(takeOff, landing, share), middle = stance->World().Direction(rest);
    const float size = kShadowSize * (1 - kSmallFromAbove * height);
    shadow->Object().SetWorldPosition(ground + middle * size);
    shadow->Object().SetScale(kDrawnScale * size);
    figure->SetWorldPosition(ground + middle + Vec2{0, kFlightHeight * height});
    figure->SetRotation(Forward() * kTumble * height);
    if (share < 1) body->order += kOverHeads;
    rim->order = body->order - 1;
}

/// On the ground below its feet, however it leaps and leans.
void CharacterFigure::CastShadow() {
    const Transform stands = Transform::From(figure->Position(), figure->Rotation(), figure->Scale());
    const float feet = (stands * (body->pose * (-rest / kDrawnScale))).x;
    const float height = self.TriggeringMovingSkill ? figure->Position().y - rest.y : 0;
    shadow->Object().SetPosition({feet, height + rest.y * kShadowSize});
    shadow->Object().SetScale(Vec2{side, 1} * (kDrawnScale * kShadowSize));
    shadow->colour.a = 1 - body->dissolve;
}

std::string CharacterFigure::Interrupted() const {
    const bool strikes = IsStriking();
    if (blow > kHurting && sinceBlow < (strikes ? kHeldSeconds : kHurtSeconds) && self.IsAlive())
        return Posed("hurt-0.00");
    if (conjuring <= 0 || strikes || IsAnimatorObjectPlayingSpecificAnimation("walk_idle")) return {};
    return Posed(std::fmod(conjuring * kTremblesPerSecond, 1) < 0.5f ? "conjure-0.00" : "conjure-1.00");
}

/// While its animator stands still.
void CharacterFigure::ShowMovement(std::string_view name) {
    const Clip& clip = Clips::Find(animator->figure, name);
    const double share = std::fmod(Time::Now() / clip.seconds, 1);
    if (!clip.frames.empty()) body->Show(clip.frames[static_cast<std::size_t>(share * clip.frames.size())]);
}

void CharacterFigure::Gallop() {
    ShowMovement("move");
    const auto beat = static_cast<float>(std::fmod(Time::Now() * kGallopsPerSecond, 1)) * 2 * std::numbers::pi_v<float>;
    body->pose = Transform::From({0, kGallopHeight * (1 - std::cos(beat))}, kGallopLean * std::sin(beat), {1, 1});
}

/// From the finger, by the scruff of its neck.
void CharacterFigure::Dangle() {
    ShowMovement("held");
    const float swing = kSwing * static_cast<float>(std::sin(Time::Now() * kSwingsPerSecond * 2 * std::numbers::pi));
    const Vec2 neck{0, seen.y - rest.y};
    body->pose = Transform::From(neck, swing, {1, 1}) * Transform::From(-neck, 0, {1, 1});
}

/// Held where it stands, but no statue.
void CharacterFigure::Reel() {
    body->Show(Posed("hurt-0.00"));
    const float lean = kReel * static_cast<float>(std::sin(Time::Now() * kReelsPerSecond * 2 * std::numbers::pi));
    body->pose = Transform::From(-rest, lean, {1, 1}) * Transform::From(rest, 0, {1, 1});
}

/// How much brighter a blow or its own spell makes it.
float CharacterFigure::Flash() const {
    return sinceBlow < kHeldSeconds ? kFlash * blow : conjuring > 0 ? kInnerLight : 0;
}
