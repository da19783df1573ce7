/*
 * Shows one owned monster as a card in a list and redraws it when ItemManager reports a change.
 * ShowItem stores the monster and its kind and works out its stats; the marks for skills, choice
 * and open details are set by separate calls. A tap goes out through Tapped.
 */
#include "cards/UpgradeMonsterSlot.h"

#include "cards/MonsterAvatar.h"
#include "core/SoundBase.h"
#include "core/records/BaseData.h"
#include "core/state/Items.h"
#include "platform/draw/Canvas.h"
#include "protocol/GrowthRules.h"

SCENE_COMPONENT(UpgradeMonsterSlot, MonsterAvatar, Level, SkillLevelupArrow, SummoningMask, DeleteSelectMask,
                DeleteScelectNumber, Btn_ShowMonsterRireki)

void UpgradeMonsterSlot::OnCreate() {
    ItemManager::MonsterUpdated().Subscribe(*this, [this](const ItemManager::Monster& monster) {
        // The report goes to every card, so each picks out its own monster; an empty card ignores
        // it. BaseData is passed as a copy of the pointer, so ShowItem can move it back into the
        // member.
        if (MonsterItem && MonsterItem->IsSameAs(*monster)) ShowItem(monster, BaseData);
    });
}

void UpgradeMonsterSlot::ShowItem(ItemManager::Monster monster, std::shared_ptr<::BaseData> baseData) {
    MonsterItem = std::move(monster);
    BaseData = std::move(baseData);
    Stats = MonsterStats::Of(*BaseData, *MonsterItem);
    Level->text = std::to_string(MonsterItem->Level);
    // Level 0 hides the label.
    Level->Object().SetShown(MonsterItem->Level != 0);
    MonsterAvatar->SetAvatar(*BaseData);
}

void UpgradeMonsterSlot::CheckSkillLevelArrow() {
    // Needs a monster, so ShowItem must have run before.
    const int shards = DataStorageHandler::GetItemValue(GrowthRules::ShardOf(MonsterItem->MonsterNo));
    SkillLevelupArrow->SetShown(GrowthRules::CanLevelUpAnySkill(MonsterItem->SkillLevels, shards));
}

void UpgradeMonsterSlot::ShowChosen(int number) {
    DeleteSelectMask->SetShown(number > 0);
    DeleteScelectNumber->text = std::to_string(number);
}

void UpgradeMonsterSlot::ShowOpen(bool isOpen) {
    SummoningMask->SetShown(isOpen);
    // The canvas is added only if none is there and removed only if one is, so repeated calls do
    // no harm.
    Canvas* lift = Get<Canvas>();
    if (isOpen && !lift) Object().Add<Canvas>().order = 1;
    if (!isOpen && lift) Object().Remove(*lift);
}

void UpgradeMonsterSlot::Btn_ShowMonsterRireki() {
    if (SummoningMask->IsShown()) return;  // it lies above what keeps touches off the others
    SoundBase::PlaySound(SoundBase::ButtonClick_01);
    Tapped.Raise(*this);
}
