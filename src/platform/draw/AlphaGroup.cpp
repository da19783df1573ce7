/*
 * Multiplies the inherited alpha by its own, so nested halves give a quarter.
 */
#include "platform/draw/AlphaGroup.h"

#include "platform/object/SceneObject.h"

SCENE_COMPONENT(AlphaGroup, alpha)

void AlphaGroup::Apply(DrawState& state) const {
    state.alpha *= std::clamp(alpha, 0.0f, 1.0f);
}
