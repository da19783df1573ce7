/*
 * Joins the entries of a stage to the records of characters that have their own. The Attach
 * functions look up each entry's detail number; 0 means an ordinary character and leaves the entry
 * alone. A number without a record sets the pointer to null, even if one was there before.
 */
#include "stages/StageDetails.h"

#include "core/records/BaseData.h"
#include "core/records/EnemyItem.h"
#include "core/records/JsonConverter.h"
#include "core/records/MonsterItem.h"
#include "core/records/Stage.h"

StageDetails::Kinds StageDetails::ReadKinds(std::string_view text) {
    Kinds kinds = JsonConverter::GetBaseDataList(text);
    for (const auto& kind : kinds)
        if (kind) kind->AttackType = AttackType::Normal;
    return kinds;
}

std::shared_ptr<BaseData> StageDetails::FindKind(const Kinds& kinds, int detailNo, int kindNo) {
    const auto found = Find(kinds, &BaseData::No, detailNo);
    if (!found) return nullptr;
    // Copies before changing the number: the list must keep its own for later searches, and two
    // entries may use one record under different kinds.
    auto kind = std::make_shared<BaseData>(*found);
    kind->No = kindNo;
    return kind;
}

void StageDetails::AttachHeroes(std::vector<SpawnEnemyInfo>& entries, const Kinds& kinds,
                                const std::vector<std::shared_ptr<EnemyItem>>& heroes) {
    for (SpawnEnemyInfo& entry : entries) {
        if (entry.EnemyDetailNo == 0) continue;
        entry.baseData = FindKind(kinds, entry.EnemyDetailNo, entry.EnemyNo);
        // A hero's item is found by its BagIndex, a monster's by its MonsterNo.
        entry.enemyItem = Find(heroes, &EnemyItem::BagIndex, entry.EnemyDetailNo);
    }
}

void StageDetails::AttachMonsters(std::vector<SpawnMonsterInfo>& entries, const Kinds& kinds,
                                  const std::vector<std::shared_ptr<MonsterItem>>& monsters) {
    for (SpawnMonsterInfo& entry : entries) {
        if (entry.MonsterDetailNo == 0) continue;
        entry.baseData = Find(kinds, &BaseData::No, entry.MonsterDetailNo);
        entry.monsterItem = Find(monsters, &MonsterItem::MonsterNo, entry.MonsterDetailNo);
    }
}
