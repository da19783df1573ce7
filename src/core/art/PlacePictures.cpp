/*
 * Draws landscapes from SVG files in which characters stand as images between ordinary shapes.
 * Load reads the file and gives Baked a name, the text on which the picture depends and a way to
 * paint it. Paint goes through the elements in their order and lays runs of shapes and single
 * characters over one another, so what comes later in the file covers what came before. A
 * miniature takes the same path at half the density.
 */
#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <pugixml.hpp>
#include <sstream>
#include <string>

#include "core/art/Baked.h"
#include "core/art/FigureDrawing.h"
#include "platform/Folders.h"
#include "platform/draw/Pictures.h"
#include "platform/draw/PixelTools.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"

// "place/title": the landscapes and scenes of assets/places. "miniature/room-1" is half as large, for a card.

namespace {

constexpr float kFadeShare = 0.35f;
constexpr float kMiniature = 0.5f;

std::filesystem::path FileOf(std::string_view name) {
    return Folders::Assets() / fmt::format("places/{}.svg", name);
}

/// Its lower part melts into whatever lies behind.
void FadeOut(Pixels& pixels) {
    // Of 200 rows the last 70 fade, from row 130: that one keeps its whole alpha, and the last has
    // a seventieth of it.
    const int begin = static_cast<int>(static_cast<float>(pixels.height) * (1 - kFadeShare));
    for (int y = begin; y < pixels.height; ++y)
        for (int x = 0; x < pixels.width; ++x) {
            const std::uint32_t pixel = pixels.At(x, y);
            const int alpha = PixelTools::Alpha(pixel) * (pixels.height - y) / (pixels.height - begin);
            pixels.At(x, y) =
                PixelTools::Pack(PixelTools::Red(pixel), PixelTools::Green(pixel), PixelTools::Blue(pixel), alpha);
        }
}

/// pugixml's own reader expects a comma where the country writes one.
float Length(const pugi::xml_node& node, const char* name) {
    return Numbers::FloatOr(node.attribute(name).value());
}

/// The character that an image shows: "hero/knight@attack-2".
std::string NameOf(const pugi::xml_node& image) {
    std::string name = image.attribute("href").as_string();
    // Cuts by length, so the address must begin with "../figures/" and, without a pose, end with
    // ".svg". "../figures/hero/knight.svg" becomes "hero/knight".
    name = name.substr(std::string_view("../figures/").size());
    if (const std::size_t pose = name.find(".svg#"); pose != std::string::npos)
        name.replace(pose, 5, "@");
    else
        name.resize(name.size() - 4);
    return name;
}

/// `<image href="../figures/hero/knight.svg#attack-2" x="300" y="200" width="400" height="400"/>` is a character in a
/// pose; with transform="scale(-1 1)" and a negative x it looks to the left. A stroke-width is that of its outline.
void LayCharacter(Pixels& place, const pugi::xml_node& image, float density) {
    // The width alone sets the size, for characters are square.
    const float side = Length(image, "width");
    Pixels character = FigureDrawing::Draw(NameOf(image), side / FigureDrawing::kBox * density,
                                           Length(image, "stroke-width") * density);
    float left = Length(image, "x");
    // Any transform is taken as the mirroring one. With x = -700 and a width of 400 the image
    // covers -700 to -300, which is seen at 300 to 700: left = 700 - 400 = 300.
    if (image.attribute("transform")) {
        character = PixelTools::Mirrored(character);
        left = -left - side;
    }
    // Middles are matched instead of corners, so a character stays in place even if its picture is
    // larger or smaller than the image's square.
    const auto middle = [&](float from) { return static_cast<int>(std::lround((from + side / 2) * density)); };
    PixelTools::Lay(place, character, middle(left) - character.width / 2,
                    middle(Length(image, "y")) - character.height / 2);
}

Pixels Paint(const pugi::xml_node& svg, float density) {
    const float width = Length(svg, "width"), height = Length(svg, "height");
    Pixels place(std::max(1, static_cast<int>(std::lround(width * density))),
                 std::max(1, static_cast<int>(std::lround(height * density))));
    const std::string box = svg.attribute("viewBox").as_string(fmt::format("0 0 {} {}", width, height).c_str());
    // Pixels at density 1 for each unit of the box: a width of 1600 over "0 0 800 450" gives 2.
    // DrawSvg fits the shapes to the box by itself, but characters are laid separately and need
    // this factor.
    const float scale = width / Numbers::Float(Split(std::string_view(box), " ").at(2));
    std::ostringstream gradients, shapes;
    svg.child("defs").print(gradients, "", pugi::format_raw);
    // Draws the shapes gathered so far and empties the buffer, or the next run would paint them
    // again. The definitions go into each run, since any shape may refer to them.
    const auto layShapes = [&] {
        if (shapes.str().empty()) return;
        PixelTools::Lay(place,
                        DrawSvg(fmt::format(R"svg(<svg xmlns="http://www.w3.org/2000/svg" viewBox="{}">{}{}</svg>)svg",
                                            box, gradients.str(), shapes.str()),
                                place.width, place.height),
                        0, 0);
        shapes.str("");
    };
    for (const pugi::xml_node& part : svg.children()) {
        if (std::string_view(part.name()) == "image") {
            // What came before the character must be on the picture first, or it would end up in
            // front.
            layShapes();
            LayCharacter(place, part, density * scale);
        } else if (std::string_view(part.name()) != "defs") {
            part.print(shapes, "", pugi::format_raw);
        }
    }
    // The shapes after the last character are still waiting.
    layShapes();
    if (svg.attribute("class").as_string() == std::string_view("fades")) FadeOut(place);
    return place;
}

Pixels Load(std::string_view name, float density) {
    pugi::xml_document file;
    file.load_file(FileOf(name).c_str());
    std::ostringstream drawings;
    file.print(drawings, "", pugi::format_raw);
    // The text also holds each character in its pose, so it changes when a figure does, even if
    // the place's own file stays the same.
    for (const pugi::xml_node& image : file.child("svg").children("image"))
        drawings << FigureDrawing::Posed(NameOf(image));
    // The density is part of the name, as the size depends on it. A miniature at density 1 and its
    // place at 0.5 are both "0.500" and share one name.
    return Baked(fmt::format("place/{}-{:.3f}", name, density), drawings.str(),
                 [&] { return Paint(file.child("svg"), density); });
}

bool Exists(std::string_view name) {
    return Folders::Exists(FileOf(name));
}

[[maybe_unused]] const bool enrolled = [] {
    Pictures::AddSource("place", {Exists, Load});
    Pictures::AddSource(
        "miniature", {Exists, [](std::string_view name, float density) { return Load(name, density * kMiniature); }});
    return true;
}();

}  // namespace
