#pragma once

#include <string>
#include <string_view>
#include <vector>

/// What the player has paid for in the store and the server hasn't given yet. Kept on the device until it has.
namespace OpenOrders {

struct Order {
    int product = 0;
    std::string number;

    friend bool operator==(const Order&, const Order&) = default;
};

std::vector<Order> All();
void Add(const Order& order);
void Remove(std::string_view number);

}  // namespace OpenOrders
