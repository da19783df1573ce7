/*
 * Lights a finished picture pixel by pixel. The list of lights is made once; then each visible
 * pixel is mapped to its place in the room, the lights that reach it are added to the night
 * colour, and its channels are multiplied by the sum. Whether art files are installed decides
 * which of the two moods applies.
 */
#include "rooms/RoomLight.h"

#include <algorithm>
#include <vector>

#include "core/art/ArtFiles.h"
#include "platform/draw/PixelTools.h"
#include "rooms/RoomDrawing.h"

namespace {

/// Drawn stones bear more light than the art's painted ones, which have shadows of their own.
struct Mood {
    Colour night, warm;
    float torch;  // how far it is seen
    // Limit for the strongest channel of the summed light.
    float brightest;
};
constexpr Mood kPainted{{0.62f, 0.57f, 0.78f}, {0.72f, 0.5f, 0.28f}, 2.7f, 1.3f};
constexpr Mood kDrawn{{0.5f, 0.46f, 0.7f}, {1.2f, 0.7f, 0.12f}, 2.2f, 1.7f};

constexpr Colour kPale{0.34f, 0.34f, 0.38f, 1};
constexpr Colour kOutside{0.3f, 0.36f, 0.6f, 1};
constexpr Vec2 kEntrance{0, -8.5f};

struct Light {
    Vec2 place;
    float radius;
    Colour colour;
};

std::vector<Light> Lights(const Mood& mood) {
    std::vector<Light> lights{{kEntrance, 2.4f, kOutside}};
    for (const Vec2 place : RoomDrawing::Torches()) lights.push_back({place, mood.torch, mood.warm});
    for (const Vec2 place : RoomDrawing::Braziers()) lights.push_back({place, 2.3f, mood.warm});
    for (const Vec2 place : RoomDrawing::Altars()) lights.push_back({place, 1.6f, kPale});
    return lights;
}

Colour LightAt(Vec2 place, const Mood& mood, const std::vector<Light>& lights) {
    Colour sum = mood.night;
    for (const Light& light : lights) {
        // Is 1 at the flame and 0 at the radius; farther away it is negative and the light adds
        // nothing.
        const float near = 1 - Distance(place, light.place) / light.radius;
        if (near <= 0) continue;
        // A smooth curve, flat at both ends, so that the circle shows no hard edge: 0.5 stays 0.5,
        // while 0.25 falls to about 0.16.
        const float share = near * near * (3 - 2 * near);
        sum = {sum.r + light.colour.r * share, sum.g + light.colour.g * share, sum.b + light.colour.b * share, 1};
    }
    // All channels shrink by the same factor, which keeps the hue. With a limit of 1.3, a
    // strongest channel of 2.6 halves all three; sums below the limit stay as they are.
    const float dim = std::min(1.0f, mood.brightest / std::max({sum.r, sum.g, sum.b}));
    return {sum.r * dim, sum.g * dim, sum.b * dim, 1};
}

}  // namespace

void RoomLight::Illuminate(Pixels& canvas) {
    const Mood& mood = ArtFiles::IsInstalled() ? kPainted : kDrawn;
    const std::vector<Light> lights = Lights(mood);
    const auto lit = [](int channel, float light) {
        // Light can exceed 1, so a channel of 200 under 1.5 would be 300 and has to stop at 255.
        return std::min(255, static_cast<int>(static_cast<float>(channel) * light));
    };
    for (int y = 0; y < canvas.height; ++y)
        for (int x = 0; x < canvas.width; ++x) {
            std::uint32_t& pixel = canvas.At(x, y);
            if (PixelTools::Alpha(pixel) == 0) continue;
            // Picture rows run downwards and the room's y upwards, hence the subtraction from the
            // upper edge.
            const Colour light =
                LightAt({RoomDrawing::kArea.corner.x + static_cast<float>(x) / RoomDrawing::kPixelsPerUnit,
                         RoomDrawing::kArea.End().y - static_cast<float>(y) / RoomDrawing::kPixelsPerUnit},
                        mood, lights);
            pixel = PixelTools::Pack(lit(PixelTools::Red(pixel), light.r), lit(PixelTools::Green(pixel), light.g),
                                     lit(PixelTools::Blue(pixel), light.b), PixelTools::Alpha(pixel));
        }
}
