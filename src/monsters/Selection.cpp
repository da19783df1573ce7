/*
 * Collects counts per number and spends them from the front of the list.
 */
#include "monsters/Selection.h"

#include <fmt/format.h>

#include <algorithm>

void Selection::Change(int number, int change) {
    auto entry = std::ranges::find(chosen, number, &std::pair<int, int>::first);
    if (entry == chosen.end()) entry = chosen.insert(entry, {number, 0});
    entry->second += change;
    // A number taken back to zero loses its place; chosen again, it goes to the end.
    if (entry->second <= 0) chosen.erase(entry);
}

int Selection::Total() const {
    int total = 0;
    for (const auto& [number, count] : chosen) total += count;
    return total;
}

std::string Selection::Payment(int amount) const {
    std::string payment;
    for (const auto& [number, count] : chosen) {
        // From 5012 with 20 and 5013 with 15, an amount of 30 takes 20 and 10.
        const int paid = std::min(count, amount);
        amount -= paid;
        if (paid > 0) payment += fmt::format("{}{},{}", payment.empty() ? "" : ";", number, paid);
    }
    return payment;
}
