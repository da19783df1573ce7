#include "core/art/ScreenFigure.h"

#include <algorithm>

#include "core/art/Effect.h"
#include "core/art/FigureDrawing.h"
#include "core/art/FigureTable.h"
#include "platform/animation/Animator.h"
#include "platform/animation/Tween.h"
#include "platform/assets/Templates.h"
#include "platform/draw/Image.h"
#include "platform/draw/Sprite.h"
#include "platform/text/Numbers.h"

namespace {

constexpr float kLongestEffectSeconds = 2;
constexpr float kHighest = 0.85f;  // of a drawing's box, above the ground
constexpr float kStepOutSeconds = 0.35f;
constexpr float kFlashSeconds = 0.7f;
constexpr float kBright = 4;  // times its colours
constexpr float kLunge = 30, kLungeSeconds = 0.12f;

void Flash(SceneObject& monster) {
    if (auto* sprite = monster.GetBelow<Sprite>()) {
        Tween::Number(*sprite, 1, 0, kFlashSeconds, [sprite](float white) { sprite->flash = white; }).OnRealTime();
    } else if (auto* painted = monster.GetBelow<Image>()) {
        painted->colour = {kBright, kBright, kBright, 1};
        Tween::Colour(*painted, {}, kFlashSeconds).OnRealTime();
    }
}

}  // namespace

SceneObject& ScreenFigure::Create(SceneObject& parent, const std::string& figure, float zoom) {
    const Figure* drawn = FigureTable::Find(figure);
    const float foot = drawn ? drawn->foot / Sprite::kPixelsPerUnit : 0;
    return Templates::Create("screen-figure", parent,
                             {{"figure", figure}, {"foot", "0 " + Numbers::Text(foot)}, {"zoom", Numbers::Text(zoom)}});
}

float ScreenFigure::ZoomInto(const std::string& figure, Vec2 box, float highest) {
    const Figure* drawn = FigureTable::Find(figure);
    if (!drawn) return highest;
    return std::min(highest,
                    Sprite::kPixelsPerUnit * std::min(box.x, box.y / kHighest) / (drawn->scale * FigureDrawing::kBox));
}

SceneObject& ScreenFigure::CreateFitting(SceneObject& parent, const std::string& figure, Vec2 room, float largestZoom) {
    return Create(parent, figure, ZoomInto(figure, room, largestZoom));
}

SceneObject& ScreenFigure::StepOut(SceneObject& parent, const std::string& figure, Vec2 room, float largestZoom) {
    SceneObject& monster = CreateFitting(parent, figure, room, largestZoom);
    monster.SetScale(0);
    Tween::Scale(monster, 1, kStepOutSeconds).Ease(Ease::OutBack).OnRealTime();
    Flash(monster);
    return monster;
}

void ScreenFigure::ShowCrest(SceneObject& parent, int stars) {
    Templates::Create("crest", parent, {{"stars", std::to_string(stars)}});
}

void ScreenFigure::Strike(SceneObject& figure) {
    if (auto* animator = figure.GetBelow<Animator>()) return animator->SetTrigger("attack");
    Tween::PositionX(figure, figure.Position().x - kLunge, kLungeSeconds).Ease(Ease::OutQuad).BackAndForth(2);
    Flash(figure);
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
