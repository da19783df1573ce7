#pragma once

#include <string>
#include <string_view>

#include "platform/Geometry.h"
#include "platform/draw/Pixels.h"

/// What is shown while the art packages are missing: plain drawings that tell one thing from another.
namespace StandIns {

/// A hooded figure in its side's colour; all frames of a kind look the same, kinds differ in build.
Pixels Figure(std::string_view file, Colour colour);

/// A path of an SVG drawing of 512 x 512 that stands for a glyph.
std::string Glyph(std::string_view name);

/// A soft ball of light, for effects.
Pixels Glow(std::string_view file);

/// A block of stone, for props and portraits.
Pixels Stone(std::string_view file, int width, int height);

}  // namespace StandIns
