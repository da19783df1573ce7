/*
 * Maps item numbers to picture addresses. The table is built on first use from item 0 and the
 * listed ranges; shards skip it and share one picture.
 */
#include "core/InventoryManager.h"

#include <fmt/format.h>

#include <algorithm>

#include "protocol/ItemNumbers.h"

namespace {

struct Numbers {
    int first, last;
};

// Both ends belong to a range: {97, 104} gives eight items. The ranges must ascend without
// overlapping, because GetIcon finds its item by binary search in the table made from them.
constexpr Numbers kItemsWithIcon[] = {
    {1, 34}, {97, 104}, {111, 111}, {200, 201}, {300, 314}, {400, 410}, {501, 532}, {601, 605},
};

std::string IconAddress(int item) {
    if (item == ItemNumbers::kCoins) return "ui/coin";
    if (item == ItemNumbers::kDiamonds) return "ui/diamond";
    return fmt::format("ItemSprite/Item_Icon_{:04}", item);
}

std::vector<Inventory> MakeIconTable() {
    std::vector<Inventory> icons{{0, "ItemSprite/PhoenixBlood"}};
    for (const auto& [first, last] : kItemsWithIcon) {
        for (int item = first; item <= last; ++item) icons.emplace_back(item, IconAddress(item));
    }
    return icons;
}

}  // namespace

const std::vector<Inventory>& InventoryManager::Inventories() {
    static const auto icons = MakeIconTable();
    return icons;
}

Picture InventoryManager::GetIcon(int itemNo) {
    if (ItemNumbers::MonsterOfShard(itemNo) != 0) return "ui/shard";
    const auto found = std::ranges::lower_bound(Inventories(), itemNo, {}, &Inventory::InventoryNo);
    return found != Inventories().end() && found->InventoryNo == itemNo ? Picture(found->IconAddress) : Picture();
}
