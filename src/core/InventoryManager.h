#pragma once

#include <vector>

#include "core/records/Inventory.h"
#include "platform/draw/Picture.h"

/// The pictures of all items.
class InventoryManager {
public:
    /// Number and icon address of every item that has one.
    static const std::vector<Inventory>& Inventories();
    /// No picture for an item without an icon.
    static Picture GetIcon(int itemNo);
};
