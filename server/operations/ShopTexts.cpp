#include "server/operations/ShopTexts.h"

#include <fmt/format.h>

#include <algorithm>

#include "protocol/ItemNumbers.h"
#include "protocol/MonsterPens.h"
#include "server/World.h"
#include "server/operations/RewardVideos.h"
#include "server/requests/Operation.h"
#include "server/state/Player.h"

namespace Server {

namespace {

constexpr int kDaysOfWeek = 7;

RewardVideoType VideoOf(const Offer& offer) {
    if (offer.category == CategoryType::Gacha) return RewardVideoType::Gacha;
    return offer.category == CategoryType::Coin ? RewardVideoType::BuyCoin : RewardVideoType::BuyDiamond;
}

int Weekday(const Player& player) {
    return player.GameDay() % kDaysOfWeek;
}

std::string OfferText(const Call& call, const Offer& offer) {
    const bool isVideo = offer.currency == CurrencyIDType::Ads;
    const int quantity = isVideo ? std::max(1, WorthOf(call.player, VideoOf(offer))) : offer.quantity;
    return fmt::format("{},{},{},{},{},{},{},{}", static_cast<int>(offer.category), offer.item,
                       offer.name.In(call.language), quantity, static_cast<int>(offer.currency), offer.price,
                       StockOf(call.player, offer), offer.discount);
}

/// Diamonds for money stand among the normal offers.
std::string DiamondText(const Call& call, const Product& product) {
    constexpr int kAlwaysThere = 99;
    return fmt::format("{},{},{},{},{},{},{},{}", static_cast<int>(product.category), product.number,
                       product.name.In(call.language), product.contents.front().quantity,
                       static_cast<int>(CurrencyIDType::Charge), product.price, kAlwaysThere, product.discount);
}

bool IsPack(const Product& product) {
    return product.category == CategoryType::LimitPurchaseItem || product.category == CategoryType::TimeLimitItem;
}

int PacksLeft(const Player& player, const Product& product) {
    const bool isWeekly = product.category == CategoryType::TimeLimitItem;
    const int bought = player.OrdersSince(product.number, isWeekly ? player.GameDay() - Weekday(player) : 0);
    return std::max(0, product.limit - bought);
}

/// The end of the week, when time-limited packs come anew.
std::string EndOfSale(const Player& player) {
    const int days = kDaysOfWeek - Weekday(player);
    return Dates::Text(Dates::GameDay(player.now) + std::chrono::days(days) - std::chrono::hours(8));
}

std::string PackText(const Call& call, const Product& product) {
    std::string contents;
    for (std::size_t i = 0; i < 5; ++i) {
        const ItemAmount amount = i < product.contents.size() ? product.contents[i] : ItemAmount{};
        contents += fmt::format("{},{},", amount.item, amount.quantity);
    }
    return fmt::format("{},{},{},{}{},{},{},{},{},{},{}", static_cast<int>(product.category), product.number,
                       product.name.In(call.language), contents, static_cast<int>(CurrencyIDType::Charge),
                       product.price, PacksLeft(call.player, product), product.discount, EndOfSale(call.player),
                       product.banner, product.number);
}

}  // namespace

std::string CounterOf(const Offer& offer) {
    return fmt::format("bought {},{},{}", static_cast<int>(offer.category), offer.item, offer.quantity);
}

bool IsOnSale(const Player& player, const Offer& offer) {
    return offer.weekday == Offer::kEveryDay || offer.weekday == Weekday(player);
}

int StockOf(const Player& player, const Offer& offer) {
    if (offer.currency == CurrencyIDType::Ads) return VideosLeft(player, VideoOf(offer));
    const int taken = offer.isRenewed ? player.CountToday(CounterOf(offer)) : player.Quantity(offer.item);
    const int useful =
        offer.item == ItemNumbers::kExtraPen ? MonsterPens::kMostPens - player.Quantity(offer.item) : offer.limit;
    return std::max(0, std::min(offer.limit - taken, useful));
}

std::string ShopTexts::Normal(const Call& call) {
    std::vector<std::string> texts;
    for (const Offer& offer : call.world.data.offers)
        if (offer.category != CategoryType::DailyItem && IsOnSale(call.player, offer))
            texts.push_back(OfferText(call, offer));
    for (const auto& [number, product] : call.world.data.products)
        if (product.category == CategoryType::Diamond) texts.push_back(DiamondText(call, product));
    return fmt::format("{}", fmt::join(texts, ";"));
}

std::string ShopTexts::Daily(const Call& call) {
    std::vector<std::string> texts;
    for (const Offer& offer : call.world.data.offers)
        if (offer.category == CategoryType::DailyItem && IsOnSale(call.player, offer))
            texts.push_back(OfferText(call, offer));
    return fmt::format("{}", fmt::join(texts, ";"));
}

std::string ShopTexts::Packs(const Call& call) {
    std::vector<std::string> texts;
    for (const auto& [number, product] : call.world.data.products)
        if (IsPack(product)) texts.push_back(PackText(call, product));
    return fmt::format("{}", fmt::join(texts, ";"));
}

}  // namespace Server
