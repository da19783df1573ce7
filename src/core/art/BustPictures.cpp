#include "core/art/ArtFiles.h"
#include "core/art/FigureTable.h"
#include "platform/draw/Pictures.h"
#include "platform/draw/PixelTools.h"

// "bust/monster/12": the painted bust without a card; below it fades, so that it can rise out of light.

namespace {

constexpr int kWidth = 800;
constexpr int kFadesFromPercent = 78;

Pixels Load(std::string_view name, float) {
    Pixels painted = ArtFiles::Load(FigureTable::Find(name)->portrait);
    const int height = painted.height, fadesFrom = height * kFadesFromPercent / 100;
    for (int y = fadesFrom; y < height; ++y)
        for (int x = 0; x < painted.width; ++x) {
            std::uint32_t& pixel = painted.At(x, y);
            pixel = PixelTools::Pack(PixelTools::Red(pixel), PixelTools::Green(pixel), PixelTools::Blue(pixel),
                                     PixelTools::Alpha(pixel) * (height - y) / (height - fadesFrom));
        }
    return painted.IsEmpty() ? painted : PixelTools::Scaled(painted, kWidth, kWidth * height / painted.width);
}

[[maybe_unused]] const bool enrolled = [] {
    Pictures::AddSource("bust", {[](std::string_view name) {
                                     const Figure* figure = FigureTable::Find(name);
                                     return figure && !figure->portrait.empty() &&
                                            !ArtFiles::Find(figure->portrait).empty();
                                 },
                                 &Load});
    return true;
}();

}  // namespace
