#pragma once

#include <string>

#include "platform/Geometry.h"

class SceneObject;

/// A living figure on a screen, such as "monster/12"; its feet stand on the parent's place.
namespace ScreenFigure {

SceneObject& Create(SceneObject& parent, const std::string& figure, float zoom);
/// As large as the room allows, small figures at most at `largestZoom`.
SceneObject& CreateFitting(SceneObject& parent, const std::string& figure, Vec2 room, float largestZoom);
/// A thin line around it.
void AddRim(SceneObject& figure, Colour colour);
/// Begins to draw a new monster and its dark shape as large as they will be, so that neither is blurred at first.
void Prepare(const std::string& figure);
/// The dark shape of who is about to step out, as large as he will be, in a light from above.
SceneObject& Foreshadow(SceneObject& parent, const std::string& figure, Colour light);
/// A new monster steps out of the light and fills the stage, its crest behind it. `from` is the size of its dark shape.
SceneObject& StepOut(SceneObject& parent, const std::string& figure, int stars, float from = 0);
/// It climbs up behind an edge that hides the parent's lower half, and stands on it.
void ClimbOn(SceneObject& edge, const std::string& figure);
void Strike(SceneObject& figure);
/// Light, sparks or smoke over a place of a screen, once.
void PlayEffect(SceneObject& parent, const std::string& effect, float zoom);
/// The same before what the parent has, and behind what it gets afterwards.
void PlayEffectBehind(SceneObject& parent, const std::string& effect, float zoom);

}  // namespace ScreenFigure
