#pragma once

#include <string_view>

#include "platform/Geometry.h"

class SceneObject;

/// Finds what a lesson speaks of, wherever it stands.
namespace GuideTarget {

/// By path from the top of the scene, or the first shown object of that name; none while there is none.
SceneObject* Find(std::string_view pathOrName);
/// Its box in the layout. Things of the dungeon are seen through the camera.
Rect PlaceOf(const SceneObject& object);

}  // namespace GuideTarget
