/*
 * Checks how the details of head-hunting stages are gathered and handed out. First the detail
 * numbers named by the stages' entries are collected for the request; then the answers are matched
 * to the entries by those numbers. Monsters and enemies go through separate functions that treat
 * the base data differently.
 */
#include <gtest/gtest.h>

#include "core/records/BaseData.h"
#include "core/records/EnemyItem.h"
#include "core/records/MonsterItem.h"
#include "modes/hunt/HeadHuntDetailStageLoadingHandler.h"

using namespace HeadHuntDetailStageLoadingHandler;

TEST(HeadHuntDetails, AreAskedForOnceAndGivenToAllWhoNameThem) {
    Stages stages(2);
    // Detail 7 is named in both stages, and the entry with MonsterNo 4 names no detail at all.
    stages[0].SpawnHeadHuntingMonsterInfos = {{.MonsterNo = 3, .MonsterDetailNo = 7}, {.MonsterNo = 4}};
    stages[1].SpawnHeadHuntingMonsterInfos = {{.MonsterNo = 5, .MonsterDetailNo = 7},
                                              {.MonsterNo = 6, .MonsterDetailNo = 9}};
    stages[1].SpawnEnemyInfos = {{.EnemyNo = 2, .EnemyDetailNo = 101}};
    // The shared 7 is listed once, and the entry without a detail adds nothing.
    EXPECT_EQ(GetHeadHuntingStageDetailMonsterNoList(stages), (std::vector{7, 9}));
    EXPECT_EQ(GetHeadHuntingStageDetailEnemyNoList(stages), std::vector{101});

    const auto seven = std::make_shared<BaseData>();
    seven->No = 7;
    const auto record = std::make_shared<MonsterItem>();
    record->MonsterNo = 7;
    // The null among the answers must be passed over. Detail 9 gets no answer, so its entry stays
    // without base data.
    SetHeadHuntingStageDetailMonsterInfo(stages, {nullptr, seven}, {record});
    // Both entries use detail 7 but show 3 and 5, so each needs base data of its own; a shared
    // object could hold one number only.
    EXPECT_EQ(stages[0].SpawnHeadHuntingMonsterInfos[0].baseData->No, 3) << "it looks like the kind of its entry";
    EXPECT_EQ(stages[1].SpawnHeadHuntingMonsterInfos[0].baseData->No, 5);
    EXPECT_EQ(stages[1].SpawnHeadHuntingMonsterInfos[0].monsterItem, record);
    EXPECT_FALSE(stages[0].SpawnHeadHuntingMonsterInfos[1].baseData);
    EXPECT_FALSE(stages[1].SpawnHeadHuntingMonsterInfos[1].baseData);

    const auto boss = std::make_shared<BaseData>();
    boss->No = 101;
    const auto hero = std::make_shared<EnemyItem>();
    hero->EnemyNo = 101;
    SetHeadHuntingStageDetailEnemyInfo(stages, {boss}, {hero});
    // An enemy gets the very object that was passed in, so its number stays 101 and does not
    // become the entry's 2.
    EXPECT_EQ(stages[1].SpawnEnemyInfos[0].baseData, boss);
    EXPECT_EQ(stages[1].SpawnEnemyInfos[0].enemyItem, hero);
}
