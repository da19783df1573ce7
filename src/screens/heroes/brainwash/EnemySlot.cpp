/*
 * Shows one hero and keeps whether it is chosen, the mask following that flag. Giving it a washer
 * changes just the slot's own copy of the record; saving is left to the caller.
 */
#include "screens/heroes/brainwash/EnemySlot.h"

#include "cards/EnemyAvatar.h"
#include "core/BaseDataLoadingHandler.h"
#include "heroes/BrainWasherInfo.h"
#include "platform/text/Numbers.h"
#include "platform/ui/Button.h"

SCENE_COMPONENT(EnemySlot, EnemyAvatar, ChoosingMask, PrisonImage, BrainWasherIcon, BrainWashTime, Btn_Select)

void EnemySlot::ShowItem(const ::EnemyItem& hero) {
    EnemyItem = hero;
    EnemyAvatar->SetAvatar(*BaseDataLoadingHandler::Instance()->GetEnemyBaseData(hero.EnemyNo));
}

void EnemySlot::Choosing(bool chosen) {
    choosing = chosen;
    ChoosingMask->SetShown(chosen);
}

void EnemySlot::SetBrainWasher(const BrainWasherInfo& washer) {
    EnemyItem.BrainWashNo = washer.kind->No;
    // A slot left chosen would be taken again by the next start.
    Choosing(false);
    PrisonImage->SetShown(true);
    BrainWasherIcon->picture = washer.kind->SpriteAddress;
    BrainWashTime->text = Terms::Fill("BrainWash/Hours", "xx", Numbers::Text(washer.Time));
    Object().Get<Button>()->interactable = false;
}
