#pragma once

#include <cmath>
#include <optional>

/// A point or direction in the plane.
struct Vector2 {
    float x = 0, y = 0;

    friend bool operator==(const Vector2&, const Vector2&) = default;
    friend Vector2 operator+(Vector2 a, Vector2 b) { return {a.x + b.x, a.y + b.y}; }
    friend Vector2 operator-(Vector2 a, Vector2 b) { return {a.x - b.x, a.y - b.y}; }
    friend Vector2 operator*(Vector2 a, float factor) { return {a.x * factor, a.y * factor}; }
};

/// A point or direction in the world; z only orders things in depth.
struct Vector3 {
    float x = 0, y = 0, z = 0;

    friend bool operator==(const Vector3&, const Vector3&) = default;
    friend Vector3 operator+(Vector3 a, Vector3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
    friend Vector3 operator-(Vector3 a, Vector3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
    friend Vector3 operator*(Vector3 a, float factor) { return {a.x * factor, a.y * factor, a.z * factor}; }

    /// A copy in which the given coordinates take the place of its own.
    Vector3 With(std::optional<float> newX, std::optional<float> newY = {}, std::optional<float> newZ = {}) const {
        return {newX.value_or(x), newY.value_or(y), newZ.value_or(z)};
    }
};

inline float SquaredLength(Vector3 v) {
    return v.x * v.x + v.y * v.y + v.z * v.z;
}
inline float Distance(Vector3 a, Vector3 b) {
    return std::sqrt(SquaredLength(a - b));
}

inline float PlaneSquaredDistance(Vector3 a, Vector3 b) {
    return SquaredLength((a - b).With({}, {}, 0.0f));
}
inline float PlaneDistance(Vector3 a, Vector3 b) {
    return std::sqrt(PlaneSquaredDistance(a, b));
}
