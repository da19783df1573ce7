#pragma once

#include "platform/draw/Pixels.h"

/// What the program makes of a picture before it goes into the textures.
namespace Retouch {

struct Trimmed {
    Pixels pixels;
    int left = 0;  // what was cut off
    int top = 0;
};
/// Without the transparent rows and columns around it, but for a margin; one pixel when there is nothing to see.
Trimmed Trim(const Pixels& pixels, int margin = 0);

/// All white, as opaque as before.
Pixels White(Pixels pixels);
Pixels Grey(Pixels pixels);
/// A figure in the dark before a light from above: hardly seen itself, white where the light touches its edges. A
/// colour that it is drawn with becomes the light's.
Pixels Backlit(const Pixels& pixels);
/// A white shape that is wider by `radius` on each side, with a black line around it that keeps neighbours of one
/// colour apart; the picture grows by both.
Pixels Widened(const Pixels& pixels, int radius, int line);
/// With steeper edges, which stay crisp when it is drawn larger.
Pixels Sharpened(Pixels rim);

}  // namespace Retouch
