#pragma once

#include <string_view>
#include <vector>

struct MainMission;

/// How often the player has drawn, as the server counts it.
namespace GachaCounters {

inline constexpr int kLastLevel = 5;

/// "1,total,draws until the guaranteed one"
void Store(std::string_view counters);
/// "1,level,total,draws until the guaranteed one"
void StoreWithLevel(std::string_view counters);

struct LevelProgress {
    int count = 0, target = 0;
};
/// The draws of the present level. Throws when the list is too short for the level.
LevelProgress ProgressOf(const std::vector<MainMission>& bonuses, int level, int total);

}  // namespace GachaCounters
