#pragma once

#include "protocol/Reply.h"

// The fields of the replies about what is bought, drawn and given for videos.

/// get_shop_info
namespace ShopLists {
enum : std::size_t { Normal = Protocol::kFirstPayloadField, Daily, Packs };
}

/// buy_item
namespace BoughtItem {
enum : std::size_t { CurrencyTotals = Protocol::kFirstPayloadField, Price, Items, ItemTotals, Normal, Daily };
}

/// buy_hero
namespace BoughtHeroes {
enum : std::size_t { Price = Protocol::kFirstPayloadField, CurrencyTotals, Heroes, Normal = 7, HeroTotals };
}

/// exchange_coin
namespace BoughtCoins {
enum : std::size_t { Currencies = Protocol::kFirstPayloadField, CurrencyTotals, Normal };
}

/// set_purchase_info
namespace Purchase {
enum : std::size_t { Currencies = Protocol::kFirstPayloadField, CurrencyTotals, Items, ItemTotals, PremiumPass, Packs };
}

/// set_reward_video_info; the shop's list is that of the offer.
namespace VideoReward {
enum : std::size_t {
    Left = Protocol::kFirstPayloadField,
    Life,
    Currencies,
    CurrencyTotals,
    Monsters,
    ShopList,
    DrawCounters
};
}

/// get_gacha_list
namespace GachaDraw {
enum : std::size_t { CurrencyTotals = Protocol::kFirstPayloadField, Monsters, Counters, ItemTotals, Price, Items };
}

/// get_gachamission_info_2
namespace DrawBonuses {
enum : std::size_t { Bonuses = Protocol::kFirstPayloadField, Counters };
}

/// set_gachamission_info_2
namespace DrawBonus {
enum : std::size_t { Rewards = Protocol::kFirstPayloadField, RewardTotals, Bonuses, Level };
}
