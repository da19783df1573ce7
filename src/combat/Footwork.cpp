#include "combat/Footwork.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <vector>

#include "combat/CharacterCore.h"
#include "flow/PlayState.h"
#include "platform/object/SceneObject.h"
#include "platform/object/Time.h"
#include "protocol/Floors.h"
#include "rooms/Room.h"

namespace {

// Lengths are world units, speeds world units a second.
constexpr Vec2 kElbowRoom{1.2f, 1.2f};  // of a figure's size
constexpr Vec2 kFurthest{2.6f, 2.6f};   // from a hero's place
constexpr Vec2 kFurthestMonster{1.5f, 1.1f};
constexpr Vec2 kOnTheStairs{0.6f, 1};
constexpr float kOffTheMiddle = 0.3f;  // of the stairs: between the gateposts there is little room
constexpr float kViewEdge = 4.2f;      // of the narrowest window, from the middle of the floor
constexpr float kOverTheEdge = 0.6f;   // the corners that walkers cut lie less far outside
constexpr float kHalfSquare = 0.375f;
constexpr float kBeforeWall = 0.05f;       // above the middle of the square below it: nobody stands on its bricks
constexpr Vec2 kBeforeTheRuler{0, -0.5f};  // so that he can be seen
constexpr int kRounds = 8;
constexpr float kReturn = 0.2f;  // the share of the way back to its own place that it tries at once
constexpr float kSpeed = 2;
constexpr float kAtEase = 0.1f;  // nobody fidgets for less
constexpr float kStrikeStep = 0.3f;
constexpr float kStrikeSpeed = 5;
constexpr float kArmsLength = 1.7f;    // between the places of two: who stands further away shoots
constexpr float kInReach = 0.9f;       // of the room that two need: from there a blow is seen to hit
constexpr float kBeside = 0.3f;        // less far aside it turns to nobody
constexpr float kFew = 6, kMany = 14;  // fighters

struct Stand {
    CharacterCore* fighter;
    Vec2 size;
    Vec2 place;
    Vec2 reach;  // how far from its place it may be drawn
    bool heedsWalls;
};

bool Climbs(const CharacterCore& fighter) {
    return fighter.PreparingBattle && fighter.PreparingBattleIndex == 0;
}

/// Before the fight monsters stand on their circles, and whoever hangs on the finger stays there.
Vec2 Reach(const CharacterCore& fighter) {
    if (fighter.fingerChoosing && PlayState::Allows(Play::Drag)) return {};
    if (Climbs(fighter)) return kOnTheStairs;
    if (!fighter.IsMonster()) return kFurthest;
    return PlayState::Allows(Play::Act) ? kFurthestMonster : Vec2{};
}

Vec2 SizeOf(const CharacterCore& fighter) {
    return fighter.Figure.Body().size * kElbowRoom;
}

/// Heroes give way to monsters more than these to them, and friends to each other.
float ShareOfPush(const Stand& one, const Stand& other) {
    if (one.fighter->IsMonster() == other.fighter->IsMonster()) return 0.5f;
    return one.fighter->IsMonster() ? 0.2f : 0.8f;
}

/// Those on the same spot part in different directions.
Vec2 AnyWay(const Stand& stand) {
    const auto angle = static_cast<float>(stand.fighter->Object().Id() % 1000);
    return {std::cos(angle), std::sin(angle)};
}

/// The room that two need so that neither hides the other.
Vec2 Need(Vec2 apart, Vec2 size, Vec2 otherSize) {
    return {(size.x + otherSize.x) / 2, (apart.y > 0 ? size : otherSize).y};
}

void Separate(Stand& one, Stand& other) {
    const Vec2 apart = other.place - one.place;
    const Vec2 need = Need(apart, one.size, other.size);
    const Vec2 gap = apart / need;
    const float length = gap.Length();
    if (length >= 1) return;
    const Vec2 way = length > 0 ? gap / length : AnyWay(one);
    const Vec2 push = way * need * (1 - length);
    one.place = one.place - push * ShareOfPush(one, other);
    other.place = other.place + push * ShareOfPush(other, one);
}

/// The nearest place of a square where feet may stand.
Vec2 InSquare(const GridSquare& square, Vec2 place, GridSystem& grid) {
    const GridSquare* above = grid.GetSquare(square.Col, square.Row - 1);
    const float up = above && !above->IsWalkable() ? kBeforeWall : kHalfSquare;
    const float down = square.IsForHeroes ? 0 : kHalfSquare;  // their row lies at the edge
    return {std::clamp(place.x, square.Position.x - kHalfSquare, square.Position.x + kHalfSquare),
            std::clamp(place.y, square.Position.y - down, square.Position.y + up)};
}

/// The nearest place on the free floor.
Vec2 OnTheFloor(Vec2 place, Room& room) {
    GridSystem& grid = room.GridSystem;
    const GridSquare* own = grid.GetNearestSquare(place);
    if (own && own->IsWalkable() && InSquare(*own, place, grid) == place) return place;  // nearly always
    Vec2 nearest = place;
    float least = std::numeric_limits<float>::max();
    for (const GridSquare& square : grid.Squares()) {
        if (!square.IsWalkable()) continue;
        const Vec2 inSquare = InSquare(square, place, grid);
        const float distance = SquaredDistance(inSquare, place);
        if (distance >= least) continue;
        nearest = inSquare;
        least = distance;
    }
    return nearest;
}

/// Not who still climbs the stairs, nor monsters before the fight: they stand where the player has put them.
bool HeedsWalls(const CharacterCore& fighter, Room& room) {
    const Vec2 rest = fighter.Position();
    return !Climbs(fighter) && Reach(fighter) != Vec2{} && Distance(OnTheFloor(rest, room), rest) < kOverTheEdge;
}

/// Near its place, in view and not in a wall. Who is pushed against a side wall gives way along it. Deeper floors reach
/// into the wall with the passage up: a crowd that waits before it is not drawn on top of that wall.
Vec2 Limited(const Stand& stand, Room& room) {
    const Vec2 rest = stand.fighter->Position();
    const float edge = kViewEdge - stand.size.x / 2;
    const float top = std::max(-Floors::kHeight * static_cast<float>(room.Index), rest.y);
    const auto limited = [&](Vec2 place) {
        return Vec2{std::clamp(std::clamp(place.x, rest.x - stand.reach.x, rest.x + stand.reach.x), -edge, edge),
                    std::clamp(place.y, rest.y - stand.reach.y, std::min(rest.y + stand.reach.y, top))};
    };
    const Vec2 place = limited(stand.place);
    const float lost = std::abs(stand.place.x - place.x);
    const Vec2 along = limited(place + Vec2{0, stand.place.y < rest.y ? -lost : lost});
    return stand.heedsWalls ? OnTheFloor(along, room) : along;
}

/// Where it would stand if it were alone: what keeps it aside is gone, so it drifts back.
Vec2 Return(const CharacterCore& fighter) {
    const Vec2 place = fighter.Position() + (fighter.AI.AttackOnDruvan() > 0 ? kBeforeTheRuler : Vec2());
    const Vec2 seen = fighter.Figure.Stance()->WorldPosition();
    if (Climbs(fighter)) return {place.x * kOffTheMiddle, place.y};
    return Mix(seen, place, kReturn);
}

std::vector<Stand> StandsOn(Room& room) {
    std::vector<Stand> stands;
    for (const CharacterGroup group : {CharacterGroup::DRUVAN, CharacterGroup::ENEMY})
        for (CharacterCore* fighter : room.Characters(group))
            if (fighter->IsAlive() && !fighter->TriggeringMovingSkill)
                stands.push_back(
                    {fighter, SizeOf(*fighter), Return(*fighter), Reach(*fighter), HeedsWalls(*fighter, room)});
    for (int round = 0; round < kRounds; ++round) {
        for (std::size_t i = 0; i < stands.size(); ++i)
            for (std::size_t j = 0; j < i; ++j) Separate(stands[j], stands[i]);
        for (Stand& stand : stands) stand.place = Limited(stand, room);
    }
    return stands;
}

/// Around the corners of walls, not over them.
Vec2 NextStep(Vec2 from, Vec2 to, float furthest, Room& room) {
    constexpr float hair = 0.01f;
    for (const Vec2 goal : {to, Vec2{to.x, from.y}, Vec2{from.x, to.y}}) {
        const float length = Distance(from, goal);
        const Vec2 next = length > furthest ? Mix(from, goal, furthest / length) : goal;
        if (Distance(OnTheFloor(next, room), next) < hair) return next;
    }
    return from;
}

bool FightHandToHand(const CharacterCore& one, const CharacterCore& other) {
    return Distance(one.Position(), other.Position()) < kArmsLength;
}

/// Who fights hand to hand steps up to its target, however far the crowd has pushed them apart.
Vec2 StrikeFrom(const Stand& stand, const CharacterCore& target) {
    const Vec2 way = target.Figure.Stance()->WorldPosition() - stand.place;
    float share = kStrikeStep / std::max(way.Length(), 1.0f);
    if (FightHandToHand(*stand.fighter, target)) {
        const float gap = (way / Need(way, stand.size, SizeOf(target))).Length();
        share = std::max(share, 1 - kInReach / std::max(gap, kInReach));
    }
    return stand.place + way * share;
}

void Step(const Stand& stand, Vec2 to, float speed, Room& room) {
    CharacterFigure& figure = stand.fighter->Figure;
    const float furthest = speed * Time::Delta();
    // The way in may lead through walls.
    if (!stand.heedsWalls || stand.fighter->PreparingBattle) return figure.StepTo(to, furthest);
    const Vec2 from = OnTheFloor(figure.Stance()->WorldPosition(), room);
    figure.StepTo(NextStep(from, to, furthest, room), kStrikeSpeed * Time::Delta());
}

}  // namespace

void Footwork::OnFrame() {
    Room& room = *Get<Room>();
    const std::vector<Stand> stands = StandsOn(room);
    const float crowd = std::clamp((static_cast<float>(stands.size()) - kFew) / (kMany - kFew), 0.0f, 1.0f);
    for (const Stand& stand : stands) {
        CharacterFigure& figure = stand.fighter->Figure;
        const Vec2 place = stand.place;
        figure.Crowd = PlayState::Allows(Play::Act) ? crowd : 0;
        const CharacterCore* target = stand.fighter->TargetCharacterCore.Get();
        const bool isWalking = figure.IsAnimatorObjectPlayingSpecificAnimation("walk_idle");
        if (target && !isWalking && FightHandToHand(*stand.fighter, *target)) {
            const float way = target->Figure.SeenFeet().x - figure.SeenFeet().x;
            if (std::abs(way) > kBeside) figure.LookTo(way < 0);
        }
        if (target && figure.IsAnimatorObjectPlayingSpecificAnimation("attack")) {
            Step(stand, StrikeFrom(stand, *target), kStrikeSpeed, room);
        } else {
            const Vec2 seen = figure.Stance()->WorldPosition();
            // No further than it has to: whole steps would make it tremble while it walks.
            Step(stand, Mix(place, seen, kAtEase / std::max(kAtEase, Distance(place, seen))), kSpeed, room);
        }
    }
}
