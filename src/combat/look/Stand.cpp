#include "combat/look/Stand.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "combat/CharacterCore.h"
#include "combat/figure/CharacterFigure.h"
#include "combat/look/FreeFloor.h"
#include "combat/look/Front.h"
#include "flow/PlayState.h"
#include "platform/object/SceneObject.h"
#include "rooms/Room.h"

namespace {

// Lengths are world units.
constexpr Vec2 kElbowRoom{1.35f, 1.5f};  // of a figure's size: its bar lies above it
constexpr float kRoomier = 0.8f;         // more of it, above somebody among few
constexpr float kBarAndNumber = 0.6f;
constexpr Vec2 kFurthest{4, 5};            // from its place
constexpr Vec2 kOnItsWay{0.8f, 1};         // the same, for who climbs stairs, leaves or is sent by the player
constexpr float kBeforeTheGate = 2;        // who heads for it
constexpr float kOffTheMiddle = 0.3f;      // of the stairs: between the gateposts there is little room
constexpr float kCeiling = 1.4f;           // above a floor's upper edge: nobody's head is seen over the wall
constexpr float kUnderTheGate = -0.3f;     // the same, for a boss's: its bar lies above it
constexpr float kBeforePedestals = 1.2f;   // below that upper edge
constexpr float kBelowPedestals = 1.5f;    // the same, in a crowd: or bars would lie on the wall
constexpr float kLeans = 0.5f;             // of its height
constexpr Vec2 kBeforeTheRuler{0, -2.1f};  // so that his face can be seen
constexpr float kFrontWall = -8.15f;       // from a floor's upper edge
constexpr int kRounds = 12;
constexpr float kApproach = 0.35f;      // of the way to where it wants to stand, each frame
constexpr float kLeastApproach = 0.2f;  // or it would stop far from there
constexpr float kYields = 0.4f;         // of an overlap, each round: whole fights would bounce off each other
constexpr float kArmsLength = 2.2f;     // between the places of two: who stands further away shoots
constexpr float kLooksAhead = 0.7f;     // for those in its way
constexpr float kBeside = 0.8f;         // of the room that two need: so near they strike
constexpr float kBesideBoss = 1.25f;
constexpr float kDrawsNear = 0.05f;  // of the way there, each round
constexpr float kBossGives = 0.4f;   // the same, from others: who has a wall at his back finds room

/// Is about to go through the gate: friends who wait there, too, must not push it far from it.
bool Leaves(const CharacterCore& fighter) {
    const GridSquare* goal = fighter.Room->EnemyTargetGridSquare;
    return !fighter.IsMonster() && !fighter.TargetCharacterCore && goal &&
           goal->GridType != GridType::DruvanCharacter && Distance(fighter.Position(), goal->Position) < kBeforeTheGate;
}

/// Before the fight monsters stand on their circles, and whoever hangs on the finger stays there.
Vec2 Reach(const CharacterCore& fighter) {
    if (IsOnCircle(fighter) || (fighter.fingerChoosing && PlayState::Allows(Play::Drag))) return {};
    return Climbs(fighter) || Leaves(fighter) || fighter.FingerCommandMoving ? kOnItsWay : kFurthest;
}

Vec2 SizeOf(const CharacterCore& fighter) {
    if (fighter.Figure.IsYetToCome()) return {};
    const Vec2 body = fighter.Figure.SeenBody().size;
    const float roomier = kRoomier * std::max(1 - 2 * fighter.Figure.Crowd.density, 0.0f);
    return {body.x * kElbowRoom.x, std::max(body.y * (kElbowRoom.y + roomier), body.y + kBarAndNumber)};
}

/// A boss makes little room for anybody but his own opponent.
bool KeepsGround(const Stand& stand, const Stand& other) {
    return stand.fighter->Figure.IsBoss() && !other.fighter->Figure.IsBoss() && stand.opponent != &other;
}

bool IsUnmoved(const CharacterFigure& figure) {
    return figure.HurledTo() || figure.IsStatue();
}

/// All give way to whom somebody has hurled, to stone and ice, to who dies and to a boss.
float ShareOfPush(const Stand& one, const Stand& other) {
    if (one.fighter->IsAlive() != other.fighter->IsAlive()) return one.fighter->IsAlive() ? 1 : 0;
    if (IsUnmoved(one.fighter->Figure)) return 0;
    if (IsUnmoved(other.fighter->Figure)) return 1;
    if (KeepsGround(one, other)) return kBossGives;
    if (KeepsGround(other, one)) return 1 - kBossGives;
    return 0.5f;
}

/// Those on the same spot part in different directions.
Vec2 AnyWay(const Stand& stand) {
    const auto angle = static_cast<float>(stand.fighter->Object().Id() % 1000);
    return {std::cos(angle), std::sin(angle)};
}

/// Stands before its opponent.
bool Fights(const CharacterCore& fighter) {
    return fighter.TargetCharacterCore && !fighter.Body.IsAnimatorObjectPlayingSpecificAnimation("walk_idle");
}

/// The room that two need so that neither hides the other.
Vec2 Need(Vec2 apart, Vec2 size, Vec2 otherSize) {
    return {(size.x + otherSize.x) / 2, (apart.y > 0 ? size : otherSize).y};
}

const CharacterCore* OpponentOf(const CharacterCore& fighter) {
    const CharacterCore* target = fighter.TargetCharacterCore.Get();
    return target && Distance(fighter.Position(), target->Position()) < kArmsLength ? target : nullptr;
}

/// The other one stands between it and its opponent, and not to strike him, too.
bool Passes(const Stand& one, const Stand& other) {
    if (!one.fighter->Figure.Crowd.isAmongFew || !one.opponent || one.opponent == &other) return false;
    if (one.opponent == other.opponent && one.side == other.side) return false;
    const float way = one.opponent->place.x - one.place.x, between = other.place.x - one.place.x;
    return between * way > 0 && std::abs(between) < std::abs(way);
}

/// Where its fight is: two who fight pass somebody on the same side.
float LevelOf(const Stand& stand) {
    return stand.opponent ? (stand.place.y + stand.opponent->place.y) / 2 : stand.place.y;
}

bool IsAgainstBoss(const Stand& one, const Stand& other) {
    return one.fighter->Figure.IsBoss() || other.fighter->Figure.IsBoss();
}

/// It has been on its way for a second: others don't let it through.
bool HasWaited(const Stand& stand) {
    return stand.isAway && stand.fighter->Figure.Crowd.away > 1;
}

/// Until they have that share of the room that they need, and in rows all of it; among few, opponents stand level.
/// Returns whether they had to move.
bool Separate(Stand& one, Stand& other, float share) {
    if (one.row >= 0 && other.row >= 0) share = 1;
    const Vec2 apart = other.place - one.place, need = Need(apart, one.size, other.size) * share;
    if (std::max(std::abs(apart.x) - need.x, std::abs(apart.y) - need.y) >= 0) return false;  // nearly always
    if (HasWaited(one) || HasWaited(other)) return false;                                     // it passes
    const Vec2 gap = apart / need;
    const float length = std::sqrt((gap * gap).Length());  // figures are nearly boxes
    if (length >= 1) return false;
    Vec2 way = length > 0 ? gap / length : AnyWay(one);
    const float side = one.opponent == &other ? -one.side : other.opponent == &one ? other.side : 0;
    const CrowdPlace& crowd = one.fighter->Figure.Crowd;
    const bool isLevel = crowd.density == 0 || (crowd.isAmongFew && !IsAgainstBoss(one, other));
    if (side != 0 && isLevel) way = {side, 0};
    if (side == 0 && (Passes(one, other) || Passes(other, one)))
        way = {0, std::copysign(1.0f, LevelOf(other) - LevelOf(one))};
    const Vec2 push = way * need * ((1 - length) * kYields);
    one.place = one.place - push * ShareOfPush(one, other);
    other.place = other.place + push * ShareOfPush(other, one);
    return true;
}

/// Who fights hand to hand goes to the side of his opponent: all are drawn from the side, and a blow from far away,
/// straight up or down isn't seen to hit. Others who want to stand there part them again.
void DrawNear(Stand& one, Stand& other) {
    const Vec2 apart = other.place - one.place;
    const float beside = Need(apart, one.size, other.size).x * (IsAgainstBoss(one, other) ? kBesideBoss : kBeside);
    const Vec2 pull = (apart + Vec2{one.side * beside, 0}) * kDrawsNear;
    one.place = one.place + pull * ShareOfPush(one, other);
    other.place = other.place - pull * ShareOfPush(other, one);
}

/// Half of the attackers strike from the left; who is alone or in the middle stays on his side.
float SideOf(const Stand& stand, const std::vector<Stand>& stands) {
    int rank = 0;
    for (const Stand& other : stands)
        if (other.opponent == stand.opponent && &other != &stand) rank += other.place.x < stand.place.x ? 1 : -1;
    return std::copysign(1.0f, rank != 0 ? static_cast<float>(rank) : stand.place.x - stand.opponent->place.x);
}

/// From left to right. Only in a crowd it is where it is seen: two pairs who follow each other would run on to the
/// wall.
float PlaceForFoes(const Stand& stand) {
    const CharacterFigure& figure = stand.fighter->Figure;
    return std::lerp(stand.rest.x, figure.SeenFeet().x, figure.Crowd.density);
}

void FindOpponents(std::vector<Stand>& stands) {
    for (Stand& stand : stands) {
        const auto found = std::ranges::find(stands, OpponentOf(*stand.fighter), &Stand::fighter);
        if (found == stands.end() || !stand.fighter->IsAlive()) continue;
        stand.opponent = &*found;
        ++found->attackers;
        found->sumOfFoes += PlaceForFoes(stand);
        stand.sumOfFoes += PlaceForFoes(*found);
    }
    for (Stand& stand : stands)
        if (stand.opponent) stand.side = SideOf(stand, stands);
    for (Stand& stand : stands)  // who is beset leaves it to them who of them stands where
        if (stand.opponent && stand.opponent->opponent == &stand && stand.attackers > stand.opponent->attackers)
            stand.side = -stand.opponent->side;
}

/// Not who still climbs the stairs, nor monsters before the fight: they stand where the player has put them.
bool HeedsWalls(const CharacterCore& fighter, Room& room) {
    return !Climbs(fighter) && Reach(fighter) != Vec2{} && FreeFloor::Holds(fighter.Position(), room);
}

/// Near its place. Deeper floors reach into the wall with the passage up: a crowd that waits before it is not drawn on
/// top of that wall, unless there is only a strip of floor.
float HighestPlace(const CharacterCore& fighter, Vec2 rest, float reach, const Room& room) {
    const float floor = FreeFloor::UpperEdge(room);
    const bool isBoss = fighter.IsMonster() && fighter.Figure.IsBoss();
    const float ceiling = floor + (isBoss ? kUnderTheGate : kCeiling) - fighter.Figure.SeenBody().size.y;
    const float before = std::lerp(kBeforePedestals, kBelowPedestals, fighter.Figure.Crowd.density);
    const Vec2 below{rest.x, floor - before};
    const bool isCrowd = fighter.Figure.Crowd.density >= CrowdPlace::kCrowded && !isBoss;
    if (isCrowd && rest.y > below.y && !FreeFloor::Holds(below, room))
        return std::clamp(ceiling, rest.y - reach, rest.y);
    return std::min(rest.y + reach, std::max(std::min(floor - before, ceiling), rest.y - reach));
}

/// Who is tall leans far.
float EdgeFor(const CharacterFigure& figure) {
    const float leans = figure.SeenBody().size.y * kLeans;
    const float reach = std::max(figure.SeenReach(), leans);
    return std::max(FreeFloor::kSideWalls - reach, 0.0f);
}

/// In view and not in a wall.
Vec2 Limited(const Stand& stand, Vec2 wanted, Room& room) {
    const Vec2 place{std::clamp(wanted.x, stand.lowest.x, stand.highest.x),
                     std::clamp(wanted.y, stand.lowest.y, stand.highest.y)};
    return stand.heedsWalls ? FreeFloor::Nearest(place, room) : place;
}

/// Where it would stand if it were alone.
Vec2 Home(const CharacterCore& fighter) {
    if (const auto place = fighter.Figure.HurledTo()) return *place;
    const Vec2 place = fighter.Position();
    if (Climbs(fighter)) return {place.x * kOffTheMiddle, place.y};
    return place + (fighter.AI.AttackOnDruvan() > 0 ? kBeforeTheRuler : Vec2());
}

Vec2 Approach(Vec2 from, Vec2 to) {
    return FreeFloor::Towards(from, to, std::max(kApproach * Distance(from, to), kLeastApproach));
}

Stand StandOf(CharacterCore& fighter, Room& room) {
    const Vec2 feet = fighter.Figure.SeenFeet();
    Stand stand{.fighter = &fighter,
                .size = SizeOf(fighter),
                .rest = feet,
                .place = feet,
                .lowest = feet,
                .highest = feet,
                .edge = EdgeFor(fighter.Figure),
                .fights = Fights(fighter)};
    if (!fighter.IsAlive()) return stand;
    const auto landing = fighter.Figure.HurledTo();
    const float top = FreeFloor::UpperEdge(room), edge = stand.edge;
    const Vec2 reach = Reach(fighter);
    stand.rest = landing.value_or(fighter.Position());
    stand.place = Home(fighter);
    const float middle = Climbs(fighter) ? stand.place.x : stand.rest.x;
    stand.lowest = {std::clamp(middle - reach.x, -edge, edge), stand.rest.y - reach.y};
    stand.highest = {std::clamp(middle + reach.x, -edge, edge), HighestPlace(fighter, stand.rest, reach.y, room)};
    stand.heedsWalls = HeedsWalls(fighter, room);
    if (landing || reach == kOnItsWay) return stand;
    stand.lowest.y = std::max(stand.lowest.y, top + kFrontWall);
    // What keeps it aside may be gone.
    stand.place = Approach(feet, Limited(stand, stand.place, room));
    stand.isFree = reach != Vec2{};
    return stand;
}

void KeepApart(std::vector<Stand>& stands, float share, Room& room) {
    for (int round = 0; round < kRounds; ++round) {
        bool hasMoved = false;
        for (std::size_t i = 0; i < stands.size(); ++i)
            for (std::size_t j = 0; j < i; ++j) hasMoved |= Separate(stands[j], stands[i], share);
        for (Stand& stand : stands) {
            if (!stand.opponent || stand.row >= 0 || (stand.fighter->IsMonster() && stand.opponent->opponent == &stand))
                continue;
            DrawNear(stand, *stand.opponent);  // of two who fight each other the hero does
            hasMoved = true;
        }
        for (Stand& stand : stands) {
            if (stand.allowed == stand.place) continue;  // nearly always
            const Vec2 wanted = std::exchange(stand.place, Limited(stand, stand.place, room));
            stand.allowed = stand.place;
            hasMoved |= stand.place != wanted;
        }
        if (!hasMoved) return;
    }
}

}  // namespace

std::vector<Stand> Stand::OfAll(const std::vector<Ref<CharacterCore>>& fighters, Room& room) {
    std::vector<Stand> stands;
    for (const Ref<CharacterCore>& fighter : fighters)
        if (!fighter->TriggeringMovingSkill) stands.push_back(StandOf(*fighter, room));
    FindOpponents(stands);
    Front::LineUp(stands, room);
    for (Stand& stand : stands)
        if (stand.row >= 0) stand.place = Limited(stand, stand.place, room);
    KeepApart(stands, 1, room);
    // On their way there they squeeze past each other.
    for (Stand& stand : stands) {
        const Vec2 feet = stand.fighter->Figure.SeenFeet();
        stand.isAway = stand.row >= 0 && !IsUnmoved(stand.fighter->Figure) && Distance(feet, stand.place) > kLooksAhead;
        if (stand.row >= 0) {
            stand.place = FreeFloor::Towards(feet, FreeFloor::AroundWalls(feet, stand.place, room), kLooksAhead);
            // Around walls it may lead further from where the rules know it.
            stand.lowest = {std::min(stand.lowest.x, stand.place.x), std::min(stand.lowest.y, stand.place.y)};
            stand.highest = {std::max(stand.highest.x, stand.place.x), std::max(stand.highest.y, stand.place.y)};
        } else if (stand.isFree)
            stand.place = Approach(feet, stand.place);
    }
    KeepApart(stands, kSqueezed, room);
    return stands;
}
