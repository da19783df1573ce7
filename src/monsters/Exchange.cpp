/*
 * Builds the offers of the exchange: which numbers can be had, which ones pay and at what price.
 * Each function returns a complete offer and keeps nothing.
 */
#include "monsters/Exchange.h"

#include "core/records/BaseData.h"
#include "core/records/HeroKinds.h"
#include "protocol/Exchanges.h"
#include "protocol/ItemNumbers.h"

namespace {

constexpr int kFiveStars = 5;

// Both ends are included; a first above the last gives an empty list.
std::vector<int> Range(int first, int last) {
    std::vector<int> numbers;
    for (int number = first; number <= last; ++number) numbers.push_back(number);
    return numbers;
}

}  // namespace

Exchange Exchange::OfPieces(int rarity, const Kinds& monsters) {
    Exchange exchange{.kind = ExchangeKind::MonsterPiece, .rarity = rarity, .price = Exchanges::kShardPrice};
    for (const auto& monster : monsters) {
        // For rarity 3 the targets are the shards of rarity 3 and the payments those of rarity 2.
        // The necromancer is left out as a target only.
        if (monster->Rarity == rarity && monster->No != Exchanges::kNecromancer)
            exchange.targets.push_back(ItemNumbers::kShards + monster->No);
        if (monster->Rarity == rarity - 1) exchange.payments.push_back(ItemNumbers::kShards + monster->No);
    }
    return exchange;
}

Exchange Exchange::OfHammers(int rarity) {
    using namespace Exchanges;
    // Each group ends one below the start of the next, so no hammer belongs to two.
    const auto plain = Range(ItemNumbers::kFirstHammer, kFirstGoodHammer - 1),
               good = Range(kFirstGoodHammer, kFirstBestHammer - 1),
               best = Range(kFirstBestHammer, ItemNumbers::kLastHammer);
    Exchange exchange{.kind = ExchangeKind::Hammer, .rarity = rarity, .price = Exchanges::kHammerPrice};
    // Anything but 2 is treated as 3.
    exchange.targets = rarity == 2 ? good : best;
    exchange.payments = rarity == 2 ? plain : good;
    return exchange;
}

Exchange Exchange::OfFiveStarMonsters(const Kinds& monsters) {
    Exchange exchange{
        .kind = ExchangeKind::CallFiveStarMonster, .rarity = kFiveStars, .price = Exchanges::kMonsterPrice};
    for (const auto& monster : monsters)
        if (monster->Rarity == kFiveStars && monster->No != Exchanges::kNecromancer &&
            monster->No != Exchanges::kSpiderLich)
            exchange.targets.push_back(ItemNumbers::kShards + monster->No);
    // Payments stay empty, because each monster is bought with its own shards, the same number as
    // the target.
    return exchange;
}

Exchange Exchange::OfHeroes() {
    // Targets stay empty and the rarity 0, since the hero is left to chance.
    return {.kind = ExchangeKind::Enemy, .price = Exchanges::kHeroPrice, .payments = HeroKinds::All()};
}
