#pragma once

#include <utility>
#include <vector>

namespace Server {

/// Victories are kept by kind of stage; those over a head-hunting stage under this number and the stage's.
inline constexpr int kHeadHuntVictories = 1000;

using HeadHuntKey = std::pair<int, int>;  // stage, level

/// A monster that defends a floor against a player's heroes.
struct Defender {
    int floor = 0;
    int monster = 0;
    int detail = 0;  ///< a single character with a name, or 0
    int level = 1;
    float x = 0, y = 0;  // in the dungeon
    bool isBoss = false;
    /// Chances that it leaves a shard when it falls, and that it comes along.
    float shardChance = 0, monsterChance = 0;
};

/// One difficulty of a head-hunting stage.
struct HeadHunt {
    int stage = 0;
    int level = 1;
    bool isEvent = false;
    int icon = 0;        ///< the monster that the map shows
    int rulerLevel = 1;  ///< opens the stage
    int recommendedLevel = 1;
    std::vector<int> rooms;
    std::vector<Defender> defenders;
    int coins = 0, experience = 0;
};

/// What a fallen defender of a rarity may bring at the lowest difficulty.
struct HuntChances {
    float shard = 0, monster = 0, bossShard = 0, bossMonster = 0;
};

}  // namespace Server
