#pragma once

#include <vector>

#include "protocol/Exchanges.h"

/// The hero kinds that a player can hold.
namespace HeroKinds {

inline std::vector<int> All() {
    constexpr int kLast = 47;
    std::vector<int> kinds;
    for (int hero = 1; hero <= kLast; ++hero)
        if (hero != Exchanges::kDivineAvatar) kinds.push_back(hero);
    return kinds;
}

}  // namespace HeroKinds
