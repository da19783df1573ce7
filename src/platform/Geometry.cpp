/*
 * Builds transforms from position, angle and scale, and inverts them.
 */
#include "platform/Geometry.h"

#include <numbers>

float Degrees(Vec2 way) {
    return std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>;
}

Transform Transform::From(Vec2 position, float degrees, Vec2 scale) {
    // Without a turn the axes stay exact, free of rounding from sine and cosine.
    if (degrees == 0) return {{scale.x, 0}, {0, scale.y}, position};
    const float angle = degrees * std::numbers::pi_v<float> / 180;
    const float cosine = std::cos(angle);
    const float sine = std::sin(angle);
    return {{cosine * scale.x, sine * scale.x}, {-sine * scale.y, cosine * scale.y}, position};
}

Transform Transform::Inverse() const {
    const float area = right.x * up.y - right.y * up.x;
    if (area == 0) return {};
    Transform inverse{{up.y / area, -right.y / area}, {-up.x / area, right.x / area}, {}};
    // Needs the inverted axes first. Scale 2 with origin (6, 0) gives axes of 0.5 and origin (-3,
    // 0).
    inverse.origin = -inverse.Direction(origin);
    return inverse;
}
