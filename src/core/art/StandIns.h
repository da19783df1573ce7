#pragma once

#include <string>
#include <string_view>

#include "platform/Geometry.h"
#include "platform/draw/Pixels.h"

/// What is shown while the art packages are missing: plain drawings that tell one thing from another.
namespace StandIns {

/// A colour as drawings write it, times that much light.
std::string Hex(Colour colour, float light);

/// A character in its side's colour, looking to the right as the art does. It is as high as the art's figure and stands
/// so far below the picture's middle. The pose follows from the file's name (`Puppet`).
Pixels Figure(std::string_view file, Colour colour, float density, float height, float foot);

/// The same for a card: its head and chest, looking to the left as the painted ones do.
Pixels Portrait(std::string_view file, Colour colour, int size);

/// A path of an SVG drawing of 512 x 512 that stands for a glyph: the one of assets/icons/plain.svg whose name it has,
/// or the longest name in its own as whole words, since a "fire-shield" is a shield. Else a polygon.
std::string Glyph(std::string_view name);

/// Hills at night with a castle, or the ruler, as large as the art packages' pictures.
Pixels Landscape(std::string_view file);

}  // namespace StandIns
