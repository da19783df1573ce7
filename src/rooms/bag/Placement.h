#pragma once

#include <memory>
#include <vector>

#include "core/records/GameStageMode.h"
#include "core/records/MonsterItem.h"

/// Who stands in a mode's stored layout, and who is free.
namespace Placement {

using Monsters = std::vector<std::shared_ptr<MonsterItem>>;

/// Floor by floor. Entries without their monster are logged.
Monsters Placed(GameStageMode mode);
/// Everyone else in the order of the grid: the healthy, then who rests from a fall, then the wounded.
Monsters Free(const Monsters& placed);

}  // namespace Placement
