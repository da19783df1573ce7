#pragma once

#include "core/SingletonTool.h"
#include "core/records/Stage.h"

/// Brings a stage's heroes in at their times. It never decides how a battle ends.
class LoadStageHandler : public SingletonTool<LoadStageHandler> {
public:
    /// Each call starts anew and cancels nothing.
    void LoadStage(const Stage& stage);

private:
    Routine DelaySpawnEnemy(SpawnEnemyInfo entry, StageType stageType);
};
