#pragma once

#include "combat/figure/FigureShape.h"

class CharacterCore;

/// What the parts of a figure are told in each frame …
struct FigureMoment {
    const CharacterCore& fighter;  ///< as the rules know it
    const FigureShape& shape;
    Transform place;             ///< from its shape to where it is seen
    float scale = 1;             ///< so much larger than its shape it is drawn, if the rules leave it its size
    std::string_view picture;    ///< that is seen …
    bool isInterrupted = false;  ///< … instead of its clip's
    std::string_view clip;       ///< the picture of its clip, whatever is seen
    float crowd = 0;             ///< the density of the one around it
    bool isBoss = false;         ///< larger than its kind
    bool isCarried = false;      ///< something else moves it: a rush, the finger or a flight
    bool appears = false;        ///< on the stairs
    bool isStatue = false;       ///< of ice or stone

    Vec2 Feet() const { return place.origin; }
    Vec2 Size() const { return place.Direction(shape.size); }
};

/// … and what they make of it. Each adds its share; of several pictures the last one counts.
struct Posture {
    float forward = 1;    ///< it looks to the right, -1: to the left
    Transform bearing;    ///< how its drawing is turned to its way
    Vec2 onFloor, inAir;  ///< moved from its place, with its shadow and without
    float lean = 0;       ///< degrees, to the left
    Vec2 scale{1, 1};
    float light = 0;      ///< on it
    std::string picture;  ///< instead of its clip's
};
