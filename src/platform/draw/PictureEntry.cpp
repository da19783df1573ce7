/*
 * Turns what is known of an address into pixels that are ready for the atlas. DrawPicture makes
 * the original at the wanted density or puts a tile in its place, and FinishPicture then derives
 * the variant, cuts off the empty border and notes in `filled` where the rest lies. LoadPicture
 * runs both in a row, while a caller with several variants of one original can draw once and
 * finish each. The entries are read here and not changed.
 */
#include "platform/draw/PictureEntry.h"

#include <charconv>
#include <fstream>
#include <sstream>

#include "platform/Folders.h"
#include "platform/draw/PixelTools.h"
#include "platform/draw/Retouch.h"

namespace {

constexpr float kOutlineWidth = 4, kThinOutlineWidth = 1.5f;  // natural pixels
constexpr float kCutWidth = 3;                                // the same: the dark line around a wide outline
constexpr int kSoftEdge = 2;  // pixels around a wide outline, which is kept at half its size and ends softly
constexpr int kStandIn = 96;

std::string ReadText(const std::filesystem::path& file) {
    std::ostringstream text;
    text << std::ifstream(file).rdbuf();
    return text.str();
}

// Looks inside the opening svg tag, so a width of a later element doesn't count. The 3 skips the
// space, the equals sign and the quote; parsing stops at a unit, so "24px" gives 24. Without such
// a number the result is 0.
float SvgLength(std::string_view svg, std::string_view name) {
    const auto tag = svg.find("<svg");
    const auto at = svg.find(' ' + std::string(name) + "=\"", tag);
    if (tag == std::string_view::npos || at == std::string_view::npos || at > svg.find('>', tag)) return 0;
    const char* number = svg.data() + at + name.size() + 3;
    float length = 0;
    std::from_chars(number, svg.data() + svg.size(), length);
    return length;
}

Vec2 SvgSize(std::string_view svg) {
    return {SvgLength(svg, "width"), SvgLength(svg, "height")};
}

// At least one pixel, so thin outlines survive low densities: 1.5 at density 0.2 is 0.3, which
// would round to 0.
int Scaled(float length, float density) {
    return std::max(1, static_cast<int>(std::lround(length * density)));
}

Vec2 SizeOf(const Pixels& pixels) {
    return {static_cast<float>(pixels.width), static_cast<float>(pixels.height)};
}

// The size is measured before shrinking, as one pixel of a given picture is one natural pixel. It
// is not enlarged for densities above 1.
DrawnPicture Reduced(Pixels pixels, float density) {
    const Vec2 size = SizeOf(pixels);
    if (density < 0.95f && !pixels.IsEmpty()) pixels = PixelTools::Scaled(pixels, density);
    return {std::move(pixels), size};
}

DrawnPicture DrawOwn(std::string_view address, float density) {
    const std::string svg = ReadText((Folders::Assets() / address).string() + ".svg");
    if (svg.empty()) return {};
    const Vec2 size = SvgSize(svg);
    return {DrawSvg(svg, Scaled(size.x, density), Scaled(size.y, density)), size};
}

DrawnPicture DrawFromSource(const Pictures::Source& source, std::string_view address, float density) {
    Pixels pixels = source.load(address.substr(address.find('/') + 1), density);
    // The natural size is worked out backwards from the pixels and rounded: 38 pixels at density
    // 1.25 are 30.4, kept as 30.
    const Vec2 size = SizeOf(pixels) / density;
    return {std::move(pixels), {std::round(size.x), std::round(size.y)}};
}

/// A dark tile with a bright frame and cross: something belongs here.
Pixels StandIn() {
    Pixels tile(kStandIn, kStandIn);
    for (int y = 0; y < kStandIn; ++y)
        for (int x = 0; x < kStandIn; ++x) {
            const int edge = std::min(std::min(x, y), kStandIn - 1 - std::max(x, y));
            const bool cross = std::abs(x - y) < 3 || std::abs(x + y - kStandIn + 1) < 3;
            tile.At(x, y) = edge < 4 || cross ? 0xFFC070A0 : 0xC0503040;
        }
    return tile;
}

}  // namespace

// Pixels given by the program come before a source, and a source before the drawing in the assets.
// Empty pixels are the sign of failure, also for a file that can't be read; exceptions pass
// through to the caller.
DrawnPicture DrawPicture(const PictureEntry& original, float density) {
    DrawnPicture drawn = original.made     ? Reduced(*original.made, density)
                         : original.source ? DrawFromSource(*original.source, original.address, density)
                                           : DrawOwn(original.address, density);
    if (!drawn.pixels.IsEmpty()) return drawn;
    drawn = Reduced(StandIn(), density);
    drawn.missing = true;
    return drawn;
}

LoadedPicture FinishPicture(const PictureEntry& entry, DrawnPicture drawn, float density) {
    LoadedPicture loaded;
    loaded.missing = drawn.missing;
    loaded.size = drawn.size;

    // A variant's address is that of its original, one separating character and the variant's
    // name.
    const std::string_view variant =
        entry.original ? std::string_view(entry.address).substr(entry.original->address.size() + 1) : "";
    // Measured before an outline widens the picture, because `filled` is counted in shares of the
    // original.
    const Vec2 whole = SizeOf(drawn.pixels);
    float margin = 0;
    if (variant == "white") drawn.pixels = Retouch::White(std::move(drawn.pixels));
    if (variant == "grey") drawn.pixels = Retouch::Grey(std::move(drawn.pixels));
    if (variant == "backlit") drawn.pixels = Retouch::Backlit(drawn.pixels);
    const bool isWide = variant == "outline";
    if (isWide || variant == "thin-outline") {
        const int radius = Scaled(isWide ? kOutlineWidth : kThinOutlineWidth, density);
        const int cut = isWide ? Scaled(kCutWidth, density) : 0;
        drawn.pixels = Retouch::Widened(drawn.pixels, radius, cut);
        margin = static_cast<float>(radius + cut);
    }
    Retouch::Trimmed trimmed = Retouch::Trim(drawn.pixels, isWide ? kSoftEdge : 0);
    const Vec2 size = SizeOf(trimmed.pixels);
    // Back in the original's pixels, so it can be negative: at density 1 a wide outline has a
    // margin of 4 + 3 = 7.
    const Vec2 upperLeft =
        Vec2{static_cast<float>(trimmed.left), static_cast<float>(trimmed.top)} - Vec2{margin, margin};
    // Pixel rows count from the top but shares from the bottom. In a picture of 100 by 100, a part
    // of 50 by 30 at left 10, top 20 gets the corner 0.1, 0.5. These shares stay right when a wide
    // outline is halved below.
    loaded.filled.corner = {upperLeft.x / whole.x, 1 - (upperLeft.y + size.y) / whole.y};
    loaded.filled.size = {size.x / whole.x, size.y / whole.y};
    // A crowd's outlines of one colour need few pixels; a thin one is seen from near.
    loaded.pixels = isWide ? Retouch::Sharpened(PixelTools::Scaled(trimmed.pixels, 0.5f)) : std::move(trimmed.pixels);
    return loaded;
}

LoadedPicture LoadPicture(const PictureEntry& entry, float density) {
    return FinishPicture(entry, DrawPicture(entry.Original(), density), density);
}

// Reading the svg's header spares drawing it. A drawing without a width there is loaded at density
// 1 instead, like pictures that are given or come from a source.
Vec2 MeasurePicture(const PictureEntry& entry) {
    const PictureEntry& original = entry.Original();
    if (!original.source && !original.made) {
        const Vec2 size = SvgSize(ReadText((Folders::Assets() / original.address).string() + ".svg"));
        if (size.x > 0) return size;
    }
    return LoadPicture(entry, 1).size;
}
