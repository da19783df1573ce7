#include "core/art/StandIns.h"

#include <fmt/format.h>

#include <array>
#include <cmath>
#include <numbers>

namespace {

constexpr int kFigurePixels = 216;

/// The same for every program run: the sum that FNV-1a gives.
std::uint32_t Sum(std::string_view text) {
    std::uint32_t sum = 2166136261u;
    for (const char letter : text) sum = (sum ^ static_cast<unsigned char>(letter)) * 16777619u;
    return sum;
}

std::string Hex(Colour colour, float light) {
    const auto channel = [&](float part) { return static_cast<int>(std::fmin(1.0f, part * light) * 255); };
    return fmt::format("#{:02x}{:02x}{:02x}", channel(colour.r), channel(colour.g), channel(colour.b));
}

/// "units/orcs/warrior-attack-3" and "units/orcs/warrior" are one kind.
std::string_view Kind(std::string_view file) {
    const std::size_t name = file.rfind('/') + 1;
    return file.substr(0, file.find_first_of("-0123456789", name));
}

}  // namespace

Pixels StandIns::Figure(std::string_view file, Colour colour) {
    const std::uint32_t sum = Sum(Kind(file));
    const int wide = 34 + static_cast<int>(sum % 24);
    const int tall = 100 + static_cast<int>(sum / 24 % 40);
    const int horns = static_cast<int>(sum / 960 % 3);
    const int foot = 180;
    const int top = foot - tall;
    std::string horn;
    for (int i = 0; i < horns; ++i)
        horn += fmt::format(R"(<path d="M{} {} l{} -26 l16 20 z" fill="#d9c9a0" stroke="#1a1024" stroke-width="4"/>)",
                            i == 0 ? 88 : 112, top + 14, i == 0 ? -8 : 14);
    return DrawSvg(fmt::format(R"svg(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 {0} {0}">
<ellipse cx="108" cy="{1}" rx="{2}" ry="10" fill="#000000" fill-opacity="0.4"/>{3}
<path d="M{4} {1} Q{5} {6} 108 {7} Q{8} {6} {9} {1} Z" fill="{10}" stroke="#1a1024" stroke-width="5"/>
<circle cx="108" cy="{11}" r="20" fill="{12}" stroke="#1a1024" stroke-width="5"/>
<circle cx="101" cy="{11}" r="4" fill="#ffe680"/><circle cx="116" cy="{11}" r="4" fill="#ffe680"/></svg>)svg",
                               kFigurePixels, foot, wide + 6, horn, 108 - wide, 108 - wide / 2, foot - tall / 2,
                               top + 10, 108 + wide / 2, 108 + wide, Hex(colour, 1.4f), top + 26, Hex(colour, 0.5f)),
                   kFigurePixels, kFigurePixels);
}

std::string StandIns::Glyph(std::string_view name) {
    const std::uint32_t sum = Sum(name);
    const int corners = 3 + static_cast<int>(sum % 6);
    const float inner = 0.45f + 0.1f * static_cast<float>(sum / 6 % 5);
    std::string path;
    for (int i = 0; i < 2 * corners; ++i) {
        const float radius = 210 * (i % 2 == 0 ? 1 : inner);
        const float angle = std::numbers::pi_v<float> * static_cast<float>(i) / static_cast<float>(corners);
        path += fmt::format("{}{:.0f} {:.0f}", i == 0 ? "M" : "L", 256 + radius * std::sin(angle),
                            256 - radius * std::cos(angle));
    }
    return path + "Z";
}

Pixels StandIns::Glow(std::string_view file) {
    constexpr std::array kColours = {"#ffb040", "#60c0ff", "#80ff70", "#e080ff"};
    return DrawSvg(fmt::format(R"svg(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 216 216"><defs>
<radialGradient id="g" cx="50%" cy="50%" r="50%"><stop offset="0%" stop-color="#ffffff"/>
<stop offset="40%" stop-color="{0}"/><stop offset="100%" stop-color="{0}" stop-opacity="0"/></radialGradient></defs>
<circle cx="108" cy="108" r="80" fill="url(#g)"/></svg>)svg",
                               kColours[Sum(Kind(file)) % kColours.size()]),
                   216, 216);
}

Pixels StandIns::Stone(std::string_view file, int width, int height) {
    const int light = 70 + static_cast<int>(Sum(file) % 60);
    return DrawSvg(
        fmt::format(R"svg(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 100 100" preserveAspectRatio="none">
<rect x="4" y="4" width="92" height="92" rx="12" fill="#{0:02x}{0:02x}{1:02x}" stroke="#1a1024" stroke-width="5"/></svg>)svg",
                    light, light + 20),
        width, height);
}
