#include "platform/draw/Sprite.h"

#include "platform/draw/Painter.h"
#include "platform/draw/Pictures.h"
#include "platform/draw/View.h"
#include "platform/object/SceneObject.h"

SCENE_COMPONENT(Sprite, picture, flip, pivot, additive, look, lookColour, flash, glow, dissolve, original, colour,
                sortingLayer, order, touch)

namespace {

constexpr int kDissolveCells = 48;  // along each side
constexpr float kEmber = 0.15f;     // for this share of the time a cell glows before it is gone
constexpr Colour kEmberColour{2.2f, 1.1f, 0.4f, 1};
constexpr Colour kFrozen{0.55f, 0.8f, 1.3f, 1};
constexpr Colour kPetrified{0.85f, 0.82f, 0.78f, 1};

/// When a cell of a dissolving figure is gone, from 0 to 1: scattered, but from the feet upward.
float Fate(int x, int y) {
    auto mixed = static_cast<std::uint32_t>(x) * 374761393u + static_cast<std::uint32_t>(y) * 668265263u;
    mixed = (mixed ^ mixed >> 13) * 1274126177u;
    const float chance = static_cast<float>((mixed ^ mixed >> 16) & 1023) / 1023;
    // Figures leave room below their feet and above their heads.
    const float height = std::clamp((static_cast<float>(y) / kDissolveCells - 0.2f) / 0.6f, 0.0f, 1.0f);
    return chance * 0.5f + height * 0.5f;
}

/// The variant of the picture that has one colour of its own, if the look needs one.
std::string_view ShapeOf(Look look) {
    return look == Look::Outline       ? "outline"
           : look == Look::ThinOutline ? "thin-outline"
           : look == Look::Backlit     ? "backlit"
                                       : "";
}

}  // namespace

void Sprite::Show(Picture next) {
    if (next == picture) return;
    const bool isThere = Pictures::Prepare(next, times);
    const bool isVariantThere = variant.empty() || Pictures::Prepare(next.Variant(variant), times);
    if ((isThere && isVariantThere) || !picture.IsLoaded()) picture = next;
}

Picture Sprite::Changed(std::string_view variant) const {
    const Picture next = Model().picture.Variant(variant);
    if (Pictures::Prepare(next, times) || !changed.IsLoaded()) changed = next;
    return changed;
}

void Sprite::Draw(Painter& painter) const {
    const Sprite& model = Model();
    if (!model.picture) return;
    const Rect box = PictureBox();
    painter.Pose(model.pose);
    times = painter.PixelsPerUnit() / (kPixelsPerUnit * View::Scale());
    if (dissolve > 0) return DrawDissolving(painter, box);

    if (const std::string_view shape = ShapeOf(look); !shape.empty()) {
        model.variant = shape;
        return painter.Draw(Changed(model.variant), box, {lookColour * colour, additive, flip});
    }
    const Colour tint = look == Look::Frozen ? kFrozen : look == Look::Petrified ? kPetrified : Colour{};
    const Picture shown = look == Look::Petrified ? Changed("grey") : model.picture;
    painter.Draw(shown, box, {colour * tint, additive, flip});
    if (glow > 0) painter.Draw(shown, box, {colour * tint * lookColour.WithAlpha(glow), true, flip});
    if (flash > 0) painter.Draw(model.picture.Variant("white"), box, {Colour{1, 1, 1, flash * colour.a}, false, flip});
}

void Sprite::DrawDissolving(Painter& painter, Rect box) const {
    constexpr float kCell = 1.0f / kDissolveCells;
    const float gone = dissolve * (1 + kEmber);
    for (int y = 0; y < kDissolveCells; ++y)
        for (int x = 0; x < kDissolveCells; ++x) {
            const float left = Fate(x, y) + kEmber - gone;
            if (left <= 0) continue;
            const Vec2 from = Vec2{static_cast<float>(x), static_cast<float>(y)} * kCell;
            const bool ember = left < kEmber;
            painter.DrawPart(Model().picture, box, from, from + Vec2{kCell, kCell},
                             {ember ? colour * Mix(kEmberColour, Colour{}, left / kEmber) : colour, additive, flip});
        }
}

Rect Sprite::PictureBox() const {
    const Vec2 size = Model().picture.SizeIfKnown() / kPixelsPerUnit;
    return {-(size * (flip ? Vec2{1 - pivot.x, pivot.y} : pivot)), size};
}

Rect Sprite::Bounds() const {
    const Rect box = PictureBox();
    const Transform& pose = Model().pose;
    const Vec2 half{(std::abs(pose.right.x) * box.size.x + std::abs(pose.up.x) * box.size.y) / 2,
                    (std::abs(pose.right.y) * box.size.x + std::abs(pose.up.y) * box.size.y) / 2};
    return {pose * box.Centre() - half, half * 2};
}
