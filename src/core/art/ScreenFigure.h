#pragma once

#include <string>

#include "platform/Geometry.h"

class SceneObject;

/// A living figure on a screen, such as "monster/12"; its feet stand on the parent's place.
namespace ScreenFigure {

SceneObject& Create(SceneObject& parent, const std::string& figure, float zoom);
/// As large as the room allows, small figures at most at `largestZoom`.
SceneObject& CreateFitting(SceneObject& parent, const std::string& figure, Vec2 room, float largestZoom);
/// A new monster steps out of the light and fills the stage, its crest behind it.
SceneObject& StepOut(SceneObject& parent, const std::string& figure, int stars);
/// What a new monster stands before, grander with each star.
void ShowCrest(SceneObject& parent, int stars);
void Strike(SceneObject& figure);
/// Light, sparks or smoke over a place of a screen, once.
void PlayEffect(SceneObject& parent, const std::string& effect, float zoom);

}  // namespace ScreenFigure
