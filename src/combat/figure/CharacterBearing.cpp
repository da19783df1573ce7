#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <numbers>
#include <optional>

#include "combat/CharacterCore.h"
#include "combat/look/Effects.h"
#include "core/art/FigureDrawing.h"
#include "platform/animation/Animator.h"
#include "platform/animation/Clip.h"
#include "platform/draw/Sprite.h"
#include "platform/object/SceneObject.h"
#include "platform/object/Time.h"
#include "platform/text/Table.h"
#include "rooms/Room.h"

namespace {

// How a blow is taken: held for a moment, then it swings back.
constexpr float kHeldSeconds = 0.09f, kHurtSeconds = 0.22f;
constexpr float kEasing = 13, kSwinging = 20;  // a second
constexpr float kScratch = 0.3f;               // the least force that is seen
constexpr float kForceByLoss = 3;              // of all its health
constexpr float kPushed = 0.55f;               // world units
constexpr float kPushedUp = 0.3f;              // of that, or down: nobody is pushed into a wall
constexpr float kBackInPlace = 7;              // a second
constexpr float kBent = 7;                     // degrees
constexpr float kSquashed = 0.13f;
constexpr float kFlash = 0.4f, kFlashSeconds = 0.05f;
constexpr float kStillLit = 0.85f;  // from there lightning leaves soot
constexpr float kHurting = 0.5f, kDustSeconds = 0.5f;
constexpr float kLeastDust = 0.5f, kLessDust = 0.4f;  // in a crowd
constexpr float kCalmerInACrowd = 0.5f;               // after the least blow
// The star where a blow has struck. The face stays free.
constexpr float kLeastStar = 0.5f, kLargestStar = 0.95f;
constexpr float kSmallerStar = 0.4f;                          // in a crowd
constexpr float kStruckSide = 0.32f, kBelowFace = 0.3f;       // of the figure, from its feet
constexpr float kFromAbove = 0.3f;                            // the sine of a blow's way: steeper it strikes in front
constexpr float kPatience = 0.15f;                            // seconds: so long it walks on the spot
constexpr float kLeaping = 14;                                // a second: how soon it has leapt to its victim
constexpr float kFurthestLeap = 1.2f, kLeapInACrowd = 0.65f;  // world units
constexpr float kShortLeap = 0.4f;                 // to who is out of reach: or it would leap onto those between them
constexpr float kBladeLength = 1.2f;               // so much further from its victim than their bodies reach
constexpr float kLeapArch = 0.18f;                 // of the way
constexpr float kSetsOut = 0.5f, kReturns = 2.5f;  // the poses of a strike
constexpr float kLevel = 0.4f;  // world units: so far above or below its victim it strikes, or others would be hidden
constexpr float kDrawsBack = 0.15f;   // seconds before its end: several blows in a row are seen
constexpr float kDodge = -0.7f;       // against the force of a blow
constexpr float kTurningHop = 0.09f;  // of its height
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
constexpr float kStairs = 0.8f;  // world units
constexpr float kClimbSeconds = 0.4f, kBetweenClimbers = 0.22f;
constexpr float kLongestWait = 0.9f;  // who would wait longer comes along with others
constexpr float kDusk = 0.75f;        // the light at the foot of the stairs
constexpr float kSmallFromAbove = 0.45f;
constexpr float kTumble = 450;  // degrees: once over, and onto its back
constexpr float kFlailsPerSecond = 6;
constexpr int kOverHeads = 2000;
constexpr float kTremblesPerSecond = 8;
// Who lets a great spell strike is larger, lifts what it holds and throws it forward.
constexpr float kThrowsPerSecond = 2, kLifted = 0.45f;  // of the time of one
constexpr float kMightier = 0.1f;
constexpr float kThrown = 0.18f, kDrawnBack = -0.35f;     // world units, and of that
constexpr float kThrownLean = 7;                          // degrees
constexpr double kGlanceEvery = 6, kGlanceSeconds = 0.8;  // seconds
constexpr float kReel = 4;                                // degrees
constexpr float kReelsPerSecond = 1.6f;

}  // namespace

void CharacterFigure::FeelBlowOf(const CharacterCore* striker) {
    const Vec2 way = striker ? SeenFeet() + Leapt() - striker->Figure.SeenFeet() - striker->Figure.Leapt() : Vec2();
    pushed = way == Vec2() ? Vec2{-Forward(), 0} : way / way.Length();
}

void CharacterFigure::Recoil(float force) {
    blow = std::min(kScratch + force * kForceByLoss, 1.0f);
    if (sinceBlow > kDustSeconds && !flies) RaiseDust(blow);
    sinceBlow = 0;
}

void CharacterFigure::RaiseDust(float size) const {
    if (size < std::min(kLeastDust + Crowd, 1.0f)) return;
    Effects::Show("dust", SeenFeet(), 1, {.scale = size * (1 - kLessDust * Crowd)});
}

void CharacterFigure::ShowWhereStruck() const {
    SceneObject* star = ShowOnBody("Hit_monster", 1);
    if (!star) return;
    const float flank = std::abs(pushed.x) > kFromAbove ? -std::copysign(1.0f, pushed.x) : Forward();
    star->SetPosition(PlaceOf(seen * Vec2{0, kBelowFace}) + seen * Vec2{flank * kStruckSide, 0});
    star->SetScale(std::lerp(kLeastStar, kLargestStar, blow * blow) * (1 - kSmallerStar * Crowd));
}

/// In a crowd small blows are shown with less ado.
float CharacterFigure::Calm() const {
    return 1 - kCalmerInACrowd * Crowd * (1 - std::abs(blow));
}

/// Away from the striker, and stretched instead of squashed.
void CharacterFigure::Dodge(const CharacterCore* striker) {
    FeelBlowOf(striker);
    pushed = -pushed;
    blow = kDodge;
    sinceBlow = 0;
}

/// Who strikes leaps toward its victim's side, wherever the crowd keeps the two, and returns after the blow.
Vec2 CharacterFigure::Lunge() const {
    const CharacterCore* victim =
        (smiting > 0 ? self.TargetCharacterCore : self.AttackHandler.DesignTargetCharacterCore).Get();
    if (!victim || isBoss || (smiting <= 0 && !IsStriking())) return {};
    // By its picture, not by its clip: that stands still in the strike of who is stunned or hangs from the finger.
    const std::string_view picture = body->picture.Address(), strike = "@attack-";
    const std::size_t at = picture.find(strike);
    if (at == std::string_view::npos) return animator->instead.empty() ? Vec2() : lunge;  // struck, it stays there
    const float pose = DecimalNumber(picture.substr(at + strike.size()));
    if (pose < kSetsOut || pose >= kReturns) return {};
    const float apart = (Body().size.x + victim->Figure.Body().size.x) / 2 * kBladeLength;
    const Vec2 there = victim->Figure.SeenFeet() + victim->Figure.Leapt();  // or two who strike at once would cross
    Vec2 way = there - Vec2{Forward() * apart, 0} - SeenFeet();
    way.y -= std::clamp(way.y, -kLevel, kLevel);
    const float reach = std::lerp(kFurthestLeap, kLeapInACrowd, std::min(2 * Crowd, 1.0f));
    // Little by little: it would jump when its victim moves.
    const float furthest = std::clamp(3 * reach - way.Length(), kShortLeap * reach, reach);
    return way * (furthest / std::max(way.Length(), furthest) / stance->World().right.x);
}

/// 1: just thrown forward, below 0: drawn back for that.
float CharacterFigure::Throw() const {
    if (conjuring <= 0) return 0;
    const float share = 1 - std::fmod(conjuring * kThrowsPerSecond, 1);
    return share < kLifted ? kDrawnBack * share / kLifted : 1 - (share - kLifted) / 2;
}

/// The whole body leaps to its victim, hops in a turn and gives way to a blow.
void CharacterFigure::Balance() {
    Turn();
    FaceWay();
    const Vec2 facing = Vec2{side, 1} * kDrawnScale;
    if (self.TriggeringMovingSkill) {  // which moves the figure
        figure->SetRotation(0);
        figure->SetScale(facing);
        return;
    }
    sinceBlow += Time::Delta();
    const float forward = Forward();
    const float after = std::max(sinceBlow - kHeldSeconds, 0.0f);
    const float force = blow * Calm();
    const float hit = force * std::exp(-kEasing * after) * std::cos(kSwinging * after);
    const Vec2 shove =
        pushed * Vec2{1, kPushedUp} * (kPushed * force * std::abs(force) * std::exp(-kBackInPlace * after));
    const float squash = kSquashed * hit;
    const float thrown = Throw(), mighty = conjuring > 0 ? 1 + kMightier : 1;
    const Vec2 scale = Vec2{1 + squash * 0.7f, 1 - squash} * mighty;
    const Vec2 leap = Lunge();
    const float arch = std::min(lunge.Length(), leap == Vec2() ? 0 : Distance(leap, lunge)) * kLeapArch;
    lunge = Mix(lunge, leap, std::min(kLeaping * Time::Delta(), 1.0f));
    shifted = lunge + shove;
    const float lean = -forward * kThrownLean * thrown - pushed.x * kBent * hit;
    const Transform stands = Transform::From(
        shifted + Vec2{forward * kThrown * thrown, kTurningHop * seen.y * Turning() + arch}, lean, scale);
    figure->SetPosition(stands * rest);
    figure->SetRotation(lean);
    figure->SetScale(scale * facing);
}

/// Something else moves it: a rush, the finger or a flight.
bool CharacterFigure::IsCarried() const {
    return self.TriggeringMovingSkill || self.IsInHand() || flight != Flight::None;
}

Vec2 CharacterFigure::PlaceOf(Vec2 point) const {
    const Transform posture = Transform::From(figure->Position(), figure->Rotation(), figure->Scale()) * body->pose;
    return posture * ((point - rest) / kDrawnScale);
}

/// How far it carries its head away while it leans and lunges. Who lies on the ground will soon stand there again.
Vec2 CharacterFigure::HeadMoved() const {
    if (IsCarried() || lying > 0 || standing.empty()) return {};
    const std::string_view picture = body->picture.Address();
    const float lifted = FigureDrawing::HeadLifted(picture.substr(picture.find('/') + 1)) * drawnScale;
    return PlaceOf({0, seen.y + lifted}) - Vec2{0, seen.y + DownTheStairs()};
}

/// How far below its place it is still drawn.
float CharacterFigure::DownTheStairs() const {
    return isInTheDark ? kStairs * (1 - std::clamp(sinceArrival / kClimbSeconds, 0.0f, 1.0f)) : 0;
}

/// Who is struck or leaps to its victim stops at the side walls.
void CharacterFigure::StayInside() {
    if (IsCarried()) return;
    const float middle = (stance->World() * PlaceOf({0, seen.y / 2})).x;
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

void CharacterFigure::ClimbStairs() {
    float ahead = 0;
    for (const CharacterCore* other : self.Room->Characters(self.CharacterGroup))
        ahead += other->Figure.isInTheDark ? 1 : 0;
    sinceArrival = isBoss ? 0 : -std::fmod(ahead * kBetweenClimbers, kLongestWait);
    isInTheDark = true;
    takeOff = SeenFeet();
    for (const Ref<Sprite>& part : {body, rim, shadow, ground}) part->colour.a = 0;
    self.HealthCalculatingHandler.SetHidden(true);
}

void CharacterFigure::ComeToLight() {
    if (!self.PreparingBattle) sinceArrival = std::max(sinceArrival, 0.0f);  // from now on he can be struck
    if (sinceArrival < 0) {
        shadow->colour.a = 0;
        stance->SetWorldPosition(takeOff);
        return;
    }
    const float share = std::min(sinceArrival / kClimbSeconds, 1.0f);
    const float light = std::lerp(kDusk, 1.0f, share);
    body->colour = body->colour * Colour{light, light, light, 1};
    body->colour.a = rim->colour.a = shadow->colour.a = 1;
    for (SceneObject* part : {figure.Get(), &shadow->Object()})
        part->SetPosition(part->Position() - Vec2{0, DownTheStairs()});
    isInTheDark = share < 1;
    self.HealthCalculatingHandler.SetHidden(false);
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
    const float height = 1 - fromTop * fromTop;
    stance->SetWorldPosition(below);  // all that tells of it goes along
    Hover(below, height, kFlightHeight);
    figure->SetRotation(Forward() * (self.IsAlive() ? kTumble : 360) * share);
    figure->SetScale(figure->Scale() * (1 + kNearer * height));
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
    RaiseDust();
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
    const float feet = PlaceOf(isBeast ? rest : Vec2()).x;
    const float height = self.TriggeringMovingSkill ? figure->Position().y - rest.y : 0;
    shadow->Object().SetPosition({feet, height + shifted.y + rest.y * kShadowSize});
    shadow->Object().SetScale(Vec2{side, 1} * (kDrawnScale * kShadowSize));
    shadow->colour.a = 1 - body->dissolve;
}

std::string CharacterFigure::Interrupted() const {
    const bool strikes = IsStriking();
    if (flight == Flight::Hurled && self.IsAlive()) return Trembling("held", inFlight * kFlailsPerSecond);
    if (blow > kHurting && sinceBlow < (strikes || !self.IsAlive() ? kHeldSeconds : kHurtSeconds))
        return Trembling("hurt", sinceBlow * kTremblesPerSecond);
    if (smiting > 0) return Posed(smiting > kDrawsBack ? "attack-2.00" : "attack-1.00");
    if (conjuring > 0 && !IsAnimatorObjectPlayingSpecificAnimation("attack"))
        return Throw() > 0 ? Posed("cast-2.00") : Trembling("conjure", conjuring * kTremblesPerSecond);
    if (LooksBack() && !strikes) return Posed(isBeast ? "hop-1.00" : "turn-0.00");
    if (IsAnimatorObjectPlayingSpecificAnimation("walk_idle")) return held > kPatience ? Moment("idle") : Stepping();
    if (strikes) return {};
    return LooksAround() ? Posed("turn-0.00") : "";
}

/// No pose is held like a statue's.
std::string CharacterFigure::Trembling(std::string_view pose, float trembles) const {
    return Posed(fmt::format("{}-{}.00", pose, std::fmod(trembles, 1) < 0.5f ? 0 : 1));
}

/// Now and then who stands there with nothing to do looks over its shoulder, each at a time of its own.
bool CharacterFigure::LooksAround() const {
    const bool isIdle = IsAnimatorObjectPlayingSpecificAnimation("attack_idle") && held > kPatience;
    return isIdle && !self.TargetCharacterCore && ShareOf(kGlanceEvery) * kGlanceEvery < kGlanceSeconds;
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
    body->Show(Trembling("hurt", static_cast<float>(ShareOf(1)) * kTremblesPerSecond));
    const float lean = kReel * static_cast<float>(std::sin(Time::Now() * kReelsPerSecond * 2 * std::numbers::pi));
    body->pose = Transform::From(-rest, lean, {1, 1}) * Transform::From(rest, 0, {1, 1});
}

/// How much light a blow throws on it.
float CharacterFigure::Flash() const {
    if (soot > kStillLit) return kFlash;
    return sinceBlow < kFlashSeconds ? kFlash * blow * Calm() : 0;
}
