#include <fmt/format.h>

#include "core/art/ArtFiles.h"
#include "core/art/Baked.h"
#include "core/art/Glyphs.h"
#include "core/art/StandIns.h"
#include "platform/draw/Enlarge.h"
#include "platform/draw/Pictures.h"
#include "platform/draw/PixelTools.h"

// "art/items/barrel": things and effects of the art packages, as large as the figures beside them.

namespace {

constexpr float kEnlarged = 3;
constexpr int kPortraitSize = 400;

/// What is asked for of the scenery belongs to spells.
bool IsLight(std::string_view name) {
    return name.starts_with("halo/") || name.starts_with("projectiles/") || name.starts_with("scenery/");
}

/// As large as the thing would be, in the middle of its picture.
Pixels Sign(std::string_view name) {
    return DrawSvg(
        fmt::format(R"svg(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 216 216"><defs>{}</defs>{}</svg>)svg",
                    Glyphs::Gradient(Glyphs::ShadesOf("wood")), Glyphs::Draw(name, 58, 58, 100)),
        216, 216);
}

Pixels StandIn(std::string_view name) {
    if (name.starts_with("portraits/")) return StandIns::Portrait(name, kPortraitSize);
    return IsLight(name) ? StandIns::Glow(name) : Sign(name);
}

Pixels Load(std::string_view name, float density) {
    if (ArtFiles::Find(name).empty()) return PixelTools::Scaled(StandIn(name), density);
    return Baked(fmt::format("art/{}-{:.3f}", name, density),
                 [&] { return PixelTools::Scaled(Enlarge(ArtFiles::Load(name), kEnlarged), density); });
}

[[maybe_unused]] const bool enrolled = [] {
    Pictures::AddSource("art", {[](std::string_view name) { return !name.empty(); }, &Load, true});
    return true;
}();

}  // namespace
