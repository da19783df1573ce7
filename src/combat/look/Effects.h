#pragma once

#include <string_view>

#include "platform/Geometry.h"

class SceneObject;

/// Sparks, flames, halos: what is seen of a hit or spell. They never change a fight; one that doesn't exist is left
/// out.
namespace Effects {

/// World units: those on a fighter are drawn for one of that height.
constexpr float kUsualHeight = 1.4f;

struct Options {
    float scale = 1;
    Colour tint;
};

/// Somewhere in the dungeon, gone after some seconds.
SceneObject* Show(std::string_view effect, Vec2 place, float seconds, Options options = {});
/// On an object, as its child; stays until it is hidden or destroyed, or for some seconds.
SceneObject* Attach(std::string_view effect, SceneObject& parent, float seconds = 0, Colour tint = {});

}  // namespace Effects
