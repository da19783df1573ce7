#pragma once

#include <span>
#include <string>
#include <vector>

#include "core/records/IdleModeInfo.h"
#include "platform/Random.h"

/// Who raids the home dungeon next. The better its monsters fare, the more heroes come, and the stronger ones.
struct IdleWave {
    std::vector<int> EnemyNos;
    int AddedLevel = 0;

    /// Difficulty first adds heroes, up to as many again; what is left raises the level of all. A level without a row
    /// in the table gets the same five heroes every time.
    static IdleWave Draw(std::span<const IdleModeInfo> table, int idleLevel, int difficulty, Random& random);

    /// What a wave adds to the difficulty at its end: `wave` counts since the ruler last fell.
    static int DifficultyGain(int wave, int monstersKilled);
    /// "22,2;1,1": each kind in the order of its first hero, with how many came.
    static std::string GetStringOfHeroList(std::span<const int> enemyNos);
};
