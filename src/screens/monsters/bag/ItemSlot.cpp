/*
 * Holds one item, or none, for the bag's grid; a tap clears its red dot and opens the item's
 * popup.
 */
#include "screens/monsters/bag/ItemSlot.h"

#include "core/SoundBase.h"
#include "rewards/GetItem.h"
#include "screens/monsters/bag/ItemInfoPopup.h"

SCENE_COMPONENT(ItemSlot, Item, RedPoint, Btn_OpenItemInfoPopup)

void ItemSlot::SetItem(int item, int quantity, bool isNew) {
    ItemID = item;
    Item->Object().SetShown(item != 0);
    if (item != 0) Item->SetItem(item, quantity);
    RedPoint->SetShown(isNew);
}

void ItemSlot::Btn_OpenItemInfoPopup() {
    if (ItemID == 0) return;
    SoundBase::PlaySound(SoundBase::ButtonClick_01);
    // Has to come first, as the tabs' dots are worked out from the cells' dots.
    RedPoint->SetShown(false);
    ItemBagManager::Instance()->SetBagTabRedPoint();
    ItemInfoPopup::Open(ItemID);
}
