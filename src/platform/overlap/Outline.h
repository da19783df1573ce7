#pragma once

#include <vector>

#include "platform/Geometry.h"

class OverlapShape;

/// A convex shape in the world: all points within a distance of a few corners' hull. So a circle is one corner, a
/// capsule two and a box four.
struct Outline {
    std::vector<Vec2> corners;
    float radius = 0;

    static Outline Of(const OverlapShape& shape);
    static Outline Of(Rect box);

    Rect Bounds() const;
};

/// Whether two outlines touch. With a way, whether they do anywhere while the first one moves that way to its place.
bool Touch(const Outline& a, const Outline& b, Vec2 way = {});
