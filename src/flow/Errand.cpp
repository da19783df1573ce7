/*
 * Keeps one wished place in the session while a scene loads; a later Go overwrites a wish nobody
 * took.
 */
#include "flow/Errand.h"

#include <string>

#include "core/Session.h"
#include "platform/object/Scenes.h"

namespace {

Session::Value<std::string> asked;

}  // namespace

void Errand::Go(std::string_view scene, std::string_view place) {
    asked = std::string(place);
    Scenes::Load(scene);
}

bool Errand::Take(std::string_view place) {
    // A wish for another place stays stored.
    if (asked.Get() != place) return false;
    asked.Take();
    return true;
}
