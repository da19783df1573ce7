/*
 * Puts a monster's picture and level on its slot, and makes the slot grow while it is chosen.
 */
#include "modes/attack/PvP_MonsterSlot.h"

#include "cards/MonsterAvatar.h"
#include "core/BaseDataLoadingHandler.h"
#include "platform/animation/Tween.h"

SCENE_COMPONENT(PvP_MonsterSlot, MonsterAvatar, Level, SelectBg, Btn_Selected)

namespace {

constexpr float kChosenScale = 1.15f;
constexpr float kScaleSeconds = 0.1f;

}  // namespace

void PvP_MonsterSlot::SetMonster(std::shared_ptr<::MonsterItem> monster) {
    MonsterItem = std::move(monster);
    // Read from the member, since the parameter has been moved from. The monster must not be null.
    MonsterAvatar->SetAvatar(*BaseDataLoadingHandler::Instance()->GetMonsterBaseData(MonsterItem->MonsterNo));
    Level->text = std::to_string(MonsterItem->Level);
}

void PvP_MonsterSlot::SetIsSelectTab(bool selected) {
    SelectBg->SetShown(selected);
    Tween::Scale(Object(), selected ? kChosenScale : 1, kScaleSeconds);
}
