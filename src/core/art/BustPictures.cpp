#include <algorithm>

#include "core/art/ArtFiles.h"
#include "core/art/FigureTable.h"
#include "platform/draw/Pictures.h"
#include "platform/draw/PixelTools.h"

// "bust/monster/12": the painted bust without a card, its body in the middle, however far a sword reaches to one side.
// Below and at the sides, where the painting was cut, it fades, so that it can rise out of light.

namespace {

constexpr int kWidth = 1000;
/// Times the painting's width, as room to move it.
constexpr float kWidened = 1.25f;
constexpr float kFadesBelow = 0.22f, kFadesAside = 0.1f;  // of its height and width

/// 0 at the edge, 1 where the fading begins.
float ShareAt(int pixels, int length, float fading) {
    return std::min(static_cast<float>(pixels) / (static_cast<float>(length) * fading), 1.0f);
}

/// Where most of it is.
int MiddleOf(const Pixels& painted) {
    std::int64_t mass = 0, moment = 0;
    for (int y = 0; y < painted.height; ++y)
        for (int x = 0; x < painted.width; ++x) {
            mass += PixelTools::Alpha(painted.At(x, y));
            moment += PixelTools::Alpha(painted.At(x, y)) * x;
        }
    return mass > 0 ? static_cast<int>(moment / mass) : painted.width / 2;
}

Pixels Load(std::string_view name, float) {
    Pixels painted = ArtFiles::Load(FigureTable::Find(name)->portrait);
    const int width = painted.width, height = painted.height;
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            const float share =
                ShareAt(height - y, height, kFadesBelow) * ShareAt(std::min(x, width - 1 - x), width, kFadesAside);
            std::uint32_t& pixel = painted.At(x, y);
            pixel = PixelTools::Pack(PixelTools::Red(pixel), PixelTools::Green(pixel), PixelTools::Blue(pixel),
                                     static_cast<int>(static_cast<float>(PixelTools::Alpha(pixel)) * share));
        }
    if (painted.IsEmpty()) return painted;
    const int room = static_cast<int>(static_cast<float>(width) * kWidened);
    return PixelTools::Scaled(PixelTools::Cropped(painted, MiddleOf(painted) - room / 2, 0, room, height), kWidth,
                              kWidth * height / room);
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
