#pragma once

#include <chrono>

/// Wounded monsters.
namespace MonsterCare {

/// One that has fallen in the home dungeon rests this long for each of its stars.
inline constexpr std::chrono::hours kRestPerStar{1};

/// What is asked for when monsters are healed at once: all that need it, or the one that its player sees wounded.
inline constexpr int kHealMany = 1, kHealOne = 2;

}  // namespace MonsterCare
