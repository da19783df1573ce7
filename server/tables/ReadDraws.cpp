/*
 * Builds the draw levels from the protocol's own list, then adds the rewards of draw-bonuses.tsv
 * to them by position.
 */
#include "protocol/ReadCoinGachaCSV.h"
#include "server/tables/Readers.h"

void Server::Readers::ReadDraws(GameData& data, const std::filesystem::path& folder) {
    auto& levels = data.drawLevels;
    for (const CoinGachaCountData& level : ReadCoinGachaCSV::CoinGachaCountDataList()) {
        levels.push_back({.completedAt = level.TotalGachaCount, .price = level.GachaCost});
        std::ranges::copy(level.RarityRates, levels.back().rates.begin());
    }
    for (const Table::Row& row : Table(folder / "draw-bonuses.tsv")) {
        // Counts from 1 and stops short of the last level: of five, rows may name 1 to 4, kept at
        // 0 to 3.
        const int level = row.Whole("Level", 1, static_cast<int>(levels.size()) - 1);
        levels[static_cast<std::size_t>(level - 1)].rewards = ReadAmounts(row, "Rewards", data);
    }
}
