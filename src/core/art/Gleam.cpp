#include "core/art/Gleam.h"

#include <algorithm>
#include <array>
#include <pugixml.hpp>
#include <sstream>
#include <string_view>

#include "platform/draw/PixelTools.h"

namespace {

using namespace PixelTools;

constexpr float kEdge = 9, kHalo = 9;          // as wide are they, in the drawing's lengths
constexpr float kHeads = 0.35f, kArms = 0.3f;  // as bright are their edges
constexpr int kBright = 330;                   // red, green and blue of an eye's white
constexpr std::array<std::string_view, 9> kLimbs = {"arm", "other-arm", "staff",      "spear", "lance",
                                                    "gun", "claw",      "other-claw", "pull"};
constexpr const char* kHead = "#ff0000";
constexpr const char* kLimb = "#00ff00";
constexpr const char* kEye = "#0000ff";
constexpr const char* kRest = "#000000";

std::string_view Inherited(pugi::xml_node shape, const char* attribute) {
    while (shape && !shape.attribute(attribute)) shape = shape.parent();
    return shape.attribute(attribute).value();
}

const char* PartOf(pugi::xml_node shape) {
    for (; shape; shape = shape.parent()) {
        const std::string_view part = shape.attribute("class").value();
        if (part == "head") return kHead;
        if (std::ranges::find(kLimbs, part) != kLimbs.end()) return kLimb;
    }
    return kRest;
}

bool IsInEyes(pugi::xml_node shape) {
    while (shape && std::string_view(shape.attribute("class").value()) != "eyes") shape = shape.parent();
    return !shape.empty();
}

bool IsBright(std::string_view colour) {
    if (!colour.starts_with('#')) return colour.starts_with("url");
    const auto part = [&](std::size_t at) { return std::stoi(std::string(colour.substr(at, 2)), nullptr, 16); };
    return part(1) + part(3) + part(5) > kBright;
}

/// Red heads, green arms and what they hold, blue eyes; the rest is black.
std::string InPartsColours(const std::string& svg) {
    pugi::xml_document drawing;
    drawing.load_string(svg.c_str());
    const auto isGlow = [&](std::string_view fill) {
        if (!fill.starts_with("url(#")) return false;
        const std::string id(fill.substr(5, fill.size() - 6));
        return !drawing.select_node(("//*[@id='" + id + "']/stop[@stop-opacity]").c_str()).node().empty();
    };
    const pugi::xpath_node_set eyes = drawing.select_nodes("//g[@class='eyes']/*");
    const bool areClosed = std::none_of(eyes.begin(), eyes.end(), [](const pugi::xpath_node& found) {
        return IsBright(found.node().attribute("fill").value()) || IsBright(found.node().attribute("stroke").value());
    });
    for (const pugi::xpath_node& found : drawing.select_nodes("//path|//circle|//ellipse|//rect|//polygon")) {
        pugi::xml_node shape = found.node();
        const std::string fill(Inherited(shape, "fill")), stroke(Inherited(shape, "stroke"));
        if (isGlow(fill) || !Inherited(shape, "fill-opacity").empty()) {
            shape.parent().remove_child(shape);
            continue;
        }
        const char* part = PartOf(shape);
        const auto paint = [&](const char* attribute, const char* colour) {
            shape.remove_attribute(attribute);
            shape.append_attribute(attribute) = colour;
        };
        const auto colourOf = [&](std::string_view colour) {
            return IsInEyes(shape) && (areClosed || IsBright(colour)) ? kEye : part;
        };
        if (fill != "none") paint("fill", colourOf(fill));
        if (stroke != "none") paint("stroke", colourOf(stroke));
    }
    std::ostringstream text;
    drawing.print(text, "", pugi::format_raw);
    return text.str();
}

float Share(int part) {
    return static_cast<float>(part) / 255;
}

}  // namespace

Pixels Gleam(const std::string& svg, int width, int height, float scale) {
    const Pixels parts = DrawSvg(InPartsColours(svg), width, height);
    Pixels covered(parts.width, parts.height), eyes = covered;
    for (std::size_t i = 0; i < parts.data.size(); ++i) {
        const std::uint32_t pixel = parts.data[i];
        const int alpha = Alpha(pixel);
        covered.data[i] = Pack((Red(pixel) + Blue(pixel)) * alpha / 255, Green(pixel) * alpha / 255, alpha, 255);
        eyes.data[i] = Pack(Blue(pixel) * alpha / 255, 0, 0, 255);
    }
    const auto blurred = [&](const Pixels& sharp, float radius) {
        return Scaled(Scaled(sharp, 1 / std::max(radius * scale, 1.0f)), parts.width, parts.height, 1.5f);
    };
    const Pixels around = blurred(covered, kEdge), halo = blurred(eyes, kHalo);
    Pixels gleam = covered;
    for (std::size_t i = 0; i < gleam.data.size(); ++i) {
        const std::uint32_t here = covered.data[i], near = around.data[i];
        const auto edge = [&](int part, int partNear) {
            return Share(part) * std::clamp(2 * Share(Blue(near) - partNear) - 0.1f, 0.0f, 0.8f);
        };
        const float light = std::max({kHeads * edge(Red(here), Red(near)), kArms * edge(Green(here), Green(near)),
                                      Share(Red(eyes.data[i])), 0.8f * Share(Red(halo.data[i]))});
        gleam.data[i] = Pack(255, 255, 255, static_cast<int>(light * 255));
    }
    return gleam;
}
