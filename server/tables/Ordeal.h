#pragma once

#include <utility>
#include <vector>

namespace Server {

/// Victories are kept by kind of stage; those over a day's trial under this number and the day's.
inline constexpr int kOrdealVictories = 2000;

using OrdealKey = std::pair<int, int>;  // day of the week from 1, difficulty from 1

/// Opens when a player has done that much damage in a day.
struct OrdealChest {
    int number = 0;
    int damage = 0;
    int item = 0, quantity = 0;
};

/// One difficulty of the trial that is held on one day of the week.
struct Ordeal {
    int day = 1;
    int level = 1;
    int timeLimit = 0;
    std::vector<int> heroes;  ///< numbers of single characters, the leader first
    int leader = 0;           ///< the leader's kind
    int health = 0;           ///< of all of them
    std::vector<OrdealChest> chests;
};

}  // namespace Server
