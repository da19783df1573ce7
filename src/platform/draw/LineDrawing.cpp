/*
 * Draws a line through its points and measures the box around them. The box grows by half the
 * line's width on each side, because the points lie in the middle of the line.
 */
#include "platform/draw/LineDrawing.h"

#include "platform/draw/Painter.h"
#include "platform/object/SceneObject.h"

SCENE_COMPONENT(LineDrawing, points, width, closed, colour, sortingLayer, order)

void LineDrawing::Draw(Painter& painter) const {
    painter.Line(points, width, colour, closed);
}

Rect LineDrawing::Bounds() const {
    if (points.empty()) return {};
    Vec2 low = points.front();
    Vec2 high = low;
    for (const Vec2 point : points) {
        low = {std::min(low.x, point.x), std::min(low.y, point.y)};
        high = {std::max(high.x, point.x), std::max(high.y, point.y)};
    }
    const Vec2 margin{width / 2, width / 2};
    return {low - margin, high - low + margin * 2};
}
