/*
 * Checks how AttachHeroes gives a stage's enemies the strength of a named hero. An entry's
 * EnemyDetailNo finds both the hero's data by No and its record by BagIndex; the number of its own
 * kind, EnemyNo, is kept.
 */
#include <gtest/gtest.h>

#include "core/records/BaseData.h"
#include "core/records/EnemyItem.h"
#include "core/records/Stage.h"
#include "stages/StageDetails.h"

TEST(StageDetails, NamedHeroesFightAsTheirKindDoes) {
    const auto boss = std::make_shared<BaseData>();
    boss->No = 104;
    boss->HealthPoint = 900;
    const auto record = std::make_shared<EnemyItem>();
    record->BagIndex = 104;
    std::vector<SpawnEnemyInfo> entries = {{.EnemyNo = 21, .EnemyDetailNo = 104}, {.EnemyNo = 21}};
    // The list of heroes may contain null, which is passed over.
    StageDetails::AttachHeroes(entries, {nullptr, boss}, {record});
    ASSERT_TRUE(entries[0].baseData);
    EXPECT_EQ(entries[0].baseData->No, 21) << "its three blows share the strength of one attack";
    EXPECT_EQ(entries[0].baseData->HealthPoint, 900);
    EXPECT_EQ(entries[0].enemyItem, record);
    // Without an EnemyDetailNo an entry gets no data of its own.
    EXPECT_FALSE(entries[1].baseData);
}
