/*
 * Takes the object's box as bounds for drawables that don't override this.
 */
#include "platform/draw/Drawable.h"

#include "platform/object/SceneObject.h"

Rect Drawable::Bounds() const {
    return Object().Box();
}
