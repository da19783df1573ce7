#include "combat/look/Front.h"

#include <algorithm>
#include <cmath>
#include <numeric>
#include <utility>

#include "combat/CharacterCore.h"
#include "combat/figure/CharacterFigure.h"
#include "combat/look/FreeFloor.h"
#include "combat/look/Stand.h"
#include "rooms/Room.h"

namespace {

// World units; heights from a floor's upper edge.
constexpr float kFront = -3.1f;
constexpr float kHighest = -1.5f, kLowest = -8.4f;  // of a row
constexpr float kRowBack = 3;                       // so far aside somebody goes rather than into the next row
constexpr float kTallest = 1.5f;                    // so that all rows lie on the floor
constexpr float kPushed = 0.15f;                    // so far at most over the front
// Of the height or width of fighters.
constexpr float kBetweenSides = 1.5f, kBetweenRows = 1.4f, kElbowRoom = 1.1f;
constexpr float kBeside = 0.65f;  // a victim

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
    return SizeOf(stand).x * kElbowRoom;
}

bool IsInRow(const Stand& stand) {
    const CharacterCore& fighter = *stand.fighter;
    return stand.isFree && !fighter.PreparingBattle && fighter.AI.AttackOnDruvan() <= 0;
}

bool FightsByHand(const Stand& stand) {
    return stand.fighter->Figure.StrikesByHand() && (stand.opponent || stand.attackers > 0);
}

/// Heroes come to their victims.
float Wanted(const Stand& stand) {
    if (!stand.opponent) return stand.rest.x;
    if (stand.fighter->IsMonster()) return std::midpoint(stand.rest.x, stand.opponent->fighter->Figure.SeenFeet().x);
    const float victim = stand.opponent->place.x;
    return victim + std::copysign(SizeOf(stand).x * kBeside, stand.fighter->Figure.SeenFeet().x - victim);
}

/// Each as near as can be to where it would like to stand, not on others and never past them.
void Spread(Row& row) {
    std::ranges::sort(row.stands, {}, [](const Stand* stand) { return stand->fighter->Figure.SeenFeet().x; });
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

/// From the front backward.
std::vector<Row> RowsFrom(float front, float backward, const Room& room) {
    const float top = FreeFloor::UpperEdge(room);
    std::vector<Row> rows;
    int behind = 0;
    for (float y = front; y < top + kHighest && y > top + kLowest; y += backward, ++behind)
        for (const FreeFloor::Span& free : FreeFloor::Across(y, room)) rows.push_back({y, free, behind});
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

/// Nobody is driven from where he fights by hand: two would take each other's place in turn.
bool Keeps(const Stand& stand, const Row& row) {
    const CharacterFigure& figure = stand.fighter->Figure;
    const float x = figure.SeenFeet().x;
    return FightsByHand(stand) && figure.Crowd.row == row.behind && x > row.free.left - kPushed &&
           x < row.free.right + kPushed;
}

void LineUpSide(std::vector<Stand*> side, float front, float backward, const Room& room) {
    // Who fights by hand chooses first.
    std::ranges::sort(side, {}, [](const Stand* stand) { return std::pair(!FightsByHand(*stand), stand); });
    std::vector<Row> rows = RowsFrom(front, backward, room);
    for (Row& row : rows)
        for (const Stand* stand : side)
            if (Keeps(*stand, row)) row.taken += WidthOf(*stand);
    for (Stand* stand : side) {
        for (Row& row : rows)
            if (Keeps(*stand, row)) row.taken -= WidthOf(*stand);
        const bool shoots = !stand->fighter->Figure.StrikesByHand();
        const float x = Wanted(*stand);
        const bool isOnItsWay = stand->fighter->Figure.Crowd.row < 0;
        const auto cost = [&](const Row& row) {
            const Vec2 place{std::clamp(x, row.free.left, row.free.right), row.y};
            const bool isFull = row.taken > row.Width();
            const bool isBarred = isOnItsWay && FreeFloor::IsCutOff(stand->rest, place, room);
            return std::pair(isFull || isBarred || (shoots && row.behind == 0),
                             kRowBack * static_cast<float>(row.behind) + std::abs(place.x - x));
        };
        Row& row = *std::ranges::min_element(rows, {}, cost);
        if (cost(row).first) continue;
        KeepOnSide(*stand, front, backward > 0);
        row.taken += WidthOf(*stand);
        row.stands.push_back(stand);
        stand->row = row.behind;
    }
    for (Row& row : rows)
        if (!row.stands.empty()) Spread(row);
}

}  // namespace

void Front::LineUp(std::vector<Stand>& stands, const Room& room) {
    std::vector<Stand*> monsters, heroes;
    float height = 0, missing = 0;  // of the room for monsters
    bool isCrowd = false;
    for (Stand& stand : stands) {
        if (!IsInRow(stand)) continue;
        const CrowdPlace& crowd = stand.fighter->Figure.Crowd;
        isCrowd |= crowd.density > 0 || crowd.row >= 0;  // it stays in rows to the end
        height += SizeOf(stand).y;
        if (stand.fighter->IsMonster()) missing += WidthOf(stand);
        (stand.fighter->IsMonster() ? monsters : heroes).push_back(&stand);
    }
    if (!isCrowd || monsters.empty() || heroes.empty()) return;
    height = std::min(height / static_cast<float>(monsters.size() + heroes.size()), kTallest);
    const float backward = height * kBetweenRows;
    float front = FreeFloor::UpperEdge(room) + kFront;
    // One more may squeeze in. By their height the front would go to and fro: who is sent back is drawn smaller.
    for (const Row& row : RowsFrom(front, backward, room)) missing -= row.Width() + kTallest;
    if (missing > 0) front -= backward;  // between inner walls it lies further down
    LineUpSide(monsters, front, backward, room);
    LineUpSide(heroes, front - height * kBetweenSides, -backward, room);
}
