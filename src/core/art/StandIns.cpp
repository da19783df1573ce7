/*
 * Draws figures, portraits, landscapes and signs from a few plain drawings and from the sum of a
 * name, so the same name gives the same picture in every run. Figures and portraits look up a
 * character by name, paint it in a colour, render and shade it, and keep the result through Baked.
 * Landscapes and unknown signs take their shapes from the sum. The drawings are read at first use
 * and stay for the whole run, which the views that Find returns rely on.
 */
#include "core/art/StandIns.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <functional>
#include <map>
#include <numbers>
#include <pugixml.hpp>
#include <random>
#include <sstream>

#include "core/art/Baked.h"
#include "core/art/Puppet.h"
#include "core/art/Shading.h"
#include "platform/Folders.h"
#include "platform/draw/PixelTools.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"

namespace {

// Characters are drawn in boxes of 216 x 216, as all lengths here are, with room around for lances and for who falls.
constexpr float kMiddle = 108, kGround = 180, kRoomWidth = 354, kRoomHeight = 320;
constexpr float kSmallest = 0.7f;  // times a drawing's size, so that a rat is still seen
/// The picture that has the ruler in it, and who that is.
constexpr std::string_view kRulersPlace = "TRoW:story/trow_intro_03", kRuler = "TRoW:units/jevyan";

/// The same for every program run: the sum that FNV-1a gives.
std::uint32_t Sum(std::string_view text) {
    std::uint32_t sum = 2166136261u;
    // Through unsigned char, because a negative char would change the upper bits too. Landscapes,
    // glyphs and the names of baked pictures all hang on this sum.
    for (const char letter : text) sum = (sum ^ static_cast<unsigned char>(letter)) * 16777619u;
    return sum;
}

using Drawings = std::map<std::string, std::string>;

/// The drawing whose name is the longest that stands in the text; empty when there is none.
std::string_view Find(const Drawings& drawings, std::string_view text) {
    // Both start empty, and a name counts if it is at least as long as the best so far, so a
    // drawing without a name matches every text until a longer name does. Of "mage" and
    // "dark-mage" the second wins in "dark-mage-2"; among equally long names the last in the map's
    // order does.
    std::string_view longest, found;
    for (const auto& [name, drawing] : drawings)
        if (name.size() >= longest.size() && text.find(name) != std::string_view::npos) {
            longest = name;
            found = drawing;
        }
    return found;
}

/// assets/icons/plain.svg: a path for each name. Empty when no sign's name stands in this one.
std::string_view SignFor(std::string_view name) {
    static const Drawings signs = [] {
        Drawings read;
        pugi::xml_document drawing;
        drawing.load_file((Folders::Assets() / "icons/plain.svg").c_str());
        for (const pugi::xml_node& path : drawing.child("svg").children("path"))
            read.emplace(fmt::format("-{}-", path.attribute("id").value()), path.attribute("d").value());
        return read;
    }();
    // Hyphens on both sides make only whole words match: "castle" is found in "old-castle" but not
    // in "castles". Only what follows the last slash counts; without a slash that is the whole
    // name.
    return Find(signs, fmt::format("-{}-", name.substr(name.rfind('/') + 1)));
}

/// assets/figures/plain.svg: somebody in a box of 216 x 216 for each part of a file's name, and the part of the box
/// that portraits show. The one without a name stands for everybody else.
struct Characters {
    Drawings drawings, faces;

    Characters() {
        pugi::xml_document file;
        file.load_file((Folders::Assets() / "figures/plain.svg").c_str());
        const pugi::xml_node all = file.child("svg");
        for (pugi::xml_node character : all.children("g")) {
            const std::string face = fmt::format("{}-face", character.attribute("id").value());
            character.remove_attribute("transform");  // its place in the file
            std::ostringstream text;
            // Each character carries the shared definitions along, so that its text can be drawn
            // alone.
            all.child("defs").print(text, "", pugi::format_raw);
            character.print(text, "", pugi::format_raw);
            // One character can have several names; if two share a name, the first in the file
            // keeps it. Both maps get the same names, so Find picks a face and a drawing that
            // belong together.
            for (const std::string_view name : Split(character.attribute("class").value(), " ")) {
                drawings.emplace(name, text.str());
                faces.emplace(name, all.find_child_by_attribute("view", "id", face.c_str())
                                        .attribute("viewBox")
                                        .as_string("44 6 140 140"));
            }
        }
    }
};

const Characters& Everybody() {
    static const Characters characters;
    return characters;
}

std::string Character(std::string_view file, Colour colour) {
    const auto paint = [](std::string_view drawing, std::string_view from, const std::string& to) {
        return Join(Split(drawing, from), to, std::identity());
    };
    // The drawings hold two colours to be replaced, spelled just like this, one for the lighter
    // and one for the darker parts. A grey of 0.5 makes them #b2b2b2 and #727272.
    return paint(paint(Find(Everybody().drawings, file), "#8a4fd0", StandIns::Hex(colour, 1.4f)), "#5f3494",
                 StandIns::Hex(colour, 0.9f));
}

Pixels DrawPart(std::string_view box, const std::string& drawing, int width, int height) {
    return DrawSvg(fmt::format(R"svg(<svg xmlns="http://www.w3.org/2000/svg" viewBox="{}">{}</svg>)svg", box, drawing),
                   width, height);
}

/// How far somebody reaches above the ground.
float HeightOf(const std::string& character) {
    constexpr int kRows = 54;
    const Pixels small = DrawPart("0 0 216 216", character, kRows, kRows);
    // The pixels lie row by row, so the first opaque one is in the topmost row. Each row stands
    // for 4 of the box: row 10 gives 180 - 40 = 140. An empty drawing gives -36, and Figure then
    // falls back on kSmallest.
    const auto top = std::ranges::find_if(small.data, [](auto pixel) { return PixelTools::Alpha(pixel) > 128; });
    return kGround - 216.0f / kRows * static_cast<float>((top - small.data.begin()) / kRows);
}

/// Kept under the sum of its drawing, so that a changed one is drawn anew.
Pixels DrawShaded(std::string_view box, const std::string& drawing, Colour side, int width, int height) {
    const std::uint32_t sum = Sum(fmt::format("{}{}{}", box, drawing, StandIns::Hex(side, 1)));
    // The height isn't part of the name, so it must follow from the box and the width, as it does
    // for both callers.
    return Baked(fmt::format("plain/figure/{:08x}-{}", sum, width), [&] {
        Pixels drawn = DrawPart(box, drawing, width, height);
        // Pixels for each length of the drawing, from the third number of the box: 708 wide for
        // 354 makes 2.
        Shade(drawn, side, static_cast<float>(width) / Numbers::Float(Split(box, " ").at(2)));
        return drawn;
    });
}

}  // namespace

std::string StandIns::Hex(Colour colour, float light) {
    // Capped at the upper end only, so that a light above 1 can't give three digits; parts must
    // not be negative.
    const auto channel = [&](float part) { return static_cast<int>(std::fmin(1.0f, part * light) * 255); };
    return fmt::format("#{:02x}{:02x}{:02x}", channel(colour.r), channel(colour.g), channel(colour.b));
}

Pixels StandIns::Figure(std::string_view file, Colour colour, float density, float height, float foot) {
    const std::string character = Character(file, colour);
    // Measured before the character is posed, so that it keeps its size when a pose bends it down
    // or lifts an arm. Asked for 70, one that is 140 high is drawn at 0.7 and not at 0.5.
    const float size = std::max(height / HeightOf(character), kSmallest);
    const float middle = kGround - foot / size;
    // The ground must lie `foot` below the picture's middle, so the box grows on both sides until
    // it holds all the room around the character. With a foot of 36 at size 1 the middle is 144
    // and the height 392: from -52 to 340, where -52 to 268 is needed.
    const float high = kRoomHeight + 2 * std::abs(middle - kMiddle);
    const auto pixels = [&](float length) { return static_cast<int>(std::lround(length * size * density)); };
    return DrawShaded(fmt::format("{} {} {} {}", kMiddle - kRoomWidth / 2, middle - high / 2, kRoomWidth, high),
                      Puppet::Posed(character, file), colour, pixels(kRoomWidth), pixels(high));
}

Pixels StandIns::Portrait(std::string_view file, Colour colour, int size) {
    // Mirrored after the shading, so the light turns along with the face and still comes from
    // where it looks.
    return PixelTools::Mirrored(DrawShaded(Find(Everybody().faces, file), Character(file, colour), colour, size, size));
}

Pixels StandIns::Landscape(std::string_view file) {
    constexpr std::array kSkies = {"#54449a", "#34689a", "#447a62", "#96545a"};
    const std::uint32_t sum = Sum(file);
    std::minstd_rand random(sum);
    // A plain remainder gives the same numbers with every standard library, which its
    // distributions don't promise. Each throw moves the sequence on, so one more or less changes
    // all that is drawn after it.
    const auto dice = [&random](unsigned sides) { return static_cast<int>(random() % sides); };
    std::string stars, mountains, hills, trees;
    for (int i = 0; i < 40; ++i) {
        const int x = dice(1920), y = dice(420);
        stars += fmt::format("M{} {}h{}", x, y, 1 + dice(3));
    }
    // Peaks at 291 to 400 and valleys at 451 to 560 take turns, 120 apart.
    for (int i = 0; i <= 16; ++i) mountains += fmt::format("L{} {}", 120 * i, (i % 2 == 0 ? 400 : 560) - dice(110));
    for (int i = 0; i <= 8; ++i) hills += fmt::format("L{} {}", 240 * i, 560 + dice(90));
    for (int x = dice(50); x < 1920; x += 30 + dice(50)) {
        const float aside = static_cast<float>(x - 960) / 1300;
        // Follows the dark ellipse of the ground below, but 10 lower, so that no tree floats: at x
        // = 960 the ground's edge is at 710 and the root at 720. `aside` stays within 0.74 either
        // way, so the root is real. A tree is ten times `height` tall, 90 to 190.
        const int root = 1180 - static_cast<int>(460 * std::sqrt(1 - aside * aside)), height = 9 + dice(11);
        if (std::abs(x - 880) > 300)  // where somebody stands
            trees +=
                fmt::format("M{} {}l{} {}h-{}l{} {}h-{}l{} -{}h-{}z", x, root - 10 * height, 2 * height, 5 * height,
                            height, 2 * height, 5 * height, 6 * height, 2 * height, 5 * height, height);
    }
    const bool isRulers = file == kRulersPlace;
    const std::string castle = fmt::format(
        R"svg(<rect x="740" y="524" width="280" height="172" fill="#ffb648"/>
<path d="{}" transform="translate(700 374) scale(0.7)" fill="#140e24"/>)svg",
        SignFor("castle"));
    // What comes later covers what came before: sky, stars, moon, mountains, hills, castle, ground
    // and trees.
    Pixels place = DrawPart("0 0 1920 1080",
                            fmt::format(R"svg(<defs><linearGradient id="sky" x1="0%" y1="0%" x2="0%" y2="100%">
<stop offset="0%" stop-color="#120c26"/><stop offset="60%" stop-color="{0}"/></linearGradient>
<linearGradient id="haze" x1="0%" y1="0%" x2="0%" y2="100%">
<stop offset="0%" stop-color="#2c2250"/><stop offset="60%" stop-color="{0}"/></linearGradient>
<radialGradient id="halo" cx="50%" cy="50%" r="50%"><stop offset="0%" stop-color="#fff2c4" stop-opacity="0.7"/>
<stop offset="100%" stop-color="#fff2c4" stop-opacity="0"/></radialGradient></defs>
<rect width="1920" height="1080" fill="url(#sky)"/><path d="{1}" stroke="#ffffff" stroke-opacity="0.6" stroke-width="3"/>
<g transform="translate({2} 240)"><circle r="300" fill="url(#halo)"/><circle r="70" fill="#fff2c4"/>
<circle cx="-22" cy="-18" r="14" fill="#e2cf9c"/><circle cx="20" cy="22" r="9" fill="#e2cf9c"/></g>
<path d="M0 1080{3}L1920 1080Z" fill="url(#haze)"/><path d="M0 1080{4}L1920 1080Z" fill="#221a3e"/>{5}
<ellipse cx="960" cy="1170" rx="1300" ry="460" fill="#140e24"/><path d="{6}" fill="#140e24"/>)svg",
                                        kSkies[sum % kSkies.size()], stars, 1000 + sum % 400, mountains, hills,
                                        isRulers ? "" : castle, trees),
                            1920, 1080);
    constexpr Colour violet{0.42f, 0.12f, 0.69f};
    if (isRulers)
        PixelTools::Lay(place, DrawShaded("0 0 216 216", Character(kRuler, violet), violet, 950, 950), 306, 136);
    return place;
}

std::string StandIns::Glyph(std::string_view name) {
    if (const std::string_view sign = SignFor(name); !sign.empty()) return std::string(sign);
    const std::uint32_t sum = Sum(name);
    // A star for a name without a sign. A sum of 20 gives 3 + 2 = 5 corners and, from 20 / 6 % 5 =
    // 3, an inner radius of 0.75 times the outer one.
    const int corners = 3 + static_cast<int>(sum % 6);
    const float inner = 0.45f + 0.1f * static_cast<float>(sum / 6 % 5);
    std::string path;
    for (int i = 0; i < 2 * corners; ++i) {
        const float radius = 210 * (i % 2 == 0 ? 1 : inner);
        // Half a corner's turn for each point, clockwise from the top: the first is at 256, 46,
        // and with 5 corners the ten points are 36 degrees apart.
        const float angle = std::numbers::pi_v<float> * static_cast<float>(i) / static_cast<float>(corners);
        path += fmt::format("{}{:.0f} {:.0f}", i == 0 ? "M" : "L", 256 + radius * std::sin(angle),
                            256 - radius * std::cos(angle));
    }
    return path + "Z";
}
