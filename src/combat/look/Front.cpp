#include "combat/look/Front.h"

#include <algorithm>
#include <limits>
#include <numeric>
#include <tuple>

#include "combat/CharacterCore.h"
#include "combat/figure/CharacterFigure.h"
#include "combat/look/FreeFloor.h"
#include "combat/look/Stand.h"
#include "platform/object/SceneObject.h"
#include "rooms/Room.h"
#include "rooms/traps/Trap.h"

namespace {

// World units; heights from a floor's upper edge.
constexpr float kFront = -3.6f, kBelowWalls = -4.35f;  // which leave the lower half to a crowd
constexpr float kHighest = -1.25f, kLowest = -8.3f;    // of a row
constexpr std::size_t kCrowd = 6;                      // so many stand in rows where there is little room
constexpr float kAtTheGate = -2;
constexpr float kNearTrap = 2.5f;
constexpr float kHolds = 0.4f;    // its place in its row
constexpr float kTallest = 1.5f;  // so that all rows lie on the floor
constexpr float kPushed = 0.15f;  // so far at most over the front
// Of the height or width of fighters.
constexpr float kBetweenSides = 1.85f, kBetweenRows = 1.7f;

struct Row {
    float y;
    FreeFloor::Span free;
    int behind;  ///< the front
    float taken = 0;
    std::vector<Stand*> stands;

    float Width() const { return free.right - free.left; }
};

Vec2 SizeOf(const Stand& stand) {
    return stand.fighter->Figure.SeenBody().size;
}

float WidthOf(const Stand& stand) {
    return stand.size.x * Stand::kSqueezed;
}

/// Two alone far behind the front, or whom walls part from it, unless the other one stands in a row: a crowd leaves
/// them there.
bool FightsElsewhere(const Stand& stand, float front, const Room& room) {
    const Stand* other = stand.opponent;
    if (!other) return false;
    const auto isCutOff = [&](const Stand& one) { return FreeFloor::IsCutOff(one.rest, {one.rest.x, front}, room); };
    const bool isDuel = other->opponent == &stand && stand.attackers + other->attackers == 2 &&
                        std::min(stand.rest.y, other->rest.y) > FreeFloor::UpperEdge(room) + kAtTheGate;
    return isDuel || (other->fighter->Figure.Crowd.row < 0 && isCutOff(stand) && isCutOff(*other));
}

/// Until he has met a foe, a hero is seen to walk into traps.
bool IsNearTrap(const Stand& stand, const Room& room) {
    return !stand.fighter->IsMonster() && !stand.opponent && stand.attackers == 0 &&
           std::ranges::any_of(room.Traps, [&](const Ref<Trap>& trap) {
               return trap && Distance(trap->Object().WorldPosition(), stand.rest) < kNearTrap;
           });
}

bool TakesPart(const Stand& stand, const Room& room) {
    const CharacterCore& fighter = *stand.fighter;
    return stand.isFree && !fighter.PreparingBattle && fighter.AI.AttackOnDruvan() <= 0 && !IsNearTrap(stand, room);
}

/// Or against somebody who does.
bool FightsByHand(const Stand& stand) {
    return stand.attackers > 0 || (stand.opponent && stand.fighter->Figure.StrikesByHand());
}

/// In its row: who strikes in front, and who is of stone or ice.
bool Stays(const Stand& stand) {
    const CharacterCore& fighter = *stand.fighter;
    const int row = fighter.Figure.Crowd.row;
    return row >= 0 && (fighter.Figure.IsStatue() || (row == 0 && fighter.Body.IsStriking()));
}

/// To a place in front: two who fight each other need it most, and who fights there keeps it.
int Claim(const Stand& stand) {
    if (!FightsByHand(stand)) return 0;
    const bool isMutual = stand.opponent && stand.opponent->opponent == &stand;
    const bool isInFront = stand.fighter->Figure.Crowd.row == 0;
    return 1 + isMutual + 2 * isInFront;
}

/// In the middle of all whom it fights, or where the rules know it.
float AmongFoes(const Stand& stand) {
    const int foes = stand.attackers + (stand.opponent ? 1 : 0);
    return foes > 0 ? stand.sumOfFoes / static_cast<float>(foes) : stand.rest.x;
}

/// It goes no further than it has to.
float Wanted(const Stand& stand) {
    const float there = AmongFoes(stand), reach = SizeOf(stand).x / 2;
    return std::clamp(stand.fighter->Figure.SeenFeet().x, there - reach, there + reach);
}

/// Each as near as can be to where it would like to stand, but not on others.
void Spread(Row& row) {
    std::ranges::sort(row.stands, {}, [](const Stand* stand) {
        // Heroes rather change places than monsters, or two pairs who stand crosswise would wait for each other.
        const float stays = stand->fighter->IsMonster() ? 1 + kHolds : 1 - kHolds;
        return AmongFoes(*stand) + stays * stand->fighter->Figure.SeenFeet().x;
    });
    std::vector<float> after{0};  // the first one
    for (std::size_t i = 1; i < row.stands.size(); ++i)
        after.push_back(after.back() + std::midpoint(WidthOf(*row.stands[i - 1]), WidthOf(*row.stands[i])));
    const float squeezed = row.Width() / std::max(after.back(), row.Width());
    for (float& distance : after) distance *= squeezed;
    // Those who would like to stand on each other share what they miss.
    struct Group {
        float sum;
        int count;
        float First() const { return sum / static_cast<float>(count); }
    };
    std::vector<Group> groups;
    for (std::size_t i = 0; i < row.stands.size(); ++i) {
        Group group{Wanted(*row.stands[i]) - after[i], 1};
        for (; !groups.empty() && groups.back().First() > group.First(); groups.pop_back())
            group = {group.sum + groups.back().sum, group.count + groups.back().count};
        groups.push_back(group);
    }
    const float furthest = std::max(row.free.right - after.back(), row.free.left);
    std::size_t i = 0;
    for (const Group& group : groups) {
        const float first = std::clamp(group.First(), row.free.left, furthest);
        for (int left = group.count; left > 0; --left, ++i) row.stands[i]->place = {first + after[i], row.y};
    }
}

/// From the front backward. The last one may be pushed together.
std::vector<Row> RowsFrom(float front, float backward, const Room& room) {
    const float top = FreeFloor::UpperEdge(room), lowest = top + kLowest;
    std::vector<Row> rows;
    int behind = 0;
    for (float y = front; y < top + kHighest && y > lowest + backward / 2; y += backward, ++behind)
        for (const FreeFloor::Span& free : FreeFloor::Across(std::max(y, lowest), room))
            rows.push_back({std::max(y, lowest), free, behind});
    return rows;
}

/// Nobody is pushed among his foes.
void KeepOnSide(Stand& stand, float front, bool isAbove) {
    if (isAbove) {
        stand.lowest.y = std::max(stand.lowest.y, front - kPushed);
        stand.highest.y = std::max(stand.highest.y, stand.lowest.y);
    } else {
        stand.highest.y = std::min(stand.highest.y, front + kPushed);
        stand.lowest.y = std::min(stand.lowest.y, stand.highest.y);
    }
}

/// A wall parts it from there.
bool IsBarred(const Stand& stand, Vec2 place, const Room& room) {
    return stand.fighter->Figure.Crowd.row < 0 && FreeFloor::IsCutOff(stand.rest, place, room);
}

/// The nearest row with room: to the front for who fights, for others to where they are, in front only if need be.
Row* Choose(const Stand& stand, std::vector<Row>& rows, const Room& room) {
    const CharacterFigure& figure = stand.fighter->Figure;
    const bool stays = Stays(stand), fights = FightsByHand(stand);
    const Vec2 wanted{Wanted(stand), fights ? rows.front().y : figure.SeenFeet().y};
    Row* best = nullptr;
    std::tuple least{true, true, true, true, std::numeric_limits<float>::infinity()};
    for (Row& row : rows) {
        const Vec2 place{std::clamp(wanted.x, row.free.left, row.free.right), row.y};
        if (IsBarred(stand, place, room)) continue;
        const bool leaves = stays && row.behind != figure.Crowd.row;
        const bool keeps = fights && row.behind == figure.Crowd.row;  // it is drawn larger in front
        const bool isFull = !keeps && row.taken * (fights ? Stand::kSqueezed : 1) > row.Width();
        const bool isForOthers = row.behind == 0 && !fights && figure.Crowd.row != 0;
        // Nobody runs around a wall to stand behind others there.
        const bool isBeyond = row.behind > 0 && FreeFloor::IsCutOff(figure.SeenFeet(), place, room);
        const std::tuple cost{leaves, isFull, isForOthers, isBeyond, Distance(place, wanted)};
        if (cost >= least) continue;
        least = cost;
        best = &row;
    }
    return best;
}

void LineUpSide(std::vector<Stand*> side, float front, float backward, const Room& room) {
    std::ranges::sort(side, {}, [](const Stand* stand) { return std::tuple(!Stays(*stand), -Claim(*stand), stand); });
    std::vector<Row> rows = RowsFrom(front, backward, room);
    for (Stand* stand : side) {
        Row* row = Choose(*stand, rows, room);
        if (!row) continue;
        KeepOnSide(*stand, front, backward > 0);
        row->taken += WidthOf(*stand);
        row->stands.push_back(stand);
        stand->row = row->behind;
        stand->isSent = true;
    }
    for (Row& row : rows)
        if (!row.stands.empty()) Spread(row);
}

/// Held, or on its way elsewhere: it is fought where it is.
bool IsBoundBehind(float front, const Stand& stand) {
    const bool isBound = !stand.isFree || stand.fighter->CharacterStatusHandler.IsHeld();
    return isBound && stand.fighter->Figure.SeenFeet().y > front + 2 * kPushed;  // who has come forward may stop short
}

/// Few fight in pairs, not in rows, the fewer the nearer to the middle: where walls leave little room, before them.
void PairUp(Stand& stand, float front, std::size_t fighters, const Room& room) {
    if (IsBoundBehind(front, stand) || (stand.opponent && IsBoundBehind(front, *stand.opponent))) return;
    const float edge = std::min(static_cast<float>(fighters) * stand.size.x / 2, stand.edge);
    stand.lowest.x = -edge;
    stand.highest.x = edge;
    if (!FreeFloor::HasWalls(room)) {
        stand.highest.y = std::min(stand.highest.y, FreeFloor::UpperEdge(room) + kAtTheGate);  // or it'd hide the ruler
        return;
    }
    stand.isSent = true;
    stand.lowest.y = std::min(stand.lowest.y, front - stand.size.y);
    stand.highest.y = std::min(stand.highest.y, front);
    stand.place = stand.fighter->Figure.SeenFeet();
}

/// A hero.
bool ShootsFromBelow(const Stand& stand, float front) {
    const CharacterCore& fighter = *stand.fighter;
    return stand.fights && !fighter.IsMonster() && !fighter.Figure.StrikesByHand() && stand.rest.y < front;
}

}  // namespace

void Front::LineUp(std::vector<Stand>& stands, const Room& room) {
    const std::size_t fighters =  // with those who have no place, since they charge
        room.Characters(CharacterGroup::DRUVAN).size() + room.Characters(CharacterGroup::ENEMY).size();
    const float front = FreeFloor::UpperEdge(room) + (FreeFloor::HasWalls(room) ? kBelowWalls : kFront);
    std::vector<Stand*> monsters, heroes;
    float height = 0;
    for (Stand& stand : stands) {
        if (!TakesPart(stand, room)) continue;
        if (fighters < kCrowd || stand.fighter->Figure.Crowd.density < CrowdPlace::kCrowded) {
            if (FightsByHand(stand))
                PairUp(stand, front, fighters, room);
            else if (ShootsFromBelow(stand, front))
                stand.highest.y = std::max(std::min(stand.highest.y, front - 1.5f * stand.size.y), stand.lowest.y);
            continue;
        }
        if (FightsElsewhere(stand, front, room)) continue;
        height += SizeOf(stand).y;
        (stand.fighter->IsMonster() ? monsters : heroes).push_back(&stand);
    }
    if (monsters.empty() || heroes.empty()) return;
    height = std::min(height / static_cast<float>(monsters.size() + heroes.size()), kTallest);
    LineUpSide(monsters, front, height * kBetweenRows, room);
    LineUpSide(heroes, front - height * kBetweenSides, -height * kBetweenRows, room);
}
