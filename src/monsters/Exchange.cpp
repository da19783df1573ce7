#include "monsters/Exchange.h"

#include "core/records/BaseData.h"
#include "core/records/HeroKinds.h"

namespace {

constexpr int kFirstShard = 5000;
constexpr int kNecromancer = 998, kSpiderLich = 999;
constexpr int kFiveStars = 5;

std::vector<int> Range(int first, int last) {
    std::vector<int> numbers;
    for (int number = first; number <= last; ++number) numbers.push_back(number);
    return numbers;
}

}  // namespace

Exchange Exchange::OfPieces(int rarity, const Kinds& monsters) {
    Exchange exchange{.kind = ExchangeKind::MonsterPiece, .rarity = rarity, .price = 30};
    for (const auto& monster : monsters) {
        if (monster->Rarity == rarity && monster->No != kNecromancer)
            exchange.targets.push_back(kFirstShard + monster->No);
        if (monster->Rarity == rarity - 1) exchange.payments.push_back(kFirstShard + monster->No);
    }
    return exchange;
}

Exchange Exchange::OfHammers(int rarity) {
    Exchange exchange{.kind = ExchangeKind::Hammer, .rarity = rarity, .price = 100};
    exchange.targets = rarity == 2 ? Range(305, 312) : Range(313, 314);
    exchange.payments = rarity == 2 ? Range(300, 304) : Range(305, 312);
    return exchange;
}

Exchange Exchange::OfFiveStarMonsters(const Kinds& monsters) {
    Exchange exchange{.kind = ExchangeKind::CallFiveStarMonster, .rarity = kFiveStars, .price = 200};
    for (const auto& monster : monsters)
        if (monster->Rarity == kFiveStars && monster->No != kNecromancer && monster->No != kSpiderLich)
            exchange.targets.push_back(kFirstShard + monster->No);
    return exchange;
}

Exchange Exchange::OfHeroes() {
    return {.kind = ExchangeKind::Enemy, .price = 10, .payments = HeroKinds::All()};
}
