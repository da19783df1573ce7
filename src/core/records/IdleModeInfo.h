#pragma once

#include <vector>

/// How often a hero comes, compared with the others of its row.
struct IdleModeEnemySpawnRate {
    int enemy_no = 0;
    float enemy_spawn_rate = 0;
};

/// The heroes that raid the idle dungeon at one of its levels.
struct IdleModeInfo {
    int StageNo = 0;
    std::vector<IdleModeEnemySpawnRate> IdleModeEnemySpawnRateList;
    /// Heroes a wave.
    int Quantity = 0;
};
