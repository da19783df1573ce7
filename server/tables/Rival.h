#pragma once

#include <array>
#include <string>
#include <vector>

#include "server/tables/Language.h"

namespace Server {

/// A ruler that belongs to the game, so that a lone player has neighbours too.
struct Rival {
    struct Guard {
        int floor = 0, monster = 0, level = 1;
    };

    int number = 0;
    int level = 1;
    Text name;
    int costume = 400;
    std::vector<int> rooms;     // the type of each floor
    std::vector<Guard> guards;  // floor by floor
    std::array<int, 6> treasures{};
};

}  // namespace Server
