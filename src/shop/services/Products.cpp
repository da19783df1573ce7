/*
 * Translates between the number by which shop code knows a product and the identifier under which
 * the platform's store sells it. One constant table serves both directions and the full list of
 * identifiers.
 */
#include "shop/services/Products.h"

#include <algorithm>
#include <array>

namespace {

struct Product {
    int number;
    std::string_view identifier;
};

// Number returns 0 for an unknown identifier, so no row may use 0. Numbers and identifiers must
// not repeat either, since both lookups stop at the first match.
constexpr std::array<Product, 17> kProducts{{
    {1, "druvan2kx_diamonds_100"},
    {2, "druvan2kx_diamonds_650"},
    {3, "druvan2kx_diamonds_1550"},
    {4, "druvan2kx_diamonds_2300"},
    {5, "druvan2kx_diamonds_6000"},
    {6, "druvan2kx_diamonds_13000"},
    {7, "druvan2kx_pack_beginner"},
    {8, "druvan2kx_pack_battle10"},
    {9, "druvan2kx_pack_battle20"},
    {10, "druvan2kx_pack_battle30"},
    {11, "druvan2kx_pack_battle40"},
    {12, "druvan2kx_pack_battle50"},
    {Products::kPremiumPass, "druvan2kx_pass_premium"},
    {100, "druvan2kx_special_100"},
    {101, "druvan2kx_special_600"},
    {102, "druvan2kx_special_2000"},
    {103, "druvan2kx_special_5000"},
}};

}  // namespace

std::vector<std::string> Products::Identifiers() {
    std::vector<std::string> identifiers;
    for (const Product& product : kProducts) identifiers.emplace_back(product.identifier);
    return identifiers;
}

// The view refers to a string literal of the table and so stays valid for the whole run.
std::string_view Products::Identifier(int number) {
    const auto found = std::ranges::find(kProducts, number, &Product::number);
    return found == kProducts.end() ? std::string_view() : found->identifier;
}

int Products::Number(std::string_view identifier) {
    const auto found = std::ranges::find(kProducts, identifier, &Product::identifier);
    return found == kProducts.end() ? 0 : found->number;
}
