#pragma once

#include <memory>
#include <vector>

#include "core/ItemManager.h"
#include "platform/assets/Templates.h"
#include "platform/ui/Button.h"
#include "protocol/MergeRecipes.h"

class MonsterAvatar;
class MonsterInfo;
class NeedMonsterSlot;
class UpgradeMonsterSlot;

/// Makes a new monster of the one whose details are open and of others from the bag.
class MonsterMerge : public Component {
public:
    Ref<SceneObject> MergePopUp;
    /// The recipes of the monster: what it can become.
    Ref<SceneObject> SelectMergeWayContent;
    TemplateName SelectMergeWayTemplate;
    /// Stands there when there is nothing to choose.
    Ref<SceneObject> Hint;
    Ref<MonsterAvatar> MergePopUpNowMonsterAvatar;
    Ref<MonsterAvatar> MergePopUpNewMonsterAvatar;
    /// What the chosen recipe needs.
    Ref<SceneObject> NeedMonsterContent;
    TemplateName NeedMonsterTemplate;
    /// Those of the bag that can be taken up.
    Ref<SceneObject> MergePopUpContent;
    TemplateName Card;
    Ref<SceneObject> NobodyText;
    Ref<Button> MergeBtn;

    static void Open(ItemManager::Monster monster);

    void SelectWay(const SceneObject& way);
    void ToSelectMonster(const NeedMonsterSlot& slot);

    void Btn_AutoSelect();
    void Btn_MergeMonster();
    void Btn_CloseMergePopUp();

private:
    void ShowWays();
    void ShowMergePopUp();
    void Choose(UpgradeMonsterSlot& card);
    std::vector<NeedMonsterSlot*> Slots() const;

    ItemManager::Monster monster;
    std::vector<MonsterMergeData> ways;
    std::size_t way = 0;
};
