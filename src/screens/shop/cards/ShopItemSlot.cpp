/*
 * Fills the card of an offer and opens its window when pressed. SetShopItemInfo keeps a copy, sets
 * texts and marks, lets OfferTexts choose between icon and shard, and colours the card last. A
 * sold-out offer is greyed and no longer opens the window.
 */
#include "screens/shop/cards/ShopItemSlot.h"

#include "platform/text/Numbers.h"
#include "rewards/GetItem.h"
#include "screens/shop/cards/OfferTexts.h"
#include "screens/shop/cards/ShopItemPopup.h"

SCENE_COMPONENT(ShopItemSlot, SlotBG, IconImage, Shard, Title, Price_BuyButton, DescountImage, DescountText, RedPoint,
                AdsSlotBg, SoldOutSlotBg, Btn_OpenItemInfoPopup)

namespace {

constexpr Colour kSoldOutGrey{203 / 255.0f, 203 / 255.0f, 203 / 255.0f, 1};
constexpr Vec2 kBesideDiscount{-22, -18};
constexpr float kSizeBesideDiscount = 1.1f;

}  // namespace

void ShopItemSlot::SetShopItemInfo(const ShopInfo& newInfo) {
    info = newInfo;
    Title->text = OfferTexts::Title(info);
    Price_BuyButton->text = info.IsSoldOut() ? Terms::Find("ShopScene/ShopScene_ItemSoldOut") : OfferTexts::Price(info);
    RedPoint->SetShown(info.IsFreeNow());
    DescountImage->SetShown(info.Offrate != 0 && !info.IsSoldOut());
    DescountText->text = Numbers::Text(info.Offrate) + "%\nOFF";

    OfferTexts::Show(info, *IconImage, *Shard);
    if (DescountImage->IsShown()) {
        // Icon and shard both move, as either may be the one on show; only the icon is also
        // resized.
        for (SceneObject* goods : {&IconImage->Object(), &Shard->Object()}) goods->SetAnchoredPosition(kBesideDiscount);
        IconImage->Object().SetScale(kSizeBesideDiscount);
    }

    if (info.CurrencyID == CurrencyIDType::Ads) SlotBG->colour = AdsSlotBg;
    if (!info.IsSoldOut()) return;
    // Comes after the colour for videos, so a sold-out video offer ends with the sold-out
    // background.
    SlotBG->colour = SoldOutSlotBg;
    Title->colour = IconImage->colour = kSoldOutGrey;
    for (Image* part : Shard->Object().GetAllBelow<Image>()) part->colour = kSoldOutGrey;
}

void ShopItemSlot::Btn_OpenItemInfoPopup() {
    if (!info.IsSoldOut()) ShopItemPopup::Open(info);
}
