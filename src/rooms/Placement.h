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
Monsters Free(const Monsters& placed);
/// The healthy stand first in the bag, then who rests from a fall, then the wounded.
int RecoveryRank(const MonsterItem& monster);

}  // namespace Placement
