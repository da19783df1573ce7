/*
 * Boils down what a player owns to quantities by name, sums up the gains between two such
 * snapshots, and sets them against the shop's diamond offers. Name decides what counts as one
 * thing, and earnings and offers both go through it, so that they meet under the same key.
 */
#include "balance/Earnings.h"

#include <fmt/format.h>

#include <algorithm>

#include "protocol/Growth.h"
#include "protocol/ItemNumbers.h"

using namespace ItemNumbers;

std::string Earnings::Name(int item) const {
    if (const int kind = MonsterOfShard(item)) return fmt::format("shards of {} stars", data.Monster(kind)->rarity);
    if (item > kTreasures && item <= kTreasures + kTreasureKinds) return "treasure pieces";
    return data.FindItem(item)->name.english;
}

Earnings::Holdings Earnings::Of(const Server::Player& player) const {
    Holdings holdings{{Name(kCoins), player.account.coins}, {Name(kDiamonds), player.account.diamonds}};
    for (const Server::ItemAmount& amount : player.Items())
        if (!IsMarker(amount.item)) holdings[Name(amount.item)] += amount.quantity;
    // A whole monster counts as the shards it would bring when let go.
    for (const Server::Monster& monster : player.Monsters())
        holdings[Name(kShards + monster.kind)] += Protocol::kShardsForLettingGo;
    return holdings;
}

void Earnings::Add(const Holdings& before, const Holdings& now) {
    for (const auto& [name, quantity] : now) {
        const auto was = before.find(name);
        // From 500 coins to 300 adds 0, from 300 to 450 adds 150. A gain spent between the same
        // two snapshots is lost, so they must lie close around it.
        earned[name] += std::max(quantity - (was == before.end() ? 0 : was->second), 0);
    }
}

std::map<std::string, float> Earnings::MinutesFor100Diamonds(float minutesPlayed) const {
    std::map<std::string, float> minutes;
    for (const Server::Offer& offer : data.offers) {
        if (offer.currency != CurrencyIDType::Diamond) continue;
        const std::string name = Name(offer.category == CategoryType::Coin ? kCoins : offer.item);
        const auto own = earned.find(name);
        if (own == earned.end() || own->second == 0) continue;
        const float bought = 100 * static_cast<float>(offer.quantity) / static_cast<float>(offer.price);
        // If 20 diamonds buy 50 pieces, 100 buy 250; with 500 earned in 60 minutes that is 30
        // minutes. Of several offers the one that saves most stays.
        minutes[name] = std::max(minutes[name], bought * minutesPlayed / static_cast<float>(own->second));
    }
    return minutes;
}
