#pragma once

#include <cstdint>

/// The tabs of the item bag.
enum class ItemTabState : std::int32_t { All, MonsterShard, LevelUp, Others };

namespace ItemBag {

/// Whether the bag lists an item, and under which tab beside that for all.
bool IsListed(int item);
ItemTabState TabOf(int item);

}  // namespace ItemBag
