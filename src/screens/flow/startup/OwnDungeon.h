#pragma once

#include <string>

#include "platform/object/Routine.h"

/// Among the dungeons that the player has begun on one server and another.
namespace OwnDungeon {

/// Opens the one that lies on this server; without any the next step begins one.
Routine Open(std::string server);

}  // namespace OwnDungeon
