#pragma once

#include <array>
#include <cstddef>

#include "platform/Geometry.h"

class OverlapShape;

/// A few points, without memory of their own to fetch.
template <std::size_t most>
class Points {
public:
    void Add(Vec2 point) { points[count++] = point; }
    void DropLast() { --count; }
    void Shrink(std::size_t newCount) { count = newCount; }
    std::size_t size() const { return count; }
    Vec2& operator[](std::size_t i) { return points[i]; }
    Vec2 operator[](std::size_t i) const { return points[i]; }
    auto begin() { return points.begin(); }
    auto end() { return points.begin() + static_cast<std::ptrdiff_t>(count); }
    auto begin() const { return points.begin(); }
    auto end() const { return points.begin() + static_cast<std::ptrdiff_t>(count); }

private:
    std::array<Vec2, most> points;
    std::size_t count = 0;
};

/// A convex shape in the world: all points within a distance of a few corners' hull. So a circle is one corner, a
/// capsule two and a box four.
struct Outline {
    Points<4> corners;
    float radius = 0;

    static Outline Of(const OverlapShape& shape);
    static Outline Of(Rect box);

    Rect Bounds() const;
};

/// Whether two outlines touch. With a way, whether they do anywhere while the first one moves that way to its place.
bool Touch(const Outline& a, const Outline& b, Vec2 way = {});
