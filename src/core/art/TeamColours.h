#pragma once

#include "platform/Geometry.h"
#include "platform/draw/Pixels.h"

/// Gives the parts of a figure that carry its side's colour another colour. The art marks them with shades of magenta.
void PaintTeamColour(Pixels& figure, Colour colour);
