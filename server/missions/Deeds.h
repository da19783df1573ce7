#pragma once

#include <string_view>

#include "server/tables/Missions.h"

namespace Server {

class Form;
class Player;

/// What players do, as missions count it.
namespace Deeds {

/// After a request that has succeeded.
void Note(Player& player, std::string_view operation, const Form& form);

/// How far the player has come towards a goal: of all time, or of today for what is done rather than owned.
int Progress(const Player& player, Goal goal);
int ProgressToday(const Player& player, Goal goal);

}  // namespace Deeds

}  // namespace Server
