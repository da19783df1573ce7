#pragma once

#include <memory>

#include "core/ItemManager.h"
#include "core/SingletonTool.h"
#include "platform/draw/Image.h"
#include "platform/draw/Text.h"

/// A skill as it is and as it will be on its next level, paid with the monster's own shards. The third skill is the
/// monster's personality, which a hammer can change.
class SkillLevelingUp : public SingletonTool<SkillLevelingUp> {
public:
    Ref<SceneObject> Popup;
    /// Behind the skill when it has risen.
    Ref<SceneObject> Flare;
    Ref<Image> SkillIcon;
    Ref<Text> SkillName;
    Ref<Text> SkillLevel_Before;
    Ref<Text> SkillInfo_Before;
    Ref<Text> SkillLevel_After;
    Ref<Text> SkillInfo_After;
    Ref<Image> MonsterShard;
    Ref<Text> NeedSkillPoint;
    Ref<Text> TotalSkillPoint;  ///< shards that there are
    Ref<SceneObject> OkBtn;
    Ref<SceneObject> ChangePersonalityBtn;
    /// Everything about the next level, and what stands there when there is none.
    Ref<SceneObject> MaxLevelDontShow;
    Ref<SceneObject> MaxLevelText;

    ItemManager::Monster MonsterItem;
    std::shared_ptr<::BaseData> BaseData;

    /// The skill counts from 0. Nothing for a monster without that skill.
    static void Open(ItemManager::Monster monster, std::shared_ptr<::BaseData> baseData, int skill);

    void OnCreate() override;

    void Btn_SkillLevelUp();
    void Btn_GetShards();
    void Btn_ChangePersonalityPopup();
    void Btn_CloseSkillPopUp();

private:
    /// After a change of the monster or its shards, whoever asked for it.
    void SetSkillInfo();
    int SkillLevel() const;
    int Shards() const;
    void SkillLevelupAnimation();

    int index = 0;
    double shinesUntil = 0;  ///< real time; the second tap of a double one raises nothing
};
