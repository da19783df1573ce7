#pragma once

#include <algorithm>
#include <span>
#include <vector>

#include "platform/Geometry.h"

/// Convex shapes, given by their corners in either direction.
namespace ConvexShape {

bool Contains(std::span<const Vec2> shape, Vec2 point);
/// What two shapes have in common; no corners when that is nothing.
std::vector<Vec2> Common(std::span<const Vec2> a, std::span<const Vec2> b);
std::vector<Vec2> Ellipse(Rect box, int corners = 40);
/// A rectangle with round corners.
std::vector<Vec2> Rounded(Rect box, float radius, int corners = 40);
/// Lower left, lower right, upper right, upper left.
std::vector<Vec2> Corners(Rect box);

/// Keeps the part of a shape on the side of the line from `a` to `b` where `inside` is positive. `cut` makes the new
/// corner between two neighbours at a share of the way.
template <class Corner, class Position, class Cut>
void CutOff(std::vector<Corner>& shape, std::vector<Corner>& scratch, Vec2 a, Vec2 b, float side, Position position,
            Cut cut) {
    const Vec2 along = b - a;
    const auto inside = [&](const Corner& corner) {
        const Vec2 from = position(corner) - a;
        return (along.x * from.y - along.y * from.x) * side;
    };
    scratch.clear();
    for (std::size_t i = 0; i < shape.size(); ++i) {
        const Corner& here = shape[i];
        const Corner& next = shape[(i + 1) % shape.size()];
        const float hereInside = inside(here);
        const float nextInside = inside(next);
        if (hereInside >= 0) scratch.push_back(here);
        if ((hereInside < 0) != (nextInside < 0))
            scratch.push_back(cut(here, next, hereInside / (hereInside - nextInside)));
    }
    // A corner on the line may be there twice, and not every graphics driver draws a triangle without an area.
    constexpr float kSamePlace = 0.01f;
    const auto isSame = [&](const Corner& one, const Corner& other) {
        return Distance(position(one), position(other)) < kSamePlace;
    };
    scratch.erase(std::ranges::unique(scratch, isSame).begin(), scratch.end());
    if (scratch.size() > 1 && isSame(scratch.front(), scratch.back())) scratch.pop_back();
    if (scratch.size() < 3) scratch.clear();
    std::swap(shape, scratch);
}

/// 1 when the corners run anticlockwise (y upward), -1 clockwise.
float Direction(std::span<const Vec2> shape);

}  // namespace ConvexShape
