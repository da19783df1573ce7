#pragma once

#include <algorithm>
#include <cmath>

/// A point or a distance: world units in the dungeon, layout units on a screen; y grows upward.
struct Vec2 {
    float x = 0;
    float y = 0;

    friend constexpr Vec2 operator+(Vec2 a, Vec2 b) { return {a.x + b.x, a.y + b.y}; }
    friend constexpr Vec2 operator-(Vec2 a, Vec2 b) { return {a.x - b.x, a.y - b.y}; }
    friend constexpr Vec2 operator*(Vec2 a, Vec2 b) { return {a.x * b.x, a.y * b.y}; }
    friend constexpr Vec2 operator*(Vec2 a, float factor) { return {a.x * factor, a.y * factor}; }
    friend constexpr Vec2 operator/(Vec2 a, Vec2 b) { return {a.x / b.x, a.y / b.y}; }
    friend constexpr Vec2 operator/(Vec2 a, float divisor) { return {a.x / divisor, a.y / divisor}; }
    constexpr Vec2 operator-() const { return {-x, -y}; }
    constexpr Vec2& operator+=(Vec2 other) { return *this = *this + other; }
    constexpr Vec2& operator-=(Vec2 other) { return *this = *this - other; }
    friend constexpr bool operator==(Vec2, Vec2) = default;

    float Length() const { return std::hypot(x, y); }
};

constexpr float SquaredDistance(Vec2 a, Vec2 b) {
    return (a.x - b.x) * (a.x - b.x) + (a.y - b.y) * (a.y - b.y);
}
inline float Distance(Vec2 a, Vec2 b) {
    return std::sqrt(SquaredDistance(a, b));
}

/// By how much a way is turned from one to the right, counterclockwise.
float Degrees(Vec2 way);

constexpr Vec2 Mix(Vec2 from, Vec2 to, float share) {
    return from + (to - from) * share;
}

/// An upright rectangle by its lower left corner and size.
struct Rect {
    Vec2 corner;
    Vec2 size;

    constexpr Vec2 Centre() const { return corner + size * 0.5f; }
    constexpr Vec2 End() const { return corner + size; }
    constexpr bool Contains(Vec2 point) const {
        return point.x >= corner.x && point.y >= corner.y && point.x <= End().x && point.y <= End().y;
    }
    friend constexpr bool operator==(Rect, Rect) = default;
};

constexpr float CommonArea(const Rect& a, const Rect& b) {
    const float width = std::min(a.End().x, b.End().x) - std::max(a.corner.x, b.corner.x);
    const float height = std::min(a.End().y, b.End().y) - std::max(a.corner.y, b.corner.y);
    return std::max(width, 0.0f) * std::max(height, 0.0f);
}

/// Red, green, blue and alpha from 0 to 1; values above 1 brighten.
struct Colour {
    float r = 1;
    float g = 1;
    float b = 1;
    float a = 1;

    friend constexpr Colour operator*(Colour x, Colour y) { return {x.r * y.r, x.g * y.g, x.b * y.b, x.a * y.a}; }
    friend constexpr bool operator==(Colour, Colour) = default;
    constexpr Colour WithAlpha(float alpha) const { return {r, g, b, alpha}; }
};

constexpr Colour Mix(Colour from, Colour to, float share) {
    return {from.r + (to.r - from.r) * share, from.g + (to.g - from.g) * share, from.b + (to.b - from.b) * share,
            from.a + (to.a - from.a) * share};
}

/// Moves, turns and scales points: two column vectors and an origin.
struct Transform {
    Vec2 right{1, 0};
    Vec2 up{0, 1};
    Vec2 origin;

    static Transform From(Vec2 position, float degrees, Vec2 scale);

    constexpr Vec2 Direction(Vec2 v) const { return right * v.x + up * v.y; }
    constexpr Vec2 operator*(Vec2 point) const { return Direction(point) + origin; }
    constexpr Transform operator*(const Transform& inner) const {
        return {Direction(inner.right), Direction(inner.up), *this * inner.origin};
    }
    /// The transform that undoes this one; a flattened transform gives the identity.
    Transform Inverse() const;
};
