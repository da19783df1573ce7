#pragma once

#include <cstdint>

// What the shop and the server agree on.

/// The kind of an offer; it decides where the shop shows it.
enum class CategoryType : std::int32_t {
    Gacha,
    Trap,
    Item,
    Enemy,
    BagSpace,
    Coin,
    Diamond,
    LimitGacha,
    LimitPurchaseItem,
    AdsItem,
    DailyItem,
    TimeLimitItem,
};

/// The product's number in the store.
inline constexpr int kPremiumPassProduct = 13;

/// How an offer is paid. Charge is real money; Ads is a watched video, and nothing at all for the first one of a day.
enum class CurrencyIDType : std::int32_t { None, Coin, Diamond, Charge, Ads };
