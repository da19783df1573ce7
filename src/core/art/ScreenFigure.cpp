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
constexpr Vec2 kUnderSoles{0, -12};
constexpr Vec2 kShadowOfWidth{0.0036f, 0.0017f};  // how much larger the shadow is for each unit of a monster's width
constexpr float kLookOverHeight = 440, kLeastHidden = 100;
constexpr float kRiseSeconds = 0.45f;

/// How a new monster's drawing fills the stage.
struct Staged {
    Rect outline;
    float times, zoom;

    explicit Staged(const std::string& figure) {
        const Figure* drawn = FigureTable::Find(figure);
        outline = FigureDrawing::Outline(drawn ? drawn->drawing : figure);
        times = std::min(kStage.x / outline.size.x, kStage.y / outline.End().y);
        zoom = Sprite::kPixelsPerUnit * times / (drawn ? drawn->scale : 1);
    }
    float Height() const { return outline.End().y * times; }
};

SceneObject& CreateOnStage(SceneObject& parent, const std::string& figure, const Staged& staged) {
    SceneObject& monster = ScreenFigure::Create(parent, figure, staged.zoom);
    // Monsters look to the left, their drawings to the right.
    monster.SetPosition({staged.outline.Centre().x * staged.times, 0});
    SceneObject& shadow = *monster.FindBelow("Shadow");
    shadow.SetScale(kShadowOfWidth * (staged.outline.size.x * staged.times));
    shadow.SetPosition(kUnderSoles);
    return monster;
}

SceneObject& CreateWithCrest(SceneObject& parent, const std::string& figure, int stars, const Staged& staged) {
    SceneObject& crest = parent.AddChild("Behind");
    const float crestSize = std::clamp((staged.Height() + kOverHead) / kCrestTop, kSmallestCrest, 1.0f);
    crest.SetScale(crestSize);
    crest.SetPosition({0, kCrestFoot * (1 - crestSize)});
    Templates::Create("crest", crest, {{"stars", std::to_string(stars)}});
    return CreateOnStage(parent, figure, staged);
}

}  // namespace

SceneObject& ScreenFigure::Create(SceneObject& parent, const std::string& figure, float zoom) {
    return Templates::Create("screen-figure", parent, {{"figure", figure}, {"zoom", Numbers::Text(zoom)}});
}

SceneObject& ScreenFigure::CreateFitting(SceneObject& parent, const std::string& figure, Vec2 room, float largestZoom) {
    const Figure* drawn = FigureTable::Find(figure);
    const float size = (drawn ? drawn->scale : 1) * FigureDrawing::kBox / Sprite::kPixelsPerUnit;
    return Create(parent, figure, std::min(largestZoom, std::min(room.x, room.y / kHighest) / size));
}

SceneObject& ScreenFigure::Foreshadow(SceneObject& parent, const std::string& figure, Colour light) {
    SceneObject& shape = CreateOnStage(parent, figure, Staged(figure));
    auto* body = shape.GetBelow<Sprite>();
    body->look = Look::Backlit;
    body->lookColour = light;
    shape.FindBelow("Shadow")->SetShown(false);  // the floor shines
    return shape;
}

SceneObject& ScreenFigure::StepOut(SceneObject& parent, const std::string& figure, int stars, float from) {
    SceneObject& monster = CreateWithCrest(parent, figure, stars, Staged(figure));
    monster.SetScale(from);
    Tween::Scale(monster, 1, kStepOutSeconds).Ease(Ease::OutBack).OnRealTime();
    auto* body = monster.GetBelow<Sprite>();
    Tween::Number(*body, 1, 0, kFlashSeconds, [body](float white) { body->flash = white; }).OnRealTime();
    return monster;
}

void ScreenFigure::LookOver(SceneObject& edge, const std::string& figure, int stars) {
    const Staged staged(figure);
    SceneObject& place = edge.AddChild("Looking");
    CreateWithCrest(place, figure, stars, staged);
    place.SetPosition({0, -staged.Height()});
    Tween::PositionY(place, std::min(kLookOverHeight - staged.Height(), -kLeastHidden), kRiseSeconds)
        .Ease(Ease::OutBack)
        .OnRealTime();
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
