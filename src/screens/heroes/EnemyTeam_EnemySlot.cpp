/*
 * Shows one place of a row and passes its hero's number to the manager for removal, which takes
 * the first of that kind in the edited row.
 */
#include "screens/heroes/EnemyTeam_EnemySlot.h"

#include "cards/EnemyAvatar.h"
#include "core/BaseDataLoadingHandler.h"
#include "screens/heroes/EnemyBagManager.h"

SCENE_COMPONENT(EnemyTeam_EnemySlot, EnemyAvatar, ClickBtn, Btn_RemoveEnemy)

void EnemyTeam_EnemySlot::SetEnemySlot(int enemyNo) {
    EnemyNo = enemyNo;
    const bool isTaken = enemyNo != 0;
    EnemyAvatar->Object().SetShown(isTaken);
    ClickBtn->SetShown(isTaken);
    // Looked up only for a taken place, as 0 stands for no hero.
    if (isTaken) EnemyAvatar->SetAvatar(*BaseDataLoadingHandler::Instance()->GetEnemyBaseData(enemyNo));
}

void EnemyTeam_EnemySlot::Btn_RemoveEnemy() {
    EnemyBagManager::Instance()->RemoveEnemy(EnemyNo);
}
