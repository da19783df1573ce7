#pragma once

#include "platform/Geometry.h"
#include "platform/object/Ref.h"

class SceneObject;
class Sprite;
struct FigureShape;

/// What lies on the ground below a fighter: its shadow, and on that a disc in its side's colour.
class GroundMark {
public:
    void Build(SceneObject& stance, const FigureShape& shape);
    /// With an aura. Bosses side by side don't step on each other's discs.
    void ShowAsBoss();

    // Once a frame the shadow falls …
    /// … below its feet, `side` is 1 when it looks where it was drawn to look …
    void Cast(Vec2 feet, const FigureShape& shape, float side, float opacity);
    /// … or on the ground below who flies, at a height from 0 to 1.
    void CastFromAbove(Vec2 below, Vec2 middle, float height);
    void Hide();
    /// So far down the stairs.
    void Lower(float below);
    /// Then the disc lies on it. On the stairs it would cover the steps.
    void Mark(Colour colour, bool isOnStairs, bool isOnGround);
    /// The fallen have none.
    void RemoveDisc();

private:
    Ref<Sprite> shadow;
    Ref<Sprite> disc;
    float grown = 0;  ///< 1 soon after it has left the stairs
};
