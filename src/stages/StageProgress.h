#pragma once

#include "core/records/Stage.h"

/// What the player has reached by winning a stage of the main battle, a challenge or a robbery.
void StoreVictory(StageType type, int stageNo);
