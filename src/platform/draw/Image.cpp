#include "platform/draw/Image.h"

#include <numbers>

#include "platform/draw/ConvexShape.h"
#include "platform/draw/Painter.h"
#include "platform/object/SceneObject.h"

SCENE_COMPONENT(Image, picture, term, slice, fit, fill, fillFrom, flip, additive, colour, sortingLayer, order, touch)

namespace {

/// The largest or smallest box of the picture's shape around the middle of the given one.
Rect Fitted(Rect box, Vec2 size, Fit fit) {
    if (fit == Fit::Stretch || size.x <= 0 || size.y <= 0) return box;
    const Vec2 scales{box.size.x / size.x, box.size.y / size.y};
    const float scale = fit == Fit::Cover ? std::max(scales.x, scales.y) : std::min(scales.x, scales.y);
    return {box.Centre() - size * (scale / 2), size * scale};
}

/// A point on the edge of a box, from the top clockwise.
Vec2 OnEdge(Rect box, float share) {
    const float angle = share * 2 * std::numbers::pi_v<float>;
    const Vec2 way{std::sin(angle), std::cos(angle)};
    const float reach = std::max(std::abs(way.x), std::abs(way.y));
    return box.Centre() + way / reach * box.size * 0.5f;
}

}  // namespace

void Image::OnCreate() {
    if (term) picture = Picture(term.Text());
}

void Image::Draw(Painter& painter) const {
    if (fill <= 0 || colour.a <= 0) return;
    const Rect box = Object().Box();
    if (fit == Fit::Cover) painter.Clip(ConvexShape::Corners(box));
    if (fill >= 1) return DrawWhole(painter, box);
    if (fillFrom == FillFrom::Clock) return DrawClock(painter, box);

    Rect seen = box;
    if (fillFrom == FillFrom::Left || fillFrom == FillFrom::Right) seen.size.x *= fill;
    if (fillFrom == FillFrom::Bottom || fillFrom == FillFrom::Top) seen.size.y *= fill;
    if (fillFrom == FillFrom::Right) seen.corner.x = box.End().x - seen.size.x;
    if (fillFrom == FillFrom::Top) seen.corner.y = box.End().y - seen.size.y;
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

void Image::DrawClock(Painter& painter, Rect box) const {
    // A quarter at a time, as each piece has to be convex.
    for (float from = 0; from < fill; from += 0.25f) {
        const float to = std::min(from + 0.25f, fill);
        std::vector<Vec2> piece{box.Centre(), OnEdge(box, from)};
        if (from + 0.125f < to) piece.push_back(OnEdge(box, from + 0.125f));
        piece.push_back(OnEdge(box, to));
        painter.Clip(piece);
        DrawWhole(painter, box);
    }
}
