#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "core/records/HeadHuntingStage.h"
#include "platform/object/Component.h"

/// Gets the difficulties of a head-hunting stage, with the characters that have records of their own, and keeps them
/// for the scene that plays them.
namespace HeadHuntDetailStageLoadingHandler {

using Stages = std::vector<HeadHuntingStage>;

/// `action` runs when everything is there, `failed` when something can't be had.
void HTTP_GetHeadHuntingStageDetail(Component& owner, const HeadHuntingStage& stage, std::function<void()> action,
                                    std::function<void()> failed = {});

/// The stages of the map, one entry for each.
void HTTP_GetHeadHuntingMap(Component& owner, std::function<void(const Stages&)> action,
                            std::function<void()> failed = {});

// Each number once, in the order in which the stages name them.
std::vector<int> GetHeadHuntingStageDetailMonsterNoList(const Stages& stages);
std::vector<int> GetHeadHuntingStageDetailEnemyNoList(const Stages& stages);

// Every entry that names such a character gets its records; none where there are none.
void SetHeadHuntingStageDetailMonsterInfo(Stages& stages, const std::vector<std::shared_ptr<BaseData>>& baseDatas,
                                          const std::vector<std::shared_ptr<MonsterItem>>& monsterItems);
void SetHeadHuntingStageDetailEnemyInfo(Stages& stages, const std::vector<std::shared_ptr<BaseData>>& baseDatas,
                                        const std::vector<std::shared_ptr<EnemyItem>>& enemyItems);

}  // namespace HeadHuntDetailStageLoadingHandler
