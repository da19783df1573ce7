#include "combat/Footwork.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <limits>
#include <optional>
#include <ranges>
#include <vector>

#include "combat/CharacterCore.h"
#include "flow/PlayState.h"
#include "grid/PathSearch.h"
#include "platform/object/SceneObject.h"
#include "platform/object/Time.h"
#include "protocol/Floors.h"
#include "rooms/Room.h"

namespace {

// Lengths are world units, speeds world units a second.
constexpr Vec2 kElbowRoom{1.35f, 1.65f};  // of a figure's size: its bar and numbers lie above it
constexpr Vec2 kFurthest{2.2f, 2.6f};     // from its place
constexpr Vec2 kOnTheStairs{0.6f, 1};
constexpr float kOffTheMiddle = 0.3f;     // of the stairs: between the gateposts there is little room
constexpr float kCeiling = 1.4f;          // above a floor's upper edge: nobody's head is seen over the wall
constexpr float kUnderTheGate = 0.1f;     // the same, for a boss's: its bar lies above it
constexpr float kBeforePedestals = 0.4f;  // below that upper edge
constexpr float kOverTheEdge = 0.6f;      // the corners that walkers cut lie less far outside
constexpr float kGlance = 0.3f;           // so often it looks for walls on its way
constexpr float kHalfSquare = 0.375f;
constexpr float kBeforeWall = 0.05f;  // above the middle of the square below it: nobody stands on its bricks
constexpr float kBesideWall = 0.4f;
constexpr float kLeans = 0.6f, kBossLeans = 1;  // of its height
constexpr float kBeforeFrontWall = -0.15f;      // from the middle of the heroes' row, which lies at the edge
constexpr Vec2 kBeforeTheRuler{0, -0.5f};       // so that he can be seen
constexpr int kRounds = 16, kRoundsOnTheWay = 12;
constexpr float kSpeed = 3;
constexpr float kOutOfWalls = 5;          // the same, for who would stand in one
constexpr float kAtEase = 0.18f;          // nobody fidgets for less
constexpr float kApproach = 0.1f;         // of the way to where it wants to stand, each frame
constexpr float kLeastApproach = 0.2f;    // or it would stop far from there
constexpr float kYields = 0.7f;           // of an overlap, each round: whole fights would bounce off each other
constexpr float kPassing = 0.9f;          // of the room that two need: those who run squeeze past each other
constexpr float kBesideOpponent = 0.85f;  // the same, so that a blow is seen to hit
constexpr float kArmsLength = 2.2f;       // between the places of two: who stands further away shoots
constexpr float kNextTo = 1;              // of the room that two need: a blow from further away isn't seen to hit
constexpr float kHoldsGround = 0.3f;      // of a push between who fights hand to hand and who waits
constexpr float kBossGives = 0.2f;        // the same, from others: who has a wall at his back finds room
constexpr float kFew = 6, kMany = 14;     // fighters in a room without inner walls

/// Where attackers stand around their victim, in the order in which they are needed: beside it, then further up and
/// down. Nobody hides it, and all are drawn from the side: a blow straight up or down isn't seen to hit.
constexpr std::array kSeats = {Vec2{-0.8f, 0},   Vec2{0.8f, 0},      Vec2{-0.8f, 0.9f},
                               Vec2{0.8f, 0.9f}, Vec2{-0.8f, -0.9f}, Vec2{0.8f, -0.9f}};

struct Stand {
    CharacterCore* fighter;
    Vec2 size;
    Vec2 rest;  // where the rules know it
    Vec2 place;
    Vec2 lowest, highest;  // where it may be drawn
    bool heedsWalls;
    const Stand* opponent = nullptr;  // with whom it fights hand to hand
    int attackers = 0;
    Vec2 seat;                    // around its opponent; none for who stands in the middle
    Stand* middle = nullptr;      // of its fight, which moves as a whole
    Vec2 offset;                  // from there
    std::optional<Vec2> allowed;  // the last place that was found to be on the floor
};

bool Climbs(const CharacterCore& fighter) {
    return fighter.PreparingBattle && fighter.PreparingBattleIndex == 0;
}

/// Before the fight monsters stand on their circles, and whoever hangs on the finger stays there.
Vec2 Reach(const CharacterCore& fighter) {
    if (fighter.fingerChoosing && PlayState::Allows(Play::Drag)) return {};
    if (Climbs(fighter)) return kOnTheStairs;
    return !fighter.IsMonster() || PlayState::Allows(Play::Act) ? kFurthest : Vec2{};
}

Vec2 SizeOf(const CharacterCore& fighter) {
    return fighter.Figure.Body().size * kElbowRoom;
}

/// A boss makes little room for anybody but his own opponent.
bool KeepsGround(const Stand& stand, const Stand& other) {
    return stand.fighter->Figure.IsBoss() && !other.fighter->Figure.IsBoss() && stand.opponent != &other;
}

/// All give way to whom somebody has hurled, to who dies and to a boss, and who waits gives way to who fights hand to
/// hand.
float ShareOfPush(const Stand& one, const Stand& other) {
    if (one.fighter->IsAlive() != other.fighter->IsAlive()) return one.fighter->IsAlive() ? 1 : 0;
    if (one.fighter->Figure.HurledTo()) return 0;
    if (other.fighter->Figure.HurledTo()) return 1;
    if (KeepsGround(one, other)) return kBossGives;
    if (KeepsGround(other, one)) return 1 - kBossGives;
    if (!one.opponent == !other.opponent) return 0.5f;
    return one.opponent ? kHoldsGround : 1 - kHoldsGround;
}

/// Those on the same spot part in different directions.
Vec2 AnyWay(const Stand& stand) {
    const auto angle = static_cast<float>(stand.fighter->Object().Id() % 1000);
    return {std::cos(angle), std::sin(angle)};
}

/// Stands before its opponent.
bool Fights(const CharacterCore& fighter) {
    return fighter.TargetCharacterCore && !fighter.Figure.IsAnimatorObjectPlayingSpecificAnimation("walk_idle");
}

/// The room that two need so that neither hides the other.
Vec2 Need(Vec2 apart, Vec2 size, Vec2 otherSize) {
    return {(size.x + otherSize.x) / 2, (apart.y > 0 ? size : otherSize).y};
}

const CharacterCore* OpponentOf(const CharacterCore& fighter) {
    const CharacterCore* target = fighter.TargetCharacterCore.Get();
    return target && Distance(fighter.Position(), target->Position()) < kArmsLength ? target : nullptr;
}

Vec2 PlaceOf(const Stand& stand) {
    return stand.middle->place + stand.offset;
}

/// Until they have that share of the room that they need. Among few, opponents stand level. Returns whether they
/// had to move.
bool Separate(const Stand& one, const Stand& other, float share) {
    const Vec2 apart = PlaceOf(other) - PlaceOf(one), most = Need(apart, one.size, other.size);
    if (std::max(std::abs(apart.x) - most.x, std::abs(apart.y) - most.y) >= 0) return false;  // nearly always
    if (one.middle == other.middle) return false;
    const bool areOpponents = one.opponent == &other || other.opponent == &one;
    if (areOpponents && one.fighter->Figure.Crowd == 0) return false;
    const Vec2 need = most * (areOpponents ? std::min(share, kBesideOpponent) : share);
    const Vec2 gap = apart / need;
    const float length = std::sqrt((gap * gap).Length());  // figures are nearly boxes
    if (length >= 1) return false;
    const Vec2 way = length > 0 ? gap / length : AnyWay(one);
    const Vec2 push = way * need * ((1 - length) * kYields);
    Stand &first = *one.middle, &second = *other.middle;
    first.place = first.place - push * ShareOfPush(first, second);
    second.place = second.place + push * ShareOfPush(second, first);
    return true;
}

/// Who fights hand to hand stays next to his opponent, also while that one fights somebody else. Returns whether they
/// had to move.
bool DrawNear(const Stand& one) {
    if (!one.opponent || one.middle == one.opponent->middle) return false;
    const Stand& other = *one.opponent;
    const Vec2 apart = PlaceOf(other) - PlaceOf(one), gap = apart / Need(apart, one.size, other.size);
    const float length = std::sqrt((gap * gap).Length());
    if (length <= kNextTo) return false;
    const Vec2 pull = apart * (1 - kNextTo / length);
    Stand &first = *one.middle, &second = *other.middle;
    first.place = first.place + pull * ShareOfPush(first, second);
    second.place = second.place - pull * ShareOfPush(second, first);
    return true;
}

bool IsTaken(Vec2 seat, const Stand& opponent, const std::vector<Stand>& stands) {
    if (seat.x * opponent.seat.x < 0) return true;  // there is whom it strikes itself
    return std::ranges::any_of(stands,
                               [&](const Stand& other) { return other.opponent == &opponent && other.seat == seat; });
}

/// The nearest, so that all keep theirs until the fight changes.
void TakeSeat(Stand& stand, const std::vector<Stand>& stands) {
    const Stand& opponent = *stand.opponent;
    float least = std::numeric_limits<float>::max();
    for (const Vec2 seat : kSeats | std::views::take((opponent.attackers + 1) / 2 * 2)) {
        const Vec2 offset = seat * Need(seat, opponent.size, stand.size);
        const float distance = Distance(PlaceOf(opponent) + offset, stand.place);
        if (distance >= least || IsTaken(seat, opponent, stands)) continue;
        least = distance;
        stand.seat = seat;
        stand.offset = opponent.offset + offset;
    }
    if (stand.seat != Vec2{}) stand.middle = stand.opponent->middle;
}

/// Heroes gather around the monsters that they strike, and monsters that nobody strikes around heroes.
void Gather(std::vector<Stand>& stands) {
    for (Stand& stand : stands) {
        stand.middle = &stand;
        const auto found = std::ranges::find(stands, OpponentOf(*stand.fighter), &Stand::fighter);
        if (found == stands.end() || !stand.fighter->IsAlive()) continue;
        stand.opponent = &*found;
        ++found->attackers;
    }
    for (const bool areMonsters : {false, true})
        for (Stand& stand : stands) {
            if (stand.fighter->IsMonster() != areMonsters || !stand.opponent) continue;
            const bool isInTheMiddle = areMonsters && stand.attackers > 0;
            if (!isInTheMiddle && stand.opponent->middle != &stand) TakeSeat(stand, stands);
        }
}

/// The walls inside of narrow rooms are drawn smaller than the squares that they take.
float BesideWalls(const Room& room) {
    return room.SerialNo == 2 ? 0 : kBesideWall;
}

/// The nearest place of a square where feet may stand.
Vec2 InSquare(const GridSquare& square, Vec2 place, Room& room) {
    const auto reach = [&](int col, int row, float beforeWall) {
        const GridSquare* next = room.GridSystem.GetSquare(square.Col + col, square.Row + row);
        return next && !next->IsWalkable() ? beforeWall + BesideWalls(room) : kHalfSquare;
    };
    const float down = square.IsForHeroes ? kBeforeFrontWall : reach(0, 1, kHalfSquare);
    const float up = std::max(reach(0, -1, kBeforeWall), -down);  // there may be a wall just above their row
    return {std::clamp(place.x, square.Position.x - reach(-1, 0, kHalfSquare),
                       square.Position.x + reach(1, 0, kHalfSquare)),
            std::clamp(place.y, square.Position.y - down, square.Position.y + up)};
}

/// The nearest square of the free floor.
const GridSquare* FreeSquare(Vec2 place, Room& room) {
    GridSystem& grid = room.GridSystem;
    const GridSquare* nearest = grid.GetNearestSquare(place);
    if (nearest && nearest->IsWalkable() && InSquare(*nearest, place, room) == place) return nearest;  // nearly always
    float least = std::numeric_limits<float>::max();
    for (const GridSquare& square : grid.Squares()) {
        if (!square.IsWalkable()) continue;
        const float distance = SquaredDistance(InSquare(square, place, room), place);
        if (distance >= least) continue;
        nearest = &square;
        least = distance;
    }
    return nearest;
}

/// The nearest place on the free floor.
Vec2 OnTheFloor(Vec2 place, Room& room) {
    const GridSquare* square = FreeSquare(place, room);
    return square ? InSquare(*square, place, room) : place;
}

/// Not who still climbs the stairs, nor monsters before the fight: they stand where the player has put them.
bool HeedsWalls(const CharacterCore& fighter, Room& room) {
    const Vec2 rest = fighter.Position();
    return !Climbs(fighter) && Reach(fighter) != Vec2{} && Distance(OnTheFloor(rest, room), rest) < kOverTheEdge;
}

/// A wall lies on the straight way.
bool IsCutOff(Vec2 from, Vec2 to, Room& room) {
    const float length = Distance(from, to);
    for (float way = kGlance; way < length; way += kGlance) {
        const Vec2 place = Mix(from, to, way / length);
        if (Distance(OnTheFloor(place, room), place) > kOverTheEdge) return true;
    }
    return false;
}

/// Near its place. Deeper floors reach into the wall with the passage up: a crowd that waits before it is not drawn on
/// top of that wall.
float HighestPlace(const CharacterCore& fighter, float rest, float reach, const Room& room) {
    const float floor = -Floors::kHeight * static_cast<float>(room.Index);
    const bool isBoss = fighter.IsMonster() && fighter.Figure.IsBoss();
    const float ceiling = floor + (isBoss ? kUnderTheGate : kCeiling) - fighter.Figure.Body().size.y;
    return std::min(rest + reach, std::max(std::min(std::max(floor - kBeforePedestals, rest), ceiling), rest - reach));
}

/// Who is tall leans far.
float EdgeFor(const CharacterFigure& figure) {
    const float leans = figure.Body().size.y * (figure.IsBoss() ? kBossLeans : kLeans);
    const float reach = std::max(figure.SeenReach(), leans);
    return std::max(CharacterFigure::kSideWalls - reach, 0.0f);
}

/// In view and not in a wall.
Vec2 Limited(const Stand& stand, Vec2 wanted, Room& room) {
    const Vec2 place{std::clamp(wanted.x, stand.lowest.x, stand.highest.x),
                     std::clamp(wanted.y, stand.lowest.y, stand.highest.y)};
    return stand.heedsWalls ? OnTheFloor(place, room) : place;
}

Vec2 Towards(Vec2 from, Vec2 to, float furthest) {
    const float length = Distance(from, to);
    return length > furthest ? Mix(from, to, furthest / length) : to;
}

/// Where it would stand if it were alone.
Vec2 Home(const CharacterCore& fighter) {
    if (const auto place = fighter.Figure.HurledTo()) return *place;
    const Vec2 place = fighter.Position();
    if (Climbs(fighter)) return {place.x * kOffTheMiddle, place.y};
    return place + (fighter.AI.AttackOnDruvan() > 0 ? kBeforeTheRuler : Vec2());
}

Vec2 Approach(Vec2 from, Vec2 to, float share) {
    return Towards(from, to, std::max(share * Distance(from, to), kLeastApproach));
}

Stand StandOf(CharacterCore& fighter, Room& room) {
    if (!fighter.IsAlive()) {
        const Vec2 feet = fighter.Figure.SeenFeet();
        return {&fighter, SizeOf(fighter), feet, feet, feet, feet, false};
    }
    const Vec2 rest = fighter.Figure.HurledTo().value_or(fighter.Position()), reach = Reach(fighter);
    const float edge = EdgeFor(fighter.Figure);
    Stand stand{&fighter,
                SizeOf(fighter),
                rest,
                Home(fighter),
                {std::clamp(rest.x - reach.x, -edge, edge), rest.y - reach.y},
                {std::clamp(rest.x + reach.x, -edge, edge), HighestPlace(fighter, rest.y, reach.y, room)},
                HeedsWalls(fighter, room)};
    if (fighter.Figure.HurledTo() || Climbs(fighter)) return stand;
    // What keeps it aside may be gone.
    stand.place = Approach(fighter.Figure.SeenFeet(), Limited(stand, stand.place, room), kApproach);
    return stand;
}

void KeepApart(std::vector<Stand>& stands, float share, int rounds, Room& room) {
    for (int round = 0; round < rounds; ++round) {
        bool hasMoved = false;
        for (std::size_t i = 0; i < stands.size(); ++i)
            for (std::size_t j = 0; j < i; ++j) hasMoved |= Separate(stands[j], stands[i], share);
        for (const Stand& stand : stands) hasMoved |= DrawNear(stand);
        for (Stand& stand : stands) {
            const Vec2 place = PlaceOf(stand);
            if (stand.allowed == place) continue;  // nearly always
            stand.allowed = Limited(stand, place, room);
            if (stand.allowed == place) continue;
            stand.middle->place = stand.middle->place + *stand.allowed - place;
            hasMoved = true;
        }
        if (!hasMoved) return;
    }
}

std::vector<Stand> StandsOf(const std::vector<Ref<CharacterCore>>& fighters, Room& room) {
    std::vector<Stand> stands;
    for (const Ref<CharacterCore>& fighter : fighters)
        if (!fighter->TriggeringMovingSkill) stands.push_back(StandOf(*fighter, room));
    Gather(stands);
    KeepApart(stands, 1, kRounds, room);
    std::vector<Vec2> goals;
    for (const Stand& stand : stands) goals.push_back(PlaceOf(stand));
    // On their way there each makes room for itself.
    for (std::size_t i = 0; i < stands.size(); ++i) {
        Stand& stand = stands[i];
        const CharacterFigure& figure = stand.fighter->Figure;
        stand.middle = &stand;
        stand.offset = {};
        stand.place =
            figure.HurledTo() || Climbs(*stand.fighter) ? goals[i] : Approach(figure.SeenFeet(), goals[i], kApproach);
    }
    KeepApart(stands, kPassing, kRoundsOnTheWay, room);
    return stands;
}

/// Along walls and around them, never over them. Whom a wall parts from its place goes back there, unless it fights.
Vec2 NextStep(const Stand& stand, Vec2 from, Vec2 to, float furthest, Room& room) {
    if (!stand.opponent && IsCutOff(stand.rest, from, room)) to = stand.rest;
    if (IsCutOff(from, to, room))
        to = GetPath(room.GridSystem, *FreeSquare(from, room), *FreeSquare(to, room)).front()->Position;
    return OnTheFloor(Towards(from, to, furthest), room);
}

void Step(const Stand& stand, Vec2 to, Room& room) {
    CharacterFigure& figure = stand.fighter->Figure;
    const float furthest = kSpeed * Time::Delta();
    // Who runs to a side takes along what is seen of it.
    const float edge = EdgeFor(figure);
    const Vec2 seen = figure.SeenFeet(), from{std::clamp(seen.x, -edge, edge), seen.y};
    const bool isOnWayIn = !stand.heedsWalls || stand.fighter->PreparingBattle;  // which may lead through walls
    figure.StepTo(isOnWayIn ? Towards(from, to, furthest) : NextStep(stand, OnTheFloor(from, room), to, furthest, room),
                  kOutOfWalls * Time::Delta());
}

/// From 0 to 1.
float CrowdOf(std::size_t fighters, const std::vector<GridSquare>& floor) {
    const auto free = static_cast<float>(std::ranges::count_if(floor, &GridSquare::IsWalkable));
    const float onWholeFloor = static_cast<float>(fighters * floor.size()) / free;
    return std::clamp((onWholeFloor - kFew) / (kMany - kFew), 0.0f, 1.0f);
}

}  // namespace

void Footwork::OnFrame() {
    Room& room = *Get<Room>();
    // The floor forgets the dead at once.
    std::erase_if(fighters, [](const Ref<CharacterCore>& fighter) { return !fighter || fighter->IsAlive(); });
    for (const CharacterGroup group : {CharacterGroup::DRUVAN, CharacterGroup::ENEMY})
        for (CharacterCore* fighter : room.Characters(group))
            if (fighter->IsAlive()) fighters.emplace_back(fighter);
    const std::vector<Stand> stands = StandsOf(fighters, room);
    const float crowd = CrowdOf(stands.size(), room.GridSystem.Squares());
    const bool isFight = std::ranges::any_of(stands, [](const Stand& stand) { return Fights(*stand.fighter); });
    for (const Stand& stand : stands) {
        if (!stand.fighter->IsAlive()) continue;
        CharacterFigure& figure = stand.fighter->Figure;
        figure.IsBeset = stand.attackers > 1;
        figure.Crowd = crowd;
        figure.Hush = isFight ? crowd : 0;
        if (Fights(*stand.fighter)) figure.LookAt(stand.fighter->TargetCharacterCore->Figure);
        const Vec2 seen = figure.Stance()->WorldPosition();
        // No further than it has to: whole steps would make it tremble while it walks.
        Step(stand, Mix(stand.place, seen, kAtEase / std::max(kAtEase, Distance(stand.place, seen))), room);
    }
}
