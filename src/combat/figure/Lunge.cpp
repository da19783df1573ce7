#include "combat/figure/Lunge.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <utility>

#include "combat/CharacterCore.h"
#include "combat/figure/CharacterFigure.h"
#include "combat/figure/FigureMoment.h"
#include "combat/look/FreeFloor.h"
#include "platform/object/Time.h"
#include "skills/SkillFamily.h"
#include "skills/SkillTriggerEventHandler.h"

namespace {

constexpr float kSmiteSeconds = 0.45f;
constexpr float kRises = 0.15f;                              // seconds before its end
constexpr float kIsLit = 0.37f;                              // the same: until then there is light behind its weapon
constexpr float kLeaping = 14;                               // a second: how soon it has leapt to its victim
constexpr float kFurthestLeap = 1.2f, kLeapInACrowd = 0.9f;  // world units
constexpr float kShortLeap = 0.4f;                 // to who is out of reach or beset: or it would land on others
constexpr float kBladeLength = 1.2f;               // so much further from its victim than their bodies reach
constexpr float kLeapArch = 0.18f;                 // of the way
constexpr float kSetsOut = 0.5f, kReturns = 2.9f;  // the poses of a strike
constexpr float kArmsLength = 1.4f;                // of the height of who stands below: so near it strikes in a row
constexpr float kBeforeItsRow = 0.8f;              // the same: there it doesn't cover that
constexpr float kSteep = 0.7f;                     // so far above or below its victim, of how far aside
constexpr float kGrows = 0.18f;                    // in a row, while its blow lands
constexpr float kLevel = 0.4f;  // world units: so far above or below its victim it strikes, or others would be hidden

/// In a crowd, and no wall is between them.
bool IsFar(const CharacterCore& victim, const FigureMoment& now, float leaps) {
    const Room* room = now.fighter.Room.Get();
    const Vec2 there = victim.Figure.SeenFeet() + victim.Figure.Leapt();
    return room && now.fighter.Figure.Crowd.row >= 0 && Distance(there, now.Feet()) > leaps * kFurthestLeap &&
           !FreeFloor::IsCutOff(now.Feet(), there, *room);
}

/// To a victim in a crowd: before him, or beside him if there is little room. Between both sides it covers nobody.
Vec2 RunTo(const CharacterFigure& victim, const FigureMoment& now, float forward) {
    const Vec2 way = victim.SeenFeet() + victim.Leapt() - now.Feet(), size = victim.SeenBody().size;
    const Vec2 room{(now.Size().x + size.x) / 2, (way.y > 0 ? now.Size() : size).y};  // of who stands below
    const float flank = std::clamp(-way.x / room.x, -FigureShape::kFlank, FigureShape::kFlank);
    const float most = std::sqrt(1 - flank * flank);
    const float free = std::max(std::abs(way.y) / room.y - kBeforeItsRow, 0.0f);
    const Vec2 place = free < most ? Vec2{-forward * std::sqrt(1 - free * free), free} : Vec2{flank, most};
    return (way + room * Vec2{place.x, -std::copysign(place.y, way.y)}) / now.place.right.x;
}

}  // namespace

void Lunge::Smite(CharacterCore* victim) {
    smitten = victim;
    drawsBack = smiting > 0;
    smiting = kSmiteSeconds;
}

void Lunge::Step(const FigureMoment& now, Posture& posture) {
    const CharacterBody& body = now.fighter.Body;
    const bool isHeld = !body.GetAnimatorObjectsEnabling(), hasFelled = !smitten || !smitten->IsAlive();
    const bool goesOn = hasFelled && body.IsAnimatorObjectPlayingSpecificAnimation("walk_idle");
    smiting = isHeld || goesOn ? 0 : std::max(smiting - Time::Delta(), 0.0f);
    if (now.fighter.TriggeringMovingSkill) return;
    const float pose = FigureShape::StrikeIn(now.picture), ownPose = FigureShape::StrikeIn(now.clip);
    const bool strikes = pose > 1 && pose < kReturns && Victim(now) && !now.isBoss;
    lands = strikes && now.fighter.Figure.Crowd.isAmongFew;
    charges = Charges(now);
    slope = SlopeOf(now, posture.forward);
    const Vec2 goal = Goal(now, posture.forward);
    const bool casts = charges && FigureShape::CastIn(now.clip) > 1;  // which leaves less time
    posture.inAir.y += std::min(way.Length(), goal == Vec2() ? 0 : Distance(goal, way)) * kLeapArch;
    way = Mix(way, goal, std::min((casts ? 2 : 1) * kLeaping * Time::Delta(), 1.0f));
    posture.onFloor += way;
    const float growth = strikes && now.fighter.Figure.Crowd.row >= 0 ? kGrows : 0;
    grown += (growth - grown) * std::min(kLeaping * Time::Delta(), 1.0f);
    posture.scale = posture.scale * (1 + grown);
    if (smiting <= 0) return;
    if (ownPose >= 0) drawsBack = false;  // its clip does
    if (ownPose >= 0 && ownPose <= 2) {   // which strikes again
        posture.picture = now.clip;
        return;
    }
    posture.picture = now.shape.Picture(std::exchange(drawsBack, false) ? "attack-1.00"
                                        : smiting > kIsLit              ? "attack-2.00"
                                        : smiting > kRises              ? "attack-2.33"
                                                                        : "attack-3.00");
}

const CharacterCore* Lunge::Victim(const FigureMoment& now) const {
    if (now.isStatue) return nullptr;
    if (smiting > 0) return smitten.Get();
    const CharacterCore& self = now.fighter;
    const bool casts = self.Body.IsAnimatorObjectPlayingSpecificAnimation("Skill");
    return casts ? self.TargetCharacterCore.Get() : self.AttackHandler.Struck();
}

/// Everybody is drawn from the side, but many a victim stands further up or down: weapons shall point there.
std::string_view Lunge::SlopeOf(const FigureMoment& now, float forward) const {
    const CharacterCore* victim = Victim(now);
    const float pose = now.shape.BlowOrShotIn(now.picture);
    if (pose >= 1 && pose < kReturns) return slope;  // nobody changes it in his blow
    if (IsSmiting() && !smitten) return "-down";
    if (!victim) return slope;
    Vec2 way = victim->Figure.SeenFeet() - now.Feet();
    if (now.fighter.Figure.Crowd.row < 0) way -= LeapTo(*victim, now, forward) * now.place.right.x;  // to his side
    if (std::abs(way.y) < std::abs(way.x) * kSteep) return "";
    return way.y > 0 ? "-up" : "-down";
}

void Lunge::Point(const FigureMoment& now, Posture& posture) const {
    const std::string_view strike = posture.picture.empty() ? now.clip : posture.picture;
    if (slope.empty() || now.shape.BlowOrShotIn(strike) < 0) return;
    const std::size_t moment = strike.rfind('-');
    posture.picture = fmt::format("{}{}{}", strike.substr(0, moment), slope, strike.substr(moment));
}

/// All the way to its victim, until that blow has been seen: on four legs it gallops to anybody with the stroke of its
/// skill. In a crowd others run to whom no weapon would reach, rather for a skill than for a normal blow.
bool Lunge::Charges(const FigureMoment& now) const {
    if (smiting > 0) return charges && smiting > kRises;
    const CharacterCore* victim = Victim(now);
    const bool isHeld = !now.fighter.Body.GetAnimatorObjectsEnabling();
    if (!victim || isHeld || now.isBoss || !now.shape.strikesByHand) return false;
    const float pose = FigureShape::StrikeIn(now.clip);
    if (pose >= kSetsOut && pose < kReturns) return charges || (pose <= 1 && IsFar(*victim, now, 3));
    const SkillTriggerEventHandler* skill = now.fighter.NextTimeAnimatorActionSkillTriggerEventHandler.Get();
    if (!skill || FigureShape::CastIn(now.clip) <= 1) return false;
    const SkillContentType kind = skill->Content().SkillContentType;
    if (kind == SkillContentType::ChargedAttack && now.shape.isBeast) return true;
    return SkillFamily::ActionOf(kind).runsToTarget && (charges || IsFar(*victim, now, 2));
}

/// By its picture, not by its clip: that stands still in the strike of who is stunned or hangs from the finger.
Vec2 Lunge::Goal(const FigureMoment& now, float forward) const {
    const CharacterCore* victim = Victim(now);
    if (!victim) return {};
    const bool isInARow = now.fighter.Figure.Crowd.row >= 0;
    if (charges) return isInARow ? RunTo(victim->Figure, now, forward) : LeapTo(*victim, now, forward);
    const float pose = FigureShape::StrikeIn(now.picture);
    // Struck, it stays there, but in a crowd it would hide others.
    if (pose < 0) return now.isInterrupted && !isInARow ? way : Vec2();
    if (pose < kSetsOut || pose >= kReturns) return {};
    return LeapTo(*victim, now, forward);
}

Vec2 Lunge::LeapTo(const CharacterCore& victim, const FigureMoment& now, float forward) const {
    if (now.isBoss || !now.shape.strikesByHand) return {};
    const CharacterFigure& other = victim.Figure;
    const float width = other.SeenBody().size.x;
    const float apart = lands ? now.shape.strike * now.place.right.x + width * FigureShape::kFlank
                              : (now.Size().x + width) / 2 * kBladeLength;
    const Vec2 there = other.SeenFeet() + (lands ? other.Shifted() : other.Leapt());  // or two who strike would cross
    Vec2 leap = there - now.Feet();
    if (now.fighter.Figure.Crowd.row >= 0) {
        const float body = kArmsLength * (leap.y > 0 ? now.Size() : other.SeenBody().size).y;  // of who stands below
        const float near = std::clamp(1 + apart - std::abs(leap.x), kShortLeap, 1.0f);
        leap = {0, near * (leap.y - std::clamp(leap.y, -body, body))};  // or it would stand on its neighbour
    } else {
        // Who has felled it may have turned to the next one.
        leap.x -= std::abs(leap.x) > kLevel ? std::copysign(apart, leap.x) : forward * apart;
        leap.y -= std::clamp(leap.y, -kLevel, kLevel);
    }
    const int row = now.fighter.Figure.Crowd.row;
    const bool coversFriends = row < 0 ? other.Crowd.isBeset && !other.IsBoss() : row > 0;
    const float reach =
        (coversFriends ? kShortLeap : 1) * std::lerp(kFurthestLeap, kLeapInACrowd, std::min(2 * now.crowd, 1.0f));
    // Little by little: it would jump when its victim moves.
    const float furthest = std::clamp(4 * reach - leap.Length(), kShortLeap * reach, reach);
    return leap * (furthest / std::max(leap.Length(), furthest) / now.place.right.x);
}
