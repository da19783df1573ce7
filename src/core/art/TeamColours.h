#pragma once

#include <string_view>

#include "platform/Geometry.h"
#include "platform/draw/Pixels.h"

/// Gives the parts of a figure that carry its side's colour another colour. The art marks them with shades of magenta.
void PaintTeamColour(Pixels& figure, Colour colour);

/// The colour of a side, by how its figures' addresses begin: "monster/…", "hero/…", "ruler-red/…".
Colour TeamColour(std::string_view address);
