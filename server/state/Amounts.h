#pragma once

#include <span>
#include <vector>

#include "server/tables/GameData.h"

namespace Server {

/// One entry for each item: the game takes the last of several for the whole.
std::vector<ItemAmount> Merged(std::span<const ItemAmount> amounts);

}  // namespace Server
