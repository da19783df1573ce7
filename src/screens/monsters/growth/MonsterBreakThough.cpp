/*
 * Shows the price of the step beyond a level limit and asks the server for it. SetBreakThoughInfo
 * has to run first, because the buttons read the monster and base data that it stores. The button
 * works out the price afresh, opens NoItemPopup if a material is short, and otherwise requests one
 * level. The info buttons go through the MonsterLevelingUp screen, which must therefore exist.
 */
#include "screens/monsters/growth/MonsterBreakThough.h"

#include "core/InventoryManager.h"
#include "core/SoundBase.h"
#include "core/records/BaseData.h"
#include "core/records/MonsterItem.h"
#include "core/state/Items.h"
#include "protocol/Growth.h"
#include "protocol/GrowthRules.h"
#include "screens/monsters/bag/ItemInfoPopup.h"
#include "screens/monsters/growth/GrowthRequests.h"
#include "screens/monsters/growth/MonsterLevelingUp.h"
#include "screens/monsters/growth/NoItemPopup.h"
#include "screens/monsters/growth/PriceText.h"

SCENE_COMPONENT(MonsterBreakThough, BreakThoughText, BreakThoughButton, BreakThoughMaterialBG, MonsterShard_Obj,
                MonsterShardImage, MonsterShardQuantity, BreakThoughItemImage, BreakThoughItemQuantity, PlusImage_obj,
                Btn_BreakThough, Btn_ShardInfo, Btn_ItemInfo)

using DataStorageHandler::GetItemValue;

void MonsterBreakThough::SetBreakThoughInfo(ItemManager::Monster monster, std::shared_ptr<::BaseData> baseData) {
    MonsterItem = std::move(monster);
    BaseData = std::move(baseData);
    const int level = MonsterItem->Level;
    const bool isHighest = level >= Protocol::kHighestLevel;
    BreakThoughButton->SetShown(!isHighest);
    BreakThoughMaterialBG->SetShown(!isHighest);
    if (isHighest) {
        BreakThoughText->text = Terms::Find("MonsterInfoScene/MonsterInfoScene_MaxLevel");
        // At the highest level there is no next step, so no price is worked out and just the text
        // remains.
        return;
    }
    // The monster stands at its limit here, so the level after it belongs to the next band, and
    // its limit is the one that the step opens.
    BreakThoughText->text =
        Terms::Fill("MonsterInfoScene/NewLevelLimit", "xx", std::to_string(GrowthRules::LevelMax(level + 1)));

    const auto price = GrowthRules::PriceOfBreakThough(BaseData->Rarity, level);
    const int item = GrowthRules::BreakThoughItemNo(BaseData->CharacterType);
    // A step may cost no shards; the plus sign then goes as well, and the other item stands alone.
    MonsterShard_Obj->SetShown(price.shards > 0);
    PlusImage_obj->SetShown(price.shards > 0);
    MonsterShardImage->picture = BaseData->SpriteAddress;
    PriceText::Show(*MonsterShardQuantity, price.shards, GetItemValue(GrowthRules::ShardOf(BaseData->No)));
    BreakThoughItemImage->picture = InventoryManager::GetIcon(item);
    PriceText::Show(*BreakThoughItemQuantity, price.items, GetItemValue(item));
}

void MonsterBreakThough::Btn_BreakThough() {
    SoundBase::PlaySound(SoundBase::ButtonClick_01);
    const auto price = GrowthRules::PriceOfBreakThough(BaseData->Rarity, MonsterItem->Level);
    const int shard = GrowthRules::ShardOf(BaseData->No),
              crystal = GrowthRules::BreakThoughItemNo(BaseData->CharacterType);
    // The item is checked before the shards, so a player who lacks both is told of the item first.
    if (GetItemValue(crystal) < price.items) return NoItemPopup::Open(crystal);
    if (GetItemValue(shard) < price.shards) return NoItemPopup::Open(shard);
    // The new level comes back through the monster that MonsterLevelingUp follows, so nothing is
    // redrawn here.
    GrowthRequests::PHP_SetMonsterLevel(MonsterItem, 1);
}

void MonsterBreakThough::Btn_ShardInfo() {
    MonsterLevelingUp::Instance()->Btn_ItemInfoPopup(GrowthRules::ShardOf(BaseData->No));
}
void MonsterBreakThough::Btn_ItemInfo() {
    MonsterLevelingUp::Instance()->Btn_ItemInfoPopup(GrowthRules::BreakThoughItemNo(BaseData->CharacterType));
}
