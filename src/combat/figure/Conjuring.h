#pragma once

#include "platform/Geometry.h"
#include "platform/object/Ref.h"

class Effect;
class SceneObject;
class Sprite;
struct FigureMoment;
struct Posture;

/// How a fighter casts: before rays of light. Who lets a great spell strike is larger, lifts what it holds and throws
/// it forward, again and again.
class Conjuring {
public:
    /// For as long as the spell strikes. A small one doesn't end a great one.
    void Begin(float seconds);
    void Stop() { left = 0; }
    bool IsOn() const { return left > 0; }

    /// Behind a body of that height, their light from 0 to 1.
    void ShowRays(SceneObject& stance, const Sprite& body, float height, Colour side, float light);
    void MoveRays(Vec2 middle);

    void Step(const FigureMoment& now, Posture& posture);

private:
    float left = 0;  ///< seconds
    Ref<Effect> rays;
};
