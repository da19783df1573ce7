#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

struct BaseData;
struct EnemyItem;
struct MonsterItem;

/// What kind of battle a stage belongs to.
enum class StageType : std::int32_t {
    BOSS_BATTLE = 0,
    ROBBERY_TREASURE = 1,
    ROBBERY_COIN = 2,
    ROBBERY_UPGRADE_MATERIAL = 3,
    ENDLESS_BATTLE = 4,
    TEST5 = 5,
    TEST6 = 6,
    TEST7 = 7,
    TEST8 = 8,
    TEST9 = 9,
    TEST10 = 10,
    CHALLENGE_BATTLE_NORMAL = 11,
    CHALLENGE_BATTLE_HARD = 12,
    CHALLENGE_BATTLE_EXTREME = 13,
};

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
