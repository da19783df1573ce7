#pragma once

#include <string>
#include <vector>

#include "platform/text/Dates.h"

namespace Server {

/// One monster that a player owns.
struct Monster {
    static constexpr int kHighestBagIndex = 99'999;

    int bagIndex = 0;
    int kind = 0;
    int level = 1;
    std::vector<int> skills;
    std::vector<int> skillLevels;
    DateTime healedAt{};
};

}  // namespace Server
