#include <cmath>
#include <numeric>

#include "server/tables/Readers.h"

namespace Server::Readers {

namespace {

constexpr int kMostDraws = 100'000;
constexpr std::string_view kRates[] = {"Rarity1Rate", "Rarity2Rate", "Rarity3Rate", "Rarity4Rate", "Rarity5Rate"};

DrawLevel ReadLevel(const Table::Row& row, int completedBefore) {
    DrawLevel level{.completedAt = row.Whole("TotalGachaCount", 0, kMostDraws),
                    .price = row.Whole("GachaCost", 1, 300)};
    if (level.completedAt != 0 && level.completedAt != completedBefore + row.Whole("GachaCount", 1, kMostDraws))
        row.Refuse("TotalGachaCount", "must be GachaCount more than in the row before");
    for (std::size_t i = 0; i < level.rates.size(); ++i) level.rates[i] = row.Decimal(kRates[i], 0, 1);
    if (std::abs(std::accumulate(level.rates.begin(), level.rates.end(), -1.0)) > 1e-6)
        row.Refuse(kRates[0], "the five rates must add up to 1");
    return level;
}

}  // namespace

void ReadDraws(GameData& data, const std::filesystem::path& folder, const std::filesystem::path& sharedFolder) {
    auto& levels = data.drawLevels;
    for (const Table::Row& row : Table(sharedFolder / "draw-levels.csv", ','))
        levels.push_back(ReadLevel(row, levels.empty() ? 0 : levels.back().completedAt));
    for (const Table::Row& row : Table(folder / "draw-bonuses.tsv")) {
        const int level = row.Whole("Level", 1, static_cast<int>(levels.size()) - 1);
        levels[static_cast<std::size_t>(level - 1)].rewards = ReadAmounts(row, "Rewards", data);
    }
}

}  // namespace Server::Readers
