#pragma once

#include <string>
#include <string_view>

/// One-colour signs by name, as the `d` of an SVG path in a box of 512 x 512.
namespace Glyphs {

bool IsInstalled();

/// A plain sign while the icon package is missing.
std::string Path(std::string_view name);

/// Light to dark, from the top of a sign to its foot.
struct Shades {
    std::string_view name;
    std::string_view light;
    std::string_view dark;
};
/// "fire", "gold", "melee" …; gold for a name it doesn't know.
const Shades& ShadesOf(std::string_view name);

/// The sign as SVG in a square of that side length, with a dark rim. The surrounding drawing needs Gradient among its
/// <defs>.
std::string Draw(std::string_view name, float x, float y, float side);
std::string Gradient(const Shades& shades);

}  // namespace Glyphs
