#include "balance/Prices.h"

#include <algorithm>

#include "protocol/Growth.h"

namespace {

constexpr int kDraw = 27, kFirstTreasure = 501, kLastTreasure = 532;

}  // namespace

Prices::Prices(const Server::GameData& data) {
    using Server::ItemAmount;
    const auto offer = [&](const Server::Offer& each, int item, float price) {
        const float one = price / static_cast<float>(each.quantity);
        const auto [place, isNew] = prices.emplace(item, one);
        if (!isNew) place->second = std::min(place->second, one);
    };
    prices[ItemAmount::kCoins] = 1;
    for (const Server::Offer& each : data.offers)
        if (each.category == CategoryType::Coin && each.currency == CurrencyIDType::Diamond && each.item == 1)
            prices[ItemAmount::kDiamonds] = static_cast<float>(each.quantity) / static_cast<float>(each.price);
    for (const Server::Offer& each : data.offers) {
        if (each.category == CategoryType::Coin || each.category == CategoryType::Enemy) continue;
        if (each.currency == CurrencyIDType::Coin) offer(each, each.item, static_cast<float>(each.price));
        if (each.currency == CurrencyIDType::Diamond)
            offer(each, each.item, static_cast<float>(each.price) * prices[ItemAmount::kDiamonds]);
    }
    // Every treasure's pieces cost the same. Shards are worth a hundredth of the draws that bring their monster.
    for (int treasure = kFirstTreasure; treasure <= kLastTreasure; ++treasure)
        prices.emplace(treasure, prices[kFirstTreasure]);
    for (const auto& [number, kind] : data.monsters) {
        constexpr float kShards = 100;
        const double chance = data.drawLevels.back().rates[static_cast<std::size_t>(kind.rarity - 1)];
        prices[Protocol::kShards + number] = prices[kDraw] / static_cast<float>(chance) / kShards / 10;
    }
}

float Prices::Of(const Server::ItemAmount& amount) const {
    const auto price = prices.find(amount.item);
    return price == prices.end() ? 0 : price->second * static_cast<float>(amount.quantity);
}

float Prices::Of(const Server::Player& player) const {
    float sum = Of({Server::ItemAmount::kCoins, player.account.coins}) +
                Of({Server::ItemAmount::kDiamonds, player.account.diamonds});
    for (const Server::ItemAmount& amount : player.Items()) sum += Of(amount);
    return sum;
}
