#pragma once

#include <array>
#include <vector>

/// What a level of the Book of Summoning means.
struct CoinGachaCountData {
    int Level = 0;
    int GachaCount = 0;
    /// All draws after which the level is over; 0 for the last one, which never ends.
    int TotalGachaCount = 0;
    /// Diamonds for a missing ticket.
    int GachaCost = 0;
    /// Chances of one to five stars; 0.05 is 5 %.
    std::array<float, 5> RarityRates{};
};

/// The levels as they stand in assets/tables/draw-levels.csv.
namespace ReadCoinGachaCSV {

/// Diamonds for a ticket without a discount.
inline constexpr int kFullPrice = 300;

const std::vector<CoinGachaCountData>& CoinGachaCountDataList();
/// None when the table has no such level.
const CoinGachaCountData* OfLevel(int level);

}  // namespace ReadCoinGachaCSV
