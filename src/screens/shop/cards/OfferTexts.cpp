/*
 * Turns an offer into the title, price, description and picture that cards and windows show. Each
 * function decides from the offer alone and keeps no state; category and currency choose the
 * wording. Show picks between the two ways of drawing and calls Icon only when the offer is no
 * shard.
 */
#include "screens/shop/cards/OfferTexts.h"

#include <fmt/format.h>

#include "core/InventoryManager.h"
#include "core/state/Items.h"
#include "platform/draw/Pictures.h"
#include "platform/object/EnumNames.h"
#include "platform/text/Terms.h"
#include "protocol/CharacterType.h"
#include "protocol/ItemNumbers.h"
#include "rewards/GetItem.h"
#include "shop/catalogue/ShopInfo.h"

namespace {

std::string Received(int quantity, std::string_view currency) {
    return Terms::Fill("ShopScene/ShopScene_UseCurrencyCanBuy_Info", "xx",
                       fmt::format("{} {}", quantity, Terms::Find(currency)));
}

/// Heroes are sold by their fighting style, counted from 1.
CharacterType HeroType(int item) {
    return static_cast<CharacterType>(item - 1);
}

// The name of the enum value is also the key of the term, so a renamed CharacterType needs its
// term renamed too. Icon builds its picture path from the same name.
std::string HeroDescription(CharacterType type) {
    const std::string term = fmt::format("ShopScene/{}", EnumNames<CharacterType>::Of(type));
    return Terms::Fill("ShopScene/ShopScene_EnemyInfo", "xx", Terms::Find(term));
}

/// Ten look like more than one, and a hundred like a heap.
Picture PackOf(const Picture& one, int quantity) {
    // Quantities of 1 to 9 keep the single picture, 10 to 99 ask for the handful and 100 or more
    // for the heap. Where no such picture exists, the single one is used.
    constexpr int handful = 10, heap = 100;
    const std::string pack = fmt::format("{}/{}", quantity < heap ? "handful" : "heap", one.Address());
    return quantity >= handful && Pictures::Exists(pack) ? Picture(pack) : one;
}

}  // namespace

std::string OfferTexts::Title(const ShopInfo& offer) {
    // A single piece goes without a number; five read as "Name x5".
    return offer.ItemQuantity == 1 ? offer.ItemName : fmt::format("{} x{}", offer.ItemName, offer.ItemQuantity);
}

std::string OfferTexts::Price(const ShopInfo& offer) {
    switch (offer.CurrencyID) {
        case CurrencyIDType::Coin:
            return fmt::format("{}<sprite=2>", offer.Price);
        case CurrencyIDType::Diamond:
            return fmt::format("{}<sprite=3>", offer.Price);
        case CurrencyIDType::Charge:
            return Terms::Fill("ShopScene/ShopScene_PriceText", "xx", std::to_string(offer.Price));
        case CurrencyIDType::Ads:
            // The video sign is left out while the offer is free now, as no video is needed then.
            return (offer.IsFreeNow() ? "" : "<sprite=0>") + Terms::Find("Free");
        default:
            return {};
    }
}

std::string OfferTexts::Description(const ShopInfo& offer) {
    if (offer.CategoryID == CategoryType::Enemy) return HeroDescription(HeroType(offer.ItemID));
    if (offer.CategoryID == CategoryType::Coin) return Received(offer.ItemQuantity, "ShopScene/ShopScene_Coin");
    // Diamonds can also turn up among the daily items, where only the ItemID tells them apart.
    // Without this case they would get the general item description.
    const bool isDiamonds = offer.CategoryID == CategoryType::DailyItem && offer.ItemID == ItemNumbers::kDiamonds;
    if (isDiamonds || offer.CategoryID == CategoryType::Diamond)
        return Received(offer.ItemQuantity, "ShopScene/ShopScene_Diamond");
    return DataStorageHandler::GetItemInfo(offer.ItemID).ItemDescript;
}

// For coins and diamonds the ItemID is the number of the picture, so 3 leads to "ui/coins-3"; for
// Enemy it stands for the fighting style. Only the default case takes it for an item number.
Picture OfferTexts::Icon(const ShopInfo& offer) {
    switch (offer.CategoryID) {
        case CategoryType::Enemy:
            return fmt::format("type/{}", EnumNames<CharacterType>::Of(HeroType(offer.ItemID)));
        case CategoryType::Coin:
            return fmt::format("ui/coins-{}", offer.ItemID);
        case CategoryType::Diamond:
            return fmt::format("ui/diamonds-{}", offer.ItemID);
        default:
            if (offer.ItemID == ItemNumbers::kDiamonds) return "ui/diamonds-1";
            return PackOf(InventoryManager::GetIcon(offer.ItemID), offer.ItemQuantity);
    }
}

void OfferTexts::Show(const ShopInfo& offer, Image& icon, GetItem& shard) {
    const bool isShard = offer.CategoryID == CategoryType::DailyItem && ItemNumbers::MonsterOfShard(offer.ItemID) != 0;
    // Both objects are switched on every call, so exactly one of them shows, whatever was shown
    // before.
    shard.Object().SetShown(isShard);
    icon.Object().SetShown(!isShard);
    if (isShard)
        shard.SetItem(offer.ItemID, offer.ItemQuantity);
    else
        icon.picture = Icon(offer);
}
