#pragma once

#include "platform/Geometry.h"

struct FigureMoment;
struct Posture;

/// How a fighter takes a blow: it gives way, is held for a moment, and swings back.
class Recoil {
public:
    /// The next blow pushes it that way.
    void Feel(Vec2 newWay) { way = newWay; }
    /// From 0 for a scratch to 1.
    void Take(float loss);
    /// Away from the striker, and stretched instead of squashed.
    void Dodge();

    /// Of the last blow, 0 to 1; below 0 it was dodged.
    float Force() const { return force; }
    /// The same of what is still felt, at least that of a scratch.
    float Felt() const;
    /// A great blow has just struck it.
    bool IsHard() const;
    /// On which side of it that has struck, 1: the right one.
    float Flank(float forward) const;
    /// It is long ago.
    bool IsOver() const;

    void Step(const FigureMoment& now, Posture& posture);

private:
    float Shake(float width) const;

    float force = 0;
    Vec2 way{-1, 0};          ///< away from the striker
    float since = 1;          ///< seconds
    bool isPainOver = false;  ///< among few that of the last blow has been seen, or one of its own since
};
