#pragma once

#include <memory>
#include <vector>

#include "core/SingletonTool.h"
#include "core/records/Stage.h"
#include "stages/ChallengeStageClearInfo.h"

/// The challenge stages and the characters with records of their own, as the start of the game downloaded them. Lives
/// as long as the program.
class StageInfoHandler : public SingletonTool<StageInfoHandler> {
public:
    std::vector<Stage> Loading_NormalChallengeStageList;
    std::vector<Stage> Loading_HardChallengeStageList;
    std::vector<Stage> Loading_ExtremeChallengeStageList;
    // In stage order.
    std::vector<ChallengeStageClearInfo> NormalStageClearInfoList;
    std::vector<ChallengeStageClearInfo> HardStageClearInfoList;
    std::vector<ChallengeStageClearInfo> ExtremeStageClearInfoList;

    std::vector<std::shared_ptr<BaseData>> DetailEnemy_BaseDataList;
    std::vector<std::shared_ptr<EnemyItem>> DetailEnemy_EnemyItemList;
    std::vector<std::shared_ptr<BaseData>> DetailMonster_BaseDataList;
    std::vector<std::shared_ptr<MonsterItem>> DetailMonster_MonsterItemList;

    void OnCreate() override;

    /// That of a challenge's difficulty; none for other stages.
    std::vector<ChallengeStageClearInfo>* ClearInfoList(StageType type);

    /// None for what isn't a challenge.
    ChallengeStageClearInfo* FindClearInfo(StageType type, int stageNo);

    /// Gives every entry of the stage that names such a character the records downloaded for it.
    void AttachDetails(Stage& stage) const;
};
