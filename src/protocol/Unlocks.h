#pragma once

#include <array>

#include "protocol/ItemNumbers.h"

/// The features that open during the main battle: the server gives their marker with a stage's first victory, and the
/// game names that stage to those who come too early.
namespace Unlocks {

struct Feature {
    int marker;
    int stage;
};

inline constexpr Feature kDiscarding{900001, 3};
inline constexpr Feature kDraws{900002, 4};
inline constexpr Feature kPatrol{900003, 5};
inline constexpr Feature kTraps{900004, 7};
inline constexpr Feature kIdleDungeon{900005, 10};
inline constexpr Feature kRuler{900006, 12};
inline constexpr Feature kBattleField{900007, 15};
inline constexpr Feature kMarket{900012, 17};
inline constexpr Feature kHeadHunting{900008, 20};
/// With the talents.
inline constexpr Feature kChallenges{900009, 25};
inline constexpr Feature kSecondFloor{900010, 30};
inline constexpr Feature kRaids{900013, 40};
inline constexpr Feature kThirdFloor{900011, 60};

inline constexpr std::array kAll = {kDiscarding,  kDraws,       kPatrol,    kTraps,       kIdleDungeon,
                                    kRuler,       kBattleField, kMarket,    kHeadHunting, kChallenges,
                                    kSecondFloor, kRaids,       kThirdFloor};
static_assert(kAll.size() == ItemNumbers::kLastFeature - ItemNumbers::kFirstFeature + 1);

/// They open with the ruler's level instead.
inline constexpr int kLevelForCostumes = 10;

}  // namespace Unlocks
