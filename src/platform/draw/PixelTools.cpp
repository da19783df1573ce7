/*
 * Works on pixels in memory and returns new pictures, except Lay, which changes the lower one.
 * Scaling first works out for one axis at a time which source pixels a target pixel takes and how
 * much of them, then goes across and down with these shares. In between, colours are multiplied by
 * alpha and kept as floats, so rounding happens once, at the end. Cropped and Lay take positions
 * that reach outside the picture and work on the overlap.
 */
#include "platform/draw/PixelTools.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace PixelTools {

namespace {

/// How much a target pixel takes of each source pixel along one axis.
struct Share {
    // The first source pixel; the weights belong to it and those after it, and add up to 1.
    int from = 0;
    std::vector<float> weights;
};

// Shrinking 4 pixels to 2, step is 2 and the first target pixel has its middle at 0.5: source
// pixels 0 and 1 weigh 0.5 each, pixel 2 nothing. Growing 2 to 4, target pixel 1 has its middle at
// 0.25 and takes 0.75 of pixel 0 and 0.25 of pixel 1. Softness changes the weights only where
// nothing shrinks.
std::vector<Share> Shares(int sourceLength, int targetLength, float softness) {
    const float step = static_cast<float>(sourceLength) / static_cast<float>(targetLength);
    const float reach = std::max(step, softness);
    std::vector<Share> shares(static_cast<std::size_t>(targetLength));
    for (int i = 0; i < targetLength; ++i) {
        // The halves match the middles of pixels rather than their corners; without them the
        // picture would shift.
        const float middle = (static_cast<float>(i) + 0.5f) * step - 0.5f;
        Share& share = shares[static_cast<std::size_t>(i)];
        share.from = std::max(0, static_cast<int>(std::ceil(middle - reach)));
        const int last = std::min(sourceLength - 1, static_cast<int>(std::floor(middle + reach)));
        float sum = 0;
        for (int at = share.from; at <= last; ++at) {
            const float distance = std::abs(static_cast<float>(at) - middle);
            share.weights.push_back(step > 1 ? std::clamp((step + 1) / 2 - distance, 0.0f, 1.0f)  // what it covers
                                             : std::max(0.0f, 1 - distance / softness));
            sum += share.weights.back();
        }
        // At the borders part of the reach is cut off. Growing 2 to 4, target pixel 0 finds just
        // one source pixel, of weight 0.75, which becomes 1; otherwise the edges would fade.
        for (float& weight : share.weights) weight /= sum;
    }
    return shares;
}

using Sum = std::array<float, 4>;

// Half opaque red and half transparent white sum up to red 32512.5 and alpha 127.5; Plain divides
// them to red 255 again, so the white leaves no trace.
Sum Weighted(std::uint32_t pixel) {
    const auto alpha = static_cast<float>(Alpha(pixel));
    return {static_cast<float>(Red(pixel)) * alpha, static_cast<float>(Green(pixel)) * alpha,
            static_cast<float>(Blue(pixel)) * alpha, alpha};
}

std::uint32_t Plain(const Sum& sum) {
    // Alpha would round to 0, and the division below needs something to divide by.
    if (sum[3] < 0.5f) return 0;
    const auto channel = [&](int i) { return std::clamp(static_cast<int>(sum[i] / sum[3] + 0.5f), 0, 255); };
    return Pack(channel(0), channel(1), channel(2), std::min(255, static_cast<int>(sum[3] + 0.5f)));
}

int Scale255(int value, float factor) {
    return std::clamp(static_cast<int>(static_cast<float>(value) * factor + 0.5f), 0, 255);
}

}  // namespace

Pixels Mirrored(const Pixels& source) {
    Pixels mirrored = source;
    // The end of a row is reached by adding the width to its start, as At(width, y) would index
    // past the data in the last row.
    for (int y = 0; y < source.height; ++y)
        std::reverse(&mirrored.At(0, y), &mirrored.At(0, y) + static_cast<std::ptrdiff_t>(source.width));
    return mirrored;
}

// With x = -2, width 10 and a source 5 wide, source columns 0 to 4 land in columns 2 to 6. The
// rest keeps the zeros that a new Pixels starts with.
Pixels Cropped(const Pixels& source, int x, int y, int width, int height) {
    Pixels cropped(width, height);
    const int left = std::max(0, x);
    const int right = std::min(source.width, x + width);
    for (int row = std::max(0, y); row < std::min(source.height, y + height); ++row)
        if (right > left)
            std::copy_n(&source.data[static_cast<std::size_t>(row * source.width + left)], right - left,
                        &cropped.At(left - x, row - y));
    return cropped;
}

Pixels Scaled(const Pixels& source, int width, int height, float softness) {
    if (source.IsEmpty() || width <= 0 || height <= 0) return {};
    const std::vector<Share> across = Shares(source.width, width, softness);
    const std::vector<Share> down = Shares(source.height, height, softness);

    // As wide as the target but still as high as the source. Two passes cost far less than summing
    // a whole square of source pixels for each target pixel.
    std::vector<Sum> narrow(static_cast<std::size_t>(width) * static_cast<std::size_t>(source.height));
    for (int y = 0; y < source.height; ++y)
        for (int x = 0; x < width; ++x) {
            const Share& share = across[static_cast<std::size_t>(x)];
            Sum sum{};
            for (std::size_t i = 0; i < share.weights.size(); ++i) {
                const Sum part = Weighted(source.At(share.from + static_cast<int>(i), y));
                for (int c = 0; c < 4; ++c) sum[c] += part[c] * share.weights[i];
            }
            narrow[static_cast<std::size_t>(y * width + x)] = sum;
        }

    Pixels scaled(width, height);
    for (int y = 0; y < height; ++y) {
        const Share& share = down[static_cast<std::size_t>(y)];
        for (int x = 0; x < width; ++x) {
            Sum sum{};
            for (std::size_t i = 0; i < share.weights.size(); ++i) {
                const Sum& part = narrow[static_cast<std::size_t>((share.from + static_cast<int>(i)) * width + x)];
                for (int c = 0; c < 4; ++c) sum[c] += part[c] * share.weights[i];
            }
            scaled.At(x, y) = Plain(sum);
        }
    }
    return scaled;
}

Pixels Scaled(const Pixels& source, float factor) {
    const auto length = [factor](int side) {
        // A thin side doesn't vanish: 3 pixels times 0.1 is still 1.
        return std::max(1, static_cast<int>(std::lround(static_cast<float>(side) * factor)));
    };
    return Scaled(source, length(source.width), length(source.height));
}

void Lay(Pixels& below, const Pixels& above, int x, int y) {
    // Both loops run over the overlap alone, in the coordinates of the upper picture, so x and y
    // may be negative.
    for (int row = std::max(0, -y); row < std::min(above.height, below.height - y); ++row)
        for (int column = std::max(0, -x); column < std::min(above.width, below.width - x); ++column) {
            const std::uint32_t top = above.At(column, row);
            const float share = static_cast<float>(Alpha(top)) / 255;
            // Also keeps the division by alpha below from being 0 / 0 where both pixels are
            // transparent.
            if (share <= 0) continue;
            std::uint32_t& pixel = below.At(column + x, row + y);
            // What the upper pixel lets through of the lower one: 0.2 over an opaque pixel leaves
            // 0.8, together 1.
            const float rest = static_cast<float>(Alpha(pixel)) / 255 * (1 - share);
            const float alpha = share + rest;
            // Here the names mean values of one channel. The factor 1 leaves Scale255 just to
            // round and clamp.
            const auto mix = [&](int above, int below) {
                return Scale255(1, (static_cast<float>(above) * share + static_cast<float>(below) * rest) / alpha);
            };
            pixel = Pack(mix(Red(top), Red(pixel)), mix(Green(top), Green(pixel)), mix(Blue(top), Blue(pixel)),
                         Scale255(255, alpha));
        }
}

}  // namespace PixelTools
