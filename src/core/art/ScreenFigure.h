#pragma once

#include <string>

class SceneObject;

/// A living figure on a screen, such as "monster/12"; its feet stand on the parent's place.
namespace ScreenFigure {

SceneObject& Create(SceneObject& parent, const std::string& figure, float zoom);
/// Light, sparks or smoke over a place of a screen, once.
void PlayEffect(SceneObject& parent, const std::string& effect, float zoom);

}  // namespace ScreenFigure
