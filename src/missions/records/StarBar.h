#pragma once

#include <span>

#include "missions/records/MissionFields.h"

/// A bar of stars with reward boxes along it. The boxes come in two halves: the second is shown when the first has been
/// emptied.
struct StarBar {
    // Positions in the list of steps, the last one excluded.
    int first = 0, last = 0;
    float minimum = 0, maximum = 0;
    float value = 0;

    struct Step {
        int goal = 0;
        RewardGetCheck check{};
    };
    static StarBar Daily(std::span<const Step> steps, int stars);
    /// Gives the first stars more room.
    static StarBar Beginner(std::span<const Step> steps, int stars);
};
