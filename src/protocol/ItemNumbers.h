#pragma once

/// Item numbers that mean something else than a thing in the bag.
namespace ItemNumbers {

inline constexpr int kCoins = 98;
inline constexpr int kDiamonds = 99;

/// The monster kind that a shard belongs to; 0 for any other item.
constexpr int MonsterOfShard(int item) {
    constexpr int kBeforeFirst = 5000;
    const bool isShard = (item > kBeforeFirst && item <= 5063) || item == 5998 || item == 5999;
    return isShard ? item - kBeforeFirst : 0;
}

/// Missions and letters hand over the shards for a whole monster as that monster: its kind, or 0.
constexpr int WholeMonster(int item, int quantity) {
    constexpr int kShards = 100;
    return quantity == kShards ? MonsterOfShard(item) : 0;
}

/// The server remembers the player's steps as items, which nobody is to see.
constexpr bool IsMarker(int item) {
    return (item >= 800000 && item <= 800004) || (item >= 900000 && item <= 900013);
}

}  // namespace ItemNumbers
