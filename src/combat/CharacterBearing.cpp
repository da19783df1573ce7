#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <numbers>
#include <optional>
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
constexpr float kHeldSeconds = 0.09f, kHurtSeconds = 0.22f;
constexpr float kEasing = 13, kSwinging = 20;  // a second
constexpr float kScratch = 0.3f;               // the least force that is seen
constexpr float kForceByLoss = 3;              // of all its health
constexpr float kPushed = 0.28f;               // world units
constexpr float kBent = 13;                    // degrees
constexpr float kSquashed = 0.17f;
constexpr float kFlash = 0.9f;
constexpr float kStillLit = 0.75f;  // from there lightning leaves soot
constexpr float kHurting = 0.4f, kDusty = 0.5f, kDustSeconds = 0.5f;
constexpr float kCalmerInACrowd = 0.35f;
// How it carries itself on its way.
constexpr float kHeed = 12;                            // a second: how soon it feels another way
constexpr float kFastest = 6;                          // world units a second: who is quicker was put there
constexpr float kFullTilt = 0.5f;                      // the same: from there it leans as far as it can
constexpr float kUphill = 0.12f, kBeastUphill = 0.3f;  // its front stands so much higher on its way up the room
constexpr float kForeshortened = 0.6f;                 // of that
constexpr float kSlowest = 0.35f, kQuickest = 2.2f;    // of the usual pace
constexpr float kSlowestGallop = 0.8f;                 // the same: slower it would hang in the air
constexpr float kStanding = 0.2f;                      // world units a second: who is slower doesn't get on
constexpr float kPatience = 0.15f;                     // seconds: so long it walks on the spot
constexpr float kAim = 25, kBeastAim = 14;             // degrees: long bodies soon seem to fall
constexpr float kAiming = 12;                          // a second: how soon it has aimed
constexpr float kLunge = 0.35f;                        // of its height
constexpr float kAtArmsLength = 0.8f;                  // of the room that two need side by side
constexpr float kDodge = -0.7f;                        // against the force of a blow
// Who turns looks back first, and its body follows with a hop.
constexpr float kTurnSeconds = 0.2f, kBeastTurnSeconds = 0.3f;
constexpr float kNarrow = 0.4f, kHop = 0.1f;  // of its width and height
constexpr float kGallopsPerSecond = 3;
constexpr float kGallopHeight = 0.1f;
constexpr float kGallopLean = 8;  // degrees
constexpr float kSwing = 11;      // degrees
constexpr float kSwingsPerSecond = 1.2f;
constexpr float kShadowSize = 1.25f;                           // of the drawn one: it looks out from under a rim
constexpr float kFlightSeconds = 0.45f, kFlightHeight = 1.7f;  // world units
constexpr float kNearer = 0.25f;                               // so much larger it is up there
constexpr float kHighest = 0.4f;                               // of its time: from there it falls
constexpr float kOverLanding = 0.7f;                           // the same: from there it falls straight down
constexpr float kLeapSeconds = 0.35f, kLeapHeight = 0.9f, kNewborn = 0.3f;  // of its size
constexpr float kLeapsDiffer = 0.4f;
constexpr float kSmallFromAbove = 0.45f;
constexpr float kTumble = 450;  // degrees: once over, and onto its back
constexpr float kFlailsPerSecond = 6;
constexpr int kOverHeads = 2000;
constexpr float kTremblesPerSecond = 8;
constexpr double kGlanceEvery = 6, kGlanceSeconds = 0.8;  // seconds
constexpr float kReel = 4;                                // degrees
constexpr float kReelsPerSecond = 1.6f;

}  // namespace

void CharacterFigure::FeelBlowOf(const CharacterCore* striker) {
    const float way = striker ? SeenFeet().x - striker->Figure.SeenFeet().x : 0;
    pushed = way == 0 ? -Forward() : way > 0 ? 1.0f : -1.0f;
}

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
    held = velocity.Length() < kStanding ? held + seconds : 0;
    const float steps = velocity.Length() / (stride * stance->Scale().x) * animator->Length("walk_idle");
    animator->SetFloat("steps", std::clamp(steps, isBeast ? kSlowestGallop : kSlowest, kQuickest));
}

/// Away from the striker, and stretched instead of squashed.
void CharacterFigure::Dodge(const CharacterCore& striker) {
    FeelBlowOf(&striker);
    pushed = -pushed;
    blow = kDodge;
    sinceBlow = 0;
}

/// Who strikes by hand leaps to its victim's side, wherever the crowd keeps the two.
Vec2 CharacterFigure::Lunge() const {
    const CharacterCore* victim = self.TargetCharacterCore.Get();
    if (!victim || shoots || isBoss || !IsStriking()) return {};
    const float apart = (Body().size.x + victim->Figure.Body().size.x) / 2 * kAtArmsLength;
    const Vec2 way = victim->Figure.SeenFeet() - Vec2{Forward() * apart, 0} - SeenFeet();
    const float furthest = kLunge * Body().size.y;
    return way * (furthest / std::max(way.Length(), furthest));
}

/// Where its blow shall point.
float CharacterFigure::Aim() const {
    const CharacterCore* victim = self.TargetCharacterCore.Get();
    if (!victim || isBoss || !IsAnimatorObjectPlayingSpecificAnimation("attack")) return 0;
    const Vec2 way = victim->Figure.Body().Centre() - Body().Centre() - lunge;
    const float up = std::atan2(way.y, std::abs(way.x)) * 180 / std::numbers::pi_v<float>;
    const float most = isBeast ? kBeastAim : kAim;
    return std::clamp(up, -most, most);
}

/// The whole body leans into its way and its strike, hops in a turn and gives way to a blow. Its feet stay.
void CharacterFigure::Balance() {
    turned = std::min(turned + Time::Delta() / (isBeast ? kBeastTurnSeconds : kTurnSeconds), 1.0f);
    if (turned >= 0.5f || self.TriggeringMovingSkill) side = wantedSide;
    const Vec2 facing = Vec2{side, 1} * kDrawnScale;
    if (self.TriggeringMovingSkill) {  // which moves the figure
        animator->bearing = {};
        figure->SetRotation(0);
        figure->SetScale(facing);
        return;
    }
    sinceBlow += Time::Delta();
    const float forward = Forward(), turn = std::sin(turned * std::numbers::pi_v<float>);
    const float after = std::max(sinceBlow - kHeldSeconds, 0.0f);
    const float hit = blow * Calm() * std::exp(-kEasing * after) * std::cos(kSwinging * after);
    const float slope =
        (isBeast ? kBeastUphill : kUphill) * velocity.y / std::max(velocity.Length(), kFullTilt) * (1 - turn);
    const float squash = kSquashed * hit;
    const Vec2 scale{(1 + squash * 0.7f - kForeshortened * std::abs(slope)) * (1 - kNarrow * turn), 1 - squash};
    const float soon = std::min(kAiming * Time::Delta(), 1.0f);
    aim += (Aim() - aim) * soon;
    lunge = Mix(lunge, Lunge(), soon);
    animator->bearing.right.y = slope * forward * side;
    const float lean = forward * aim * (1 - turn) - pushed * kBent * hit;
    const Transform stands = Transform::From(lunge + Vec2{pushed * kPushed * hit, kHop * seen.y * turn}, lean, scale);
    figure->SetPosition(stands * rest);
    figure->SetRotation(lean);
    figure->SetScale(scale * facing);
}

/// Something else moves it: a rush, the finger or a flight.
bool CharacterFigure::IsCarried() const {
    return self.TriggeringMovingSkill || self.IsInHand() || flight != Flight::None;
}

Transform CharacterFigure::Posture() const {
    return Transform::From(figure->Position(), figure->Rotation(), figure->Scale()) * body->pose;
}

/// How far it carries its head away while it leans and lunges.
Vec2 CharacterFigure::HeadMoved() const {
    const Vec2 head{0, seen.y};
    return IsCarried() ? Vec2() : Posture() * ((head - rest) / kDrawnScale) - head;
}

/// Who is struck or leaps to its victim stops at the side walls.
void CharacterFigure::StayInside() {
    if (IsCarried()) return;
    const float middle = (stance->World() * (Posture() * ((Vec2{0, seen.y / 2} - rest) / kDrawnScale))).x;
    const float furthest = std::max(kSideWalls - SeenReach(), std::abs(SeenFeet().x));
    const float back = std::clamp(middle, -furthest, furthest) - middle;
    figure->SetPosition(figure->Position() + Vec2{back / stance->World().Direction({1, 0}).x, 0});
}

void CharacterFigure::Hurl(Vec2 to) {
    flight = Flight::Hurled;
    inFlight = 0;
    takeOff = SeenFeet();
    landing = to;
    body->colour.a = rim->colour.a = 1;
}

std::optional<Vec2> CharacterFigure::HurledTo() const {
    return flight == Flight::Hurled || lying > 0 ? std::optional(landing) : std::nullopt;
}

void CharacterFigure::LeapFrom(Vec2 place) {
    flight = Flight::Leaping;
    inFlight = 0;
    takeOff = place;
    self.HealthCalculatingHandler.SetHidden(true);
}

void CharacterFigure::Soar() {
    inFlight += Time::Delta();
    const float share = flight == Flight::Hurled ? Tumble() : Leap();
    if (share < 1) body->order += kOverHeads;
    rim->order = body->order - 1;
}

/// Head over heels, high up and down like a stone.
float CharacterFigure::Tumble() {
    const float share = std::min(inFlight / kFlightSeconds, 1.0f);
    const float fromTop = share < kHighest ? 1 - share / kHighest : (share - kHighest) / (1 - kHighest);
    const Vec2 below = Mix(takeOff, landing, std::min(share / kOverLanding, 1.0f));
    stance->SetWorldPosition(below);  // all that tells of it goes along
    Hover(below, 1 - fromTop * fromTop, kFlightHeight);
    figure->SetRotation(Forward() * (self.IsAlive() ? kTumble : 360) * share);
    figure->SetScale(figure->Scale() * (1 + kNearer * (1 - fromTop * fromTop)));
    return share;
}

/// Small at first, and on its feet.
float CharacterFigure::Leap() {
    const float leap = 1 + kLeapsDiffer * std::sin(static_cast<float>(self.Object().Id()));  // brothers differ
    const float share = std::min(inFlight / (kLeapSeconds * leap), 1.0f);
    const Vec2 place = SeenFeet();
    Hover(Mix(takeOff, place, share), 4 * share * (1 - share), kLeapHeight * leap);
    figure->SetScale(figure->Scale() * std::lerp(kNewborn, 1.0f, share));
    if (share < 1) return share;
    flight = Flight::None;
    if (self.IsAlive()) self.HealthCalculatingHandler.SetHidden(false);
    Effects::Show("dust", place, 1);
    return share;
}

/// Above a place; `height` is the share of the highest point.
void CharacterFigure::Hover(Vec2 below, float height, float highest) {
    const Vec2 middle = stance->World().Direction(rest);
    const float size = kShadowSize * (1 - kSmallFromAbove * height);
    shadow->Object().SetWorldPosition(below + middle * size);
    shadow->Object().SetScale(kDrawnScale * size);
    figure->SetWorldPosition(below + middle + Vec2{0, highest * height});
}

/// Flat on the ground after a fall, then it pulls itself together.
void CharacterFigure::Lie() {
    body->Show(Posed("die-3.00"));
}

/// On the ground below its feet, however it leaps and leans; below the middle of who has four.
void CharacterFigure::CastShadow() {
    const float feet = (Posture() * (isBeast ? Vec2{} : -rest / kDrawnScale)).x;
    const float height = self.TriggeringMovingSkill ? figure->Position().y - rest.y : 0;
    shadow->Object().SetPosition({feet, height + lunge.y + rest.y * kShadowSize});
    shadow->Object().SetScale(Vec2{side, 1} * (kDrawnScale * kShadowSize));
    shadow->colour.a = 1 - body->dissolve;
}

std::string CharacterFigure::Interrupted() const {
    const bool strikes = IsStriking();
    if (flight == Flight::Hurled && self.IsAlive())
        return Posed(std::fmod(inFlight * kFlailsPerSecond, 1) < 0.5f ? "held-0.00" : "held-1.00");
    if (blow > kHurting && sinceBlow < (strikes || !self.IsAlive() ? kHeldSeconds : kHurtSeconds))
        return Posed("hurt-0.00");
    if (side != wantedSide && !strikes) return Posed("turn-0.00");
    if (IsAnimatorObjectPlayingSpecificAnimation("walk_idle") && held > kPatience) return Moment("idle");
    if (strikes || IsAnimatorObjectPlayingSpecificAnimation("walk_idle")) return {};
    if (conjuring > 0)
        return Posed(std::fmod(conjuring * kTremblesPerSecond, 1) < 0.5f ? "conjure-0.00" : "conjure-1.00");
    return LooksAround() ? Posed("turn-0.00") : "";
}

/// Now and then who has nothing to do looks over its shoulder, each at a time of its own.
bool CharacterFigure::LooksAround() const {
    if (self.TargetCharacterCore || !self.IsAlive() || !IsAnimatorObjectPlayingSpecificAnimation("attack_idle"))
        return false;
    return ShareOf(kGlanceEvery) * kGlanceEvery < kGlanceSeconds;
}

/// What a clip shows now, also while its animator stands still.
std::string CharacterFigure::Moment(std::string_view name) const {
    const Clip& clip = Clips::Find(animator->figure, name);
    const auto frame = static_cast<std::size_t>(ShareOf(clip.seconds) * static_cast<double>(clip.frames.size()));
    return clip.frames.empty() ? "" : clip.frames[frame];
}

/// How much of something that repeats is over now. Neighbours don't keep time.
double CharacterFigure::ShareOf(double seconds) const {
    return std::fmod(Time::Now() / seconds + static_cast<double>(self.Object().Id()) * std::numbers::phi, 1);
}

void CharacterFigure::Gallop() {
    body->Show(Moment("move"));
    const auto beat = static_cast<float>(std::fmod(Time::Now() * kGallopsPerSecond, 1)) * 2 * std::numbers::pi_v<float>;
    body->pose = Transform::From({0, kGallopHeight * (1 - std::cos(beat))}, kGallopLean * std::sin(beat), {1, 1});
}

/// From the finger, by the scruff of its neck.
void CharacterFigure::Dangle() {
    body->Show(Moment("held"));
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

/// How much light a blow throws on it.
float CharacterFigure::Flash() const {
    if (soot > kStillLit) return kFlash;
    return sinceBlow < kHeldSeconds ? kFlash * blow * Calm() : 0;
}
