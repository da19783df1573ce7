#pragma once

#include <string_view>

class IRoomManager;

/// What the start button asks in every mode in which the player's own monsters fight.
namespace BattleStart {

/// True when nobody stands on the floors; the player is told so with the mode's name.
bool RefuseWithoutMonsters(const IRoomManager& floors, std::string_view modeTerm);

}  // namespace BattleStart
