#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

#include "core/records/Stage.h"

enum class HeadHuntStageType : std::int32_t { NormalHeadHunt, EventHeadHunt, None };

/// A monster that defends a floor against the player's heroes.
struct SpawnHeadHuntingMonsterInfo {
    int FloorID = 0;
    int StandBaseNumber = 0;
    int MonsterNo = 0;
    int MonsterDetailNo = 0;
    int PersonalityNo = 0;
    int Level = 0;
    float Appearance = 0;
    float DropRate = 0;
    float HuntRate = 0;
    float PositionX = 0;
    float PositionY = 0;
    int IsBoss = 0;
    std::shared_ptr<BaseData> baseData;
    std::shared_ptr<MonsterItem> monsterItem;
};

/// An entry of the list that shows what can be caught.
struct SpawnHeadHuntingMonsterIcon {
    int MonsterID = 0;
    int MonsterQuantity = 0;
};

/// One difficulty of a head-hunting stage.
struct HeadHuntingStage {
    HeadHuntStageType StageType{};
    int StageNo = 0;
    int StageLevel = 0;
    int IconNo = 0;
    int TimeLimit = 0;
    std::optional<std::vector<int>> RoomNoArray;
    std::vector<SpawnHeadHuntingMonsterInfo> SpawnHeadHuntingMonsterInfos;
    std::vector<SpawnEnemyInfo> SpawnEnemyInfos;
    int RecommendMonsterLevel = 0;
    std::vector<SpawnHeadHuntingMonsterIcon> SpawnHeadHuntingMonsterIcons;
};
