/*
 * Lists the player's monsters that match a shard's kind and have a level at which shards are due.
 * Opening fills the list before the motion starts, a tap on a card leads to levelling up, and
 * closing goes back to the popup of the shard.
 */
#include "screens/monsters/bag/BreakThoughPopup.h"

#include "cards/UpgradeMonsterSlot.h"
#include "core/BaseDataLoadingHandler.h"
#include "core/popups/PopUpManager.h"
#include "core/popups/PopupMotion.h"
#include "core/records/MonsterItem.h"
#include "core/state/Monsters.h"
#include "protocol/GrowthRules.h"
#include "protocol/ItemNumbers.h"
#include "screens/monsters/bag/ItemInfoPopup.h"
#include "screens/monsters/growth/MonsterLevelingUp.h"

SCENE_COMPONENT(BreakThoughPopup, Popup, Slot, SlotContent, NoMonster, Btn_ClosePopup)

namespace {

constexpr int kFirstLimit = 50, kLastLimit = 90;

bool NeedsShards(int level) {
    // Both limits are included, and in between only multiples of the band count. Levels 45 and 100
    // fail whatever the band is, as they lie outside 50 to 90.
    return level >= kFirstLimit && level <= kLastLimit && level % GrowthRules::kBand == 0;
}

}  // namespace

void BreakThoughPopup::Open(int shard) {
    auto* popup =
        Templates::Create("break-through-list", *PopUpManager::Instance()->ShardCanvas).Get<BreakThoughPopup>();
    popup->SetPopup(shard);
    PopupMotion::Open(*popup->Popup);
}

void BreakThoughPopup::SetPopup(int shard) {
    // Kept for the way back, since closing opens the item's popup again.
    item = shard;
    const int monsterNo = ItemNumbers::MonsterOfShard(shard);
    const auto kind = BaseDataLoadingHandler::Instance()->GetMonsterBaseData(monsterNo);
    for (const auto& monster : DataStorageHandler::GetAllMonsterItems()) {
        if (monster->MonsterNo != monsterNo || !NeedsShards(monster->Level)) continue;
        auto* card = Slot.Create(*SlotContent).Get<UpgradeMonsterSlot>();
        card->ShowItem(monster, kind);
        card->Tapped.Subscribe(*this, [](const UpgradeMonsterSlot& tapped) {
            MonsterLevelingUp::Open(tapped.MonsterItem, tapped.BaseData);
        });
    }
    // Only right after the loop, when the cards are in place.
    NoMonster->SetShown(SlotContent->ChildCount() == 0);
}

void BreakThoughPopup::Btn_ClosePopup() {
    Object().Destroy();
    ItemInfoPopup::Open(item);
}
