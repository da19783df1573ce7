#pragma once

#include "missions/records/MissionFields.h"

/// The ways from a mission to where it is done.
namespace MissionPlaces {

/// False when the place isn't open yet; the player is told when it will be.
bool GoTo(SceneID place);

}  // namespace MissionPlaces
