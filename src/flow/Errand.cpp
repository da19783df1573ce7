#include "flow/Errand.h"

#include <string>

#include "flow/ClosedPlaces.h"
#include "platform/object/Scenes.h"

namespace {

std::string asked;

}  // namespace

void Errand::Go(std::string_view scene, std::string_view place) {
    if (ClosedPlaces::Refuse(place) || ClosedPlaces::Refuse(scene)) return;
    asked = place;
    Scenes::Load(scene);
}

bool Errand::Take(std::string_view place) {
    if (asked != place) return false;
    asked.clear();
    return true;
}
