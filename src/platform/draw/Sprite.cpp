/*
 * Draws a picture that may be borrowed from another sprite, in the colour and look of this one.
 * Drawing also records the scale and the variant in use, and the methods that change pictures ask
 * for the next one with these, so that the old one can stay until its successor has loaded.
 */
#include "platform/draw/Sprite.h"

#include "platform/draw/Painter.h"
#include "platform/draw/Pictures.h"
#include "platform/draw/View.h"
#include "platform/object/SceneObject.h"

SCENE_COMPONENT(Sprite, picture, pivot, additive, look, lookColour, flash, glow, dissolve, original, colour,
                sortingLayer, order, touch)

namespace {

constexpr Colour kFrozen{0.55f, 0.8f, 1.3f, 1};
constexpr Colour kPetrified{0.85f, 0.82f, 0.78f, 1};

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
    // A picture that isn't ready is taken only when the present one isn't loaded either, as
    // nothing would be lost.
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
    // Must be set before Changed is called below, which asks for the variant at this scale.
    times = painter.PixelsPerUnit() / (kPixelsPerUnit * View::Scale());
    const Colour left = colour.WithAlpha(colour.a * (1 - model.dissolve));

    if (const std::string_view shape = ShapeOf(look); !shape.empty()) {
        // Noted on the model, not on the copy, so that the model's Show also waits for the variant
        // that its copy needs.
        model.variant = shape;
        return painter.Draw(Changed(model.variant), box, {lookColour * left, additive});
    }
    const Colour tint = look == Look::Frozen ? kFrozen : look == Look::Petrified ? kPetrified : Colour{};
    const Picture shown = look == Look::Petrified ? Changed("grey") : model.picture;
    painter.Draw(shown, box, {left * tint, additive});
    if (glow > 0) painter.Draw(shown, box, {left * tint * lookColour.WithAlpha(glow), true});
    if (flash > 0) painter.Draw(model.picture.Variant("white"), box, {Colour{1, 1, 1, flash * left.a}, false});
}

Rect Sprite::PictureBox() const {
    const Vec2 size = Model().picture.SizeIfKnown() / kPixelsPerUnit;
    // A box of 2 by 4 with pivot (0.5, 0) gets its corner at (-1, 0).
    return {-(size * pivot), size};
}

Rect Sprite::Bounds() const {
    const Rect box = PictureBox();
    const Transform& pose = Model().pose;
    // Half the size of the upright box around the turned one: 2 by 1 after a quarter turn gives
    // (0.5, 1).
    const Vec2 half{(std::abs(pose.right.x) * box.size.x + std::abs(pose.up.x) * box.size.y) / 2,
                    (std::abs(pose.right.y) * box.size.x + std::abs(pose.up.y) * box.size.y) / 2};
    return {pose * box.Centre() - half, half * 2};
}
