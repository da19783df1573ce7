#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "core/art/ArtFiles.h"
#include "core/art/Baked.h"
#include "core/art/StandIns.h"
#include "platform/draw/Enlarge.h"
#include "platform/draw/Pictures.h"
#include "platform/draw/PixelTools.h"

// "art/items/barrel": things and effects of the art packages, as large as the figures beside them.

namespace {

constexpr float kEnlarged = 3;
constexpr int kStandInSize = 80;

bool IsLight(std::string_view name) {
    return name.starts_with("halo/") || name.starts_with("projectiles/");
}

Pixels Scaled(const Pixels& picture, float density) {
    const auto length = [density](int natural) {
        return std::max(1, static_cast<int>(std::lround(static_cast<float>(natural) * density)));
    };
    return PixelTools::Scaled(picture, length(picture.width), length(picture.height));
}

Pixels Load(std::string_view name, float density) {
    if (ArtFiles::Find(name).empty())
        return Scaled(IsLight(name) ? StandIns::Glow(name) : StandIns::Stone(name, kStandInSize, kStandInSize),
                      density);
    return Baked(fmt::format("art/{}-{:.3f}", name, density),
                 [&] { return Scaled(Enlarge(ArtFiles::Load(name), kEnlarged), density); });
}

[[maybe_unused]] const bool enrolled = [] {
    Pictures::AddSource("art", {[](std::string_view name) { return !name.empty(); }, &Load, true});
    return true;
}();

}  // namespace
