#pragma once

#include <cstdint>
#include <vector>

#include "core/records/Stage.h"
#include "protocol/TrialStageType.h"

/// One difficulty of the day's trial.
struct TrialStage {
    TrialStageType StageType{};
    int StageNo = 0;
    int TimeLimit = 0;
    std::vector<int> RoomNoArray;
    std::vector<SpawnMonsterInfo> SpawnMonsterInfos;
    std::vector<SpawnEnemyInfo> SpawnEnemyInfos;
    int AttributeRate = 0;
    float MeleeRate = 0;
    float SpeedRate = 0;
    float RangedRate = 0;
    float AngelRate = 0;
    int BossID = 0;
    /// The damage that fills the bar.
    int MaxDamage = 0;
};
