#pragma once

#include <string>
#include <vector>

#include "protocol/ShopTypes.h"
#include "server/tables/Language.h"

namespace Server {

struct ItemAmount;

/// Something that the shop sells for coins, diamonds or a video.
struct Offer {
    static constexpr int kEveryDay = -1;

    CategoryType category{};
    /// An item; for heroes their type and for coins the package, both counted from 1.
    int item = 0;
    int quantity = 1;
    Text name;
    CurrencyIDType currency{};
    int price = 0;
    int limit = 0;
    /// The limit holds for a day; otherwise for ever.
    bool isRenewed = true;
    int discount = 0;
    /// The day of the week on which it is sold, from 0.
    int weekday = kEveryDay;
};

/// Something that is sold for real money, by its number in the store.
struct Product {
    int number = 0;
    CategoryType category{};
    Text name;
    std::vector<ItemAmount> contents;
    int price = 0;
    int discount = 0;
    /// How often a player can buy it: in a week if it is a time-limited pack, otherwise for ever; 0 for no limit.
    int limit = 0;
    /// The picture under data/img/purchase.
    std::string banner;
};

}  // namespace Server
