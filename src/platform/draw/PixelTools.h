#pragma once

#include "platform/Geometry.h"
#include "platform/draw/Pixels.h"

/// Cutting, scaling and layering of pictures in memory. Points count from the upper left.
namespace PixelTools {

constexpr std::uint32_t Pack(int red, int green, int blue, int alpha) {
    return static_cast<std::uint32_t>(red) | static_cast<std::uint32_t>(green) << 8 |
           static_cast<std::uint32_t>(blue) << 16 | static_cast<std::uint32_t>(alpha) << 24;
}
constexpr int Red(std::uint32_t pixel) {
    return static_cast<int>(pixel & 255);
}
constexpr int Green(std::uint32_t pixel) {
    return static_cast<int>(pixel >> 8 & 255);
}
constexpr int Blue(std::uint32_t pixel) {
    return static_cast<int>(pixel >> 16 & 255);
}
constexpr int Alpha(std::uint32_t pixel) {
    return static_cast<int>(pixel >> 24);
}

Pixels Mirrored(const Pixels& source);
/// What lies outside the source is transparent.
Pixels Cropped(const Pixels& source, int x, int y, int width, int height);
/// Smooth in both directions; colours of transparent pixels don't bleed in. Where it grows, each pixel takes from the
/// source's as far away as `softness`: above 1 it blurs.
Pixels Scaled(const Pixels& source, int width, int height, float softness = 1);
Pixels Scaled(const Pixels& source, float factor);

/// Lays a picture over another one.
void Lay(Pixels& below, const Pixels& above, int x, int y);

}  // namespace PixelTools
