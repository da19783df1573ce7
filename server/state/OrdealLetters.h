#pragma once

#include <vector>

#include "server/tables/Missions.h"

namespace Server {

class Player;
struct World;

/// The rewards for the player's ranks in the trials of the last week, a letter for each. Today's ranking is still open.
std::vector<Mail> OrdealLetters(World& world, const Player& player);

}  // namespace Server
