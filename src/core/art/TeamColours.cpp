/*
 * Recolours a figure's pixels in place and supplies colours for sides. PaintTeamColour looks each
 * pixel's red, green and blue up in a fixed list of shades and hands a match to Painted, which
 * keeps the shade's brightness but takes the side's colour. TeamColour works apart from that and
 * goes by the beginning of an address.
 */
#include "core/art/TeamColours.h"

#include <algorithm>
#include <array>
#include <utility>

#include "platform/draw/PixelTools.h"

namespace {

/// The shades as 0xRRGGBB, in ascending order. The first one counts as the plain colour.
constexpr std::uint32_t kPlain = 0xF49AC1;
// The binary search in PaintTeamColour relies on the ascending order; a shade put in the wrong
// place may not be found.
constexpr std::array<std::uint32_t, 19> kShades = {0x3F0016, 0x55002A, 0x690039, 0x7B0045, 0x8C0051, 0x9E005D, 0xB10069,
                                                   0xC30074, 0xD6007F, 0xEC008C, 0xEE3D96, 0xEF5BA1, 0xF172AC, 0xF287B6,
                                                   0xF49AC1, 0xF6ADCD, 0xF8C1D9, 0xFAD5E5, 0xFDE9F1};

constexpr Colour kViolet{0.42f, 0.12f, 0.69f};
constexpr std::array kTeams = {
    std::pair("hero", Colour{0.18f, 0.25f, 0.61f}),
    std::pair("ruler-red", Colour{0.75f, 0.06f, 0.06f}),
    std::pair("ruler-gold", Colour{1, 0.95f, 0.35f}),
    std::pair("ruler-black", Colour{0.23f, 0.23f, 0.27f}),
};

constexpr int Mean(std::uint32_t shade) {
    return static_cast<int>((shade >> 16 & 255) + (shade >> 8 & 255) + (shade & 255)) / 3;
}

/// Darker shades darken the colour, lighter ones mix it with white.
std::uint32_t Painted(int mean, Colour colour, int alpha) {
    // The plain shade's mean is (244 + 154 + 193) / 3 = 197 and leaves the colour as it is.
    // 0x3F0016 has the mean 28, so each part shrinks to 0.14 of itself; 0xFDE9F1 has 242 and goes
    // 45 / 58 = 0.78 of the way to white.
    constexpr float plain = Mean(kPlain);
    const float share = static_cast<float>(mean) / plain;
    const float white = (static_cast<float>(mean) - plain) / (255 - plain);
    const auto channel = [&](float part) {
        return static_cast<int>(255 * (share <= 1 ? part * share : part + (1 - part) * white) + 0.5f);
    };
    return PixelTools::Pack(channel(colour.r), channel(colour.g), channel(colour.b), alpha);
}

}  // namespace

void PaintTeamColour(Pixels& figure, Colour colour) {
    for (std::uint32_t& pixel : figure.data) {
        const std::uint32_t shade = static_cast<std::uint32_t>(PixelTools::Red(pixel)) << 16 |
                                    static_cast<std::uint32_t>(PixelTools::Green(pixel)) << 8 |
                                    static_cast<std::uint32_t>(PixelTools::Blue(pixel));
        // Only an exact match is painted. The pixel's own alpha is kept, so soft edges stay soft.
        if (std::ranges::binary_search(kShades, shade)) pixel = Painted(Mean(shade), colour, PixelTools::Alpha(pixel));
    }
}

Colour TeamColour(std::string_view address) {
    for (const auto& [name, colour] : kTeams)
        if (address.starts_with(name)) return colour;
    // Monsters have no entry in the table, so they end here just like an unknown address.
    return kViolet;
}
