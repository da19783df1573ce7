/*
 * Registers the "art" source while the program starts. An installed picture is enlarged and scaled
 * to the density; for one that isn't installed, a portrait or a plain thing is drawn instead.
 */
#include <fmt/format.h>

#include "core/art/ArtFiles.h"
#include "core/art/Baked.h"
#include "core/art/PlainThings.h"
#include "core/art/StandIns.h"
#include "core/art/TeamColours.h"
#include "platform/draw/Enlarge.h"
#include "platform/draw/Pictures.h"
#include "platform/draw/PixelTools.h"

// "art/items/barrel": things and effects of the art packages, as large as the figures beside them.

namespace {

constexpr float kEnlarged = 3;
constexpr float kPortraitSize = 640;

Pixels StandIn(std::string_view name, float density) {
    if (!name.starts_with("portraits/")) return PlainThings::Draw(name, density);
    // Portraits are sized in pixels here: 640 at density 1, 960 at 1.5.
    return StandIns::Portrait(name, TeamColour(name), static_cast<int>(kPortraitSize * density));
}

Pixels Load(std::string_view name, float density) {
    if (ArtFiles::Find(name).empty()) return StandIn(name, density);
    return Baked(fmt::format("art/{}-{:.3f}", name, density),
                 [&] { return PixelTools::Scaled(Enlarge(ArtFiles::Load(name), kEnlarged), density); });
}

[[maybe_unused]] const bool enrolled = [] {
    // Accepts every name but the empty one, because a missing file still leads to a drawing.
    Pictures::AddSource("art", {[](std::string_view name) { return !name.empty(); }, &Load, true});
    return true;
}();

}  // namespace
