/*
 * Reads the draw levels from their table on first use and keeps them for the run of the program.
 * Each row is checked against its position and the total of the row before, so the table must list
 * the levels from 1 upward without gaps. Lookups search that same shared list.
 */
#include "protocol/ReadCoinGachaCSV.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "platform/Folders.h"
#include "platform/text/Table.h"

namespace {

constexpr int kMostDraws = 100'000;
constexpr std::string_view kRates[] = {"Rarity1Rate", "Rarity2Rate", "Rarity3Rate", "Rarity4Rate", "Rarity5Rate"};

CoinGachaCountData ReadLevel(const Table::Row& row, int number, int drawnBefore) {
    CoinGachaCountData level{.Level = row.Whole("Level", number, number),
                             .GachaCount = row.Whole("GachaCount", 0, kMostDraws),
                             .TotalGachaCount = row.Whole("TotalGachaCount", 0, kMostDraws),
                             .GachaCost = row.Whole("GachaCost", 1, ReadCoinGachaCSV::kFullPrice)};
    // A total of 0 skips this check. Otherwise the totals run on: after a row with total 20, a row
    // with GachaCount 30 must say 50.
    if (level.TotalGachaCount != 0 && level.TotalGachaCount != drawnBefore + level.GachaCount)
        row.Refuse("TotalGachaCount", "must be GachaCount more than in the row before");
    for (std::size_t i = 0; i < level.RarityRates.size(); ++i) level.RarityRates[i] = row.Decimal(kRates[i], 0, 1);
    // Starting at -1.0 makes the sum a double and leaves its distance from 1; the tolerance
    // absorbs the rounding of the float rates.
    if (std::abs(std::accumulate(level.RarityRates.begin(), level.RarityRates.end(), -1.0)) > 1e-6)
        row.Refuse(kRates[0], "the five rates must add up to 1");
    return level;
}

}  // namespace

const std::vector<CoinGachaCountData>& ReadCoinGachaCSV::CoinGachaCountDataList() {
    static const auto all = [] {
        std::vector<CoinGachaCountData> levels;
        for (const Table::Row& row : Table(Folders::Assets() / "tables/draw-levels.csv", ','))
            levels.push_back(ReadLevel(row, static_cast<int>(levels.size()) + 1,
                                       levels.empty() ? 0 : levels.back().TotalGachaCount));
        return levels;
    }();
    return all;
}

const CoinGachaCountData* ReadCoinGachaCSV::OfLevel(int level) {
    const auto& levels = CoinGachaCountDataList();
    const auto found = std::ranges::find(levels, level, &CoinGachaCountData::Level);
    // Points into the static list, so it stays valid until the program ends.
    return found == levels.end() ? nullptr : &*found;
}
