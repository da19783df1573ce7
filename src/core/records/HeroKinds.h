#pragma once

#include <vector>

/// The hero kinds that a player can hold.
namespace HeroKinds {

inline std::vector<int> All() {
    constexpr int kLast = 47, kDivineAvatar = 45;
    std::vector<int> kinds;
    for (int hero = 1; hero <= kLast; ++hero)
        if (hero != kDivineAvatar) kinds.push_back(hero);
    return kinds;
}

}  // namespace HeroKinds
