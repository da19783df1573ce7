#pragma once

#include "platform/draw/Image.h"
#include "platform/draw/Text.h"
#include "shop/catalogue/ShopInfo.h"

class Button;
class GetItem;

/// Tells what an offer is, and buys it.
class ShopItemPopup : public Component {
public:
    Ref<SceneObject> Popup;
    Ref<Image> ItemImage;
    Ref<GetItem> GetItemImage;
    Ref<Text> ItemName;
    Ref<Text> ItemDescript;
    Ref<Text> ItemPrice;
    /// How many are left.
    Ref<Text> Stock;
    Ref<Button> BuyBtn;

    static void Open(const ShopInfo& offer);

    void Btn_Buy();
    void Btn_ClosePopup();

private:
    void SetShopItemPopupInfo(const ShopInfo& offer);

    ShopInfo info;
};
