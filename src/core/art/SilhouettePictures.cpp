/*
 * Makes the pictures of the "silhouette" source, which enrols itself when the program starts. A
 * treasure's drawing is rendered once and coloured twice: pale copies, shifted by the rim's width,
 * lie under a dark one that leaves only their edges to be seen.
 */
#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <fstream>
#include <sstream>

#include "platform/Folders.h"
#include "platform/draw/Pictures.h"
#include "platform/draw/PixelTools.h"

// "silhouette/12": a treasure that the ruler doesn't own yet, as a dark shape with a rim of light.

namespace {

constexpr float kSide = 110;
constexpr float kRim = 2.4f;
constexpr std::uint32_t kDark = PixelTools::Pack(0x20, 0x14, 0x34, 255);
constexpr std::uint32_t kLight = PixelTools::Pack(0xf4, 0xe4, 0xff, 255);
constexpr int kPercentKept = 9;  // of its own colours

std::filesystem::path FileOf(std::string_view name) {
    return Folders::Assets() / fmt::format("treasure/{}.svg", name);
}

Pixels Towards(Pixels picture, std::uint32_t colour, int percentKept) {
    // A red of 255 towards kDark's 32 becomes (255 * 9 + 32 * 91) / 100 = 52. Alpha is kept, so
    // the shape stays the same.
    const auto mix = [&](int own, int other) { return (own * percentKept + other * (100 - percentKept)) / 100; };
    for (std::uint32_t& pixel : picture.data)
        pixel = PixelTools::Pack(mix(PixelTools::Red(pixel), PixelTools::Red(colour)),
                                 mix(PixelTools::Green(pixel), PixelTools::Green(colour)),
                                 mix(PixelTools::Blue(pixel), PixelTools::Blue(colour)), PixelTools::Alpha(pixel));
    return picture;
}

Pixels LoadSilhouette(std::string_view name, float density) {
    std::ostringstream svg;
    svg << std::ifstream(FileOf(name)).rdbuf();
    // Never 0, however small the density; at 1.5 the side is 165 and the rim 4.
    const int side = std::max(1, static_cast<int>(std::lround(kSide * density)));
    const int rim = std::max(1, static_cast<int>(std::lround(kRim * density)));
    const Pixels treasure = DrawSvg(svg.str(), side, side);
    const Pixels light = Towards(treasure, kLight, 0);
    Pixels silhouette(side, side);
    // To the left, up and to the right, but not down: the lower edge gets no light of its own.
    for (const auto& [x, y] : {std::pair(-rim, 0), std::pair(0, -rim), std::pair(rim, 0)})
        PixelTools::Lay(silhouette, light, x, y);
    PixelTools::Lay(silhouette, Towards(treasure, kDark, kPercentKept), 0, 0);
    return silhouette;
}

[[maybe_unused]] const bool enrolled = [] {
    Pictures::AddSource("silhouette",
                        {[](std::string_view name) { return Folders::Exists(FileOf(name)); }, &LoadSilhouette});
    return true;
}();

}  // namespace
