#pragma once

#include <memory>
#include <vector>

#include "core/records/HeadHuntingStage.h"
#include "platform/assets/Templates.h"
#include "platform/draw/Text.h"

class MonsterAvatar;
class MonsterDropRate;

/// Who defends a head-hunting stage, and what each of them may bring.
class DropRatePanel : public Component {
public:
    Ref<SceneObject> HeadHuntingInfo_Content;
    TemplateName Tab;
    Ref<Text> MonsterNameText;
    Ref<Text> MonsterLevelText;
    Ref<Text> MonsterQuantityText;
    Ref<Text> Shard_DropRateText;
    Ref<Text> Monster_DropRateText;
    Ref<MonsterAvatar> DropMonster;

    std::shared_ptr<const BaseData> Boss;

    /// One tab for each kind, the boss first; that one is selected.
    void SetMonsterShardDropRate(const HeadHuntingStage& stage);
    void Select(MonsterDropRate& tab);

private:
    void SetMonsterDropRate(const SpawnHeadHuntingMonsterInfo& info);

    std::vector<SpawnHeadHuntingMonsterIcon> icons;
};
