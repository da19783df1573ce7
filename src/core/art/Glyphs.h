#pragma once

#include <string>
#include <string_view>

/// The signs of assets/icons/signs by name. What has no colour of its own there takes the gradient's.
namespace Glyphs {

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
