#pragma once

#include "platform/Geometry.h"
#include "platform/draw/Pixels.h"

/// Gives a flat drawing with dark outlines a body: light from above and the right, where it looks, shade below, and
/// along its back a thin rim in its side's colour. The outlines are 6 wide, times `scale`.
void Shade(Pixels& drawing, Colour side, float scale);
