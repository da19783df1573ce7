/*
 * Sets the target's order anew in each frame, as long as both sprites are there.
 */
#include "stages/SpriteLayerFixer.h"

#include "platform/object/SceneObject.h"

SCENE_COMPONENT(SpriteLayerFixer, base_spr, target_spr, layer_offset)

void SpriteLayerFixer::OnFrame() {
    if (base_spr && target_spr) target_spr->order = base_spr->order + layer_offset;
}
