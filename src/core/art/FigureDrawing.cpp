/*
 * Turns SVG files of characters into pictures and measurements. A name is cut at its '@': the part
 * before it finds the drawing, which Find reads once and keeps, and the whole name goes to Puppet,
 * which poses it. Pictures then pass through DrawShaded or Gleam, while the measuring functions
 * keep their results per name. Drawings count from the upper left corner of their box and
 * downwards; measurements given to callers count from the feet and upwards, so several functions
 * convert between the two.
 */
#include "core/art/FigureDrawing.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <map>
#include <mutex>
#include <pugixml.hpp>
#include <sstream>
#include <string>

#include "core/art/Baked.h"
#include "core/art/Gleam.h"
#include "core/art/Puppet.h"
#include "core/art/Shading.h"
#include "platform/Folders.h"
#include "platform/Log.h"
#include "platform/draw/PixelTools.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"

namespace {

// All lengths are the drawings' own. Around their boxes is room for weapons, also those that point up, and for who
// falls.
constexpr float kRoomWidth = 1020, kRoomHeight = 960;
// In the drawings' lengths. DrawShaded takes it as the width at which shading needs no correction.
constexpr float kUsualOutline = 8;
constexpr float kLying = 0.5f;  // of its height: so far at most its top sinks, even if the head lies on the ground
constexpr float kCloseUp = 0.72f, kEyeLine = 0.45f;  // of a face's box
constexpr float kOnCard = 7.0f / 9;                  // the same: a card cuts off its sides
constexpr float kBehindEyes = 50, kLongestSnout = 150;
constexpr Colour kMonsterRim{0.42f, 0.12f, 0.69f}, kHeroRim{0.18f, 0.25f, 0.61f};

constexpr std::string_view kRival = "rival/", kRuler = "ruler/";

struct Character {
    std::string drawing;
    std::string face;  // its box
};

// Drops the pose, and rivals share the rulers' files: "rival/402@move-1.33" becomes
// "ruler/402.svg".
std::filesystem::path FileOf(std::string_view name) {
    std::string file(name.substr(0, name.find('@')));
    if (file.starts_with(kRival)) file.replace(0, kRival.size(), kRuler);
    return Folders::Assets() / "figures" / (file + ".svg");
}

// The box is a viewBox, "x y width height", so the same drawing can be cut out anywhere.
std::string Part(std::string_view box, std::string_view drawing) {
    return fmt::format(R"svg(<svg xmlns="http://www.w3.org/2000/svg" viewBox="{}">{}</svg>)svg", box, drawing);
}

/// The figure's box with the room around it.
std::string Whole() {
    using FigureDrawing::kBox;
    // Gives "-294 -264 1020 960": the drawing's own box from 0 to 432 lies in the middle.
    return fmt::format("{} {} {} {}", (kBox - kRoomWidth) / 2, (kBox - kRoomHeight) / 2, kRoomWidth, kRoomHeight);
}

/// Around what is solid; as large as the box where nothing is.
Rect OutlineOf(const std::string& drawing) {
    constexpr int step = 6, solid = 200;
    // One pixel stands for 6 units, so 170 by 160 pixels are enough. The result is exact only to
    // such a step.
    const Pixels drawn =
        DrawSvg(Part(Whole(), drawing), static_cast<int>(kRoomWidth) / step, static_cast<int>(kRoomHeight) / step);
    int left = drawn.width, right = 0, top = drawn.height, bottom = 0;
    for (int y = 0; y < drawn.height; ++y)
        for (int x = 0; x < drawn.width; ++x) {
            if (PixelTools::Alpha(drawn.At(x, y)) < solid) continue;
            // The right and lower ends lie one past the last solid pixel, so that differences are
            // sizes.
            left = std::min(left, x), right = std::max(right, x + 1);
            top = std::min(top, y), bottom = std::max(bottom, y + 1);
        }
    // Without a solid pixel left is still the full width and right 0.
    if (left >= right) return {{-FigureDrawing::kBox / 2, 0}, {FigureDrawing::kBox, FigureDrawing::kBox}};
    // The feet are 480 + 144 = 624 units below the picture's upper edge. If the lowest solid row
    // is 103, bottom is 104, and 624 - 104 * 6 = 0: the figure stands on the ground.
    return {Vec2(left * step - kRoomWidth / 2, kRoomHeight / 2 + FigureDrawing::kFoot - bottom * step),
            Vec2((right - left) * step, (bottom - top) * step)};
}

/// Other players' rulers wear what the player's own does, but in colours that the drawing names behind the old ones:
/// "#f1e2fb:#d7e6c5". What it hides is theirs, too.
void MakeRival(pugi::xml_node svg) {
    for (const pugi::xpath_node& hidden : svg.select_nodes("//*[@display]")) hidden.node().remove_attribute("display");
    const auto colours = Split(svg.attribute("data-rival").as_string(), " ");
    // In a pair the new colour begins one letter after the old one, behind the colon. Colours
    // without a pair stay as they are.
    for (const pugi::xpath_node& painted : svg.select_nodes("//@fill | //@stroke | //@stop-color")) {
        const std::string_view old = painted.attribute().value();
        const auto found = std::ranges::find_if(colours, [old](auto pair) { return pair.starts_with(old); });
        if (found != colours.end()) painted.attribute().set_value(std::string(found->substr(old.size() + 1)).c_str());
    }
}

/// As a joint is written: "216 360".
bool IsPlace(std::string_view text) {
    const auto numbers = Split(text, " ");
    return numbers.size() == 2 && Numbers::TryFloat(numbers[0]) && Numbers::TryFloat(numbers[1]);
}

/// Nothing of a drawing that can't be moved.
Character Read(std::string_view name) {
    // The empty Character is kept by Find like a good one, so a file that is refused isn't read
    // again, and DrawShaded returns no pixels for it.
    const auto refuse = [name](std::string_view reason) {
        Log::Error("{}: {}", FileOf(name).string(), reason);
        return Character();
    };
    pugi::xml_document file;
    if (const pugi::xml_parse_result read = file.load_file(FileOf(name).c_str()); !read)
        return refuse(fmt::format("{} after {} letters", read.description(), read.offset));
    const pugi::xml_node svg = file.child("svg");
    for (const pugi::xpath_node& joint : svg.select_nodes("//g/@transform-origin"))
        if (const std::string_view place = joint.attribute().value(); !IsPlace(place))
            return refuse(fmt::format("a joint lies at \"{}\", not at a place like \"216 360\"", place));
    // Has to come before the drawing is printed, as it changes the nodes that are printed below.
    if (name.starts_with(kRival)) MakeRival(svg);
    std::ostringstream text;
    // The view only holds the face's box and isn't part of the picture.
    for (const pugi::xml_node& part : svg.children())
        if (std::string_view(part.name()) != "view") part.print(text, "", pugi::format_raw);
    return {text.str(), svg.child("view").attribute("viewBox").as_string()};
}

const Character& Find(std::string_view name) {
    static std::mutex guard;  // pictures are drawn on several threads
    static std::map<std::string, Character, std::less<>> characters;
    const std::string_view file = name.substr(0, name.find('@'));
    // Held while a file is read, so that two threads don't read the same one. The returned
    // reference outlives the lock: a map doesn't move its entries, and none is removed.
    const std::lock_guard lock(guard);
    const auto found = characters.find(file);
    return found != characters.end() ? found->second : characters.emplace(file, Read(file)).first->second;
}

/// How far its nose, muzzle or beak lies before its eyes.
float Snout(const std::string& drawing, Vec2 eyes) {
    constexpr int step = 4, solid = 200;
    constexpr float depth = 48, width = FigureDrawing::kBox;
    // Only the head, in a strip that begins at the eyes and goes 432 to the right and 48 down, so
    // neither a body nor a weapon counts.
    const Pixels drawn = DrawSvg(Part(fmt::format("{} {} {} {}", eyes.x, eyes.y, width, depth), Puppet::Head(drawing)),
                                 static_cast<int>(width) / step, static_cast<int>(depth) / step);
    // Each row begins where the farthest one so far ended. If column 20 is the last solid one,
    // reach is 21, and the snout is 21 * 4 + 8 = 92 long.
    int reach = 0;
    for (int y = 0; y < drawn.height; ++y)
        for (int x = reach; x < drawn.width; ++x)
            if (PixelTools::Alpha(drawn.At(x, y)) >= solid) reach = x + 1;
    return std::min(static_cast<float>(reach * step) + kUsualOutline, kLongestSnout);
}

// At least one pixel, so that tiny scales don't give an empty picture.
int ToPixels(float length, float scale) {
    return std::max(1, static_cast<int>(std::lround(length * scale)));
}

/// With an outline so wide, and its other lines in proportion. What is wider than a line has another colour on it: its
/// rim changes as much as the outline.
std::string Outlined(const std::string& drawing, float outline) {
    pugi::xml_document file;
    // As a fragment, because the drawing is a row of nodes without the svg around them.
    file.load_string(drawing.c_str(), pugi::parse_default | pugi::parse_fragment);
    // The first group's width is the measure for all others.
    const float usual = Numbers::FloatOr(file.child("g").attribute("stroke-width").value());
    for (const pugi::xpath_node& found : file.select_nodes("//*[@stroke-width]")) {
        pugi::xml_attribute line = found.node().attribute("stroke-width");
        const float width = Numbers::FloatOr(line.value());
        // If the usual width is 8 and 16 is wanted, a line of 4 becomes 8, and a stroke of 20
        // becomes 28, which is 8 more like the outline. A wide stroke with its own colour stays.
        if (width <= usual)
            line = Numbers::Text(width * outline / usual).c_str();
        else if (!found.node().attribute("stroke"))
            line = Numbers::Text(width + outline - usual).c_str();
    }
    std::ostringstream text;
    file.print(text, "", pugi::format_raw);
    return text.str();
}

// The outline is in the drawing's lengths, not in pixels; 0 leaves the lines as they are.
Pixels DrawShaded(std::string_view name, std::string_view box, int width, int height, float outline = 0) {
    std::string drawing = FigureDrawing::Posed(name);
    if (outline > 0) drawing = Outlined(drawing, outline);
    // Empty when the file was refused or has no view. This must come before the box is split,
    // which needs its third number.
    if (drawing.empty() || box.empty()) return {};
    const std::string svg = Part(box, drawing);
    return Baked(fmt::format("figure/{}", width), svg, [&] {
        Pixels drawn = DrawSvg(svg, width, height);
        // Pixels for one unit of the drawing: 510 pixels for a box 1020 wide make 0.5.
        const float scale = static_cast<float>(width) / Numbers::Float(Split(box, " ").at(2));
        // Shading grows with the outline: at scale 0.5 an outline of 16 is shaded as if the scale
        // were 1.
        Shade(drawn, name.starts_with("hero/") ? kHeroRim : kMonsterRim,
              outline > 0 ? scale * outline / kUsualOutline : scale);
        return drawn;
    });
}

}  // namespace

// Looks only for the file, whatever the pose. A file that Read refuses still exists.
bool FigureDrawing::Exists(std::string_view name) {
    return Folders::Exists(FileOf(name));
}

// Searches the text of the drawing, so the class has to be written exactly like this, alone in its
// attribute.
bool FigureDrawing::IsBeast(std::string_view name) {
    const std::string_view drawing = Find(name).drawing;
    return drawing.find(R"(class="beast")") != drawing.npos || drawing.find(R"(class="mount")") != drawing.npos;
}

std::string FigureDrawing::Posed(std::string_view name) {
    return Puppet::Posed(Find(name).drawing, name);
}

// Turns the outline from pixels into the drawing's lengths: 4 pixels at scale 0.5 are 8.
Pixels FigureDrawing::Draw(std::string_view name, float scale, float outline) {
    return DrawShaded(name, Whole(), ToPixels(kRoomWidth, scale), ToPixels(kRoomHeight, scale), outline / scale);
}

// Has the same box and size as what Draw returns at this scale, so one fits over the other.
Pixels FigureDrawing::DrawGleam(std::string_view name, float scale) {
    const std::string svg = Part(Whole(), Posed(name));
    const int width = ToPixels(kRoomWidth, scale);
    return Baked(fmt::format("gleam/{}", width), svg,
                 [&] { return Gleam(svg, width, ToPixels(kRoomHeight, scale), scale); });
}

// Kept by the whole name, since each pose covers something else. The first call for a name draws
// it.
Rect FigureDrawing::Outline(std::string_view name) {
    static std::map<std::string, Rect, std::less<>> outlines;  // only the game's own thread asks
    const auto found = outlines.find(name);
    return found != outlines.end() ? found->second : outlines.emplace(name, OutlineOf(Posed(name))).first->second;
}

float FigureDrawing::HeadLifted(std::string_view name) {
    static std::map<std::string, float, std::less<>> lifted;  // only the game's own thread asks
    if (const auto found = lifted.find(name); found != lifted.end()) return found->second;
    // The height at rest, without the pose, which the pose is compared with.
    const float height = Outline(name.substr(0, name.find('@'))).End().y;
    // Turns the height into the drawing's own count from above: a top 300 over the feet lies at
    // 360 - 300 = 60.
    const float sinking = Puppet::Sinking(Find(name).drawing, kBox / 2 + kFoot - height, name);
    // Sinking counts downwards, so the sign changes. Somebody 300 high who sinks by 200 gets -150,
    // as half the height is the limit.
    return lifted.emplace(name, -std::min(sinking, kLying * height)).first->second;
}

Vec2 FigureDrawing::Muzzle(std::string_view name) {
    static std::map<std::string, Vec2, std::less<>> muzzles;  // only the game's own thread asks
    if (const auto found = muzzles.find(name); found != muzzles.end()) return found->second;
    const Vec2 place = Puppet::Muzzle(Find(name).drawing, name.substr(name.find('@') + 1));
    // From the drawing's corner to the feet: 300, 200 becomes 84 to the right and 160 up.
    return muzzles.emplace(name, Vec2{place.x - kBox / 2, kBox / 2 + kFoot - place.y}).first->second;
}

float FigureDrawing::Stride(std::string_view name) {
    static std::map<std::string, float, std::less<>> strides;  // only the game's own thread asks
    const auto found = strides.find(name);
    return found != strides.end() ? found->second
                                  : strides.emplace(name, Puppet::Stride(Find(name).drawing)).first->second;
}

// The face's box comes from the drawing's view; without one the picture is empty.
Pixels FigureDrawing::DrawFace(std::string_view name, int size) {
    return DrawShaded(name, Find(name).face, size, size);
}

Pixels FigureDrawing::DrawCloseUp(std::string_view name, int size) {
    const auto& [drawing, face] = Find(name);
    if (face.empty()) return {};
    const Vec2 eyes = Puppet::Eyes(drawing);
    const float snout = Snout(drawing, eyes);
    // Wide enough for 50 behind the eyes and the whole snout within the 7/9 that a card shows.
    // With a face 200 wide and a snout of 100, 144 is too little, and the side becomes 150 * 9 /
    // 7, about 193.
    const float side = std::max(Numbers::Float(Split(face, " ").at(2)) * kCloseUp, (kBehindEyes + snout) / kOnCard);
    // Of that side 75 are visible to each half, so the middle moves 25 before the eyes, and the
    // snout just ends at the card's edge. A snout shorter than that half leaves the eyes in the
    // middle.
    const float middle = eyes.x + std::max(snout - side * kOnCard / 2, 0.0f);
    return DrawShaded(name, fmt::format("{} {} {} {}", middle - side / 2, eyes.y - side * kEyeLine, side, side), size,
                      size);
}
