/*
 * Makes a white picture whose alpha is the light of a drawing's eyes and a soft halo around them.
 * EyesIn first rewrites the SVG in black and white, keeping its order, so that whatever is drawn
 * over the eyes still hides them. Gleam then draws that text, takes its red channel as brightness,
 * blurs a copy for the halo and turns the brighter of both into alpha.
 */
#include "core/art/Gleam.h"

#include <algorithm>
#include <pugixml.hpp>
#include <sstream>
#include <string_view>

#include "platform/draw/PixelTools.h"
#include "platform/text/Numbers.h"

namespace {

using namespace PixelTools;

// Lengths are the drawing's own.
constexpr float kHalo = 9;
constexpr float kShareOfOutline = 0.75f;  // what has a thinner line is a detail
constexpr int kBright = 330;              // red, green and blue of an eye's white
constexpr const char* kEye = "#ffffff";
constexpr const char* kDark = "#000000";

// Climbs to the nearest element that has the attribute, the shape itself included, and gives an
// empty text when none has. The view points into the document, so copy it before that attribute is
// changed or removed.
std::string_view Inherited(pugi::xml_node shape, const char* attribute) {
    while (shape && !shape.attribute(attribute)) shape = shape.parent();
    return shape.attribute(attribute).value();
}

bool IsInEyes(pugi::xml_node shape) {
    while (shape && std::string_view(shape.attribute("class").value()) != "eyes") shape = shape.parent();
    return !shape.empty();
}

// Wants six digits after '#': "#ffcc00" sums to 255 + 204 + 0 = 459 and is bright, "#804020" to
// 224 and is not. A gradient counts as bright; "none", an empty text and colours by name don't.
bool IsBright(std::string_view colour) {
    if (!colour.starts_with('#')) return colour.starts_with("url");
    const auto part = [&](std::size_t at) { return std::stoi(std::string(colour.substr(at, 2)), nullptr, 16); };
    return part(1) + part(3) + part(5) > kBright;
}

void Paint(pugi::xml_node shape, const char* attribute, const char* colour) {
    shape.remove_attribute(attribute);
    shape.append_attribute(attribute) = colour;
}

/// White eyes, and whatever covers them is black.
std::string EyesIn(const std::string& svg) {
    pugi::xml_document drawing;
    drawing.load_string(svg.c_str());
    // A gradient with a see-through stop is a glow, not a surface. The id lies between "url(#" and
    // ")": of the 10 characters in "url(#halo)" it takes 4 from the fifth on.
    const auto isGlow = [&](std::string_view fill) {
        if (!fill.starts_with("url(#")) return false;
        const std::string id(fill.substr(5, fill.size() - 6));
        return !drawing.select_node(("//*[@id='" + id + "']/stop[@stop-opacity]").c_str()).node().empty();
    };
    const pugi::xpath_node_set eyes = drawing.select_nodes("//g[@class='eyes']/*");
    // Eyes without any bright fill or stroke of their own are closed. Their lines are then painted
    // white too, or nothing of them would shine.
    const bool areClosed = std::none_of(eyes.begin(), eyes.end(), [](const pugi::xpath_node& found) {
        return IsBright(found.node().attribute("fill").value()) || IsBright(found.node().attribute("stroke").value());
    });
    const float outline =
        Numbers::FloatOr(drawing.select_node("//g[@stroke-width]").node().attribute("stroke-width").value());
    for (const pugi::xpath_node& found : drawing.select_nodes("//path|//circle|//ellipse|//rect|//polygon")) {
        pugi::xml_node shape = found.node();
        const std::string fill(Inherited(shape, "fill")), stroke(Inherited(shape, "stroke"));
        const bool isSolid = !isGlow(fill) && Inherited(shape, "fill-opacity").empty();
        const float line = Numbers::Float(Inherited(shape, "stroke-width"));
        if (isSolid && IsInEyes(shape)) {
            const auto paint = [&](const char* attribute, std::string_view colour) {
                if (colour != "none") Paint(shape, attribute, areClosed || IsBright(colour) ? kEye : kDark);
            };
            paint("fill", fill);
            paint("stroke", stroke);
        } else if (isSolid && !shape.attribute("stroke") && line >= kShareOfOutline * outline) {
            if (fill != "none") Paint(shape, "fill", kDark);
            Paint(shape, "stroke", kDark);
        } else {
            // Glows, half transparent shapes and thin details go, or they would cover the eyes as
            // if they were solid.
            shape.parent().remove_child(shape);
        }
    }
    std::ostringstream text;
    drawing.print(text, "", pugi::format_raw);
    return text.str();
}

}  // namespace

Pixels Gleam(const std::string& svg, int width, int height, float scale) {
    Pixels eyes = DrawSvg(EyesIn(svg), width, height);
    // Black and transparent both become 0, and half transparent white about 128. All pixels are
    // opaque from here on, so the scaling below blends brightness alone.
    for (std::uint32_t& pixel : eyes.data) pixel = Pack(Red(pixel) * Alpha(pixel) / 255, 0, 0, 255);
    // Shrinking and enlarging again is the blur: at a scale of 2 the picture goes down to an
    // eighteenth. The lower bound of 1 keeps a tiny scale from enlarging it first.
    const Pixels halo = Scaled(Scaled(eyes, 1 / std::max(kHalo * scale, 1.0f)), eyes.width, eyes.height, 1.5f);
    std::ranges::transform(eyes.data, halo.data, eyes.data.begin(), [](std::uint32_t eye, std::uint32_t around) {
        return Pack(255, 255, 255, std::max(Red(eye), Red(around) * 4 / 5));
    });
    return eyes;
}
