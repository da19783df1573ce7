/*
 * Puts a named effect on a new object of its own, either at the scene's root or under a given
 * parent; for a name that doesn't exist callers get null.
 */
#include "combat/look/Effects.h"

#include "core/art/Effect.h"
#include "platform/object/Scenes.h"

namespace {

SceneObject* Play(std::string_view effect, SceneObject& parent, Colour tint) {
    // Asked before the child is made, or an unknown name would leave an empty object behind.
    if (!Effect::Exists(effect)) return nullptr;
    SceneObject& object = parent.AddChild(std::string(effect));
    auto& shown = object.Add<Effect>();
    shown.tint = tint;
    shown.Play(effect);
    return &object;
}

}  // namespace

SceneObject* Effects::Show(std::string_view effect, Vec2 place, float seconds, Options options) {
    SceneObject* object = Play(effect, Scenes::Root(), options.tint);
    if (!object) return nullptr;
    object->SetWorldPosition(place);
    object->SetScale(options.scale);
    object->Destroy(seconds);
    return object;
}

SceneObject* Effects::Attach(std::string_view effect, SceneObject& parent, float seconds, Colour tint) {
    SceneObject* object = Play(effect, parent, tint);
    if (object && seconds > 0) object->Destroy(seconds);
    return object;
}
