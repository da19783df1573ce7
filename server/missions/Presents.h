#pragma once

#include <span>
#include <vector>

#include "server/state/Monster.h"
#include "server/state/Player.h"

namespace Server {

/// What missions, letters and patrols hand over. Crystals of any colour become ones of a certain colour, and the shards
/// for a whole monster become that monster.
struct Presents {
    Gains gains;
    std::vector<Monster> monsters;
    /// What the player is told beside coins and diamonds: also lives, and whole monsters as their shards.
    std::vector<ItemAmount> items;

    static Presents Give(Player& player, std::span<const ItemAmount> amounts);
};

}  // namespace Server
