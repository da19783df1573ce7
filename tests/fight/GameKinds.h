#pragma once

#include "core/records/BaseData.h"

/// The game's own kinds, skills and growth for a fight on the bench, as a player would have downloaded them.
namespace GameKinds {

/// Once after the engine was started.
void Load();

/// With the skills of its kind.
const BaseData& Monster(int number);
const BaseData& Hero(int number);

}  // namespace GameKinds
