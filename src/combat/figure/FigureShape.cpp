/*
 * Takes the measures of a drawing from the figure table once, in the constructor, and scales them
 * to world units. Afterwards its methods build picture names from poses, or read the pose back out
 * of such a name. An address that the table doesn't know keeps the default measures and has no
 * standing picture, so Picture, Trembling and Shadow give empty names and Muzzle a zero vector.
 */
#include "combat/figure/FigureShape.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <numbers>

#include "core/art/Effect.h"
#include "core/art/FigureDrawing.h"
#include "core/art/FigureTable.h"
#include "platform/animation/Clip.h"
#include "platform/draw/Sprite.h"
#include "platform/object/Time.h"
#include "platform/text/Table.h"

namespace {

constexpr float kGlide = 0.85f;  // of its height: how far who has no legs gets with one wave

/// -1 if a picture shows another movement.
float MomentOf(std::string_view movement, std::string_view picture) {
    // The number after the last hyphen counts: "@attack-2.00" gives 2 for "@attack-", but -1 for
    // "@cast-".
    return picture.find(movement) != picture.npos ? DecimalNumber(picture.substr(picture.rfind('-') + 1)) : -1;
}

}  // namespace

FigureShape::FigureShape(std::string_view newAddress, bool looksLeft, std::uint64_t id)
    : front(looksLeft ? -1.0f : 1.0f), address(newAddress), ownTime(static_cast<double>(id) * std::numbers::phi) {
    const Figure* drawn = FigureTable::Find(address);
    if (!drawn) return;
    const Rect outline = FigureDrawing::Outline(drawn->drawing);
    scale = drawn->scale * kDrawnScale / Sprite::kPixelsPerUnit;
    // The height is the top edge alone, so what hangs below the feet at 0 doesn't add to it.
    size = Vec2{outline.size.x, outline.End().y} * scale;
    reach = std::max(-outline.corner.x, outline.End().x) * scale;
    middle = {0, drawn->foot * kDrawnScale / Sprite::kPixelsPerUnit};
    stride = FigureDrawing::Stride(drawn->drawing) * scale;
    if (stride == 0) stride = kGlide * size.y;
    flies = drawn->flies;
    isBeast = FigureDrawing::IsBeast(drawn->drawing);
    strikesByHand = drawn->StrikesByHand();
    if (strikesByHand) strike = FigureDrawing::Outline(drawn->drawing + "@attack-2.00").End().x * scale;
    standing = drawn->standing;
    // The last call that names an existing effect wins; without one the default mark stays.
    for (const ClipCall& call : drawn->attack.calls)
        if (Effect::Exists(call.argument)) mark = call.argument;
}

std::string FigureShape::Picture(std::string_view pose) const {
    return !HasPictures() || pose.empty() ? "" : fmt::format("{}@{}", standing, pose);
}

std::string FigureShape::Shadow() const {
    return HasPictures() ? fmt::format("shadow/{}", address) : "";
}

std::string FigureShape::Moment(std::string_view name) const {
    const Clip& clip = Clips::Find(address, name);
    // The share stays below 1, so the index stays below the count: 0.6 of 4 frames is 2.4, the
    // third frame.
    const auto frame = static_cast<std::size_t>(ShareOf(clip.seconds) * static_cast<double>(clip.frames.size()));
    return clip.frames.empty() ? "" : clip.frames[frame];
}

double FigureShape::ShareOf(double seconds) const {
    // Multiples of the golden ratio spread neighbouring ids well: 1, 2 and 3 start at about 0.62,
    // 0.24 and 0.85.
    return std::fmod(Time::Now() / seconds + ownTime, 1);
}

float FigureShape::StrikeIn(std::string_view picture) {
    return MomentOf("@attack-", picture);
}

float FigureShape::CastIn(std::string_view picture) {
    return MomentOf("@cast-", picture);
}

float FigureShape::BlowOrShotIn(std::string_view picture) const {
    // Who strikes by hand may cast, too, but that is no shot, so its cast pictures give -1 here.
    const float shot = strikesByHand ? -1 : CastIn(picture);
    return shot < 0 ? StrikeIn(picture) : shot;
}

Vec2 FigureShape::Muzzle(std::string_view picture) const {
    if (!HasPictures()) return {};
    // Cuts off the number but keeps the direction, if the pose names one; a picture of anything
    // else is measured as the plain "cast".
    const std::string cast =
        CastIn(picture) >= 0 ? std::string(picture.substr(0, picture.rfind('-'))) : Picture("cast");
    return FigureDrawing::Muzzle(cast.substr(cast.find('/') + 1)) * scale * Vec2{front, 1};
}

float FigureShape::HeadLifted(std::string_view picture) const {
    return FigureDrawing::HeadLifted(picture.substr(picture.find('/') + 1)) * scale;
}

std::string FigureShape::Trembling(std::string_view pose, float times) const {
    // The fraction chooses: 3.2 shows picture 0, 3.7 picture 1.
    return Picture(fmt::format("{}-{}.00", pose, std::fmod(times, 1) < 0.5f ? 0 : 1));
}
