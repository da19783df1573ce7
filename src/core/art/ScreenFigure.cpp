#include "core/art/ScreenFigure.h"

#include <algorithm>

#include "core/art/Effect.h"
#include "core/art/FigureDrawing.h"
#include "core/art/FigureTable.h"
#include "platform/animation/Animator.h"
#include "platform/animation/Tween.h"
#include "platform/assets/Templates.h"
#include "platform/draw/Sprite.h"
#include "platform/text/Numbers.h"

namespace {

constexpr float kLongestEffectSeconds = 2;
constexpr float kHighest = 0.85f;                   // of a drawing's box, above the ground
constexpr Vec2 kStage{820, 700};                    // for a new monster
constexpr float kCrestFoot = 107, kCrestTop = 793;  // its ring, above the ground
constexpr float kOverHead = 40, kSmallestCrest = 0.75f;
constexpr float kStepOutSeconds = 0.35f;
constexpr float kFlashSeconds = 0.7f;

}  // namespace

SceneObject& ScreenFigure::Create(SceneObject& parent, const std::string& figure, float zoom) {
    return Templates::Create("screen-figure", parent, {{"figure", figure}, {"zoom", Numbers::Text(zoom)}});
}

SceneObject& ScreenFigure::CreateFitting(SceneObject& parent, const std::string& figure, Vec2 room, float largestZoom) {
    const Figure* drawn = FigureTable::Find(figure);
    const float size = (drawn ? drawn->scale : 1) * FigureDrawing::kBox / Sprite::kPixelsPerUnit;
    return Create(parent, figure, std::min(largestZoom, std::min(room.x, room.y / kHighest) / size));
}

SceneObject& ScreenFigure::StepOut(SceneObject& parent, const std::string& figure, int stars) {
    const Figure* drawn = FigureTable::Find(figure);
    const Rect outline = FigureDrawing::Outline(drawn ? drawn->drawing : figure);
    const float times = std::min(kStage.x / outline.size.x, kStage.y / outline.End().y);
    SceneObject& crest = parent.AddChild("Behind");
    const float crestSize = std::clamp((outline.End().y * times + kOverHead) / kCrestTop, kSmallestCrest, 1.0f);
    crest.SetScale(crestSize);
    crest.SetPosition({0, kCrestFoot * (1 - crestSize)});
    ShowCrest(crest, stars);
    SceneObject& monster = Create(parent, figure, Sprite::kPixelsPerUnit * times / (drawn ? drawn->scale : 1));
    monster.SetPosition({outline.Centre().x * times, 0});  // monsters look to the left, their drawings to the right
    monster.SetScale(0);
    Tween::Scale(monster, 1, kStepOutSeconds).Ease(Ease::OutBack).OnRealTime();
    auto* body = monster.GetBelow<Sprite>();
    Tween::Number(*body, 1, 0, kFlashSeconds, [body](float white) { body->flash = white; }).OnRealTime();
    return monster;
}

void ScreenFigure::ShowCrest(SceneObject& parent, int stars) {
    Templates::Create("crest", parent, {{"stars", std::to_string(stars)}});
}

void ScreenFigure::Strike(SceneObject& figure) {
    if (auto* animator = figure.GetBelow<Animator>()) animator->SetTrigger("attack");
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
