/*
 * Declares the card of an offer, which keeps what it was last filled with for the later press.
 */
#pragma once

#include "platform/draw/Image.h"
#include "platform/draw/Text.h"
#include "platform/object/SceneObject.h"
#include "shop/catalogue/ShopInfo.h"

class GetItem;

/// The card of one offer.
class ShopItemSlot : public Component {
public:
    Ref<Image> SlotBG;
    Ref<Image> IconImage;
    /// Shards are shown with their monster.
    Ref<GetItem> Shard;
    Ref<Text> Title;
    Ref<Text> Price_BuyButton;
    Ref<SceneObject> DescountImage;
    Ref<Text> DescountText;
    Ref<SceneObject> RedPoint;
    // A colour given to SlotBG, not a background object of its own; the same holds for
    // SoldOutSlotBg.
    Colour AdsSlotBg;
    Colour SoldOutSlotBg;

    void SetShopItemInfo(const ShopInfo& newInfo);
    void Btn_OpenItemInfoPopup();

private:
    ShopInfo info;
};
