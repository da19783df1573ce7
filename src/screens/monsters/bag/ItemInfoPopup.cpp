#include "screens/monsters/bag/ItemInfoPopup.h"

#include "core/DataStorageHandler.h"
#include "core/InventoryManager.h"
#include "core/popups/PopUpManager.h"
#include "core/popups/PopupMotion.h"
#include "protocol/ItemNumbers.h"
#include "rewards/GetItem.h"
#include "screens/monsters/bag/BreakThoughPopup.h"
#include "screens/monsters/bag/ItemBagManager.h"
#include "screens/monsters/bag/MergeShardPopup.h"
#include "wallet/LifeCalculateHandler.h"

SCENE_COMPONENT(ItemInfoPopup, Popup, ItemImage, GetItemImage, ItemName, ItemDescript, BreakThoughBtn, MergeBtn,
                UseItemBtn, Btn_UserItem, Btn_BreakThough, Btn_Merge, Btn_ClosePopup)

namespace {

constexpr int kLifePotion = 1;
constexpr int kLivesOfPotion = 10;
constexpr int kPotionEvent = 2;  // the server's number for a potion

}  // namespace

ItemInfoPopup& ItemInfoPopup::Open(int item_no) {
    auto* popup = Templates::Create("item-info", *PopUpManager::Instance()->TargetCanvas).Get<ItemInfoPopup>();
    popup->SetItemInfoPopup(item_no);
    PopupMotion::Open(*popup->Popup);
    return *popup;
}

void ItemInfoPopup::SetItemInfoPopup(int item_no) {
    itemNo = item_no;
    const Inventory item = DataStorageHandler::GetItemInfo(item_no);
    ItemName->text = item.InventoryName;
    ItemDescript->text = item.ItemDescript;
    const bool isShard = ItemNumbers::MonsterOfShard(item_no) != 0;
    ItemImage->Object().SetShown(!isShard);
    GetItemImage->Object().SetShown(isShard);
    if (isShard)
        GetItemImage->SetItem(item_no, DataStorageHandler::GetItemValue(item_no));
    else
        ItemImage->picture = InventoryManager::GetIcon(item_no);
    // What the buttons open would lie below the rewards, and the monsters' scene has ways of its own.
    const auto* bag = ItemBagManager::Instance();
    const bool canGrow = isShard && bag && bag->Object().IsShown();
    BreakThoughBtn->SetShown(canGrow);
    MergeBtn->SetShown(canGrow);
    UseItemBtn->SetShown(item_no == kLifePotion);
}

void ItemInfoPopup::Btn_UserItem() {
    auto* life = LifeCalculateHandler::Instance();
    if (!life) return;
    UseItemBtn->SetShown(false);  // another tap would drink another one
    const Ref<ItemInfoPopup> popup(this);
    life->PHP_UpdateLifeInfo(
        kLivesOfPotion, kPotionEvent,
        [popup] {
            if (auto* bag = ItemBagManager::Instance()) bag->SetItemSlot();
            if (popup) popup->Btn_ClosePopup();
        },
        [popup] {
            if (popup) popup->UseItemBtn->SetShown(true);
        });
}

void ItemInfoPopup::Btn_BreakThough() {
    Object().Destroy();
    BreakThoughPopup::Open(itemNo);
}

void ItemInfoPopup::Btn_Merge() {
    Object().Destroy();
    MergeShardPopup::Open(itemNo);
}

void ItemInfoPopup::Btn_ClosePopup() {
    PopupMotion::Close(*Popup, [this] { Object().Destroy(); });
}
