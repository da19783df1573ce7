/*
 * Reads an item's definition from comma-separated text and writes it back in the same order.
 * Unlike a short event text, a short definition is still used as far as it goes.
 */
#include "core/records/Inventory.h"

#include <fmt/format.h>

#include "platform/Log.h"
#include "platform/text/Numbers.h"
#include "platform/text/Split.h"

namespace {

// The name serves only the log, to tell which field was at fault.
int ReadField(std::string_view text, std::string_view name) {
    const auto value = Numbers::TryInt(text);
    if (!value) Log::Error("Failed to parse {}: \"{}\"", name, text);
    return value.value_or(0);
}

}  // namespace

Inventory::Inventory(int itemNo, std::string iconAddress) : InventoryNo(itemNo), IconAddress(std::move(iconAddress)) {}

Inventory::Inventory(std::string_view definition) {
    auto fields = Split(definition, ",");
    if (fields.size() < 8) {
        Log::Error("An item's definition needs eight fields: \"{}\"", definition);
        // Pads with empty fields so that the indexes below exist: "7,Key" still gives number 7 and
        // name "Key", with the other texts empty and the other numbers 0.
        fields.resize(8);
    }
    InventoryNo = ReadField(fields[0], "InventoryNo");
    InventoryName = fields[1];
    ItemDescript = fields[2];
    ItemType = ReadField(fields[3], "ItemType");
    GetUnitType = ReadField(fields[4], "GetUnitType");
    UnitCost = ReadField(fields[5], "UnitCost");
    BuyLimit = ReadField(fields[6], "BuyLimit");
    GetTypeList = ReadField(fields[7], "GetTypeList");
}

std::string Inventory::Text() const {
    // The comma at the end adds nothing to read back, since the constructor looks only at the
    // first eight fields. IconAddress isn't written.
    return fmt::format("{},{},{},{},{},{},{},{},", InventoryNo, InventoryName, ItemDescript, ItemType, GetUnitType,
                       UnitCost, BuyLimit, GetTypeList);
}
