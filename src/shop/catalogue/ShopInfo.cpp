/*
 * Turns the server's comma-separated records into offers and packs. Both constructors let
 * ReadFields check the length and then read by position, so the order of the fields is fixed by
 * the indices here.
 */
#include "shop/catalogue/ShopInfo.h"

#include "core/records/ReadEnum.h"
#include "platform/Log.h"
#include "platform/text/Split.h"

namespace {

// Gives at least count fields or none at all; surplus fields are let through. The views point into
// text, which must outlive them, so the records copy what they keep into strings.
std::vector<std::string_view> ReadFields(std::string_view text, std::size_t count, std::string_view record) {
    if (text.empty()) {
        Log::Info("{} string is null or empty.", record);
        return {};
    }
    auto fields = Split(text, ",");
    if (fields.size() >= count) return fields;
    Log::Warning("{} string is not in the correct format.", record);
    return {};
}

}  // namespace

ShopInfo::ShopInfo(std::string_view text) {
    const auto fields = ReadFields(text, 8, "ShopInfo");
    if (fields.empty()) return;
    CategoryID = ReadEnum<CategoryType>(fields[0]);
    ItemID = Numbers::IntOr(fields[1]);
    ItemName = fields[2];
    ItemQuantity = Numbers::IntOr(fields[3]);
    CurrencyID = ReadEnum<CurrencyIDType>(fields[4]);
    Price = Numbers::IntOr(fields[5]);
    BuyLimit = Numbers::IntOr(fields[6]);
    Offrate = Numbers::FloatOr(fields[7]);
}

ShopLimitInfo::ShopLimitInfo(std::string_view text) {
    const auto fields = ReadFields(text, 20, "ShopLimitInfo");
    if (fields.empty()) return;
    CategoryID = ReadEnum<CategoryType>(fields[0]);
    PurchaseID = Numbers::IntOr(fields[1]);
    ItemName = fields[2];
    // Five pairs of number and quantity: i = 0 reads fields 3 and 4, i = 4 reads 11 and 12, and
    // the currency follows at 13.
    for (std::size_t i = 0; i < Items.size(); ++i)
        Items[i] = {Numbers::IntOr(fields[3 + 2 * i]), Numbers::IntOr(fields[4 + 2 * i])};
    CurrencyID = ReadEnum<CurrencyIDType>(fields[13]);
    Price = Numbers::IntOr(fields[14]);
    BuyLimit = Numbers::IntOr(fields[15]);
    Offrate = Numbers::FloatOr(fields[16]);
    EndTime = fields[17];
    UIBannerString = fields[18];
    SubCatrgoryID = Numbers::IntOr(fields[19]);
}
