/*
 * Shades a drawing in place, from its own pixels alone. Opacity and brightness first give a map of
 * what is figure and what is outline; blurred, the map serves as a relief whose slopes tell light
 * from shade. The last pass reads its neighbours from the map and the relief and not from the
 * drawing, so it can overwrite pixels as it goes.
 */
#include "core/art/Shading.h"

#include <algorithm>
#include <cmath>

#include "platform/draw/PixelTools.h"

namespace {

using namespace PixelTools;

// Lengths are the drawing's own.
constexpr Vec2 kTowardsLight{15, -26}, kTowardsBack{-6, 3};
constexpr float kRelief = 6;     // as large can the pixels of the heights be
constexpr float kRoundness = 6;  // of them
constexpr float kContrast = 1.15f;
constexpr Colour kShade{0.6f, 0.5f, 0.72f}, kBright{1.25f, 1.25f, 1.25f}, kShine{1, 0.92f, 0.85f};

/// 0 up to one value, 1 from the other one on, and smooth between them.
float Rise(float from, float to, float value) {
    // Clamped first, since the curve turns back outside of 0 to 1. `from` and `to` must differ.
    const float share = std::clamp((value - from) / (to - from), 0.0f, 1.0f);
    return share * share * (3 - 2 * share);
}

float Brightness(std::uint32_t pixel) {
    return (0.3f * static_cast<float>(Red(pixel)) + 0.55f * static_cast<float>(Green(pixel)) +
            0.15f * static_cast<float>(Blue(pixel))) /
           255;
}

int Byte(float share) {
    // Colours times kBright can pass 1, as 0.9 becomes 1.125, and must not spill out of their
    // byte.
    return static_cast<int>(std::clamp(share, 0.0f, 1.0f) * 255 + 0.5f);
}

}  // namespace

void Shade(Pixels& drawing, Colour side, float scale) {
    // Red: what outlines enclose. Green: the whole figure. Blue: the heights from which both bulge.
    Pixels shape(drawing.width, drawing.height);
    std::ranges::transform(drawing.data, shape.data.begin(), [](std::uint32_t pixel) {
        const float whole = Rise(0.5f, 0.9f, static_cast<float>(Alpha(pixel)) / 255);  // without its shadow
        const float part = whole * Rise(0.09f, 0.16f, Brightness(pixel));
        // An opaque outline darker than 0.09 has part 0 and whole 1, so a height of 102; a bright
        // area inside has 255.
        return Pack(Byte(part), Byte(whole), Byte(0.6f * part + 0.4f * whole), 255);
    });
    // Scaling down and up again is the blur. At a scale of 2 one pixel of the small relief covers
    // 12 of the drawing, so the bulge looks alike at every size.
    const Pixels relief = Scaled(Scaled(shape, 1 / (kRelief * scale)), drawing.width, drawing.height, kRoundness);

    const auto near = [scale](const Pixels& pixels, int x, int y, Vec2 way) {
        return pixels.At(std::clamp(x + static_cast<int>(std::lround(way.x * scale)), 0, pixels.width - 1),
                         std::clamp(y + static_cast<int>(std::lround(way.y * scale)), 0, pixels.height - 1));
    };
    const Colour rim = Mix(side, {1, 0.9f, 1}, 0.5f);
    for (int y = 0; y < drawing.height; ++y)
        for (int x = 0; x < drawing.width; ++x) {
            const float part = static_cast<float>(Red(shape.At(x, y))) / 255;
            // Outlines and the faint shadow keep their colours.
            if (part == 0) continue;
            std::uint32_t& pixel = drawing.At(x, y);
            // Positive where the relief falls towards the light. A difference of 100 gives 0.45,
            // which Rise turns into half the effect; the sign lets only one of shade and light act
            // on a pixel.
            const float light =
                kContrast / 255 *
                static_cast<float>(Blue(near(relief, x, y, -kTowardsLight)) - Blue(near(relief, x, y, kTowardsLight)));
            const float glowing = Rise(0.85f, 1, Brightness(pixel));  // eyes and teeth
            // This way is 6.7 long, just more than an outline's 6, so only a thin line inside the
            // outline looks past it and out of the figure.
            const float back = 1 - static_cast<float>(Green(near(shape, x, y, kTowardsBack))) / 255;
            Colour colour{static_cast<float>(Red(pixel)) / 255, static_cast<float>(Green(pixel)) / 255,
                          static_cast<float>(Blue(pixel)) / 255};
            colour = Mix(colour, colour * kShade, part * (1 - glowing) * Rise(0, 0.9f, -light));
            colour = Mix(colour, Mix(colour * kBright, kShine, 0.3f), part * Rise(0, 0.9f, light));
            colour = Mix(colour, rim, part * 0.7f * back);
            pixel = Pack(Byte(colour.r), Byte(colour.g), Byte(colour.b), Alpha(pixel));
        }
}
