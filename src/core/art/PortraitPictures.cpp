/*
 * Provides square portraits of the figures in FigureTable. Load prefers the painted portrait that
 * a figure names and otherwise cuts a close view from its standing picture. When the file it needs
 * isn't there, StandIns draws one instead, and nothing is baked.
 */
#include <fmt/format.h>

#include <algorithm>

#include "core/art/ArtFiles.h"
#include "core/art/Baked.h"
#include "core/art/FigureTable.h"
#include "core/art/StandIns.h"
#include "core/art/TeamColours.h"
#include "platform/draw/Enlarge.h"
#include "platform/draw/Pictures.h"
#include "platform/draw/PixelTools.h"

// "portrait/monster/12": painted busts for cards; kinds without one show their figure from near.

namespace {

constexpr int kSize = 400;
constexpr std::string_view kFigures = "figure/";  // begins the addresses of all of them

Pixels FromFigure(std::string_view file) {
    const Pixels figure = ArtFiles::Load(file);
    if (figure.IsEmpty()) return {};
    const Pixels large = Enlarge(PixelTools::Mirrored(figure), 4);
    // The square is cut from the middle. An enlarged picture of 600 by 800 gives 400, cut from
    // 100, 200; one of 240 by 800 gives only 240, which is then stretched to the full size.
    const int side = std::min({kSize, large.width, large.height});
    return PixelTools::Scaled(
        PixelTools::Cropped(large, (large.width - side) / 2, (large.height - side) / 2, side, side), kSize, kSize);
}

Pixels Load(std::string_view name, float density) {
    const Figure* figure = FigureTable::Find(name);
    if (!figure) return {};
    const int size = std::max(1, static_cast<int>(kSize * density + 0.5f));
    const std::string_view standing = FigureTable::FileOf(figure->standing);
    // A portrait that is named but has no file goes to StandIns too, even if the standing picture
    // exists. The colour is looked up without "figure/", which must therefore begin the standing
    // address.
    if (ArtFiles::Find(figure->portrait.empty() ? standing : figure->portrait).empty())
        return StandIns::Portrait(standing, TeamColour(figure->standing.substr(kFigures.size())), size);
    // The size is in the name, so each density gets a picture of its own: 0.5 makes 200.
    return Baked(fmt::format("portrait/{}-{}", name, size), [&] {
        const Pixels painted = figure->portrait.empty() ? FromFigure(standing) : ArtFiles::Load(figure->portrait);
        return PixelTools::Scaled(painted, size, size);
    });
}

[[maybe_unused]] const bool enrolled = [] {
    Pictures::AddSource("portrait",
                        {[](std::string_view name) { return FigureTable::Find(name) != nullptr; }, &Load, true});
    return true;
}();

}  // namespace
