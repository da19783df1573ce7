/*
 * Serves the rows for levelling up and breaking through from CSV files among the assets. The first
 * call of either function reads its tables for all rarities into a static; later calls just pick
 * one. The references therefore stay valid while the program runs, and files changed meanwhile
 * aren't read again.
 */
#include "combat/GrowthTables.h"

#include <algorithm>
#include <array>
#include <fstream>
#include <iterator>

#include "platform/Folders.h"
#include "platform/Log.h"
#include "platform/text/Csv.h"
#include "platform/text/Numbers.h"
#include "protocol/Growth.h"

namespace {

constexpr std::size_t kRarities = Protocol::kHighestRarity;
constexpr std::size_t kColumns = 9;

template <class Row>
std::vector<Row> ReadTable(const std::string& file) {
    std::ifstream stream(Folders::Assets() / "tables" / file);
    const std::string text{std::istreambuf_iterator<char>(stream), {}};
    std::vector<Row> table;
    for (const Csv::Row& cells : Csv::ReadRows(text)) {
        // Short rows are skipped silently as well, so later rows move up: an index into the table
        // needn't match the line in the file.
        if (cells.size() < kColumns || !Numbers::TryInt(cells[0])) continue;  // the heading
        const auto whole = [&](int column) { return Numbers::Int(cells[static_cast<std::size_t>(column)]); };
        const auto share = [&](int column) { return Numbers::Float(cells[static_cast<std::size_t>(column)]); };
        table.push_back({{whole(0), whole(1), whole(2), share(3), share(4), share(5), share(6)}, whole(7), whole(8)});
    }
    // The empty table is still returned, so callers must check before they index it.
    if (table.empty()) Log::Error("The growth table {} is missing or empty.", file);
    return table;
}

template <class Row>
std::array<std::vector<Row>, kRarities> ReadTables(std::string_view name) {
    std::array<std::vector<Row>, kRarities> tables;
    for (std::size_t i = 0; i < kRarities; i++) tables[i] = ReadTable<Row>(fmt::format("{}-{}.csv", name, i + 1));
    return tables;
}

// Rarities outside the range take the nearest table: 0 gives place 0, 7 gives place 4.
std::size_t PlaceOf(int rarity) {
    return static_cast<std::size_t>(std::clamp(rarity, 1, 5) - 1);
}

}  // namespace

const std::vector<MonsterLevelingUpData>& GrowthTables::LevelingUp(int rarity) {
    static const auto tables = ReadTables<MonsterLevelingUpData>("level-up");
    return tables[PlaceOf(rarity)];
}

const std::vector<MonsterBreakThoughData>& GrowthTables::BreakThough(int rarity) {
    static const auto tables = ReadTables<MonsterBreakThoughData>("break-through");
    return tables[PlaceOf(rarity)];
}
