/*
 * Reduces shapes and boxes to a few corners with a radius and decides whether two such outlines
 * touch. Touch gathers the differences between the corners of both, Hull wraps them, and
 * DistanceFromOrigin tells how far the origin lies from that hull. The outlines touch when this
 * distance is no more than both radii together, so round shapes need no cases of their own.
 */
#include "platform/overlap/Outline.h"

#include <algorithm>

#include "platform/object/SceneObject.h"
#include "platform/overlap/OverlapShape.h"

namespace {

float Cross(Vec2 a, Vec2 b) {
    return a.x * b.y - a.y * b.x;
}
float Dot(Vec2 a, Vec2 b) {
    return a.x * b.x + a.y * b.y;
}

// An outline with more than four corners would need a larger number here, as Points has a fixed
// capacity.
constexpr std::size_t kMostDifferences = 4 * 4 * 2;  // of the corners of two outlines, before and after a way
using Differences = Points<kMostDifferences>;

/// The corners of the smallest convex shape around the points, counterclockwise.
Points<kMostDifferences + 1> Hull(Differences& points) {
    // Sorting by x and then y puts equal points side by side for `unique`, and gives the order in
    // which both chains below are built.
    std::ranges::sort(points, [](Vec2 a, Vec2 b) { return a.x < b.x || (a.x == b.x && a.y < b.y); });
    points.Shrink(static_cast<std::size_t>(std::ranges::unique(points).begin() - points.begin()));
    Points<kMostDifferences + 1> hull;
    // Drops corners that would make the chain turn right or run straight on: after (0,0) and
    // (1,0), adding (2,0) gives a cross product of 0, and (1,0) goes. Nothing is dropped below
    // `least` points.
    const auto add = [&](Vec2 point, std::size_t least) {
        while (hull.size() >= least &&
               Cross(hull[hull.size() - 1] - hull[hull.size() - 2], point - hull[hull.size() - 1]) <= 0)
            hull.DropLast();
        hull.Add(point);
    };
    for (const Vec2 point : points) add(point, 2);
    // A single point has to leave here: the last DropLast would empty the hull, and
    // DistanceFromOrigin reads its first corner.
    if (points.size() < 3) return hull;
    // Keeps the way back from dropping the rightmost point, where the lower chain ended.
    const std::size_t upper = hull.size() + 1;
    for (std::size_t i = points.size() - 1; i-- > 0;) add(points[i], upper);
    // The upper chain ends on the first point again, which is why the hull has room for one more.
    hull.DropLast();
    return hull;
}

float DistanceToLine(Vec2 point, Vec2 from, Vec2 to) {
    const Vec2 line = to - from;
    const float square = Dot(line, line);
    // Clamped to the piece between the ends: from (0,0) to (4,0), the point (5,1) gives 20 / 16 =
    // 1.25, so it is measured from (4,0). A line without length counts as its one point.
    const float share = square > 0 ? std::clamp(Dot(point - from, line) / square, 0.0f, 1.0f) : 0;
    return Distance(point, from + line * share);
}

/// How far the origin is from a hull; 0 inside.
template <std::size_t most>
float DistanceFromOrigin(const Points<most>& hull) {
    // One or two corners enclose nothing; only the distance to them counts.
    bool inside = hull.size() > 2;
    float nearest = hull[0].Length();
    for (std::size_t i = 0; i < hull.size(); ++i) {
        const Vec2 from = hull[i], to = hull[(i + 1) % hull.size()];
        nearest = std::min(nearest, DistanceToLine({}, from, to));
        // The corners run counterclockwise, so the inside is to the left of each edge.
        if (Cross(to - from, -from) < 0) inside = false;
    }
    return inside ? 0 : nearest;
}

}  // namespace

Outline Outline::Of(const OverlapShape& shape) {
    const Transform& world = shape.Object().World();
    const Vec2 half = shape.size * 0.5f;
    // A radius is one number and can't stretch along one axis, so the smaller scale counts: a
    // circle of size 1 by 1 on an object scaled 2 by 3 gets the radius 0.5 * 2 = 1.
    const float scale = std::min(world.right.Length(), world.up.Length());
    const float round = std::min(half.x, half.y);
    Outline outline;
    switch (shape.kind) {
        case OverlapShape::Kind::Box:
            for (const Vec2 corner : {Vec2{-1, -1}, Vec2{1, -1}, Vec2{1, 1}, Vec2{-1, 1}})
                outline.corners.Add(world * (shape.offset + corner * half));
            break;
        case OverlapShape::Kind::Circle:
            outline.corners.Add(world * shape.offset);
            outline.radius = round * scale;
            break;
        case OverlapShape::Kind::Capsule: {
            // Only the longer side leaves something: size 1 by 3 gives half (0.5, 1.5), round 0.5
            // and end (0, 1).
            const Vec2 end = half - Vec2{round, round};
            outline.corners.Add(world * (shape.offset - end));
            outline.corners.Add(world * (shape.offset + end));
            outline.radius = round * scale;
            break;
        }
    }
    return outline;
}

// A box without size gives four equal corners, which Hull reduces to one; so a point can be tested
// like a box.
Outline Outline::Of(Rect box) {
    const Vec2 end = box.End();
    Outline outline;
    for (const Vec2 corner : {box.corner, Vec2{end.x, box.corner.y}, end, Vec2{box.corner.x, end.y}})
        outline.corners.Add(corner);
    return outline;
}

Rect Outline::Bounds() const {
    Vec2 low = corners[0], high = low;
    for (const Vec2 corner : corners) {
        low = {std::min(low.x, corner.x), std::min(low.y, corner.y)};
        high = {std::max(high.x, corner.x), std::max(high.y, corner.y)};
    }
    const Vec2 round{radius, radius};
    return {low - round, high - low + round * 2};
}

bool Touch(const Outline& a, const Outline& b, Vec2 way) {
    // The shapes touch when some point of one lies on some point of the other: when the hull of all differences
    // reaches the origin.
    Differences differences;
    for (const Vec2 own : a.corners)
        for (const Vec2 other : b.corners) {
            differences.Add(own - other);
            // The corners of `a` stand where the way ended, so taking the way off gives the start.
            // For points on a line, `a` at 10 after a way of 10 and `b` at 5 give 5 and -5: the
            // origin lies between them, and they touched.
            if (way != Vec2{}) differences.Add(own - way - other);
        }
    return DistanceFromOrigin(Hull(differences)) <= a.radius + b.radius;
}
