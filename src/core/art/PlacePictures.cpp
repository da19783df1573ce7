#include <fmt/format.h>

#include <algorithm>
#include <map>

#include "core/art/ArtFiles.h"
#include "core/art/Baked.h"
#include "core/art/ColourCell.h"
#include "core/art/StandIns.h"
#include "platform/Folders.h"
#include "platform/draw/Pictures.h"
#include "platform/draw/PixelTools.h"
#include "platform/text/Table.h"

// "place/title": painted landscapes behind the screens, cut and darkened as assets/figures/places.tsv says.

namespace {

constexpr int kLongestSide = 1080;
constexpr float kFadeShare = 0.35f;

struct Place {
    std::string file;
    int left = 0, top = 0, width = 0, height = 0;  // none: the largest square, or the whole picture if it doesn't fade
    Colour colour;
    bool fades = false;
};

const std::map<std::string, Place, std::less<>>& Places() {
    static const auto places = [] {
        std::map<std::string, Place, std::less<>> read;
        for (const Table::Row& row : Table(Folders::Assets() / "figures/places.tsv"))
            read[row.Text("Name")] = {row.Text("File"),
                                      row.Whole("Left", 0, 5000),
                                      row.Whole("Top", 0, 5000),
                                      row.Whole("Width", 0, 5000),
                                      row.Whole("Height", 0, 5000),
                                      ReadColour(row, "Colour"),
                                      row.YesNo("Fades")};
        return read;
    }();
    return places;
}

/// Its lower part melts into whatever lies behind.
void FadeOut(Pixels& pixels) {
    const int begin = static_cast<int>(static_cast<float>(pixels.height) * (1 - kFadeShare));
    for (int y = begin; y < pixels.height; ++y)
        for (int x = 0; x < pixels.width; ++x) {
            const std::uint32_t pixel = pixels.At(x, y);
            const int alpha = 255 * (pixels.height - y) / (pixels.height - begin);
            pixels.At(x, y) =
                PixelTools::Pack(PixelTools::Red(pixel), PixelTools::Green(pixel), PixelTools::Blue(pixel), alpha);
        }
}

Pixels Draw(Pixels picture, const Place& place, float density) {
    if (place.width > 0) {
        picture = PixelTools::Cropped(picture, place.left, place.top, place.width, place.height);
    } else if (place.fades) {
        const int side = std::min(picture.width, picture.height);
        picture = PixelTools::Cropped(picture, (picture.width - side) / 2, (picture.height - side) / 2, side, side);
    }
    const float shrink = density * std::min(1.0f, static_cast<float>(kLongestSide) /
                                                      static_cast<float>(std::max(picture.width, picture.height)));
    picture = PixelTools::Scaled(picture, static_cast<int>(static_cast<float>(picture.width) * shrink),
                                 static_cast<int>(static_cast<float>(picture.height) * shrink));
    PixelTools::Tint(picture, place.colour);
    if (place.fades) FadeOut(picture);
    return picture;
}

Pixels Load(std::string_view name, float density) {
    const auto found = Places().find(name);
    if (found == Places().end()) return {};
    const Place& place = found->second;
    const bool isInstalled = !ArtFiles::Find(place.file).empty();
    // What stands in is kept apart, so that it vanishes as soon as the art is there.
    return Baked(fmt::format("{}place/{}-{:.3f}", isInstalled ? "" : "plain/", name, density), [&] {
        return Draw(isInstalled ? ArtFiles::Load(place.file) : StandIns::Landscape(place.file), place, density);
    });
}

[[maybe_unused]] const bool enrolled = [] {
    Pictures::AddSource("place", {[](std::string_view name) { return Places().contains(name); }, &Load, true});
    return true;
}();

}  // namespace
