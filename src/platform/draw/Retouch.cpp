/*
 * Makes variants of figures: trimmed, white, grey, lit from behind, or widened into a rim. Alpha
 * carries the shape throughout, and two tests by colour and alpha tell drawn shadows and streaks
 * of light from the figure itself. Backlit fills small gaps first and then measures how open the
 * surroundings of each pixel are. Widened writes its light as a grey value, which is why Sharpened
 * needs to read just the red channel.
 */
#include "platform/draw/Retouch.h"

#include <algorithm>
#include <cmath>

#include "platform/draw/PixelTools.h"

namespace {

using PixelTools::Alpha;

constexpr int kHeightOfALitEdge = 44;  // the picture is as many times as high
constexpr Colour kNight{0.05f, 0.03f, 0.16f, 1};
constexpr float kSeenInTheDark = 0.07f;  // limbs and faces stand out from what lies behind them

int Brightness(std::uint32_t pixel) {
    // The weights add up to 256, so white stays 255; pure green gives 149.
    return (PixelTools::Red(pixel) * 77 + PixelTools::Green(pixel) * 150 + PixelTools::Blue(pixel) * 29) / 256;
}

/// On the ground below a figure: black and half transparent.
bool IsShadow(std::uint32_t pixel) {
    return (pixel & 0x00FFFFFF) == 0 && Alpha(pixel) > 0 && Alpha(pixel) <= 160;
}

/// Behind a weapon that moves: white and half transparent.
bool IsLight(std::uint32_t pixel) {
    // The mask tests the upper half of each channel, so 240 and more counts as white.
    return (pixel & 0x00F0F0F0) == 0x00F0F0F0 && Alpha(pixel) <= 160;
}

/// No light falls through the gaps where two limbs meet.
Pixels WithoutSmallHoles(Pixels pixels, int largest) {
    // Pixels that are the least bit transparent count as part of a gap.
    constexpr int kOpen = 255;
    // New has to be first: the vector starts out with zeros.
    enum Place : char { New, InThisHole, Outside };
    std::vector<Place> places(pixels.data.size());
    std::vector<std::size_t> hole;
    const auto width = static_cast<std::size_t>(pixels.width);
    for (std::size_t start = 0; start < places.size(); ++start) {
        if (places[start] != New || Alpha(pixels.data[start]) >= kOpen) continue;
        // The list is both the queue of pixels still to look at and the record of the whole hole.
        hole.assign(1, start);
        places[start] = InThisHole;
        bool isOutside = false;
        // By index, because push_back inside the loop can move the list's memory.
        for (std::size_t next = 0; next < hole.size(); ++next) {
            const std::size_t column = hole[next] % width, row = hole[next] / width;
            // Checked before the neighbours are visited; at the border their indices would leave
            // the picture or land in another row.
            isOutside |= column == 0 || row == 0 || column + 1 == width || hole[next] + width >= places.size();
            if (isOutside) break;
            for (const std::size_t at : {hole[next] - 1, hole[next] + 1, hole[next] - width, hole[next] + width}) {
                if (Alpha(pixels.data[at]) >= kOpen) continue;
                // A search that stops early leaves pixels of its area New. A later search starting
                // there learns from touching Outside that it isn't in a hole.
                isOutside |= places[at] == Outside;
                if (places[at] != New) continue;
                places[at] = InThisHole;
                hole.push_back(at);
            }
            // Ends the search soon after the limit, however large the area is.
            isOutside |= hole.size() > static_cast<std::size_t>(largest);
        }
        for (const std::size_t at : hole) {
            if (isOutside)
                places[at] = Outside;
            else
                pixels.data[at] = 0xFF000000;
        }
    }
    return pixels;
}

}  // namespace

Retouch::Trimmed Retouch::Trim(const Pixels& pixels, int margin) {
    int left = pixels.width, right = -1, top = pixels.height, bottom = -1;
    for (int y = 0; y < pixels.height; ++y)
        for (int x = 0; x < pixels.width; ++x)
            if (Alpha(pixels.At(x, y)) != 0) {
                left = std::min(left, x);
                right = std::max(right, x);
                top = std::min(top, y);
                // Rows come from the top, so the last one found is the lowest.
                bottom = y;
            }
    // Nothing visible still gives one transparent pixel rather than an empty picture.
    if (right < 0) return {Pixels(1, 1), 0, 0};
    // With a margin of 2, contents in columns 10 to 19 of 40 become columns 8 to 21, 14 wide. The
    // margin ends at the picture's border.
    left = std::max(left - margin, 0), right = std::min(right + margin, pixels.width - 1);
    top = std::max(top - margin, 0), bottom = std::min(bottom + margin, pixels.height - 1);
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
        const int grey = Brightness(pixel);
        pixel = PixelTools::Pack(grey, grey, grey, Alpha(pixel));
    }
    return pixels;
}

Pixels Retouch::Backlit(const Pixels& pixels) {
    // A figure 440 high gets a reach of 10, a line of 3 and has gaps of up to 1200 pixels filled.
    // The lower limits keep small figures from losing their edge.
    const int reach = std::max(2, pixels.height / kHeightOfALitEdge), line = std::max(1, reach / 3);
    Pixels shape = WithoutSmallHoles(pixels, 12 * reach * reach);
    // How much of the figure lies in the square around and a little above each pixel: little where light gets past it.
    std::vector<int> sums(static_cast<std::size_t>(pixels.width + 1) * static_cast<std::size_t>(pixels.height + 1));
    // The table is one larger each way, and its first row and column stay 0. Clamping lets squares
    // reach beyond the picture, where nothing covers them.
    const auto sum = [&](int x, int y) -> int& {
        return sums[static_cast<std::size_t>(std::clamp(y, 0, pixels.height)) *
                        static_cast<std::size_t>(pixels.width + 1) +
                    static_cast<std::size_t>(std::clamp(x, 0, pixels.width))];
    };
    // Each cell holds the alpha of everything above and to the left of it, so `covered` gets the
    // sum of a square of any size from four cells.
    for (int y = 0; y < pixels.height; ++y)
        for (int x = 0; x < pixels.width; ++x)
            sum(x + 1, y + 1) = Alpha(shape.At(x, y)) + sum(x, y + 1) + sum(x + 1, y) - sum(x, y);
    const auto covered = [&](int x, int y, int radius) {
        const int side = 2 * radius + 1;
        return static_cast<float>(sum(x + radius + 1, y + radius + 1) - sum(x - radius, y + radius + 1) -
                                  sum(x + radius + 1, y - radius) + sum(x - radius, y - radius)) /
               (255.0f * static_cast<float>(side * side));
    };

    for (int y = 0; y < pixels.height; ++y)
        for (int x = 0; x < pixels.width; ++x) {
            std::uint32_t& pixel = shape.At(x, y);
            if (Alpha(pixel) == 0) continue;
            // The square is moved up by `height`, so upper edges catch more light than lower ones.
            const auto edge = [&](int height, int radius) { return 1 - covered(x, y - height, radius); };
            // Begins where 0.16 of the square is open and is full from 0.36. With a line of 1, a
            // pixel on a straight side has 6 of 9 covered, so 0.33 open and a rim of 0.87.
            const float rim = std::clamp(5 * edge(line / 4, line) - 0.8f, 0.0f, 1.0f);
            const float glow = edge(reach, 3 * reach);
            // Taken from the source, since `shape` has its gaps blackened and is being
            // overwritten.
            const float seen = kSeenInTheDark * static_cast<float>(Brightness(pixels.At(x, y))) / 255;
            const float light = std::min(std::max(rim, seen) + 0.2f * glow * glow, 1.0f);
            const Colour lit = Mix(kNight, Colour{}, light);
            const auto part = [](float share) { return static_cast<int>(std::lround(share * 255)); };
            pixel = PixelTools::Pack(part(lit.r), part(lit.g), part(lit.b), Alpha(pixel));
        }
    return shape;
}

// The result is larger by `reach` on each side, so source pixel (x, y) lies at (x + reach, y +
// reach). Light fills the brush up to `radius`; the `line` beyond it stays black.
Pixels Retouch::Widened(const Pixels& pixels, int radius, int line) {
    const int reach = radius + line;
    Pixels wide(pixels.width + 2 * reach, pixels.height + 2 * reach);
    struct Row {
        int shape, line;
    };
    std::vector<Row> brush;  // half the width of the round brush, row by row
    const auto half = [](int size, int y) {
        // Size 5 at row 3 gives 4. Rows outside the circle give -1, which no column can match.
        return std::abs(y) > size ? -1 : static_cast<int>(std::sqrt(static_cast<float>(size * size - y * y)) + 0.5f);
    };
    for (int y = -reach; y <= reach; ++y) brush.push_back({half(radius, y), half(reach, y)});
    const auto isFull = [&](int x, int y) {
        return x >= 0 && y >= 0 && x < pixels.width && y < pixels.height && Alpha(pixels.At(x, y)) == 255;
    };
    for (int y = 0; y < pixels.height; ++y)
        for (int x = 0; x < pixels.width; ++x) {
            const int alpha = Alpha(pixels.At(x, y));
            if (alpha == 0 || IsShadow(pixels.At(x, y)) || IsLight(pixels.At(x, y))) continue;
            if (alpha == 255 && isFull(x - 1, y) && isFull(x + 1, y) && isFull(x, y - 1) && isFull(x, y + 1)) {
                wide.At(x + reach, y + reach) = 0xFFFFFFFF;  // its neighbours reach farther
                continue;
            }
            // With a dark line around it the light fades along with alpha; without one it stays
            // full and alpha alone softens the edge.
            const int light = line > 0 ? alpha : 255;
            for (int row = 0; row <= 2 * reach; ++row) {
                const Row& width = brush[static_cast<std::size_t>(row)];
                std::uint32_t* target = &wide.At(x + reach - width.line, y + row);
                for (int column = -width.line; column <= width.line; ++column, ++target) {
                    // Taking the larger value makes the order of the stamps unimportant: a dark
                    // line doesn't cover light that a neighbour has set.
                    const int lit = std::max(PixelTools::Red(*target), std::abs(column) <= width.shape ? light : 0);
                    *target = PixelTools::Pack(lit, lit, lit, std::max(Alpha(*target), alpha));
                }
            }
        }
    return wide;
}

Pixels Retouch::Sharpened(Pixels rim) {
    // 48 and less becomes 0, 100 becomes 104, and 176 and more becomes 255, which narrows a soft
    // edge.
    const auto steeper = [](int value) { return std::clamp(2 * (value - 48), 0, 255); };
    for (std::uint32_t& pixel : rim.data) {
        const int light = steeper(PixelTools::Red(pixel));
        pixel = PixelTools::Pack(light, light, light, steeper(Alpha(pixel)));
    }
    return rim;
}
