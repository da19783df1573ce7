/*
 * Builds animated figures from the "screen-figure" template, either at a zoom that the caller
 * names or sized to a stage by Staged. Prepare, Foreshadow and StepOut measure a figure in the
 * same way, so the pictures made ready in advance fit the dark shape, and the shape fits the
 * monster that takes its place. CreateOnStage turns the measurements into zoom, place, lift and
 * shadow; rim, crest and tweens are added on top. The tweens and the removal of effects run on
 * real time.
 */
#include "core/art/ScreenFigure.h"

#include <algorithm>

#include "core/art/Effect.h"
#include "core/art/FigureDrawing.h"
#include "core/art/FigureTable.h"
#include "platform/animation/Animator.h"
#include "platform/animation/Clip.h"
#include "platform/animation/Tween.h"
#include "platform/assets/Templates.h"
#include "platform/draw/Image.h"
#include "platform/draw/Pictures.h"
#include "platform/draw/Sprite.h"
#include "platform/text/Numbers.h"

namespace {

constexpr float kLongestEffectSeconds = 2;
constexpr float kHighest = 0.85f;                   // of a drawing's box, above the ground
constexpr Vec2 kStage{820, 700};                    // for a new monster
constexpr Vec2 kEdge{820, 580};                     // and behind its card, under the screen's upper edge
constexpr float kCrestFoot = 107, kCrestTop = 793;  // its ring, above the ground
constexpr float kOverHead = 40, kSmallestCrest = 0.75f;
constexpr float kStepOutSeconds = 0.3f;
constexpr float kFlashSeconds = 0.7f;
constexpr Colour kShade{0.5f, 0.5f, 0.5f, 0.85f};
constexpr Colour kRim{1, 0.95f, 0.82f, 0.9f};
constexpr Vec2 kUnderSoles{0, -12};
constexpr float kInTheAir = 45;                   // above his shadow is who flies
constexpr Vec2 kShadowOfWidth{0.0036f, 0.0017f};  // how much larger the shadow is for each unit of a monster's width
constexpr float kClimbSeconds = 0.45f;
constexpr float kSoles = 16;  // reach so far below the ground

/// How a new monster's drawing fills the stage.
struct Staged {
    Rect outline;
    float lift, times, zoom;

    explicit Staged(const std::string& figure, Vec2 stage = kStage) {
        const Figure* drawn = FigureTable::Find(figure);
        outline = FigureDrawing::Outline(drawn ? drawn->drawing : figure);
        lift = drawn && drawn->flies ? kInTheAir : 0;
        // The tighter of width and height decides. A drawing 200 wide and 160 high gets min(820 /
        // 200, 700 / 160) = 4.1 and stands 656 high; if it flies, 45 are kept free below it, so
        // min(4.1, 655 / 160) = 4.09 and its top is at 700.
        times = std::min(stage.x / outline.size.x, (stage.y - lift) / outline.End().y);
        // The table's scale is divided out here, as CreateFitting multiplies by it: on the stage
        // only the outline counts, however large the figure is elsewhere.
        zoom = Sprite::kPixelsPerUnit * times / (drawn ? drawn->scale : 1);
    }
    float Height() const { return outline.End().y * times + lift; }
};

SceneObject& CreateOnStage(SceneObject& parent, const std::string& figure, const Staged& staged,
                           const std::string& graph = "fighter") {
    SceneObject& monster = Templates::Create("screen-figure", parent,
                                             {{"figure", figure},
                                              {"zoom", Numbers::Text(staged.zoom)},
                                              {"shadow", "#1C2C5C58"},
                                              {"ground", "ui/shine"},
                                              {"graph", graph}});
    // Monsters look to the left, their drawings to the right.
    monster.SetPosition({staged.outline.Centre().x * staged.times, 0});
    // Only the figure is raised. The shadow is placed apart from it and stays on the ground under
    // who flies.
    monster.FindBelow("Figure")->SetPosition({0, staged.lift});
    SceneObject& shadow = *monster.FindBelow("Shadow");
    // From the width on the stage, not that of the drawing: 820 gives a scale of about 2.95 by
    // 1.39.
    shadow.SetScale(kShadowOfWidth * (staged.outline.size.x * staged.times));
    shadow.SetPosition(kUnderSoles);
    return monster;
}

void AddCrest(SceneObject& parent, int stars, float height) {
    SceneObject& crest = parent.AddChild("Behind");
    // Large enough to stand out over the head: a height of 600 gives 640 / 793 = 0.81. Below about
    // 555 it stays at 0.75, from 753 on at 1.
    const float size = std::clamp((height + kOverHead) / kCrestTop, kSmallestCrest, 1.0f);
    crest.SetScale(size);
    // Scaling draws the ring's foot towards the ground, from 107 to 86 at a size of 0.81. Raising
    // the crest by the difference keeps the foot at 107 for every size.
    crest.SetPosition({0, kCrestFoot * (1 - size)});
    Templates::Create("crest", crest, {{"stars", std::to_string(stars)}});
}

SceneObject& CreateWithRimOfLight(SceneObject& parent, const std::string& figure, const Staged& staged) {
    SceneObject& monster = CreateOnStage(parent, figure, staged);
    ScreenFigure::AddRim(monster, kRim);
    return monster;
}

void Play(SceneObject& parent, const std::string& effect, float zoom, SortingLayer layer, int order) {
    SceneObject& object = parent.AddChild("Effect");
    object.SetScale(zoom);
    auto& light = object.Add<Effect>();
    light.sortingLayer = layer;
    light.order = order;
    light.Play(effect);
    // Each call has an object of its own, so effects can overlap. It goes after this time whether
    // or not its effect is over, so a longer one would be cut off.
    object.Destroy(kLongestEffectSeconds, TimeKind::Real);
}

}  // namespace

SceneObject& ScreenFigure::Create(SceneObject& parent, const std::string& figure, float zoom) {
    return Templates::Create("screen-figure", parent, {{"figure", figure}, {"zoom", Numbers::Text(zoom)}});
}

SceneObject& ScreenFigure::CreateFitting(SceneObject& parent, const std::string& figure, Vec2 room, float largestZoom) {
    const Figure* drawn = FigureTable::Find(figure);
    // The side of the drawing's whole box at zoom 1. The box's full width has to fit, but only
    // 0.85 of its height: with a size of 2, a room of 300 x 340 allows min(300, 400) / 2 = 150.
    const float size = (drawn ? drawn->scale : 1) * FigureDrawing::kBox / Sprite::kPixelsPerUnit;
    return Create(parent, figure, std::min(largestZoom, std::min(room.x, room.y / kHighest) / size));
}

void ScreenFigure::AddRim(SceneObject& figure, Colour colour) {
    // The figure must already have a Sprite below it; the rim takes its picture from there and
    // copies its pivot.
    auto* body = figure.GetBelow<Sprite>();
    SceneObject& behind = body->Object().Parent()->AddChild("Rim");
    // First among its siblings, so that the body covers all of the rim but its edge.
    behind.SetSiblingIndex(0);
    auto& rim = behind.Add<Sprite>();
    rim.original = body;
    rim.pivot = body->pivot;
    rim.look = Look::ThinOutline;
    rim.lookColour = colour;
}

void ScreenFigure::Prepare(const std::string& figure) {
    // Measured for the default stage, as in Foreshadow and StepOut. If one of them took another
    // stage, the pictures would be prepared at a size that it doesn't show.
    const float times = Staged(figure).zoom / Sprite::kPixelsPerUnit;
    const auto prepare = [&](const char* clip, const char* variant) {
        const auto& poses = Clips::Find(figure, clip).frames;
        for (const std::string& pose : poses) Pictures::Prepare(Picture(pose), times);
        for (const std::string& pose : poses) Pictures::Prepare(Picture(pose).Variant(variant), times);
    };
    prepare("rise", "backlit");
    for (const std::string& pose : Clips::Find(figure, "gleam").frames) Pictures::Prepare(Picture(pose), times);
    // The variants belong to the looks: "backlit" to Foreshadow's body, "thin-outline" to the rim
    // that AddRim puts behind a monster.
    prepare("idle", "thin-outline");
}

SceneObject& ScreenFigure::Foreshadow(SceneObject& parent, const std::string& figure, Colour light) {
    SceneObject& shape = CreateOnStage(parent, figure, Staged(figure), "rising");
    auto* body = shape.GetBelow<Sprite>();
    body->look = Look::Backlit;
    body->lookColour = light;
    // Added after the body and left there, so it lies over it, where AddRim moves its own child to
    // the front of the row to get behind.
    SceneObject& before = body->Object().Parent()->AddChild("Gleam");
    auto& gleam = before.Add<Sprite>();
    gleam.pivot = body->pivot;
    gleam.colour = light;
    gleam.additive = true;
    auto& animator = before.Add<Animator>();
    animator.graph = AnimatorGraph::Load("gleaming");
    animator.figure = figure;
    // Black would make the light's colour dirty.
    shape.FindBelow("Shadow")->Get<Image>()->colour = light * light * kShade;
    return shape;
}

SceneObject& ScreenFigure::StepOut(SceneObject& parent, const std::string& figure, int stars, float from) {
    const Staged staged(figure);
    // Before the monster, so that it stays behind it.
    AddCrest(parent, stars, staged.Height());
    SceneObject& monster = CreateWithRimOfLight(parent, figure, staged);
    monster.SetScale(from);
    // OutBack runs a little beyond full size before it settles.
    Tween::Scale(monster, 1, kStepOutSeconds).Ease(Ease::OutBack).OnRealTime();
    // By name, because the rim is a Sprite too and comes before the body.
    auto* body = monster.FindBelow("Body")->Get<Sprite>();
    // As its shape stood, until the next picture is drawn.
    const auto& poses = Clips::Find(figure, "rise").frames;
    // It doesn't wait for a picture that isn't loaded; the body then keeps what it has.
    if (!poses.empty() && Picture(poses.front()).IsLoaded()) body->picture = Picture(poses.front());
    Tween::Number(*body, 1, 0, kFlashSeconds, [body](float white) { body->flash = white; }).OnRealTime();
    return monster;
}

void ScreenFigure::ClimbOn(SceneObject& edge, const std::string& figure) {
    const Staged staged(figure, kEdge);
    // A place of its own to move, because the monster's position already holds the shift that
    // centres its outline.
    SceneObject& place = edge.AddChild("Climbing");
    CreateWithRimOfLight(place, figure, staged);
    // Lowered by its whole height, the top of its head is level with the edge's origin. It ends
    // kSoles above that, so that the soles, which reach below the ground, stand on the edge.
    place.SetPosition({0, -staged.Height()});
    Tween::PositionY(place, kSoles, kClimbSeconds).Ease(Ease::OutBack).OnRealTime();
}

void ScreenFigure::Strike(SceneObject& figure) {
    if (auto* animator = figure.GetBelow<Animator>()) animator->SetTrigger("attack");
}

void ScreenFigure::PlayEffect(SceneObject& parent, const std::string& effect, float zoom) {
    Play(parent, effect, zoom, "Popup", 5);
}

void ScreenFigure::PlayEffectBehind(SceneObject& parent, const std::string& effect, float zoom) {
    Play(parent, effect, zoom, {}, 0);
}
