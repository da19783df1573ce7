/*
 * Works out one price in coins for each item and then values amounts and whole players by it. The
 * order in the constructor matters: diamonds need their price before offers in diamonds can be
 * converted, and the offers come before the derived prices, which fill in just what has none yet.
 */
#include "balance/Prices.h"

#include <algorithm>
#include <cmath>

#include "protocol/ItemNumbers.h"

namespace {

constexpr int kShardsForAMonster = 20;
constexpr int kFirstTreasure = 501, kLastTreasure = 532;

}  // namespace

Prices::Prices(const Server::GameData& data) {
    using Server::ItemAmount;
    const auto offer = [&](const Server::Offer& each, int item, float price) {
        const float one = price / static_cast<float>(each.quantity);
        const auto [place, isNew] = prices.emplace(item, one);
        // Ten for 500 coins make 50 each; a later offer of five for 200 brings that down to 40.
        if (!isNew) place->second = std::min(place->second, one);
    };
    prices[ItemNumbers::kCoins] = 1;
    for (const Server::Offer& each : data.offers)
        if (each.category == CategoryType::Coin && each.currency == CurrencyIDType::Diamond && each.item == 1)
            prices[ItemNumbers::kDiamonds] = static_cast<float>(each.quantity) / static_cast<float>(each.price);
    for (const Server::Offer& each : data.offers) {
        if (each.category == CategoryType::Coin || each.category == CategoryType::Enemy) continue;
        if (each.currency == CurrencyIDType::Coin) offer(each, each.item, static_cast<float>(each.price));
        if (each.currency == CurrencyIDType::Diamond)
            offer(each, each.item, static_cast<float>(each.price) * prices[ItemNumbers::kDiamonds]);
    }
    // What isn't sold by itself: every treasure's pieces cost the same, and a monster's shards twice as much for each
    // star.
    for (int treasure = kFirstTreasure; treasure <= kLastTreasure; ++treasure)
        prices.emplace(treasure, prices[kFirstTreasure]);
    constexpr int kTwoStars = 13;
    const float shard = prices[ItemNumbers::kShards + kTwoStars];
    // Two stars cost the shard's price, three twice and five eight times as much. A kind with an
    // offer of its own keeps that price.
    for (const auto& [number, kind] : data.monsters)
        prices.emplace(ItemNumbers::kShards + number, shard * std::exp2(static_cast<float>(kind.rarity - 2)));
}

float Prices::Of(const Server::ItemAmount& amount) const {
    const auto price = prices.find(amount.item);
    // What has no price counts as nothing, so a visit that brings it seems to pay less.
    if (price == prices.end()) return 0;
    // Such an amount stands for a monster, not for a number of shards, so its quantity is left out
    // of the sum.
    const bool isMonster = ItemNumbers::WholeMonster(amount.item, amount.quantity) > 0;
    return price->second * static_cast<float>(isMonster ? kShardsForAMonster : amount.quantity);
}

float Prices::Of(const Server::Player& player) const {
    float sum = Of({ItemNumbers::kCoins, player.account.coins}) + Of({ItemNumbers::kDiamonds, player.account.diamonds});
    for (const Server::ItemAmount& amount : player.Items()) sum += Of(amount);
    // Level and skills add nothing, so what is spent on training lowers the total.
    for (const Server::Monster& monster : player.Monsters())
        sum += Of({ItemNumbers::kShards + monster.kind, kShardsForAMonster});
    return sum;
}
