#include "core/art/ScreenFigure.h"

#include <algorithm>

#include "core/art/Effect.h"
#include "core/art/FigureTable.h"
#include "platform/assets/Templates.h"
#include "platform/text/Numbers.h"

namespace {

constexpr float kPixelsPerUnit = 100;
constexpr float kLongestEffectSeconds = 2;

}  // namespace

SceneObject& ScreenFigure::Create(SceneObject& parent, const std::string& figure, float zoom) {
    const Figure* drawn = FigureTable::Find(figure);
    const float foot = drawn ? drawn->foot / kPixelsPerUnit : 0;
    return Templates::Create("screen-figure", parent,
                             {{"figure", figure}, {"foot", "0 " + Numbers::Text(foot)}, {"zoom", Numbers::Text(zoom)}});
}

float ScreenFigure::ZoomInto(const std::string& figure, Vec2 box, float highest) {
    const Figure* drawn = FigureTable::Find(figure);
    if (!drawn || drawn->size.x <= 0 || drawn->size.y <= 0) return highest;
    return std::min({highest, kPixelsPerUnit * box.x / drawn->size.x, kPixelsPerUnit * box.y / drawn->size.y});
}

SceneObject& ScreenFigure::CreateFitting(SceneObject& parent, const std::string& figure, Vec2 room, float largestZoom) {
    return Create(parent, figure, ZoomInto(figure, room, largestZoom));
}

void ScreenFigure::PlayEffect(SceneObject& parent, const std::string& effect, float zoom) {
    SceneObject& object = parent.AddChild("Effect");
    object.SetScale(zoom);
    auto& light = object.Add<Effect>();
    light.sortingLayer = "Popup";
    light.order = 5;
    light.Play(effect);
    object.Destroy(kLongestEffectSeconds, TimeKind::Real);
}
