/*
 * Adds an unseen touch area to an object only when none of its drawables has touch set.
 */
#include "platform/ui/TouchTarget.h"

#include <algorithm>

#include "platform/object/SceneObject.h"

SCENE_COMPONENT(TouchTarget)

void TouchTarget::Ensure(SceneObject& object) {
    const auto drawables = object.GetAll<Drawable>();
    if (std::ranges::none_of(drawables, &Drawable::touch)) object.Add<TouchTarget>();
}
