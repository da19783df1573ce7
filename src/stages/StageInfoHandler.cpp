/*
 * Keeps the downloaded challenge data in one object that outlives its scene, and looks up parts of
 * it. A stage's clear info is found by its position in the list of its difficulty.
 */
#include "stages/StageInfoHandler.h"

#include "stages/StageDetails.h"

SCENE_COMPONENT(StageInfoHandler)

void StageInfoHandler::OnCreate() {
    SingletonTool::OnCreate();
    // An object that isn't the instance goes with its scene.
    if (IsInstance()) Object().Persist();
}

std::vector<ChallengeStageClearInfo>* StageInfoHandler::ClearInfoList(StageType type) {
    switch (type) {
        case StageType::CHALLENGE_BATTLE_NORMAL:
            return &NormalStageClearInfoList;
        case StageType::CHALLENGE_BATTLE_HARD:
            return &HardStageClearInfoList;
        case StageType::CHALLENGE_BATTLE_EXTREME:
            return &ExtremeStageClearInfoList;
        default:
            return nullptr;
    }
}

ChallengeStageClearInfo* StageInfoHandler::FindClearInfo(StageType type, int stageNo) {
    auto* list = ClearInfoList(type);
    // Stage 1 is at index 0. Stage 0 wraps round to a huge index and fails the size check, so it
    // gives null.
    const auto index = static_cast<std::size_t>(stageNo - 1);
    return list && index < list->size() ? &(*list)[index] : nullptr;
}

void StageInfoHandler::AttachDetails(Stage& stage) const {
    StageDetails::AttachMonsters(stage.SpawnMonsterInfos, DetailMonster_BaseDataList, DetailMonster_MonsterItemList);
    StageDetails::AttachHeroes(stage.SpawnEnemyInfos, DetailEnemy_BaseDataList, DetailEnemy_EnemyItemList);
}
