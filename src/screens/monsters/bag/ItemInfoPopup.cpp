/*
 * Describes one item in a popup and offers what can be done with it. The item's number decides the
 * look: shards appear with their monster and a quantity that is kept up to date, other items with
 * a plain icon. Growing buttons need a shard and an open item bag, the use button one certain
 * item. Both growing buttons replace this popup with another one.
 */
#include "screens/monsters/bag/ItemInfoPopup.h"

#include "core/InventoryManager.h"
#include "core/popups/PopUpManager.h"
#include "core/popups/PopupMotion.h"
#include "core/state/Items.h"
#include "net/ServerRequest.h"
#include "protocol/ItemNumbers.h"
#include "protocol/Lives.h"
#include "rewards/GetItem.h"
#include "screens/monsters/bag/BreakThoughPopup.h"
#include "screens/monsters/bag/ItemBagManager.h"
#include "screens/monsters/bag/MergeShardPopup.h"
#include "wallet/LifeCalculateHandler.h"

SCENE_COMPONENT(ItemInfoPopup, item, Popup, ItemImage, GetItemImage, ItemName, ItemDescript, BreakThoughBtn, MergeBtn,
                UseItemBtn, Btn_UserItem, Btn_BreakThough, Btn_Merge, Btn_ClosePopup)

namespace {

constexpr float kHeightOfWords = 700;

}  // namespace

ItemInfoPopup& ItemInfoPopup::Open(int item_no) {
    // The number is handed over along with the template, because OnCreate already reads it to fill
    // the popup.
    return *Templates::Create("item-info", *PopUpManager::Instance()->TargetCanvas, {{"item", std::to_string(item_no)}})
                .Get<ItemInfoPopup>();
}

void ItemInfoPopup::OnCreate() {
    const Inventory info = DataStorageHandler::GetItemInfo(item);
    ItemName->text = info.InventoryName;
    ItemDescript->text = info.ItemDescript;
    // 0 means that no monster belongs to the item, so it isn't a shard.
    const bool isShard = ItemNumbers::MonsterOfShard(item) != 0;
    ItemImage->Object().SetShown(!isShard);
    GetItemImage->Object().SetShown(isShard);
    if (isShard) {
        const auto showQuantity = [this] { GetItemImage->SetItem(item, DataStorageHandler::GetItemValue(item)); };
        showQuantity();
        // Merging changes the quantity, so it is read again whenever a reply has been stored.
        ServerRequest::Stored().Subscribe(*this, showQuantity);
    } else {
        ItemImage->picture = InventoryManager::GetIcon(item);
    }
    // What the buttons open would lie below the rewards, and the monsters' scene has ways of its own.
    const auto* bag = ItemBagManager::Instance();
    const bool canGrow = isShard && bag && bag->Object().IsShown();
    BreakThoughBtn->SetShown(canGrow);
    MergeBtn->SetShown(canGrow);
    const bool canDrink = item == ItemNumbers::kRulersDraught;
    UseItemBtn->SetShown(canDrink);
    // Without any button the popup takes a fixed height; its width stays.
    if (!canGrow && !canDrink) Popup->SetSize({Popup->Size().x, kHeightOfWords});
    PopupMotion::Open(*Popup);
}

void ItemInfoPopup::Btn_UserItem() {
    auto* life = LifeCalculateHandler::Instance();
    // Without a life handler the tap does nothing.
    if (!life) return;
    // The popup may be gone by the time the answer comes, so it is held by a Ref that is checked
    // first.
    life->PHP_UpdateLifeInfo(Lives::kOfADraught, Lives::kDraught, [popup = Ref<ItemInfoPopup>(this)] {
        if (popup) popup->Btn_ClosePopup();
    });
}

void ItemInfoPopup::Btn_BreakThough() {
    Object().Destroy();
    BreakThoughPopup::Open(item);
}

void ItemInfoPopup::Btn_Merge() {
    Object().Destroy();
    MergeShardPopup::Open(item);
}

void ItemInfoPopup::Btn_ClosePopup() {
    PopupMotion::Close(*Popup, [this] { Object().Destroy(); });
}
