/*
 * Collects measured numbers under a table, a row and a column name, prints them as aligned text
 * and carries them between programs as lines. AddStage and Read both store through Add. Write puts
 * out four fields parted by tabs, and Read adds such lines to whatever the tables already hold, so
 * the results of several programs merge.
 */
#include "balance/Tables.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>

#include "platform/text/Numbers.h"
#include "platform/text/Split.h"

namespace {

constexpr std::string_view kSeparator = "\t";

// Appends an empty entry when the name is new, which keeps the order of arrival. The reference
// lasts until the same vector grows; Add can nest its calls because the next one grows a vector
// one level deeper.
template <class T>
T& Entry(std::vector<std::pair<std::string, T>>& named, std::string_view name) {
    const auto found = std::ranges::find(named, name, &std::pair<std::string, T>::first);
    return found != named.end() ? found->second : named.emplace_back(name, T{}).second;
}

/// "53 (48-59)"
std::string Text(std::vector<float> values) {
    // An even count takes the upper of the two middle values. 53.2 and 53.4 both round to 53, so
    // the result is plain "53" without brackets.
    std::ranges::sort(values);
    const std::string usual = fmt::format("{:.0f}", values[values.size() / 2]);
    const std::string extremes = fmt::format("{:.0f}-{:.0f}", values.front(), values.back());
    return extremes == fmt::format("{0}-{0}", usual) ? usual : fmt::format("{} ({})", usual, extremes);
}

}  // namespace

void Tables::Add(std::string_view table, std::string_view row, std::string_view column, float value) {
    Entry(Entry(Entry(tables, table), row), column).push_back(value);
}

void Tables::AddStage(std::string_view table, int stage, float value) {
    constexpr int kInARow = 10;
    // Stage 47 has place 6 and goes to row "from 41", column "+6".
    const int place = (stage - 1) % kInARow;
    Add(table, fmt::format("from {}", stage - place), fmt::format("+{}", place), value);
}

void Tables::Print() const {
    constexpr int kName = 26, kCell = 21;
    for (const auto& [title, rows] : tables) {
        std::vector<std::string> columns;
        for (const auto& [name, cells] : rows)
            for (const auto& [column, values] : cells)
                if (std::ranges::find(columns, column) == columns.end()) columns.push_back(column);
        fmt::print("\n{:{}}", title, kName);
        for (const std::string& column : columns) fmt::print("{:>{}}", column, kCell);
        for (const auto& [name, cells] : rows) {
            fmt::print("\n{:{}}", name, kName);
            for (const std::string& column : columns) {
                const auto cell = std::ranges::find(cells, column, &std::pair<std::string, Cell>::first);
                fmt::print("{:>{}}", cell == cells.end() ? "" : Text(cell->second), kCell);
            }
        }
        fmt::print("\n");
    }
}

void Tables::Write() const {
    for (const auto& [title, rows] : tables)
        for (const auto& [row, cells] : rows)
            for (const auto& [column, values] : cells)
                for (const float value : values)
                    fmt::print("{}\n", fmt::join(std::array{title, row, column, Numbers::Text(value)}, kSeparator));
}

void Tables::Read(std::FILE* lines) {
    std::array<char, 256> line{};
    while (std::fgets(line.data(), line.size(), lines)) {
        // The last part still ends in the line break, where stof stops reading. Lines without
        // exactly four parts are skipped.
        const auto parts = Split(std::string_view(line.data()), kSeparator);
        if (parts.size() == 4) Add(parts[0], parts[1], parts[2], std::stof(std::string(parts[3])));
    }
}
