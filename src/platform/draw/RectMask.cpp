/*
 * Narrows the drawing state's mask to the object's box, less the four distances, by turning its
 * corners into layout coordinates and cutting them with the mask already there.
 */
#include "platform/draw/RectMask.h"

#include "platform/draw/ConvexShape.h"
#include "platform/object/SceneObject.h"

SCENE_COMPONENT(RectMask, left, right, top, bottom)

void RectMask::Apply(DrawState& state) const {
    Rect box = Object().Box();
    box.corner += Vec2{left, bottom};
    // Distances larger than the box leave it empty rather than turned inside out.
    box.size = {std::max(0.0f, box.size.x - left - right), std::max(0.0f, box.size.y - top - bottom)};
    shape = ConvexShape::Corners(box);
    const Transform place = state.toLayout * Object().World();
    for (Vec2& corner : shape) corner = place * corner;
    if (state.mask) shape = ConvexShape::Common(shape, *state.mask);
    state.mask = &shape;
}
