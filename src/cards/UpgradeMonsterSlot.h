#pragma once

#include <memory>

#include "cards/ListedMonster.h"
#include "core/ItemManager.h"
#include "monsters/MonsterStats.h"
#include "platform/draw/Text.h"
#include "platform/object/Event.h"

class MonsterAvatar;

/// The card of one owned monster. It follows every change of its monster.
class UpgradeMonsterSlot : public ListedMonster {
public:
    Ref<::MonsterAvatar> MonsterAvatar;
    Ref<Text> Level;
    Ref<SceneObject> SkillLevelupArrow;
    /// While its details are open, or a place is chosen for it.
    Ref<SceneObject> SummoningMask;
    Ref<SceneObject> DeleteSelectMask;
    Ref<Text> DeleteScelectNumber;

    ItemManager::Monster MonsterItem;
    std::shared_ptr<::BaseData> BaseData;
    MonsterStats Stats;

    /// Who has made the card decides what it leads to.
    Event<UpgradeMonsterSlot&> Tapped;

    void OnCreate() override;

    void ShowItem(ItemManager::Monster monster, std::shared_ptr<::BaseData> baseData);
    /// Marks a monster that could learn more of a skill at once.
    void CheckSkillLevelArrow();
    /// With the place in the order of choice; 0 takes the mark away.
    void ShowChosen(int number);

    /// Lifts the card out of the shade that lies over the others.
    void ShowOpen(bool isOpen);

    void Btn_ShowMonsterRireki();

    const ::MonsterItem* ListedItem() const override { return MonsterItem.get(); }
    const ::BaseData* ListedKind() const override { return BaseData.get(); }
};
