/*
 * Shows one monster's details in a window of its own and leads from there to levelling, deleting,
 * merging and team placement. Open stores the monster, its base data and the tapped card before
 * the first ShowInfo, because the sheet and the button handlers read those fields. Later changes
 * to the monster come in through Follow, whose callback draws the sheet again.
 */
#include "screens/monsters/bag/MonsterInfo.h"

#include "cards/InfoPopup.h"
#include "cards/MonsterSheet.h"
#include "cards/UpgradeMonsterSlot.h"
#include "core/SoundBase.h"
#include "core/popups/PopUpManager.h"
#include "core/popups/PopupMotion.h"
#include "core/records/BaseData.h"
#include "core/records/MonsterItem.h"
#include "screens/monsters/MonsterSteps.h"
#include "screens/monsters/MonsterWindow.h"
#include "screens/monsters/bag/BossBattleTeamHandler.h"
#include "screens/monsters/bag/MonsterInfoSceneManager.h"
#include "screens/monsters/growth/MonsterDelete.h"
#include "screens/monsters/growth/MonsterLevelingUp.h"
#include "screens/monsters/growth/MonsterMerge.h"
#include "screens/monsters/growth/SkillLevelingUp.h"

SCENE_COMPONENT(MonsterInfo, Rireki, Sheet, DeployButton, DisbandButton, Merge, Btn_InfoBtn, Btn_ShowLevelingUpPopUp,
                Btn_OpenDeletePopUp, Btn_OpenMergePopUp, Btn_DeployTeam, Btn_DisbandTeam, Btn_CloseMonsterInfo)

void MonsterInfo::Open(UpgradeMonsterSlot& slot) {
    auto* info = Templates::Create("monster-info", *PopUpManager::Instance()->ShardCanvas).Get<MonsterInfo>();
    info->Slot = &slot;
    info->MonsterItem = slot.MonsterItem;
    info->BaseData = slot.BaseData;
    const bool isPlaced = BossBattleTeamHandler::Instance()->IsPlaced(*slot.MonsterItem);
    info->DeployButton->SetShown(!isPlaced);
    info->DisbandButton->SetShown(isPlaced);
    // Merging needs both: a monster without a place and at least one recipe for its number.
    info->Merge->SetShown(!isPlaced && !MergeRecipes::Of(slot.MonsterItem->MonsterNo).empty());
    slot.ShowOpen(!isPlaced);
    Follow(info->MonsterItem, *info, [info](const ::MonsterItem&) { info->ShowInfo(); });
    info->ShowInfo();
    PopupMotion::Open(*info->Rireki);
    MonsterSteps::Taken().Raise(MonsterStep::DetailsOpened);
}

void MonsterInfo::OnCreate() {
    // The fields are read when a skill is tapped, not when this subscribes, so it uses what Open
    // has put there by then.
    Sheet->LearningSkillOpened.Subscribe(*this,
                                         [this](int skill) { SkillLevelingUp::Open(MonsterItem, BaseData, skill); });
}

void MonsterInfo::ShowInfo() {
    Sheet->ShowLearningMonster(*BaseData, *MonsterItem);
}

void MonsterInfo::Btn_InfoBtn() {
    InfoPopup::Open("monster-ability-info");
}

void MonsterInfo::Btn_ShowLevelingUpPopUp() {
    MonsterLevelingUp::Open(MonsterItem, BaseData);
}

void MonsterInfo::Btn_OpenDeletePopUp() {
    MonsterDelete::Open(MonsterItem, BaseData);
}

void MonsterInfo::Btn_OpenMergePopUp() {
    MonsterMerge::Open(MonsterItem);
}

// Leaves the card's open mark on while the player picks a place. Cancelling clears it through
// HideSummoningMasks, and a stored layout replaces the cards altogether.
void MonsterInfo::Btn_DeployTeam() {
    MonsterInfoSceneManager::Instance()->ActivateTeamDeploymentMode(MonsterItem);
    CloseMonsterInfo();
}

void MonsterInfo::Btn_DisbandTeam() {
    MonsterInfoSceneManager::Instance()->DisbandMonster(*MonsterItem);
    CloseMonsterInfo();
}

void MonsterInfo::Btn_CloseMonsterInfo() {
    // The card is tested first, since a rebuild of the bag destroys its cards.
    if (Slot) Slot->ShowOpen(false);
    CloseMonsterInfo();
    // Raised on this way out only; deploying and disbanding close the window without it.
    MonsterSteps::Taken().Raise(MonsterStep::DetailsClosed);
}

void MonsterInfo::CloseMonsterInfo() {
    // Destroying waits for the callback, because the closing motion still needs the panel.
    PopupMotion::Close(*Rireki, [this] { Object().Destroy(); });
}
