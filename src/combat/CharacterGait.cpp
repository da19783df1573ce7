#include <algorithm>
#include <cmath>
#include <numbers>
#include <utility>

#include "combat/CharacterCore.h"
#include "combat/Effects.h"
#include "platform/animation/Animator.h"
#include "platform/object/SceneObject.h"
#include "platform/object/Time.h"

namespace {

constexpr float kHeed = 12;                          // a second: how soon it feels another way
constexpr float kFastest = 6;                        // world units a second: who is quicker was put there
constexpr float kSlowest = 0.35f, kQuickest = 2.2f;  // of the usual pace
constexpr float kSlowestGallop = 0.8f;               // the same: slower it would hang in the air
constexpr float kStanding = 0.2f;                    // world units a second: who is slower doesn't get on
// Everybody is drawn from the side. The front of who goes or strikes up or down the room lies further up or down than
// its back. Nobody is seen to be squeezed.
constexpr float kNarrower = 0.05f, kSlope = 0.22f;  // of its width
constexpr float kAiming = 12;                       // a second: how soon it has turned there
constexpr float kThinnest = 0.9f;                   // of its width, in the middle of a turn
constexpr float kTurnSeconds = 0.16f, kBetweenTurns = 0.5f;
constexpr float kFurthestBack = 0.25f;  // world units: then who walks backwards turns
constexpr float kSteep = 2;             // so much more up or down than aside
constexpr float kBesideWall = 2;        // world units from the middle
constexpr float kAtHand = 2.5f;         // world units
// On a way up or down it hops from one foot to the other. Who has four legs gallops wherever it goes.
constexpr float kSlanted = 0.45f, kUpright = 0.85f;      // the sine of its way: there it begins, and is all hops
constexpr float kLeastHop = 0.05f;                       // of a full one
constexpr float kHopping = 0.4f;                         // the same: from there its legs hop, too
constexpr float kHopsFrom = 0.8f;                        // world units a second
constexpr float kHopLength = 0.35f, kLeapLength = 0.6f;  // of its height
constexpr float kFewestHops = 2.5f, kMostHops = 4.5f;    // a second
constexpr float kFewestLeaps = 2, kMostLeaps = 3.5f;     // the same
constexpr float kOnTheGround = 0.4f;                     // of the time of a hop
constexpr float kHopHeight = 0.1f, kLeapHeight = 0.14f;  // of its height
constexpr float kRock = 6, kRear = 8;                    // degrees
constexpr float kBank = 5, kMostBanked = 16;             // degrees for each world unit a second
constexpr float kLandingSquash = 0.1f;
constexpr float kHopDust = 0.9f;

}  // namespace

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

bool CharacterFigure::IsWalking() const {
    return IsAnimatorObjectPlayingSpecificAnimation("walk_idle") && held == 0 && !IsCarried();
}

/// 1: straight up the room, -1: down.
float CharacterFigure::WayUp() const {
    if (IsWalking()) return velocity.y / std::max(velocity.Length(), kHopsFrom);
    const CharacterCore* victim = self.TargetCharacterCore.Get();
    if (!victim || IsCarried() || IsAnimatorObjectPlayingSpecificAnimation("walk_idle")) return 0;
    const Vec2 way = victim->Figure.SeenFeet() - SeenFeet();
    return way.y / std::max(way.Length(), Body().size.x);
}

/// Who walks looks where it is seen to go, but nobody noses along a wall or loses sight of a victim at hand.
void CharacterFigure::LookAhead() {
    const CharacterCore* victim = self.TargetCharacterCore.Get();
    if (victim && Distance(victim->Figure.SeenFeet(), SeenFeet()) < kAtHand) return LookAt(victim->Figure);
    const float forward = Forward(), toWall = SeenFeet().x * forward;
    const bool isSteep = std::abs(velocity.y) > kSteep * std::abs(velocity.x);
    if (!isSteep) backwards = std::max(backwards - velocity.x * forward * Time::Delta(), 0.0f);
    const bool turns = isSteep ? toWall > kBesideWall : backwards > kFurthestBack && toWall > -kBesideWall;
    wantedSide = turns ? -side : side;
}

/// Through narrow, and seldom, or it would flicker.
void CharacterFigure::Turn() {
    constexpr float half = kTurnSeconds / 2;
    if (IsWalking()) LookAhead();
    const bool mayTurn = sinceTurn >= kBetweenTurns || (IsStriking() && sinceTurn >= kTurnSeconds);
    if (side != wantedSide && mayTurn) sinceTurn = 0;
    const float before = std::exchange(sinceTurn, sinceTurn + Time::Delta());
    if (self.TriggeringMovingSkill)
        side = wantedSide;
    else if (before < half && sinceTurn >= half)
        side = -side;
    else
        return;
    backwards = 0;
}

/// 1 in the middle of a turn.
float CharacterFigure::Turning() const {
    return std::sin(std::min(sinceTurn / kTurnSeconds, 1.0f) * std::numbers::pi_v<float>);
}

bool CharacterFigure::LooksBack() const {
    return sinceTurn < kTurnSeconds / 2;
}

/// Its feet stay where they touch the ground, and so does its shadow: it gets on in the air.
Vec2 CharacterFigure::Hop() {
    const float pace = velocity.Length();
    const float steep = !IsWalking() ? 0 : isBeast ? 1 : (std::abs(wayUp) - kSlanted) / (kUpright - kSlanted);
    hopping += (std::clamp(steep, 0.0f, 1.0f) - hopping) * std::min(kHeed * Time::Delta(), 1.0f);
    if (hopping < kLeastHop) {
        hops = hopping = 0;
        return {};
    }
    const float rate = isBeast ? std::clamp(pace / (kLeapLength * Body().size.y), kFewestLeaps, kMostLeaps)
                               : std::clamp(pace / (kHopLength * Body().size.y), kFewestHops, kMostHops);
    const float before = std::exchange(hops, hops + rate * Time::Delta());
    if (flies) return {};  // that goes evenly
    if (std::floor(hops) > std::floor(before) && hops > 1)
        Effects::Show("dust", SeenFeet(), 1, {.scale = kHopDust * hopping * Calm()});
    const float share = hops - std::floor(hops);
    return velocity * ((InTheAir() - share) * hopping / (rate * stance->World().right.x));
}

/// Which share of a hop's flight is done.
float CharacterFigure::InTheAir() const {
    const float share = hops - std::floor(hops);
    return std::clamp((share - kOnTheGround / 2) / (1 - kOnTheGround), 0.0f, 1.0f);
}

/// Its front rises, in degrees: a rider's with each leap before it falls, and who flies leans into his way.
float CharacterFigure::Tilt() const {
    if (flies) return -std::clamp(kBank * velocity.x * Forward(), -kMostBanked, kMostBanked);
    if (isBeast) return kRear * hopping * std::sin((hops - std::floor(hops)) * 2 * std::numbers::pi_v<float>);
    const float height = std::sin(InTheAir() * std::numbers::pi_v<float>) * hopping;
    return kRock * height * (static_cast<int>(hops) % 2 == 0 ? 1.0f : -1.0f);
}

/// How its drawing is turned to its way.
void CharacterFigure::FaceWay() {
    wayUp += (WayUp() - wayUp) * std::min(kAiming * Time::Delta(), 1.0f);
    const float front = Forward() * side;  // of the drawing
    const float height = std::sin(InTheAir() * std::numbers::pi_v<float>) * hopping;
    const float squash = kLandingSquash * (hopping - 2 * height);
    const Vec2 feet = -rest / kDrawnScale;
    const float turn = Turning(), width = std::lerp(1.0f, kThinnest, turn * turn);
    const float lift = isBeast ? kLeapHeight : kHopHeight;
    const Transform paper{Vec2{1 - kNarrower * std::abs(wayUp), kSlope * wayUp * front} * width, {0, 1}, {}};
    animator->bearing = Transform::From(feet + Vec2{0, lift * seen.y * height / kDrawnScale}, front * Tilt(),
                                        {1 + squash, 1 - squash}) *
                        paper * Transform::From(-feet, 0, {1, 1});
}

/// One leg up, both down, the other one up. Four gallop as they are drawn to.
std::string CharacterFigure::Hopping() const {
    if (hopping <= kHopping) return {};
    if (isBeast) return Moment("move", std::fmod(hops / 2, 1.0f));
    const float share = InTheAir();
    const bool isDown = share <= 0 || share >= 1;
    return Posed(isDown ? "hop-0.00" : static_cast<int>(hops) % 2 == 0 ? "hop-1.00" : "hop-2.00");
}
