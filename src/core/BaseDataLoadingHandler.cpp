/*
 * Parses the master records of both kinds from JSON texts and finds them by number. OnCreate fills
 * the lists, and a search before that gives default records. Loading again replaces the lists,
 * while whoever holds an earlier record keeps that one.
 */
#include "core/BaseDataLoadingHandler.h"

#include <algorithm>
#include <ranges>

#include "core/MasterData.h"
#include "core/records/JsonConverter.h"
#include "platform/object/ClassInfo.h"

SCENE_COMPONENT(BaseDataLoadingHandler)

namespace {

using BaseDatas = std::vector<std::shared_ptr<BaseData>>;

BaseDatas Read(std::span<const std::string> texts) {
    BaseDatas records;
    for (const auto& text : texts) {
        // Skipped texts leave no gap, so a place in the list is not a record's number.
        if (text.empty()) continue;
        if (auto record = JsonConverter::GetBaseData(text)) records.push_back(std::move(record));
    }
    return records;
}

/// When a number occurs twice the later record holds.
std::shared_ptr<BaseData> Find(const BaseDatas& records, int number) {
    const auto fromTheEnd = records | std::views::reverse;
    const auto found = std::ranges::find(fromTheEnd, number, [](const auto& record) { return record->No; });
    // Of the numbers 5, 7, 5 the third record is found. A default record is not added to the list,
    // so each failed search makes another one.
    return found == fromTheEnd.end() ? std::make_shared<BaseData>() : *found;
}

}  // namespace

void BaseDataLoadingHandler::OnCreate() {
    SingletonTool::OnCreate();
    // Other copies of this component keep empty lists.
    if (IsInstance()) LoadBaseDatasFromLocal();
}

void BaseDataLoadingHandler::LoadBaseDatasFromLocal() {
    MonsterBaseDatas = Read(MonsterBaseDatasCommon::GetInstance().BaseDataJson_Monsters);
    EnemyBaseDatas = Read(EnemyBaseDatasCommon::GetInstance().BaseDataJson_Enemies);
}

std::shared_ptr<BaseData> BaseDataLoadingHandler::GetMonsterBaseData(int monsterNo) const {
    return Find(MonsterBaseDatas, monsterNo);
}

std::shared_ptr<BaseData> BaseDataLoadingHandler::GetEnemyBaseData(int enemyNo) const {
    return Find(EnemyBaseDatas, enemyNo);
}
