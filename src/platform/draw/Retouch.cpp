#include "platform/draw/Retouch.h"

#include <algorithm>
#include <cmath>

#include "platform/draw/PixelTools.h"

namespace {

using PixelTools::Alpha;

/// On the ground below a figure: black and half transparent.
bool IsShadow(std::uint32_t pixel) {
    return (pixel & 0x00FFFFFF) == 0 && Alpha(pixel) > 0 && Alpha(pixel) <= 160;
}

}  // namespace

Retouch::Trimmed Retouch::Trim(const Pixels& pixels) {
    int left = pixels.width, right = -1, top = pixels.height, bottom = -1;
    for (int y = 0; y < pixels.height; ++y)
        for (int x = 0; x < pixels.width; ++x)
            if (Alpha(pixels.At(x, y)) != 0) {
                left = std::min(left, x);
                right = std::max(right, x);
                top = std::min(top, y);
                bottom = y;
            }
    if (right < 0) return {Pixels(1, 1), 0, 0};
    if (left == 0 && top == 0 && right == pixels.width - 1 && bottom == pixels.height - 1) return {pixels, 0, 0};
    return {PixelTools::Cropped(pixels, left, top, right - left + 1, bottom - top + 1), left, top};
}

Pixels Retouch::White(Pixels pixels) {
    for (std::uint32_t& pixel : pixels.data)
        if (!IsShadow(pixel)) pixel |= 0x00FFFFFF;
    return pixels;
}

Pixels Retouch::Grey(Pixels pixels) {
    for (std::uint32_t& pixel : pixels.data) {
        const int grey =
            (PixelTools::Red(pixel) * 77 + PixelTools::Green(pixel) * 150 + PixelTools::Blue(pixel) * 29) / 256;
        pixel = PixelTools::Pack(grey, grey, grey, Alpha(pixel));
    }
    return pixels;
}

Pixels Retouch::Widened(const Pixels& pixels, int radius) {
    Pixels wide(pixels.width + 2 * radius, pixels.height + 2 * radius);
    std::vector<int> reach;  // half the width of the round brush, row by row
    for (int y = -radius; y <= radius; ++y)
        reach.push_back(static_cast<int>(std::sqrt(static_cast<float>(radius * radius - y * y)) + 0.5f));
    for (int y = 0; y < pixels.height; ++y)
        for (int x = 0; x < pixels.width; ++x) {
            const int alpha = Alpha(pixels.At(x, y));
            if (alpha == 0 || IsShadow(pixels.At(x, y))) continue;
            for (int row = -radius; row <= radius; ++row) {
                const int half = reach[static_cast<std::size_t>(row + radius)];
                for (int column = -half; column <= half; ++column) {
                    std::uint32_t& target = wide.At(x + radius + column, y + radius + row);
                    if (Alpha(target) < alpha) target = PixelTools::Pack(255, 255, 255, alpha);
                }
            }
        }
    return wide;
}
