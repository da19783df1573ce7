/*
 * Keeps the shop's three lists of offers in step with the server and carries out purchases. Buy
 * picks the way by currency and category. Each direct purchase stores its new totals in Keep, and
 * then, on success, replaces the lists, raises Changed, calls `done` and shows what was bought.
 * Videos and store purchases end elsewhere and come back through the Granted events subscribed to
 * in OnCreate. Lists are replaced before an event is raised, so that listeners read the new
 * offers.
 */
#include "shop/ShopHandler.h"

#include "core/SoundBase.h"
#include "core/popups/Message.h"
#include "core/state/Reconciliation.h"
#include "core/state/Values.h"
#include "net/ServerRequest.h"
#include "net/URLCommon.h"
#include "platform/object/ClassInfo.h"
#include "platform/text/Split.h"
#include "platform/text/Terms.h"
#include "protocol/MonsterPens.h"
#include "protocol/replies/Shop.h"
#include "rewards/GetItemPopup.h"
#include "rewards/TakeRewards.h"
#include "shop/ads/AdManager.h"
#include "shop/ads/RewardVideoHandler.h"
#include "shop/services/InAppPurchaseController.h"

using namespace DataStorageHandler;

SCENE_COMPONENT(ShopHandler)

template <class Offer>
void ShopRules::SetNewShopList(std::string_view shop_infos, std::vector<Offer>& list) {
    // An empty field means no news, so the old offers stay. Otherwise the whole list is replaced,
    // not merged.
    if (shop_infos.empty()) return;
    list.clear();
    for (const auto text : Split(shop_infos, ";")) list.emplace_back(text);
}
// The template's body is in this source file, so each offer type that other files use has to be
// instantiated here or linking fails.
template void ShopRules::SetNewShopList(std::string_view, std::vector<ShopInfo>&);
template void ShopRules::SetNewShopList(std::string_view, std::vector<ShopLimitInfo>&);

void ShopHandler::OnCreate() {
    SingletonTool::OnCreate();
    // A duplicate must not subscribe, or one reward would be handled twice.
    if (!IsInstance()) return;
    RewardVideoHandler::Granted().Subscribe(
        *this, [this](RewardVideoType type, const ServerReply& reply) { TakeVideoReward(type, reply); });
    // A store purchase only renews the packs; the other two lists stay as they are.
    InAppPurchaseController::Granted().Subscribe(*this, [this](int, const ServerReply& reply) {
        SoundBase::PlaySound(SoundBase::BuyItem);
        ShopRules::SetNewShopList(reply[Purchase::Packs], shop_limit_purchase_info_list);
        Changed.Raise();
    });
}

void ShopHandler::OnStart() {
    HTTP_GetShopInfoCor(Opened);
}

// The reply comes later and raises `loaded` through a reference, so the event must outlive the
// request. OnStart passes Opened, a reload after a refusal passes Changed.
void ShopHandler::HTTP_GetShopInfoCor(Event<>& loaded) {
    ServerRequest(URLCommon::URL_GetShopInfo)
        .Success([this, &loaded](const ServerReply& reply) {
            ShopRules::SetNewShopList(reply[ShopLists::Normal], shop_info_list);
            ShopRules::SetNewShopList(reply[ShopLists::Daily], shop_limit_info_list);
            ShopRules::SetNewShopList(reply[ShopLists::Packs], shop_limit_purchase_info_list);
            loaded.Raise();
        })
        .Send(*this);
}

void ShopHandler::Buy(const ShopInfo& offer, Ended done, Ended refused) {
    // What the server doesn't sell shouldn't stand there any longer.
    Ended failed = [this, refused = std::move(refused)] {
        // The caller hears of the refusal first; the reloaded offers follow when the server has
        // answered.
        refused();
        HTTP_GetShopInfoCor(Changed);
    };
    // Checked before the category, because offers paid with a video also carry a category such as
    // Coin, which would otherwise lead to a normal exchange.
    if (offer.CurrencyID == CurrencyIDType::Ads) return WatchVideo(offer, std::move(done));
    switch (offer.CategoryID) {
        case CategoryType::Trap:
        case CategoryType::Item:
        case CategoryType::BagSpace:
        case CategoryType::DailyItem:
            return PHP_BuyItem(offer, std::move(done), std::move(failed));
        case CategoryType::Enemy:
            return PHP_BuyHero(offer, std::move(done), std::move(failed));
        case CategoryType::Coin:
            return PHP_ExchangeCoin(offer, std::move(done), std::move(failed));
        case CategoryType::Diamond:
            if (auto* store = InAppPurchaseController::Instance()) store->PurchaseStart(offer.ItemID);
            // `done` only means that the purchase was handed to the store. What it brings arrives
            // through InAppPurchaseController::Granted.
            return done();
        default:
            // An unknown category counts as refused and reloads the lists.
            return failed();
    }
}

void ShopHandler::PHP_BuyItem(const ShopInfo& offer, Ended done, Ended failed) {
    // Above 0 for an offer that enlarges the bag. Worked out before sending, because both
    // callbacks below need it.
    const int places = MonsterPens::RoomOf(offer.ItemID, offer.ItemQuantity);
    ServerRequest(URLCommon::URL_BuyItem,
                  {{"item_id", std::to_string(offer.ItemID)}, {"changed_quantity", std::to_string(offer.ItemQuantity)}})
        .Keep([places](const ServerReply& reply) {
            ServerDataCheck_SetItemQuantity(reply[BoughtItem::Items], reply[BoughtItem::ItemTotals], true);
            TakeRewards::Treasures(reply[BoughtItem::ItemTotals]);
            ServerDataCheck_SetCurrency(reply[BoughtItem::Price], reply[BoughtItem::CurrencyTotals], true);
            // Added to the stored limit, unlike the items and currencies above, which come with
            // totals from the reply.
            SetMaxBagNumCount(GetMaxBagNumCount() + places);
        })
        .Success([this, places, done = std::move(done)](const ServerReply& reply) {
            ShopRules::SetNewShopList(reply[BoughtItem::Normal], shop_info_list);
            ShopRules::SetNewShopList(reply[BoughtItem::Daily], shop_limit_info_list);
            SoundBase::PlaySound(SoundBase::BuyItem);
            Changed.Raise();
            done();
            // Bag space is confirmed with a message, since there is no item to present.
            if (places > 0) return Message::Show(Terms::Find("Popup/Popup_BuyBagSpaceComplete"));
            Grant grant;
            grant.AddItems(reply[BoughtItem::Items]);
            GetItemPopup::Show(std::move(grant));
        })
        .Failure(std::move(failed))
        .Send(*this);
}

void ShopHandler::PHP_BuyHero(const ShopInfo& offer, Ended done, Ended failed) {
    // The server counts from 0 and the offers from 1, so ItemID 1 is sent as 0.
    ServerRequest(URLCommon::URL_BuyHero, {{"hero_type", std::to_string(offer.ItemID - 1)}})
        .Keep([](const ServerReply& reply) {
            // The totals are stored here, while the popup below lists only the heroes that this
            // purchase brought.
            TakeRewards::Heroes(reply[BoughtHeroes::HeroTotals]);
            ServerDataCheck_SetCurrency(reply[BoughtHeroes::Price], reply[BoughtHeroes::CurrencyTotals], true);
        })
        .Success([this, done = std::move(done)](const ServerReply& reply) {
            ShopRules::SetNewShopList(reply[BoughtHeroes::Normal], shop_info_list);
            SoundBase::PlaySound(SoundBase::BuyItem);
            Changed.Raise();
            done();
            Grant grant;
            grant.AddHeroes(reply[BoughtHeroes::Heroes]);
            GetItemPopup::Show(std::move(grant));
        })
        .Failure(std::move(failed))
        .Send(*this);
}

namespace {

// Shows only gains: a change of 5000 coins and -100 diamonds appears as 5000 coins, because the
// price is cut to 0.
void ShowCurrencies(const std::string& changes) {
    Grant grant;
    grant.AddCurrencies(changes);
    grant.coins = std::max(0, grant.coins);
    grant.diamonds = std::max(0, grant.diamonds);
    SoundBase::PlaySound(SoundBase::BuyItem);
    GetItemPopup::Show(std::move(grant));
}

}  // namespace

void ShopHandler::PHP_ExchangeCoin(const ShopInfo& offer, Ended done, Ended failed) {
    // As with heroes, the id is sent one lower than the offer's.
    ServerRequest(URLCommon::URL_ExchangeCoin, {{"change_id", std::to_string(offer.ItemID - 1)}})
        .Keep([](const ServerReply& reply) {
            ServerDataCheck_SetCurrency_Treasure(reply[BoughtCoins::Currencies], reply[BoughtCoins::CurrencyTotals]);
        })
        .Success([this, done = std::move(done)](const ServerReply& reply) {
            ShopRules::SetNewShopList(reply[BoughtCoins::Normal], shop_info_list);
            Changed.Raise();
            done();
            ShowCurrencies(reply[BoughtCoins::Currencies]);
        })
        .Failure(std::move(failed))
        .Send(*this);
}

void ShopHandler::WatchVideo(const ShopInfo& offer, Ended done) {
    // Everything but Coin is treated as diamonds.
    const auto type = offer.CategoryID == CategoryType::Coin ? RewardVideoType::BuyCoin : RewardVideoType::BuyDiamond;
    // Only asks for the reward, and `done` doesn't wait for it. The reply comes back through
    // Granted to TakeVideoReward.
    const auto take = [type, done = std::move(done)] {
        if (auto* videos = RewardVideoHandler::Instance()) videos->PHP_SetRewardVideoInfoCor(type, 0);
        done();
    };
    // A free offer gives the same reward without a video.
    if (offer.IsFreeNow())
        take();
    else
        AdManager::WatchFor(*this, take);
}

void ShopHandler::TakeVideoReward(RewardVideoType type, const ServerReply& reply) {
    // The event also reports videos of other kinds, which must not touch the shop's lists.
    if (type != RewardVideoType::BuyCoin && type != RewardVideoType::BuyDiamond) return;
    // Coin videos stand among the normal offers and diamond videos among the daily ones, so the
    // reply renews just that list.
    ShopRules::SetNewShopList(reply[VideoReward::ShopList],
                              type == RewardVideoType::BuyCoin ? shop_info_list : shop_limit_info_list);
    Changed.Raise();
    ShowCurrencies(reply[VideoReward::Currencies]);
}
