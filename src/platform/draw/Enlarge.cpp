/*
 * Enlarges a picture by doubling it two or three times along its edges and then scaling the result
 * to the wanted size. Read turns pixels into dots with premultiplied colours inside a transparent
 * margin, Doubled asks Corner for each of the four new pixels, and Written divides the alpha out
 * again. Comparisons rely on the light and shares that DotOf derives, so mixed colours have to go
 * through it, too.
 */
#include "platform/draw/Enlarge.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>

#include "platform/draw/PixelTools.h"

namespace {

constexpr int kSameColour = 6 * 16;
// Corner looks up to two pixels away, so a narrower margin would let it read outside the field.
constexpr int kMargin = 2;

/// A pixel with its colours multiplied by alpha, and what the eye tells it apart by, in sixteenths.
struct Dot {
    int red = 0, green = 0, blue = 0, alpha = 0;
    int light = 0, blueShare = 0, redShare = 0;
};

Dot DotOf(int red, int green, int blue, int alpha) {
    // The weights add up to 16: a grey of 100 gets a light of 1600 and both shares become 0.
    const int light = (red * 5 + green * 9 + blue * 2);
    return {red, green, blue, alpha, light, blue * 16 - light, red * 16 - light};
}

// Colour shares count a quarter of light. Opaque black and full transparency have the same colours
// here and differ by alpha alone.
int Difference(const Dot& a, const Dot& b) {
    return std::abs(a.light - b.light) + (std::abs(a.blueShare - b.blueShare) + std::abs(a.redShare - b.redShare)) / 4 +
           std::abs(a.alpha - b.alpha) * 16;
}

/// The pixels with a transparent margin, so that every one has all its neighbours.
struct Field {
    int width, height, stride;
    std::vector<Dot> dots;

    Field(int w, int h)
        : width(w),
          height(h),
          stride(w + 2 * kMargin),
          dots(static_cast<std::size_t>(stride) * static_cast<std::size_t>(h + 2 * kMargin)) {}
    Dot* At(int x, int y) { return &dots[static_cast<std::size_t>((y + kMargin) * stride + x + kMargin)]; }
    const Dot* At(int x, int y) const { return &dots[static_cast<std::size_t>((y + kMargin) * stride + x + kMargin)]; }
};

Dot Mixed(const Dot& a, const Dot& b, int quartersOfB) {
    const auto mix = [&](int x, int y) { return (x * (4 - quartersOfB) + y * quartersOfB + 2) / 4; };
    return DotOf(mix(a.red, b.red), mix(a.green, b.green), mix(a.blue, b.blue), mix(a.alpha, b.alpha));
}

/// One corner of a pixel that becomes four. `right` and `down` lead to the neighbours on the corner's side.
Dot Corner(const Dot* here, std::ptrdiff_t right, std::ptrdiff_t down) {
    const Dot& e = *here;
    const Dot& f = here[right];
    const Dot& h = here[down];
    const int toRight = Difference(e, f);
    const int toDown = Difference(e, h);
    // Both neighbours together differ by no more than six levels of grey: there is no edge to
    // follow.
    if (toRight + toDown <= kSameColour) return e;

    const Dot& b = here[-down];
    const Dot& c = here[right - down];
    const Dot& d = here[-right];
    const Dot& g = here[down - right];
    const Dot& i = here[right + down];
    // Compares the two diagonals, each with a total weight of 8. Only when colours change less
    // from h to f than from e to i does an edge cut this corner off; otherwise the pixel keeps it.
    const int along = Difference(e, c) + Difference(e, g) + Difference(i, here[2 * down]) +
                      Difference(i, here[2 * right]) + 4 * Difference(h, f);
    const int across = Difference(h, d) + Difference(h, here[right + 2 * down]) +
                       Difference(f, here[2 * right + down]) + Difference(f, b) + 4 * Difference(e, i);
    if (along >= across) return e;

    const int flat = Difference(f, g);
    const int steep = Difference(h, c);
    // The neighbour closer to e gives the colour. An edge that is clearly flat or steep takes
    // three quarters of it, a diagonal one half: 100 against 300 gives 3, 200 against 300 gives 2.
    return Mixed(e, toRight <= toDown ? f : h, 2 * flat <= steep || 2 * steep <= flat ? 3 : 2);
}

Field Doubled(const Field& source) {
    Field doubled(source.width * 2, source.height * 2);
    const std::ptrdiff_t down = source.stride;
    for (int y = 0; y < source.height; ++y)
        for (int x = 0; x < source.width; ++x) {
            // Negative steps mirror the neighbourhood, so one function serves all four corners.
            const Dot* here = source.At(x, y);
            *doubled.At(2 * x, 2 * y) = Corner(here, -1, -down);
            *doubled.At(2 * x + 1, 2 * y) = Corner(here, 1, -down);
            *doubled.At(2 * x, 2 * y + 1) = Corner(here, -1, down);
            *doubled.At(2 * x + 1, 2 * y + 1) = Corner(here, 1, down);
        }
    return doubled;
}

Field Read(const Pixels& source) {
    Field field(source.width, source.height);
    for (int y = 0; y < source.height; ++y)
        for (int x = 0; x < source.width; ++x) {
            const std::uint32_t pixel = source.At(x, y);
            const int alpha = PixelTools::Alpha(pixel);
            // Weighted by alpha, the colour of a transparent pixel can't bleed into its neighbours
            // when they are mixed. A channel of 200 at alpha 128 becomes 100.
            const auto weighted = [&](int channel) { return (channel * alpha + 127) / 255; };
            *field.At(x, y) = DotOf(weighted(PixelTools::Red(pixel)), weighted(PixelTools::Green(pixel)),
                                    weighted(PixelTools::Blue(pixel)), alpha);
        }
    return field;
}

Pixels Written(const Field& field) {
    Pixels pixels(field.width, field.height);
    for (int y = 0; y < field.height; ++y)
        for (int x = 0; x < field.width; ++x) {
            const Dot& dot = *field.At(x, y);
            // Without alpha there is no colour to win back, and the division below would be by
            // zero.
            if (dot.alpha == 0) continue;
            // Rounding can lift a channel above its alpha, hence the limit. The 100 from above
            // comes back as 199 at alpha 128.
            const auto plain = [&](int channel) { return std::min(255, (channel * 255 + dot.alpha / 2) / dot.alpha); };
            pixels.At(x, y) = PixelTools::Pack(plain(dot.red), plain(dot.green), plain(dot.blue), dot.alpha);
        }
    return pixels;
}

}  // namespace

Pixels Enlarge(const Pixels& source, float factor) {
    if (source.IsEmpty()) return {};
    const auto length = [&](int pixels) {
        return std::max(1, static_cast<int>(std::lround(static_cast<float>(pixels) * factor)));
    };
    Field field = Doubled(Doubled(Read(source)));
    // Two doublings reach four times the size. The third reaches eight, so that factors up to
    // there are only scaled down at the end.
    if (factor > 4) field = Doubled(field);
    return PixelTools::Scaled(Written(field), length(source.width), length(source.height));
}
