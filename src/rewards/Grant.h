#pragma once

#include <string_view>
#include <vector>

#include "core/records/Amounts.h"
#include "core/records/MonsterItem.h"

enum class MissionRewardType { None, Item, Star };

/// Everything that the player is given at once, in the order in which it is shown.
struct Grant {
    struct Item {
        MissionRewardType type = MissionRewardType::Item;
        int number = 0;
        int quantity = 0;

        friend bool operator==(const Item&, const Item&) = default;
    };

    int coins = 0;
    int diamonds = 0;
    int experience = 0;
    std::vector<Item> items;
    std::vector<MonsterItem> monsters;
    std::vector<Amount> heroes;

    // From the fields of a reply, with ";" between their entries. They throw when a number can't be read.
    /// "coins;diamonds"
    void AddCurrencies(std::string_view field);
    /// "item,quantity"; coins and diamonds may be among them.
    void AddItems(std::string_view field);
    /// "hero,quantity"
    void AddHeroes(std::string_view field);
    /// "kind,number,quantity"
    void AddRewards(std::string_view field);
};
