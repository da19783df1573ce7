/*
 * Loads the table of draw levels from the assets and looks levels up in it. The file is read at
 * the first request; later calls share that list, even if it came out empty.
 */
#include "shop/gacha/ReadCoinGachaCSV.h"

#include <algorithm>
#include <fstream>
#include <iterator>

#include "platform/Folders.h"
#include "platform/Log.h"
#include "platform/text/Csv.h"
#include "platform/text/Numbers.h"

namespace {

constexpr std::size_t kColumns = 9;

std::vector<CoinGachaCountData> Read() {
    std::ifstream stream(Folders::Assets() / "tables" / "draw-levels.csv");
    const std::string text{std::istreambuf_iterator<char>(stream), {}};
    std::vector<CoinGachaCountData> levels;
    for (const Csv::Row& cells : Csv::ReadRows(text)) {
        // Skips rows that are too short, too, so the indices below stay within the row.
        if (cells.size() < kColumns || !Numbers::TryInt(cells[0])) continue;  // the heading
        CoinGachaCountData level{Numbers::Int(cells[0]), Numbers::Int(cells[1]), Numbers::Int(cells[3]), {}};
        // The rates begin at cell 4; nine columns guarantee cells up to 8, room for five of them.
        for (std::size_t i = 0; i < level.RarityRates.size(); ++i) level.RarityRates[i] = Numbers::Float(cells[4 + i]);
        levels.push_back(level);
    }
    if (levels.empty()) Log::Error("The table of draw levels is missing or empty.");
    return levels;
}

}  // namespace

const std::vector<CoinGachaCountData>& ReadCoinGachaCSV::CoinGachaCountDataList() {
    static const auto levels = Read();
    return levels;
}

const CoinGachaCountData* ReadCoinGachaCSV::OfLevel(int level) {
    const auto& levels = CoinGachaCountDataList();
    const auto found = std::ranges::find(levels, level, &CoinGachaCountData::Level);
    // The pointer leads into the static list and stays valid; a level that isn't in the table
    // gives nullptr.
    return found == levels.end() ? nullptr : &*found;
}
