/*
 * Draws a picture, or a plain rectangle without one, into its object's box. OnCreate finds the
 * picture by its address, Draw sets the clip, and DrawWhole chooses between a fill, a picture with
 * fixed borders and one drawn in one piece.
 */
#include "platform/draw/Image.h"

#include "platform/draw/ConvexShape.h"
#include "platform/draw/Painter.h"
#include "platform/object/SceneObject.h"

SCENE_COMPONENT(Image, picture, term, side, slice, fit, fill, flip, additive, colour, sortingLayer, order, touch)

namespace {

/// The largest or smallest box of the picture's shape around the middle of the given one.
Rect Fitted(Rect box, Vec2 size, Fit fit) {
    if (fit == Fit::Stretch || size.x <= 0 || size.y <= 0) return box;
    const Vec2 scales{box.size.x / size.x, box.size.y / size.y};
    // For a square picture in a box of 200 by 100, Contain gives 100 by 100 and Cover 200 by 200,
    // which Draw clips.
    const float scale = fit == Fit::Cover ? std::max(scales.x, scales.y) : std::min(scales.x, scales.y);
    return {box.Centre() - size * (scale / 2), size * scale};
}

}  // namespace

void Image::OnCreate() {
    if (term) picture = Picture(term.Text());
    // When both are set, this one wins over the term.
    if (!side.empty()) picture = Picture(side);
}

void Image::Draw(Painter& painter) const {
    if (fill <= 0 || colour.a <= 0) return;
    const Rect box = Object().Box();
    if (fit == Fit::Cover) painter.Clip(ConvexShape::Corners(box));
    if (fill >= 1) return DrawWhole(painter, box);
    const Rect seen{box.corner, {box.size.x * fill, box.size.y}};
    // Replaces the clip for Cover, which is fine as the seen part lies inside the box.
    painter.Clip(ConvexShape::Corners(seen));
    DrawWhole(painter, box);
}

void Image::DrawWhole(Painter& painter, Rect box) const {
    if (!picture) return painter.Fill(box, colour);
    const Painter::Options options{colour, additive, flip};
    if (slice > 0)
        painter.DrawSliced(picture, box, slice, options);
    else
        painter.Draw(picture, fit == Fit::Stretch ? box : Fitted(box, picture.SizeIfKnown(), fit), options);
}
