/*
 * Builds convex outlines and tests or intersects them by the sign of cross products. Direction
 * supplies the factor that makes "inside" positive whichever way the corners run.
 */
#include "platform/draw/ConvexShape.h"

#include <algorithm>
#include <cmath>
#include <numbers>

float ConvexShape::Direction(std::span<const Vec2> shape) {
    float area = 0;
    for (std::size_t i = 0; i < shape.size(); ++i) {
        const Vec2 a = shape[i];
        const Vec2 b = shape[(i + 1) % shape.size()];
        // Adds up to twice the signed area, of which only the sign is used.
        area += a.x * b.y - a.y * b.x;
    }
    return area < 0 ? -1.0f : 1.0f;
}

bool ConvexShape::Contains(std::span<const Vec2> shape, Vec2 point) {
    const float side = Direction(shape);
    for (std::size_t i = 0; i < shape.size(); ++i) {
        const Vec2 along = shape[(i + 1) % shape.size()] - shape[i];
        const Vec2 from = point - shape[i];
        // Only a negative value is outside, so points on an edge count as inside.
        if ((along.x * from.y - along.y * from.x) * side < 0) return false;
    }
    return shape.size() > 2;
}

std::vector<Vec2> ConvexShape::Common(std::span<const Vec2> a, std::span<const Vec2> b) {
    std::vector<Vec2> common(a.begin(), a.end());
    std::vector<Vec2> scratch;
    const float side = Direction(b);
    // Each edge of b cuts away what lies beyond it. CutOff swaps the two vectors, so the result is
    // back in common each time, and once empty it stays empty.
    for (std::size_t i = 0; i < b.size(); ++i)
        CutOff(common, scratch, b[i], b[(i + 1) % b.size()], side, std::identity{},
               [](Vec2 from, Vec2 to, float share) { return Mix(from, to, share); });
    return common;
}

std::vector<Vec2> ConvexShape::Ellipse(Rect box, int corners) {
    std::vector<Vec2> shape;
    for (int i = 0; i < corners; ++i) {
        const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(i) / static_cast<float>(corners);
        shape.push_back(box.Centre() + Vec2{std::cos(angle), std::sin(angle)} * box.size * 0.5f);
    }
    return shape;
}

std::vector<Vec2> ConvexShape::Rounded(Rect box, float radius, int corners) {
    // A larger radius would make reach negative. A box of 10 x 4 with radius 3 gets 2, and its
    // short sides become half circles.
    radius = std::min({radius, box.size.x / 2, box.size.y / 2});
    const Vec2 reach = box.size * 0.5f - Vec2{radius, radius};  // from the centre to those of the corners
    std::vector<Vec2> shape;
    for (int i = 0; i < corners; ++i) {
        const float angle =
            2 * std::numbers::pi_v<float> * (static_cast<float>(i) + 0.5f) / static_cast<float>(corners);
        const Vec2 way{std::cos(angle), std::sin(angle)};
        shape.push_back(box.Centre() + Vec2{std::copysign(reach.x, way.x), std::copysign(reach.y, way.y)} +
                        way * radius);
    }
    return shape;
}

std::vector<Vec2> ConvexShape::Corners(Rect box) {
    const Vec2 end = box.End();
    return {box.corner, {end.x, box.corner.y}, end, {box.corner.x, end.y}};
}
