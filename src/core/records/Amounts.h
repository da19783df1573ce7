#pragma once

#include <string_view>
#include <vector>

/// How many there are of an item or a kind.
struct Amount {
    int number = 0;
    int quantity = 0;
};

/// "number,quantity;number,quantity". Shorter entries don't count; a number that can't be read throws.
std::vector<Amount> ReadAmounts(std::string_view list);
