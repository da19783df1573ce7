/*
 * Draws a fighter's shadow and the coloured disc on it as two sprites, the disc being a child of
 * the shadow and so moving and scaling with it. Build must come first. In each frame Cast sets
 * place, size and opacity afresh; Lower and Mark then change what they find, so they come after
 * it.
 */
#include "combat/figure/GroundMark.h"

#include <algorithm>

#include "combat/figure/FigureShape.h"
#include "core/art/Effect.h"
#include "platform/draw/Sprite.h"
#include "platform/object/SceneObject.h"
#include "platform/object/Time.h"

namespace {

constexpr int kOnTheGround = 4;       // above the floor, below what burns on it
constexpr float kShadowSize = 1.25f;  // of the drawn one: it looks out from under a rim
constexpr float kSmallFromAbove = 0.45f;
constexpr float kQuieterShadow = 0.5f;               // on the disc
constexpr float kWidth = 0.85f;                      // of its fighter's
constexpr float kLeastWidth = 0.8f, kWidest = 1.5f;  // world units
constexpr float kPictureWidth = 1.4f;                // world units
constexpr float kBossDisc = 0.78f;
constexpr float kGrowsPerSecond = 6;

}  // namespace

void GroundMark::Build(SceneObject& stance, const FigureShape& shape) {
    shadow = &stance.AddChild("Shadow").Add<Sprite>();
    shadow->sortingLayer = "Background";
    shadow->order = kOnTheGround;
    shadow->picture = shape.Shadow();
    disc = &shadow->Object().AddChild("Ground").Add<Sprite>();
    disc->picture = "effect/side";
    disc->sortingLayer = shadow->sortingLayer;
    disc->order = shadow->order - 1;
    // Undoes the shift that Cast gives the shadow: with middle.y 0.8 the shadow lies 1 above the
    // feet, and the disc 1 below that, at the feet.
    disc->Object().SetPosition(-shape.middle / FigureShape::kDrawnScale);
    // A fighter 1 wide gets 0.85; one 2 wide would get 1.7 and is held at 1.5.
    const float width = std::clamp(shape.size.x * kWidth, kLeastWidth, kWidest);
    disc->Object().SetScale(width / FigureShape::kDrawnScale / kPictureWidth);
}

void GroundMark::ShowAsBoss() {
    // Shrinks the present scale, so a second call would shrink it again.
    disc->Object().SetScale(disc->Object().Scale().x * kBossDisc);
    disc->Object().AddChild("BossGeneralParticle").Add<Effect>().Play("BossGeneralParticle");
}

void GroundMark::Cast(Vec2 feet, const FigureShape& shape, float side, float opacity) {
    shadow->Object().SetPosition({feet.x, feet.y + shape.middle.y * kShadowSize});
    shadow->Object().SetScale(Vec2{side, 1} * (FigureShape::kDrawnScale * kShadowSize));
    shadow->colour.a = opacity;
}

void GroundMark::CastFromAbove(Vec2 below, Vec2 middle, float height) {
    // From 1.25 on the ground down to about 0.69 at height 1.
    const float size = kShadowSize * (1 - kSmallFromAbove * height);
    shadow->Object().SetWorldPosition(below + middle * size);
    shadow->Object().SetScale(FigureShape::kDrawnScale * size);
}

void GroundMark::Hide() {
    shadow->colour.a = disc->colour.a = 0;
}

void GroundMark::Lower(float below) {
    shadow->Object().SetPosition(shadow->Object().Position() - Vec2{0, below});
}

void GroundMark::Mark(Colour colour, bool isOnStairs, bool isOnGround) {
    grown = isOnStairs ? 0 : std::min(grown + kGrowsPerSecond * Time::Delta(), 1.0f);
    disc->colour = colour.WithAlpha(grown > 0 && isOnGround ? colour.a : 0);
    disc->pose = Transform::From({}, 0, {grown, grown});
    // Multiplies what Cast has set: under an opaque disc half the shadow's opacity is left.
    shadow->colour.a *= 1 - kQuieterShadow * disc->colour.a;
}

void GroundMark::RemoveDisc() {
    // Mark sets the colour anew, so clearing alpha here wouldn't last.
    disc->Object().SetShown(false);
}
