#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <optional>

#include "core/art/ArtFiles.h"
#include "core/art/Baked.h"
#include "core/art/FigureTable.h"
#include "core/art/Puppet.h"
#include "core/art/StandIns.h"
#include "core/art/TeamColours.h"
#include "platform/animation/Clip.h"
#include "platform/draw/Enlarge.h"
#include "platform/draw/Pictures.h"
#include "platform/draw/PixelTools.h"

// "figure/monster/units/orcs/warrior": a frame in the colours and size of its side.

namespace {

constexpr float kNear = 2;                  // times the usual size, where a screen shows a figure larger
constexpr float kHeight = 160, kFoot = 72;  // of who has no row

struct FigureLook {
    std::string_view name;
    /// The game's monsters face left, the art faces right.
    bool mirrored;
    float size = 3;
};

constexpr std::array kLooks = {
    FigureLook{"monster", true},      FigureLook{"monster-small", true, 1.6f}, FigureLook{"hero", false},
    FigureLook{"ruler-violet", true}, FigureLook{"ruler-red", true},           FigureLook{"ruler-gold", true},
    FigureLook{"ruler-black", true},
};

struct Frame {
    const FigureLook* look;
    std::string_view file;
};

std::optional<Frame> FrameOf(std::string_view name) {
    const std::size_t slash = name.find('/');
    for (const FigureLook& look : kLooks)
        if (name.substr(0, slash) == look.name) return Frame{&look, name.substr(slash + 1)};
    return {};
}

Pixels LoadFrame(std::string_view name, float density) {
    const std::optional<Frame> frame = FrameOf(name);
    if (!frame) return {};
    const bool isNear = density > 1;
    if (ArtFiles::Find(frame->file).empty()) {
        const std::string standing = fmt::format("figure/{}", name.substr(0, name.find('@')));
        const auto figure = std::ranges::find(FigureTable::All(), standing, &Figure::standing);
        const auto [height, foot] =
            figure == FigureTable::All().end() ? std::pair(kHeight, kFoot) : std::pair(figure->size.y, figure->foot);
        const Pixels standIn = StandIns::Figure(frame->file, TeamColour(name), isNear ? density : 1, height, foot);
        return frame->look->mirrored ? PixelTools::Mirrored(standIn) : standIn;
    }
    const Pixels pixels = Baked(fmt::format("figure{}/{}", isNear ? "-near" : "", name), [&] {
        Pixels drawn = ArtFiles::Load(frame->file);
        if (frame->look->mirrored) drawn = PixelTools::Mirrored(drawn);
        PaintTeamColour(drawn, TeamColour(name));
        return Enlarge(drawn, frame->look->size * (isNear ? kNear : 1));
    });
    return isNear ? PixelTools::Scaled(pixels, density / kNear) : pixels;
}

Clip ToClip(const FigureClip& source, FigureMove move, bool loops) {
    Clip clip;
    clip.seconds = source.seconds;
    clip.loops = loops;
    clip.frames = source.pictures;
    clip.move = move;
    for (const ClipCall& call : source.calls) {
        clip.events.push_back({call.seconds, call.method, call.argument});
        if (call.method != "AnimatorEvent_PlaySound" && clip.moveAt == 0.5f)
            clip.moveAt = call.seconds / source.seconds;
    }
    return clip;
}

std::optional<Clip> FindClip(std::string_view address, std::string_view name) {
    const Figure* figure = FigureTable::Find(address);
    if (!figure) return {};
    const bool casts = figure->attackType != "NoParticle";
    const FigureMove rest = figure->flies ? FigureMove::Fly : FigureMove::Breathe;
    Clip clip;
    if (name == "idle")
        clip = ToClip(figure->idle, rest, true);
    else if (name == "move")
        clip = ToClip(figure->move, figure->flies ? FigureMove::Fly : FigureMove::Hop, true);
    else if (name == "attack")
        clip = ToClip(figure->attack, casts ? FigureMove::Cast : FigureMove::Lunge, false);
    else if (name == "skill")
        clip = ToClip(figure->skill, FigureMove::Cast, false);
    else if (name == "skill_02")
        clip = ToClip(figure->secondSkill, FigureMove::Cast, false);
    else if (name == "die")
        clip = ToClip(figure->die, FigureMove::Die, false);
    else
        return {};
    if (ArtFiles::Find(FigureTable::FileOf(figure->standing)).empty())
        Puppet::Play(clip, name, figure->standing);
    else if (clip.frames.empty())
        clip.frames = {figure->standing};
    clip.facesLeft = !address.starts_with("hero");
    return clip;
}

[[maybe_unused]] const bool enrolled = [] {
    Pictures::AddSource("figure",
                        {[](std::string_view name) { return FrameOf(name).has_value(); }, &LoadFrame, false, true});
    Clips::AddSource(&FindClip);
    return true;
}();

}  // namespace
