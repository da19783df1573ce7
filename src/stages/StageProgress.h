#pragma once

#include "core/records/Stage.h"

/// What the player has reached by winning a stage in the scene of the main battle.
void StoreVictory(StageType type, int stageNo);
