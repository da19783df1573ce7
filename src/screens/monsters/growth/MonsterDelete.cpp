/*
 * Shows what a monster would give back and discards it when the player confirms. Open stores the
 * monster, lists the refund worked out from its rarity, level and skill levels, and raises the
 * step that says the question was opened. The list is a forecast: what the server really gives is
 * stored and shown by GrowthRequests.
 */
#include "screens/monsters/growth/MonsterDelete.h"

#include "core/SoundBase.h"
#include "core/popups/PopUpManager.h"
#include "core/popups/PopupMotion.h"
#include "core/records/BaseData.h"
#include "core/records/MonsterItem.h"
#include "protocol/GrowthRules.h"
#include "protocol/ItemNumbers.h"
#include "rewards/GetItem.h"
#include "screens/monsters/MonsterSteps.h"
#include "screens/monsters/MonsterWindow.h"
#include "screens/monsters/growth/GrowthRequests.h"

SCENE_COMPONENT(MonsterDelete, DeletePopUp, GetItemContent, ItemPrefab, Btn_DeleteMonsters, Btn_ClosePopUp)

namespace {

constexpr float kIconScale = 1.5f;

}  // namespace

void MonsterDelete::Open(ItemManager::Monster monster, std::shared_ptr<::BaseData> baseData) {
    auto* popup = Templates::Create("monster-discard", *PopUpManager::Instance()->ShardCanvas).Get<MonsterDelete>();
    popup->MonsterItem = std::move(monster);
    // The parameter has been moved from, so the popup's member is used from here on.
    Follow(popup->MonsterItem, *popup);
    popup->GetMonsterCostItemQuantity(*baseData);
    PopupMotion::Open(*popup->DeletePopUp);
    MonsterSteps::Taken().Raise(MonsterStep::DiscardOpened);
}

void MonsterDelete::GetMonsterCostItemQuantity(const ::BaseData& baseData) {
    const auto refund = GrowthRules::RefundOf(baseData.Rarity, MonsterItem->Level, MonsterItem->SkillLevels);
    ShowItem(ItemNumbers::kCoins, refund.coins);
    ShowItem(GrowthRules::kExpStone, refund.expStones);
    ShowItem(GrowthRules::ShardOf(baseData.No), refund.shards);
    ShowItem(GrowthRules::BreakThoughItemNo(baseData.CharacterType), refund.breakThoughItems);
}

void MonsterDelete::ShowItem(int item, int quantity) {
    // A part of the refund that comes to nothing gets no icon, so the list can be shorter than
    // four.
    if (quantity == 0) return;
    SceneObject& icon = ItemPrefab.Create(*GetItemContent);
    icon.SetScale(kIconScale);
    icon.Get<GetItem>()->SetItem(item, quantity);
}

void MonsterDelete::Btn_DeleteMonsters() {
    SoundBase::PlaySound(SoundBase::ButtonClick_01);
    // The popup has nothing of its own to do on success and passes an empty function, which
    // PHP_DeleteMonster tests for.
    GrowthRequests::PHP_DeleteMonster(*this, {MonsterItem}, {});
}

void MonsterDelete::Btn_ClosePopUp() {
    PopupMotion::Close(*DeletePopUp, [this] { Object().Destroy(); });
}
