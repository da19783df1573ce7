#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "protocol/StageType.h"

struct BaseData;
struct EnemyItem;
struct MonsterItem;

/// Monsters that a stage brings in at a time of its own.
struct SpawnMonsterInfo {
    float SpawnTime = 0;
    int MapNo = 0;
    int MonsterNo = 0;
    /// A single character with its own records below; 0 for one of its kind.
    int MonsterDetailNo = 0;
    int Quantity = 0;
    int Level = 0;
    std::shared_ptr<BaseData> baseData;
    std::shared_ptr<MonsterItem> monsterItem;
};

/// Heroes that a stage brings in at a time of its own.
struct SpawnEnemyInfo {
    float SpawnTime = 0;
    int IsBoss = 0;
    int EnemyNo = 0;
    /// A single character with its own records below; 0 for one of its kind.
    int EnemyDetailNo = 0;
    int Quantity = 0;
    int Level = 0;
    /// Where a hero gathers before the fight, counted from 1; 0 leaves it to the spawner.
    int PreparingBattlePosition1 = 0;
    int PreparingBattlePosition2 = 0;
    /// Each hero comes up to this many seconds earlier or later.
    float SpawnTimeRandomRange = 0;
    std::shared_ptr<BaseData> baseData;
    std::shared_ptr<EnemyItem> enemyItem;
};

/// A stage of the main battle, the challenges or the robbery.
struct Stage {
    ::StageType StageType{};
    int StageNo = 0;
    /// Seconds.
    int TimeLimit = 0;
    std::optional<std::vector<int>> RoomNoArray;
    std::vector<SpawnMonsterInfo> SpawnMonsterInfos;
    std::vector<SpawnEnemyInfo> SpawnEnemyInfos;
    /// How much of each type the player will meet, in percent; only shown.
    float MeleeRate = 0;
    float SpeedRate = 0;
    float RangedRate = 0;
    float AngelRate = 0;
    int BossID = 0;
};
