#pragma once

#include <array>
#include <vector>

/// Which challenges are still closed. A stage opens with the one before it; the harder series also want the same stage
/// won one difficulty below.
struct ChallengeLocks {
    using Series = std::vector<bool>;

    /// From the stages that are won: normal, hard, extreme.
    static std::array<Series, 3> After(const std::array<Series, 3>& won);
};
