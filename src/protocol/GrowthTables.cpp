/*
 * Reads the growth tables from CSV files, two for each rarity, and keeps them for the rest of the
 * run. Both kinds go through ReadSteps, which insists on rows in order and without gaps, so that a
 * level's price can't be missing. The first call of either function loads all rarities at once;
 * later ones just pick from them.
 */
#include "protocol/GrowthTables.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>

#include "platform/Folders.h"
#include "platform/text/Table.h"
#include "protocol/Growth.h"

namespace {

struct Tables {
    std::vector<MonsterLevelingUpData> levelingUp;
    std::vector<MonsterBreakThoughData> breakThough;
};

/// A row for every so many levels. The last two columns are what it costs.
template <class Step>
std::vector<Step> ReadSteps(const std::string& file, int levelsApart, const std::array<std::string_view, 2>& costs) {
    constexpr int kMost = 100'000'000;
    std::vector<Step> steps;
    for (const Table::Row& row : Table(Folders::Assets() / "tables" / file, ',')) {
        // The level follows from the row's place: with steps ten levels apart the third row, index
        // 2, has to be level 30.
        const int index = static_cast<int>(steps.size()), level = (index + 1) * levelsApart;
        // Prices are found by level, so a skipped, doubled or misplaced row has to be refused
        // here.
        if (row.Whole("NowLevel", 1, Protocol::kHighestLevel - 1) != level)
            row.Refuse("NowLevel", fmt::format("must be {}", level));
        const auto percent = [&row](std::string_view column) { return row.Decimal(column, 0, 1000); };
        // The inner braces fill the GrowthStep base, the last two values the costs of the derived
        // type. They go in by position, so costs must name its columns in the order of its fields.
        steps.push_back({{index, level, level + 1, percent("Hp_LevelingUp"), percent("Attack_LevelingUp"),
                          percent("Defense_LevelingUp"), percent("Evasion_LevelingUp")},
                         row.Whole(costs[0], 0, kMost),
                         row.Whole(costs[1], 0, kMost)});
    }
    // The last row must reach the highest level with its next step: single levels have to end with
    // 99, steps of ten with 90.
    if (steps.back().NowLevel + levelsApart < Protocol::kHighestLevel)
        throw TableError(
            fmt::format("{}: ends with level {}: the rest would cost nothing", file, steps.back().NowLevel));
    return steps;
}

const Tables& Of(int rarity) {
    // Filled once, even if several threads ask first at the same time. An exception while reading
    // leaves it unset, and the next call tries again.
    static const auto all = [] {
        std::array<Tables, Protocol::kHighestRarity> tables;
        for (std::size_t i = 0; i < tables.size(); ++i)
            tables[i] = {ReadSteps<MonsterLevelingUpData>(fmt::format("level-up-{}.csv", i + 1), 1,
                                                          {"CoinQuantity", "ExpStoneQuantity"}),
                         ReadSteps<MonsterBreakThoughData>(fmt::format("break-through-{}.csv", i + 1), Protocol::kBand,
                                                           {"MonsterShardQuantity", "BreakThoughItemQuantity"})};
        return tables;
    }();
    // Rarity 0 gets the tables of 1, and 7 those of 5. The references handed out stay valid
    // because the tables never change.
    return all[static_cast<std::size_t>(std::clamp(rarity, 1, Protocol::kHighestRarity) - 1)];
}

}  // namespace

const std::vector<MonsterLevelingUpData>& GrowthTables::LevelingUp(int rarity) {
    return Of(rarity).levelingUp;
}

const std::vector<MonsterBreakThoughData>& GrowthTables::BreakThough(int rarity) {
    return Of(rarity).breakThough;
}
