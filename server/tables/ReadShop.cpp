/*
 * Reads what the shop sells: offers from shop.tsv and products for real money from products.tsv.
 * Both turn category words into enumeration values by their place in kCategories. An offer of an
 * item takes its name from the item's definition, other offers and all products bring their own,
 * so items must be loaded first. Offers are kept in file order and checked against earlier ones,
 * while products are keyed by their number.
 */
#include <fmt/format.h>

#include <algorithm>

#include "server/tables/Readers.h"

namespace Server::Readers {

namespace {

// ReadText refuses a name that holds one of these.
constexpr std::string_view kSeparators = ",;&@";
/// In the order of the enumerations.
constexpr std::string_view kCategories[] = {"Gacha",     "Trap",    "Item",      "Enemy",
                                            "BagSpace",  "Coin",    "Diamond",   "LimitGacha",
                                            "LimitPack", "Nowhere", "DailyItem", "TimeLimitPack"};
// OneOf gives the place of the word, which is cast straight to the enumeration. Inserting or
// moving a word here changes the meaning of the rows.
constexpr std::string_view kCurrencies[] = {"None", "Coins", "Diamonds", "Money", "Video"};
constexpr std::size_t kMostContents = 5;

// For these categories the number in offer.item must have an item definition; for the others it is
// not looked up.
bool IsItem(const Offer& offer) {
    return offer.category == CategoryType::Trap || offer.category == CategoryType::Item ||
           offer.category == CategoryType::BagSpace || offer.category == CategoryType::DailyItem;
}

Offer ReadOffer(const Table::Row& row, const GameData& data) {
    Offer offer{
        .category = static_cast<CategoryType>(row.OneOf("Category", kCategories)),
        .item = row.Whole("Item", 0, 999'999),
        .quantity = row.Whole("Quantity", 1, 1'000'000),
        .currency = static_cast<CurrencyIDType>(row.OneOf("Currency", kCurrencies)),
        .price = row.Whole("Price", 0, 1'000'000),
        .limit = row.Whole("Limit", 1, 1000),
        .isRenewed = row.YesNo("Renewed"),
        .discount = row.Whole("Discount", 0, 99),
        .weekday = row.Whole("Weekday", Offer::kEveryDay, 6),
    };
    // The item's name replaces the Name column, which isn't read at all for such a row. The use of
    // item->name counts on Refuse not returning.
    if (IsItem(offer)) {
        const Item* item = data.FindItem(offer.item);
        if (!item) row.Refuse("Item", "has no definition");
        offer.name = item->name;
    } else {
        offer.name = ReadText(row, "Name", kSeparators);
    }
    return offer;
}

}  // namespace

void ReadShop(GameData& data, const std::filesystem::path& folder) {
    for (const Table::Row& row : Table(folder / "shop.tsv")) {
        Offer offer = ReadOffer(row, data);
        // A purchase names item and quantity only.
        const bool isDouble = std::ranges::any_of(data.offers, [&](const Offer& other) {
            // Item 5 in quantity 10 may be sold once, even if a second row differs in price,
            // currency or weekday, because a purchase couldn't tell the two apart. Quantity 20 of
            // the same item is fine. The offer is stored after this check, so it never meets
            // itself.
            return IsItem(offer) && IsItem(other) && other.item == offer.item && other.quantity == offer.quantity;
        });
        if (isDouble) row.Refuse("Item", "is sold in the same quantity in an earlier row");
        data.offers.push_back(std::move(offer));
    }
    for (const Table::Row& row : Table(folder / "products.tsv")) {
        Product product{
            .number = row.Whole("No", 1, 999),
            .category = static_cast<CategoryType>(row.OneOf("Category", kCategories)),
            .name = ReadText(row, "Name", kSeparators),
            .contents = ReadAmounts(row, "Contents", data),
            .price = row.Whole("Price", 1, 100'000),
            .discount = row.Whole("Discount", 0, 99),
            .limit = row.Whole("Limit", 0, 1000),
            .banner = row.Text("Banner"),
        };
        if (product.contents.size() > kMostContents) row.Refuse("Contents", "a pack shows five things at most");
        // The key is a reference into the product that is moved in the same call. That works
        // because moving a Product leaves its int number unchanged.
        Add(data.products, product.number, std::move(product), row, "No");
    }
}

}  // namespace Server::Readers
