#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <fstream>
#include <optional>
#include <sstream>

#include "core/art/FigureDrawing.h"
#include "core/art/FigureTable.h"
#include "core/art/Puppet.h"
#include "platform/Folders.h"
#include "platform/animation/Clip.h"
#include "platform/draw/Pictures.h"
#include "platform/draw/PixelTools.h"
#include "platform/draw/Sprite.h"

// "figure/monster/cellar-rat@move-1.33" is how somebody looks at a moment of a movement, "gleam/monster/cellar-rat@…"
// what shines on him when he stands dark against a light, "shadow/monster/12" what lies on the ground under him,
// "portrait/monster/12" the head for a card, "close-up/monster/12" only his face, "likeness/402" the ruler in that
// costume, "rival/402" another player's.

namespace {

// Of somebody of average height. Small ones breathe and run quicker, wings beat quicker than breath.
constexpr float kAverage = 150;
constexpr float kIdleSeconds = 2.6f;
constexpr float kFlySeconds = 2;
constexpr float kMoveSeconds = 0.7f;
constexpr float kHeldSeconds = 0.5f;
constexpr float kRiseSeconds = 0.9f;
constexpr float kDieSeconds = 0.45f;
constexpr int kPortrait = 400;
constexpr int kShadowTimes = 2;

/// Drawings look to the right, the game's monsters and their ruler to the left.
bool IsMirrored(std::string_view drawing) {
    return !drawing.starts_with("hero/") && !drawing.starts_with("other/");
}

/// Drawn at the scale of its row, and looking to its side.
Pixels DrawInPlace(std::string_view name, float density, auto draw) {
    const auto figure = std::ranges::find(FigureTable::All(), name.substr(0, name.find('@')), &Figure::drawing);
    if (figure == FigureTable::All().end()) return {};
    const Pixels drawn = draw(name, figure->scale * density);
    return IsMirrored(name) ? PixelTools::Mirrored(drawn) : drawn;
}

Pixels LoadFigure(std::string_view name, float density) {
    return DrawInPlace(name, density, [](auto pose, float scale) { return FigureDrawing::Draw(pose, scale); });
}

Pixels LoadGleam(std::string_view name, float density) {
    return DrawInPlace(name, density, &FigureDrawing::DrawGleam);
}

std::string_view DrawingOf(std::string_view address) {
    const Figure* figure = FigureTable::Find(address);
    return figure ? std::string_view(figure->drawing) : std::string_view();
}

bool IsDrawn(std::string_view address) {
    return FigureDrawing::Exists(DrawingOf(address));
}

/// Floors are dark, so it is darker than in the drawing.
Pixels LoadShadow(std::string_view address, float density) {
    Pixels shadow = LoadFigure(fmt::format("{}@shadow", DrawingOf(address)), density);
    for (std::uint32_t& pixel : shadow.data)
        pixel = PixelTools::Pack(0, 0, 0, std::min(PixelTools::Alpha(pixel) * kShadowTimes, 255));
    return shadow;
}

int PortraitSize(float density) {
    return std::max(1, static_cast<int>(std::lround(kPortrait * density)));
}

Pixels LoadPortrait(std::string_view name, float density) {
    return PixelTools::Mirrored(FigureDrawing::DrawFace(DrawingOf(name), PortraitSize(density)));
}

Pixels LoadCloseUp(std::string_view name, float density) {
    return PixelTools::Mirrored(FigureDrawing::DrawCloseUp(DrawingOf(name), PortraitSize(density)));
}

/// A ruler's head before what hangs behind its costume, for square frames.
Pixels LoadLikeness(std::string_view ruler, float density) {
    const std::string_view costume = ruler.substr(ruler.find('/') + 1);
    const Pixels face = LoadPortrait(ruler, density);
    std::ostringstream hanging;
    hanging << std::ifstream(Folders::Assets() / fmt::format("ui/wardrobe-{}.svg", costume)).rdbuf();
    const int side = face.width * 5 / 4;  // without its round corners
    Pixels likeness = PixelTools::Cropped(DrawSvg(hanging.str(), side, side), (side - face.width) / 2,
                                          (side - face.width) / 2, face.width, face.height);
    PixelTools::Lay(likeness, face, 0, 0);
    return likeness;
}

Clip ToClip(const FigureClip& source, FigureMove move) {
    Clip clip;
    clip.seconds = source.seconds;
    clip.move = move;
    for (const ClipCall& call : source.calls) clip.events.push_back({call.seconds, call.method, call.argument});
    return clip;
}

std::optional<Clip> FindClip(std::string_view address, std::string_view name) {
    const Figure* figure = FigureTable::Find(address);
    if (!figure) return {};
    const float tempo = std::sqrt(figure->size.y / kAverage);
    Clip clip;
    if (name == "idle")
        clip = ToClip({(figure->flies ? kFlySeconds : kIdleSeconds) * tempo, {}},
                      figure->flies ? FigureMove::Fly : FigureMove::None);
    else if (name == "move")
        clip = ToClip({kMoveSeconds * tempo, {}}, figure->flies ? FigureMove::Fly : FigureMove::None);
    else if (name == "attack")
        clip = ToClip(figure->attack, figure->StrikesByHand() ? FigureMove::Lunge : FigureMove::Cast);
    else if (name == "skill")
        clip = ToClip(figure->skill, FigureMove::Cast);
    else if (name == "skill_02")
        clip = ToClip(figure->secondSkill, FigureMove::Cast);
    else if (name == "held")
        clip = ToClip({kHeldSeconds, {}}, FigureMove::None);
    else if (name == "rise" || name == "gleam")
        clip = ToClip({kRiseSeconds, {}}, FigureMove::None);
    else if (name == "die")
        clip = ToClip({kDieSeconds, {}}, FigureMove::Die);
    else
        return {};
    clip.loops = name == "idle" || name == "move" || name == "held" || name == "rise" || name == "gleam";
    clip.facesLeft = IsMirrored(figure->drawing);
    clip.foot = figure->foot / Sprite::kPixelsPerUnit;
    if (name == "gleam")  // lies on who rises
        Puppet::Play(clip, "rise", fmt::format("gleam/{}", figure->drawing));
    else
        Puppet::Play(clip, name, figure->standing);
    return clip;
}

[[maybe_unused]] const bool enrolled = [] {
    Pictures::AddSource("figure", {&FigureDrawing::Exists, &LoadFigure});
    Pictures::AddSource("gleam", {&FigureDrawing::Exists, &LoadGleam});
    Pictures::AddSource("shadow", {&IsDrawn, &LoadShadow});
    Pictures::AddSource("portrait", {&IsDrawn, &LoadPortrait});
    Pictures::AddSource("close-up", {&IsDrawn, &LoadCloseUp});
    for (const auto& [address, family] : {std::pair("likeness", "ruler"), std::pair("rival", "rival")})
        Pictures::AddSource(
            address, {[family](std::string_view costume) { return IsDrawn(fmt::format("{}/{}", family, costume)); },
                      [family](std::string_view costume, float density) {
                          return LoadLikeness(fmt::format("{}/{}", family, costume), density);
                      }});
    Clips::AddSource(&FindClip);
    return true;
}();

}  // namespace
