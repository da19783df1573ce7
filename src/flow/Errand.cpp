#include "flow/Errand.h"

#include <string>

#include "platform/object/Scenes.h"

namespace {

std::string asked;

}  // namespace

void Errand::Go(std::string_view scene, std::string_view place) {
    asked = place;
    Scenes::Load(scene);
}

bool Errand::Take(std::string_view place) {
    if (asked != place) return false;
    asked.clear();
    return true;
}
