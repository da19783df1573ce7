#pragma once

#include <string>
#include <string_view>

#include "platform/Geometry.h"
#include "platform/draw/Pixels.h"

/// What is shown while the art packages are missing: plain drawings that tell one thing from another.
namespace StandIns {

/// A character in its side's colour, looking to the right as the art does; all frames of a kind look the same.
Pixels Figure(std::string_view file, Colour colour, float density);

/// The same for a card, looking to the left as the painted ones do.
Pixels Portrait(std::string_view file, int size);

/// A path of an SVG drawing of 512 x 512 that stands for a glyph: the one of assets/icons/plain.svg whose name it has,
/// or the longest name in its own as whole words, since a "fire-shield" is a shield. Else a polygon.
std::string Glyph(std::string_view name);

/// Hills at night with a castle, or the ruler, as large as the art packages' pictures.
Pixels Landscape(std::string_view file);

}  // namespace StandIns
