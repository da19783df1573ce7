/*
 * Opens a window at the scene's root and fills it with the diamond offers from ShopHandler's list.
 * The cards are drawn when the shop raises Opened and again at each Changed, so the list is read
 * only after one of these events.
 */
#include "screens/shop/DiamondOffers.h"

#include "core/popups/PopupMotion.h"
#include "platform/object/Scenes.h"
#include "screens/shop/cards/ShopItemSlot.h"
#include "shop/ShopHandler.h"

SCENE_COMPONENT(DiamondOffers, Window, Cards, Card, Btn_Close)

void DiamondOffers::Open() {
    Templates::Create("diamond-offers", Scenes::Root());
}

void DiamondOffers::OnCreate() {
    ShopHandler& shop = *ShopHandler::Instance();
    shop.Opened.Subscribe(*this, [this] { ShowCards(); });
    shop.Changed.Subscribe(*this, [this] { ShowCards(); });
    PopupMotion::Open(*Window);
}

void DiamondOffers::ShowCards() {
    // Both events lead here, so the old cards must go first or each offer would appear twice.
    Cards->DestroyChildren();
    for (const ShopInfo& offer : ShopHandler::Instance()->shop_info_list)
        if (offer.CategoryID == CategoryType::Diamond) Card.Create(*Cards).Get<ShopItemSlot>()->SetShopItemInfo(offer);
}

void DiamondOffers::Btn_Close() {
    PopupMotion::Close(*Window, [this] { Object().Destroy(); });
}
