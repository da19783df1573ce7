#pragma once

#include <string_view>

#include "platform/Geometry.h"

class SceneObject;

/// What a kind of shot looks like in flight and where it ends.
struct ProjectileKind {
    std::string_view attackType;
    std::string_view flight;
    std::string_view explosion;
    bool sticks = false;  ///< in its victim, the way it has come

    static const ProjectileKind& Of(std::string_view attackType);
};

/// What all shots have in common.
namespace ProjectileFlight {

constexpr float kArrival = 0.5f;  ///< nearer to its target a shot strikes
constexpr Vec2 kChest{0, 0.5f};   ///< seen from its feet: there it is aimed at

SceneObject& Create(const ProjectileKind& kind, SceneObject& parent, Vec2 from);
/// One frame toward a place. True on arrival.
bool Advance(SceneObject& shot, Vec2 target, float speed);
/// After each step. Its picture is unseen until then and may be beside its way, or above it and larger.
void ShowAt(SceneObject& shot, Vec2 place, Vec2 way, float size = 1);

}  // namespace ProjectileFlight
