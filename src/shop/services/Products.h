#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "protocol/ShopTypes.h"

/// What the platform's store sells for the game. The server and the shop know a product by its number.
namespace Products {

inline constexpr int kPremiumPass = kPremiumPassProduct;

std::vector<std::string> Identifiers();
/// Empty when no product has the number.
std::string_view Identifier(int number);
/// 0 when there is no such product.
int Number(std::string_view identifier);

}  // namespace Products
