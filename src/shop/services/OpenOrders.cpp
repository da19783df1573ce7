/*
 * Keeps the paid orders that the server hasn't answered as one text in the player's store. Add and
 * Remove read the whole list, change it and write it back, so nothing is cached between calls.
 */
#include "shop/services/OpenOrders.h"

#include <fmt/format.h>

#include <algorithm>

#include "platform/store/Store.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"

namespace {

constexpr std::string_view kKey = "Purchase.OpenOrders";  // "product,order;product,order"

void Save(const std::vector<OpenOrders::Order>& orders) {
    std::string text;
    for (const auto& order : orders)
        text += fmt::format("{}{},{}", text.empty() ? "" : ";", order.product, order.number);
    Store::Player().SetText(kKey, text);
}

}  // namespace

std::vector<OpenOrders::Order> OpenOrders::All() {
    std::vector<Order> orders;
    // Held in a local, because the entries and parts below are views into it.
    const std::string text = Store::Player().GetText(kKey);
    for (const std::string_view entry : SplitFilled(text, ";")) {
        const auto parts = Split(entry, ",");
        if (parts.size() == 2) orders.push_back({Numbers::IntOr(parts[0]), std::string(parts[1])});
    }
    return orders;
}

void OpenOrders::Add(const Order& order) {
    auto orders = All();
    // An order reported twice is kept once.
    if (std::ranges::find(orders, order) != orders.end()) return;
    orders.push_back(order);
    Save(orders);
}

void OpenOrders::Remove(std::string_view number) {
    auto orders = All();
    // The order number alone decides, whatever the product; an unknown number changes nothing.
    std::erase_if(orders, [&](const Order& order) { return order.number == number; });
    Save(orders);
}
