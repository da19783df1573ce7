#include "rooms/RoomBoundary.h"

#include <algorithm>
#include <array>

#include "protocol/Floors.h"

namespace {

constexpr float kSide = 3.75f;
constexpr float kTop = 1.5f;
constexpr float kBottom = -8;

/// Two blocks with a corridor between them.
Vec2 OutOfCorridorWalls(Vec2 p) {
    if (p.y <= -7.5f || p.y >= 0 || (p.x >= -1 && p.x <= 1)) return p;
    if (p.y > -1.5f) return {p.x, 0};
    if (p.y < -6) return {p.x, -7.5f};
    return {std::clamp(p.x, -1.0f, 1.0f), p.y};
}

/// A wall with a step that reaches in from the left.
Vec2 OutOfSteppedWall(Vec2 p) {
    if (p.x > 1.8f || p.y > 0) return p;
    if (p.y < -4) return {std::max(p.x, -2.5f), p.y};
    if (p.x > 0.5f) return {1.8f, p.y};
    if (p.y >= -2.5f) return {p.x, 0};
    return {p.x, p.x > -2.5f ? -4.0f : 0.0f};
}

/// To the nearest edge of a block in the middle; the left edge wins ties, then right, top and bottom.
Vec2 OutOfBlock(Vec2 p, float bottom) {
    constexpr float side = 2.8f, top = -0.2f;
    if (p.x <= -side || p.x >= side || p.y <= bottom || p.y >= top) return p;
    const std::array distances = {p.x + side, side - p.x, top - p.y, p.y - bottom};
    const std::array<Vec2, 4> edges = {{{-side, p.y}, {side, p.y}, {p.x, top}, {p.x, bottom}}};
    return edges[static_cast<std::size_t>(std::ranges::min_element(distances) - distances.begin())];
}

bool IsInOpening(Vec2 p) {
    return p.x > -1.5f && p.x < 1.5f && p.y > -3.5f && p.y < -1.5f;
}

Vec2 OutOfWalls(Vec2 p, int roomType) {
    switch (roomType) {
        case 1:
            return OutOfCorridorWalls(p);
        case 2:
            return OutOfSteppedWall(p);
        case 3:
            return IsInOpening(p) ? p : OutOfBlock(p, -5);
        case 4:
            return OutOfBlock(p, -7.3f);
        default:
            return p;
    }
}

/// Runs a rule in the floor's own coordinates, whose y is 0 at the top edge and negative below.
template <class Rule>
Vec2 WithinFloor(Vec2 position, int floor, Rule rule) {
    const float offset = Floors::kHeight * static_cast<float>(floor);
    Vec2 p{std::clamp(position.x, -kSide, kSide), std::min(position.y, 0.0f) + offset};
    p = rule(p);
    return {p.x, std::clamp(p.y, kBottom, kTop) - offset};
}

}  // namespace

Vec2 RoomPathingHelper::CheckRoomBoundary(Vec2 position, int floor) {
    return WithinFloor(position, floor, [](Vec2 p) { return p; });
}

int RoomPathingHelper::GetRoomMonsterQuantity(int roomType) {
    return roomType >= 1 && roomType <= Floors::kRoomTypes
               ? Floors::kStandBasesOfRoom[static_cast<std::size_t>(roomType) - 1]
               : 0;
}

Vec2 RoomBoundaryHelper::CheckStandingPlace(Vec2 position, int floor, int roomType) {
    if (roomType != 3) return CheckRoomBoundary(position, floor, roomType);
    return WithinFloor(position, floor, [](Vec2 p) { return OutOfBlock(p, -5); });
}

Vec2 RoomBoundaryHelper::CheckRoomBoundary(Vec2 position, int floor, int roomType) {
    return WithinFloor(position, floor, [&](Vec2 p) { return OutOfWalls(p, roomType); });
}
