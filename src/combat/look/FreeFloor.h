#pragma once

#include <vector>

#include "platform/Geometry.h"

class Room;

/// Where feet may stand on a floor, and how they get there: beside its walls, never in them.
namespace FreeFloor {

constexpr float kSideWalls = 4.08f;  ///< from the middle of a floor

/// The floor lies below it.
float UpperEdge(const Room& room);

/// Inside, not only around it.
bool HasWalls(const Room& room);

struct Span {
    float left, right;
};
/// At that height, from wall to wall.
std::vector<Span> Across(float y, const Room& room);

/// The nearest place.
Vec2 Nearest(Vec2 place, const Room& room);
/// It is one, or at a corner that walkers cut.
bool Holds(Vec2 place, const Room& room);
/// It is one, or lies over a pit.
bool LetsShotsPass(Vec2 place, const Room& room);
/// On the straight way, so far at most.
Vec2 Towards(Vec2 from, Vec2 to, float furthest);
/// A wall lies on it.
bool IsCutOff(Vec2 from, Vec2 to, const Room& room);
/// Where the next step leads: toward the place, past corners, or to the next square on the way around walls.
Vec2 AroundWalls(Vec2 from, Vec2 to, Room& room);

}  // namespace FreeFloor
