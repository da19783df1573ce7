#pragma once

#include <map>

#include "server/state/Player.h"

/// What everything is worth in coins, by the cheapest offer of the shop.
class Prices {
public:
    explicit Prices(const Server::GameData& data);

    float Of(const Server::ItemAmount& amount) const;
    /// Of all that a player owns.
    float Of(const Server::Player& player) const;

private:
    std::map<int, float> prices;
};
