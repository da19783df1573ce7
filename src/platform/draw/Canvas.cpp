/*
 * Replaces the inherited order in any case, the layer only when one is set.
 */
#include "platform/draw/Canvas.h"

#include "platform/object/SceneObject.h"

SCENE_COMPONENT(Canvas, sortingLayer, order)

void Canvas::Apply(DrawState& state) const {
    if (sortingLayer.IsSet()) state.layer = sortingLayer.Level();
    state.order = order;
}
