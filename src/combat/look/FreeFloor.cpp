#include "combat/look/FreeFloor.h"

#include <algorithm>
#include <limits>

#include "grid/PathSearch.h"
#include "protocol/Floors.h"
#include "rooms/Room.h"

namespace {

// World units.
constexpr float kOverTheEdge = 0.6f;  // the corners that walkers cut lie less far outside
constexpr float kGlance = 0.3f;       // so often they look for walls on their way
constexpr float kBeforeWall = -0.1f;  // from the middle of the square below it: nobody stands on its bricks
constexpr float kBesideWall = 0.4f;
constexpr float kBeforeFrontWall = 0.1f;  // from the middle of the heroes' row, which lies at the edge

/// Its inner walls leave only a passage.
bool IsNarrow(const Room& room) {
    return room.SerialNo == 2;
}

/// The walls inside of narrow rooms are drawn smaller than the squares that they take.
float BesideWalls(const Room& room) {
    return IsNarrow(room) ? 0 : kBesideWall;
}

/// The nearest place of a square where feet may stand.
Vec2 InSquare(const GridSquare& square, Vec2 place, Room& room) {
    using FreeFloor::kHalfSquare;
    const auto reach = [&](int col, int row, float beforeWall) {
        const GridSquare* next = room.GridSystem.GetSquare(square.Col + col, square.Row + row);
        return next && !next->IsWalkable() ? beforeWall + BesideWalls(room) : kHalfSquare;
    };
    const float down = square.IsForHeroes ? kBeforeFrontWall : reach(0, 1, kHalfSquare);
    static_assert(kBeforeWall >= -kBeforeFrontWall, "between a wall and the edge there is room for feet");
    const float up = reach(0, -1, kBeforeWall);
    return {std::clamp(place.x, square.Position.x - reach(-1, 0, kHalfSquare),
                       square.Position.x + reach(1, 0, kHalfSquare)),
            std::clamp(place.y, square.Position.y - down, square.Position.y + up)};
}

const GridSquare* NearestSquare(Vec2 place, Room& room) {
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

}  // namespace

float FreeFloor::UpperEdge(const Room& room) {
    return -Floors::kHeight * static_cast<float>(room.Index);
}

Vec2 FreeFloor::Nearest(Vec2 place, Room& room) {
    const GridSquare* square = NearestSquare(place, room);
    return square ? InSquare(*square, place, room) : place;
}

bool FreeFloor::Holds(Vec2 place, Room& room) {
    return Distance(Nearest(place, room), place) <= kOverTheEdge;
}

Vec2 FreeFloor::Towards(Vec2 from, Vec2 to, float furthest) {
    const float length = Distance(from, to);
    return length > furthest ? Mix(from, to, furthest / length) : to;
}

bool FreeFloor::IsCutOff(Vec2 from, Vec2 to, Room& room) {
    const float length = Distance(from, to);
    for (float way = kGlance; way < length; way += kGlance)
        if (!Holds(Mix(from, to, way / length), room)) return true;
    return false;
}

Vec2 FreeFloor::AroundWalls(Vec2 from, Vec2 to, Room& room) {
    return GetPath(room.GridSystem, *NearestSquare(from, room), *NearestSquare(to, room)).front()->Position;
}
