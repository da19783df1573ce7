#include "stages/StageInfoHandler.h"

#include "stages/StageDetails.h"

SCENE_COMPONENT(StageInfoHandler)

void StageInfoHandler::OnCreate() {
    SingletonTool::OnCreate();
    if (IsInstance()) Object().Persist();
}

void StageInfoHandler::AttachDetails(Stage& stage) const {
    StageDetails::AttachMonsters(stage, DetailMonster_BaseDataList, DetailMonster_MonsterItemList);
    StageDetails::AttachHeroes(stage, DetailEnemy_BaseDataList, DetailEnemy_EnemyItemList);
}
