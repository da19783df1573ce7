#pragma once

#include <array>
#include <string>
#include <string_view>

#include "protocol/ShopTypes.h"

/// One offer of the shop, as the server describes it.
struct ShopInfo {
    CategoryType CategoryID{};
    /// An item's number. For heroes their type, for coins and diamonds the package, each from 1.
    int ItemID = 0;
    std::string ItemName;
    int ItemQuantity = 0;
    CurrencyIDType CurrencyID{};
    int Price = 0;
    /// How often it can still be bought.
    int BuyLimit = 0;
    float Offrate = 0;

    ShopInfo() = default;
    /// From eight fields with "," between them; a shorter text gives an empty record.
    explicit ShopInfo(std::string_view text);

    bool IsSoldOut() const { return BuyLimit <= 0; }
    /// The first video of a day is not even shown.
    bool IsFreeNow() const { return CurrencyID == CurrencyIDType::Ads && BuyLimit >= 3; }
};

/// A pack for real money.
struct ShopLimitInfo {
    struct Content {
        int ItemID = 0;
        int ItemQuantity = 0;
    };

    CategoryType CategoryID{};
    int PurchaseID = 0;
    std::string ItemName;
    /// Those without a number are empty.
    std::array<Content, 5> Items{};
    CurrencyIDType CurrencyID{};
    int Price = 0;
    int BuyLimit = 0;
    float Offrate = 0;
    std::string EndTime;
    /// The picture's file on the server.
    std::string UIBannerString;
    /// The product's number in the store; from 100 on it is a special offer with a name of its own.
    int SubCatrgoryID = 0;

    ShopLimitInfo() = default;
    /// From twenty fields with "," between them; a shorter text gives an empty record.
    explicit ShopLimitInfo(std::string_view text);
};
