/*
 * Creates the session's scene object when it is first asked for, and anew after End.
 */
#include "core/Session.h"

#include "platform/object/Scenes.h"

namespace {

Ref<SceneObject> current;

}  // namespace

SceneObject& Session::Current() {
    if (!current) current = &Scenes::PersistentRoot().AddChild("Session");
    return *current;
}

void Session::End() {
    Current().Destroy();
}
