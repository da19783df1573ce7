/*
 * Answers where feet may stand from a few rectangles for each room; the grid is asked only for the
 * way around them. Nearest moves a place onto free floor, Holds measures how far it had to move
 * it, and IsCutOff tries points of a straight line with Holds. Places come in and go out in world
 * units, but walls are measured from the floor's upper edge, so that edge is subtracted first and
 * added again at the end.
 */
#include "combat/look/FreeFloor.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <limits>
#include <span>

#include "grid/PathSearch.h"
#include "protocol/Floors.h"
#include "rooms/Room.h"

namespace {

// World units, from the middle of a floor's upper edge.
constexpr float kUpper = 0.35f, kLower = -8.35f;
constexpr float kBesideWalls = 0.45f;  // only who cuts a corner comes nearer
constexpr float kBehindWalls = 0.1f, kBeforeWalls = 0.4f;
constexpr float kGlance = 0.3f;  // so often they look for walls on their way

/// What stands inside of the rooms, as it is drawn: smaller than the squares that it takes.
constexpr std::array kCorridorWalls = {Rect{{-4.3f, -3.9f}, {2.55f, 2.95f}}, Rect{{1.75f, -3.9f}, {2.55f, 2.95f}}};
constexpr std::array kRacks = {Rect{{-4.3f, -3.9f}, {5.05f, 3.5f}}, Rect{{-4.3f, -5.4f}, {1.6f, 5}}};
constexpr std::array kPond = {Rect{{-1.6f, -3.9f}, {3.2f, 3.2f}}};
constexpr std::array kPit = {Rect{{-1.5f, -3.9f}, {3, 2.5f}}};

// The spans point into the constant arrays above, so they stay valid, and their address tells
// which room's list it is.
std::span<const Rect> WallsOf(const Room& room) {
    switch (room.SerialNo) {
        case 1:
            return kCorridorWalls;
        case 2:
            return kRacks;
        case 3:
            return kPond;
        case 4:
            return kPit;
        default:
            return {};
    }
}

/// With the room that feet need around it.
Rect Around(const Rect& wall) {
    // The pond reaches from -1.6 to 1.6 across and from -3.9 to -0.7 in height; with its margins
    // that becomes -2.05 to 2.05 and -4.3 to -0.6.
    return {wall.corner - Vec2{kBesideWalls, kBeforeWalls},
            wall.size + Vec2{2 * kBesideWalls, kBeforeWalls + kBehindWalls}};
}

// The edge of a widened wall counts as free: Nearest puts places exactly there.
bool IsFree(Vec2 place, std::span<const Rect> walls) {
    return std::abs(place.x) <= FreeFloor::kSideWalls && place.y >= kLower && place.y <= kUpper &&
           std::ranges::none_of(walls, [&](const Rect& wall) {
               const Vec2 low = Around(wall).corner, high = Around(wall).End();
               return place.x > low.x && place.x < high.x && place.y > low.y && place.y < high.y;
           });
}

}  // namespace

float FreeFloor::UpperEdge(const Room& room) {
    return -Floors::kHeight * static_cast<float>(room.Index);
}

bool FreeFloor::HasWalls(const Room& room) {
    return !WallsOf(room).empty();
}

std::vector<FreeFloor::Span> FreeFloor::Across(float y, const Room& room) {
    constexpr float kEnd = kSideWalls - kBesideWalls;
    std::vector<Span> spans;
    float left = -kEnd;
    for (const Rect& wall : WallsOf(room)) {  // from left to right
        const Vec2 low = Around(wall).corner, high = Around(wall).End(), here{0, y - UpperEdge(room)};
        if (here.y <= low.y || here.y >= high.y) continue;
        if (low.x > left) spans.push_back({left, low.x});
        // Racks overlap: at a height of -2 the first ends at 1.2 and the second at -2.25, and the
        // gap must not begin further left again.
        left = std::max(left, high.x);
    }
    if (left < kEnd) spans.push_back({left, kEnd});
    return spans;
}

Vec2 FreeFloor::Nearest(Vec2 place, const Room& room) {
    const Vec2 edge{0, UpperEdge(room)}, wanted = place - edge;
    const Vec2 inside{std::clamp(wanted.x, -kSideWalls, kSideWalls), std::clamp(wanted.y, kLower, kUpper)};
    const std::span<const Rect> walls = WallsOf(room);
    // Otherwise the nearest free place keeps its own column or row, or lies on the edges of walls,
    // so trying all these crossings is enough.
    if (IsFree(inside, walls)) return inside + edge;  // nearly always
    // At an edge, or in the corner of two.
    std::vector<float> columns{inside.x}, rows{inside.y};
    for (const Rect& wall : walls) {
        const Vec2 low = Around(wall).corner, high = Around(wall).End();
        columns.insert(columns.end(), {low.x, high.x});
        rows.insert(rows.end(), {low.y, high.y});
    }
    Vec2 nearest = inside;
    float least = std::numeric_limits<float>::max();
    for (const float x : columns)
        for (const float y : rows) {
            const float distance = SquaredDistance({x, y}, inside);
            if (distance >= least || !IsFree({x, y}, walls)) continue;
            nearest = {x, y};
            least = distance;
        }
    return nearest + edge;
}

bool FreeFloor::Holds(Vec2 place, const Room& room) {
    return Distance(Nearest(place, room), place) <= kBesideWalls;
}

bool FreeFloor::LetsShotsPass(Vec2 place, const Room& room) {
    return WallsOf(room).data() == kPit.data() || Holds(place, room);
}

Vec2 FreeFloor::Towards(Vec2 from, Vec2 to, float furthest) {
    const float length = Distance(from, to);
    return length > furthest ? Mix(from, to, furthest / length) : to;
}

bool FreeFloor::IsCutOff(Vec2 from, Vec2 to, const Room& room) {
    const float length = Distance(from, to);
    // Neither end is tried: a way of 1 is tested at 0.3, 0.6 and 0.9, one of 0.3 or less not at
    // all.
    for (float way = kGlance; way < length; way += kGlance)
        if (!Holds(Mix(from, to, way / length), room)) return true;
    return false;
}

Vec2 FreeFloor::AroundWalls(Vec2 from, Vec2 to, Room& room) {
    if (!IsCutOff(from, to, room))  // but a corner may lie straight before it
        return Nearest(Towards(from, to, 2 * kBesideWalls), room);
    const auto nearest = [&](Vec2 place) -> GridSquare& {
        return *std::ranges::min_element(room.GridSystem.Squares(), {}, [&](const GridSquare& square) {
            // False sorts before true, so a square that can't be walked on is taken only if there
            // is no other. The grid needs at least one square.
            return std::pair(!square.IsWalkable(), SquaredDistance(square.Position, place));
        });
    };
    return GetPath(room.GridSystem, nearest(from), nearest(to)).front()->Position;
}
