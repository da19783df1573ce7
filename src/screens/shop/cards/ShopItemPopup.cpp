/*
 * Shows one offer in a window and sends its purchase to ShopHandler. Open creates the window,
 * fills it and only then starts the opening motion. Btn_Buy first compares the price with the
 * player's coins or diamonds, then locks the button until the purchase succeeds or fails. The
 * state of that button also decides whether the window may be closed.
 */
#include "screens/shop/cards/ShopItemPopup.h"

#include "core/popups/Message.h"
#include "core/popups/PopUpManager.h"
#include "core/popups/PopupMotion.h"
#include "core/state/Values.h"
#include "platform/ui/Button.h"
#include "rewards/GetItem.h"
#include "screens/shop/cards/OfferTexts.h"
#include "shop/ShopHandler.h"

SCENE_COMPONENT(ShopItemPopup, Popup, ItemImage, GetItemImage, ItemName, ItemDescript, ItemPrice, Stock, BuyBtn,
                Btn_Buy, Btn_ClosePopup)

namespace {

/// What the player is short of, or nothing.
std::string_view Missing(const ShopInfo& offer) {
    // A balance equal to the price is enough: 100 coins buy an offer for 100. Charge and Ads have
    // no balance to compare, so they end with the empty result.
    if (offer.CurrencyID == CurrencyIDType::Coin && DataStorageHandler::GetCurrencyCoin() < offer.Price)
        return "ShopScene/ShopScene_Coin";
    if (offer.CurrencyID == CurrencyIDType::Diamond && DataStorageHandler::GetCurrencyDiamond() < offer.Price)
        return "ShopScene/ShopScene_Diamond";
    return {};
}

void CannotBuy(std::string_view missing) {
    Message::Show(Terms::Fill("Popup/Popup_Shop_NoItemCannotBuy", "xx", Terms::Find(missing)) + "\n" +
                  Terms::Find("Popup/Popup_Shop_CannotBay"));
}

}  // namespace

void ShopItemPopup::Open(const ShopInfo& offer) {
    auto* popup = Templates::Create("shop-item-info", *PopUpManager::Instance()->TargetCanvas).Get<ShopItemPopup>();
    popup->SetShopItemPopupInfo(offer);
    PopupMotion::Open(*popup->Popup);
}

void ShopItemPopup::SetShopItemPopupInfo(const ShopInfo& offer) {
    info = offer;
    ItemName->text = OfferTexts::Title(info);
    ItemDescript->text = OfferTexts::Description(info);
    ItemPrice->text = OfferTexts::Price(info);
    Stock->text = Terms::Fill("ShopScene/Stock", "xx", std::to_string(info.BuyLimit));
    OfferTexts::Show(info, *ItemImage, *GetItemImage);
}

void ShopItemPopup::Btn_Buy() {
    // Returns before the button is locked, so the window can still be closed after the message.
    if (const auto missing = Missing(info); !missing.empty()) return CannotBuy(missing);
    // Who closes a video early may still choose.
    BuyBtn->interactable = info.CurrencyID == CurrencyIDType::Ads;
    // The answer may come after the window is gone. Both callbacks therefore hold a Ref and test
    // it before touching the window or its button.
    ShopHandler::Instance()->Buy(
        info,
        [popup = Ref<ShopItemPopup>(this)] {
            if (popup) popup->Object().Destroy();
        },
        [button = BuyBtn] {
            if (!button) return;
            button->interactable = true;
            Message::Show(Terms::Find("Popup/Popup_Shop_CannotBay"));
        });
}

void ShopItemPopup::Btn_ClosePopup() {
    // Whoever left the shop now wouldn't see what he has paid for.
    if (!BuyBtn->interactable) return;
    // The object is destroyed in the callback of the motion, not before it, since the motion still
    // needs the Popup.
    PopupMotion::Close(*Popup, [this] { Object().Destroy(); });
}
