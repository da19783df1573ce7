#pragma once

#include <string>
#include <string_view>

#include "platform/object/Event.h"
#include "platform/object/SceneObject.h"

/// The one scene that is open, and the objects that outlive it.
namespace Scenes {

/// Opens assets/scenes/<name>.xml when the code of this frame is done. An unknown name is logged and changes nothing.
void Load(std::string_view name);
const std::string& ActiveName();

/// Raised when all objects of a new scene were created and before they start.
Event<const std::string&>& Loaded();

/// Parent of the scene's own objects.
SceneObject& Root();
/// Parent of the objects that survive loads.
SceneObject& PersistentRoot();

/// By path from the top of the scene ("======UI======/Canvas/Title"), or the first object of that name; persistent
/// objects come last. None if there is none.
SceneObject* Find(std::string_view pathOrName);

/// The first component of a class, hidden ones included.
template <class T>
T* Find() {
    if (T* found = Root().GetBelow<T>()) return found;
    return PersistentRoot().GetBelow<T>();
}

/// All shown components of a class.
template <class T>
std::vector<T*> FindShown() {
    std::vector<T*> found = Root().GetAllBelow<T>();
    for (T* more : PersistentRoot().GetAllBelow<T>()) found.push_back(more);
    std::erase_if(found, [](T* component) { return !component->Object().IsShownInTree(); });
    return found;
}

}  // namespace Scenes
