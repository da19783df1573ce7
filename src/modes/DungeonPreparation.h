#pragma once

#include "flow/GameState.h"

/// Makes floors, monsters and the battle mode of the open scene ready for a state.
void PrepareDungeon(GameState state);
