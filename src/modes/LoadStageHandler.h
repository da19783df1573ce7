#pragma once

#include "core/SingletonTool.h"
#include "core/records/Stage.h"
#include "core/records/TrialStage.h"

/// Brings a stage's heroes in at their times. It never decides how a battle ends.
class LoadStageHandler : public SingletonTool<LoadStageHandler> {
public:
    /// Each call starts anew and cancels nothing.
    void LoadStage(const Stage& stage);
    /// All heroes of a trial come at once, after they were announced.
    void LoadStage(const TrialStage& stage);

private:
    Routine DelaySpawnEnemy(SpawnEnemyInfo entry, StageType stageType);
};
