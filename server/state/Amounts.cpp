/*
 * Sums the quantities of each item and returns them ordered by item, without those that cancel
 * out: {5, 2}, {3, 1}, {5, -2} gives just {3, 1}.
 */
#include "server/state/Amounts.h"

namespace Server {

std::vector<ItemAmount> Merged(std::span<const ItemAmount> amounts) {
    std::map<int, int> quantities;
    for (const auto& [item, quantity] : amounts) quantities[item] += quantity;
    std::vector<ItemAmount> merged;
    for (const auto& [item, quantity] : quantities) {
        if (quantity != 0) merged.push_back({item, quantity});
    }
    return merged;
}

}  // namespace Server
