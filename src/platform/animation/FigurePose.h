#pragma once

#include "platform/Geometry.h"

/// How a figure moves as a whole while its frames play.
enum class FigureMove { None, Fly, Lunge, Cast, Die };

/// Where a figure's picture stands relative to its object.
struct FigurePose {
    Vec2 shift;
    float lean = 0;    // degrees, forward
    float height = 1;  // of its own; what it grows it loses in width
    float glow = 0;
    float dissolve = 0;
};

/// The pose after a share of a clip. `hitAt` is the share at which a lunge reaches its target.
FigurePose PoseAt(FigureMove move, float share, float hitAt);
