/*
 * Builds SVG text for the signs, to be set into a larger drawing. Draw wraps the shapes of a
 * sign's file in a group that moves and scales them, and fills them with the gradient called
 * "glyph". Gradient defines that id, so all signs in one drawing share one pair of shades.
 */
#include "core/art/Glyphs.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <pugixml.hpp>
#include <sstream>

#include "platform/Folders.h"

namespace {

// Gold has to stay first: ShadesOf falls back to the front of this list.
constexpr std::array kShades = {
    Glyphs::Shades{"gold", "#fff0b0", "#d08a1c"},   Glyphs::Shades{"fire", "#ffe08a", "#e2461a"},
    Glyphs::Shades{"bone", "#fffdf0", "#b8a988"},   Glyphs::Shades{"steel", "#ffffff", "#7c8ca4"},
    Glyphs::Shades{"stone", "#e8e4da", "#7d776c"},  Glyphs::Shades{"poison", "#e6ff9a", "#4a9a1e"},
    Glyphs::Shades{"wood", "#f0cf9a", "#8a5526"},   Glyphs::Shades{"violet", "#f0d0ff", "#8a3ad0"},
    Glyphs::Shades{"ice", "#f0ffff", "#45a6e8"},    Glyphs::Shades{"bronze", "#ffd9a8", "#a85a2a"},
    Glyphs::Shades{"melee", "#ffd0c0", "#d8321e"},  Glyphs::Shades{"speed", "#dcffcf", "#35a030"},
    Glyphs::Shades{"ranged", "#d2ecff", "#2a78d2"}, Glyphs::Shades{"demon", "#f3d0ff", "#8f30cf"},
};

/// What stands inside the file's <svg>.
std::string ShapesOf(std::string_view sign) {
    // Nothing is kept, so the file is parsed anew for each Draw. When it can't be read there are
    // no children and the sign is empty.
    pugi::xml_document file;
    file.load_file((Folders::Assets() / fmt::format("icons/signs/{}.svg", sign)).c_str());
    std::ostringstream text;
    for (const pugi::xml_node& shape : file.child("svg").children()) shape.print(text, "", pugi::format_raw);
    return text.str();
}

}  // namespace

const Glyphs::Shades& Glyphs::ShadesOf(std::string_view name) {
    const auto found = std::ranges::find(kShades, name, &Shades::name);
    return found == kShades.end() ? kShades.front() : *found;
}

std::string Glyphs::Draw(std::string_view name, float x, float y, float side) {
    const std::string shapes = ShapesOf(name);
    // The signs' files use a square of 512. The shapes come twice: first dark with a line of 25.6,
    // then in the gradient on top, which hides the line's inner half. At a side of 108 the rim
    // that is left is 2.7 wide.
    return fmt::format(R"svg(<g transform="translate({} {}) scale({})">
<g fill="#0a0612" stroke="#0a0612" stroke-width="{}" stroke-linejoin="round">{}</g><g fill="url(#glyph)">{}</g></g>)svg",
                       x, y, side / 512, 0.05f * 512, shapes, shapes);
}

std::string Glyphs::Gradient(const Shades& shades) {
    return fmt::format(R"svg(<linearGradient id="glyph" x1="0%" y1="0%" x2="0%" y2="100%">
<stop offset="0%" stop-color="{}"/><stop offset="100%" stop-color="{}"/></linearGradient>)svg",
                       shades.light, shades.dark);
}
