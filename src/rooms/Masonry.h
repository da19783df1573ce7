#pragma once

#include "platform/Geometry.h"
#include "platform/Random.h"
#include "platform/draw/Pixels.h"

/// Floors and walls, drawn stone by stone.
namespace Masonry {

/// Flagstones that follow the squares of a floor. That share of the squares is cut, each way.
Pixels Floor(int width, int height, int square, Colour stone, float cut, Random& random);

/// Courses of bricks, the lowest one whole.
Pixels Wall(int width, int height, Colour stone, Random& random);

}  // namespace Masonry
