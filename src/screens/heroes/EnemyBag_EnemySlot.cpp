/*
 * Offers one kind of hero for the row being filled: the stepper and the portrait both go through
 * the manager's ChangeRow, which then has all slots work out their limits again.
 */
#include "screens/heroes/EnemyBag_EnemySlot.h"

#include <algorithm>

#include "cards/EnemyAvatar.h"
#include "core/records/BaseData.h"
#include "core/state/Heroes.h"
#include "platform/ui/Button.h"
#include "platform/ui/Stepper.h"
#include "screens/heroes/EnemyBagManager.h"
#include "screens/heroes/EnemyTeam.h"

SCENE_COMPONENT(EnemyBag_EnemySlot, EnemyAvatar, PieceQuantity, InputPiece, ClickSlotBtn, Btn_Add)

void EnemyBag_EnemySlot::SetEnemySlot(const BaseData& baseData) {
    EnemyNo = baseData.No;
    enemyTotal = DataStorageHandler::GetNewEnemyQuantity(EnemyNo);
    EnemyAvatar->SetAvatar(baseData);
    InputPiece->changed.Subscribe(*this,
                                  [this](int change) { EnemyBagManager::Instance()->ChangeRow(EnemyNo, change); });
    SetBtnInteractable();
}

// Needs an edited row, as it is used unchecked.
void EnemyBag_EnemySlot::SetBtnInteractable() {
    const EnemyBagManager& bag = *EnemyBagManager::Instance();
    const EnemyTeam& row = *bag.EditedRow();
    const int placed = bag.Placed(EnemyNo), here = row.Count(EnemyNo);
    // The upper limit is what stands here plus what can still come. With 4 held, 3 placed in all
    // rows, 1 of them here and 2 places free, it is 1 + min(2, 1) = 2.
    InputPiece->Set(here, 0, here + std::min(row.EnemyQuantity(), enemyTotal - placed));
    ClickSlotBtn->Get<Button>()->interactable = row.EnemyQuantity() > 0 && placed < enemyTotal;
    PieceQuantity->text = fmt::format("{}/{}", placed, enemyTotal);
}

void EnemyBag_EnemySlot::Btn_Add() {
    EnemyBagManager::Instance()->ChangeRow(EnemyNo, 1);
}
