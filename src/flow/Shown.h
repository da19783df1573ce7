#pragma once

#include "platform/object/SceneObject.h"

// For objects that not every scene has.

inline void Show(const Ref<SceneObject>& object, bool shown = true) {
    if (object) object->SetShown(shown);
}

inline void Hide(const Ref<SceneObject>& object) {
    Show(object, false);
}
