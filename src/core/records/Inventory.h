#pragma once

#include <string>
#include <string_view>

/// What the server tells about a kind of item.
struct Inventory {
    int InventoryNo = 0;
    std::string InventoryName;
    std::string ItemDescript;
    int ItemType = 0;
    int GetUnitType = 0;
    int UnitCost = 0;
    int BuyLimit = 0;
    int GetTypeList = 0;
    /// Only in the icon table.
    std::string IconAddress;

    Inventory() = default;
    Inventory(int itemNo, std::string iconAddress);
    /// From the eight fields with "," between them; what can't be read stays 0 and is logged.
    explicit Inventory(std::string_view definition);

    /// Each field followed by ",".
    std::string Text() const;
};
