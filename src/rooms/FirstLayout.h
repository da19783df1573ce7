#pragma once

#include "core/records/GameStageMode.h"

/// Where nobody stands on any floor yet, the player's first monsters take the ruler's floor.
void FillEmptyLayout(GameStageMode mode);
