#include "stages/StageInfoHandler.h"

#include <algorithm>

#include "core/records/BaseData.h"
#include "core/records/EnemyItem.h"
#include "core/records/MonsterItem.h"

SCENE_COMPONENT(StageInfoHandler)

namespace {

/// The first record with that number, or none.
template <class Record>
std::shared_ptr<Record> FindRecord(const std::vector<std::shared_ptr<Record>>& records, int Record::* number, int no) {
    const auto found = std::ranges::find_if(records, [&](const auto& each) { return each && (*each).*number == no; });
    return found == records.end() ? nullptr : *found;
}

}  // namespace

void StageInfoHandler::OnCreate() {
    SingletonTool::OnCreate();
    if (IsInstance()) Object().Persist();
}

void StageInfoHandler::AttachDetails(Stage& stage) const {
    for (SpawnMonsterInfo& entry : stage.SpawnMonsterInfos) {
        if (entry.MonsterDetailNo == 0) continue;
        entry.baseData = FindRecord(DetailMonster_BaseDataList, &BaseData::No, entry.MonsterDetailNo);
        entry.monsterItem = FindRecord(DetailMonster_MonsterItemList, &MonsterItem::MonsterNo, entry.MonsterDetailNo);
    }
    for (SpawnEnemyInfo& entry : stage.SpawnEnemyInfos) {
        if (entry.EnemyDetailNo == 0) continue;
        entry.baseData = FindRecord(DetailEnemy_BaseDataList, &BaseData::No, entry.EnemyDetailNo);
        entry.enemyItem = FindRecord(DetailEnemy_EnemyItemList, &EnemyItem::BagIndex, entry.EnemyDetailNo);
    }
}
