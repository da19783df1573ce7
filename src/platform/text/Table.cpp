/*
 * Loads a separated text file into rows and checks cells when they are read. The constructor takes
 * the first line that counts as the header and gives every later row a share of it, so that a row
 * can find its columns and name its place in errors. The typed readers all fetch their cell
 * through Text and report bad content through Refuse.
 */
#include "platform/text/Table.h"

#include <fmt/format.h>

#include <algorithm>
#include <fstream>

#include "platform/text/Numbers.h"
#include "platform/text/Split.h"

namespace {

template <class Number>
Number Known(std::optional<Number> value, std::string_view text) {
    if (!value) throw TableError(fmt::format("\"{}\" is not a number", text));
    return *value;
}

}  // namespace

int WholeNumber(std::string_view text) {
    return Known(Numbers::TryInt(text), text);
}

float DecimalNumber(std::string_view text) {
    return Known(Numbers::TryFloat(text), text);
}

Table::Table(const std::filesystem::path& file, char separator) {
    std::ifstream stream(file);
    if (!stream) throw TableError(fmt::format("{}: can't be opened", file.string()));
    // Only the last folder and the file's name: "a/b/c.tsv" appears as "b/c.tsv" in a row's
    // errors.
    const std::string name = (file.parent_path().filename() / file.filename()).string();
    std::shared_ptr<const Row::Header> header;
    std::string line;
    // Skipped lines are counted too, so the number in an error is the one an editor shows.
    for (int number = 1; std::getline(stream, line); ++number) {
        if (number == 1 && line.starts_with("\xEF\xBB\xBF")) line.erase(0, 3);  // spreadsheets begin files with it
        if (line.ends_with('\r')) line.pop_back();
        if (line.empty() || line.starts_with('#')) continue;
        // The copy is a temporary on purpose: it picks the Split that returns texts of their own,
        // as views into the line would not survive the next getline.
        std::vector<std::string> cells = Split(std::string(line), std::string_view(&separator, 1));
        if (!header) {
            header = std::make_shared<const Row::Header>(name, std::move(cells));
            continue;
        }
        // Text relies on this: a column's position in the header is also a valid index into the
        // cells.
        if (cells.size() != header->columns.size())
            throw TableError(fmt::format("{}, line {}: {} cells instead of {}", header->file, number, cells.size(),
                                         header->columns.size()));
        Row& row = rows.emplace_back();
        row.header = header;
        row.line = number;
        row.cells = std::move(cells);
    }
    if (rows.empty()) throw TableError(fmt::format("{}: has no rows", file.string()));
}

const std::string& Table::Row::Text(std::string_view column) const {
    const auto found = std::ranges::find(header->columns, column);
    if (found == header->columns.end()) throw TableError(fmt::format("{}: has no column \"{}\"", header->file, column));
    return cells[found - header->columns.begin()];
}

int Table::Row::Whole(std::string_view column, int lowest, int highest) const {
    try {
        const int value = WholeNumber(Text(column));
        if (value >= lowest && value <= highest) return value;
    } catch (const TableError& error) {
        // WholeNumber's error knows no place, so it is thrown again with file, line and column.
        Refuse(column, error.what());
    }
    // Stands outside the try, or its own error would be caught and wrapped a second time.
    Refuse(column, fmt::format("{} is not between {} and {}", Text(column), lowest, highest));
}

float Table::Row::Decimal(std::string_view column, float lowest, float highest) const {
    try {
        const float value = DecimalNumber(Text(column));
        if (value >= lowest && value <= highest) return value;
    } catch (const TableError& error) {
        Refuse(column, error.what());
    }
    Refuse(column, fmt::format("{} is not between {} and {}", Text(column), lowest, highest));
}

bool Table::Row::YesNo(std::string_view column) const {
    static constexpr std::string_view kAnswers[] = {"no", "yes"};
    // The order of the answers matters: "yes" is at position 1. Other spellings, such as "Yes",
    // are refused.
    return OneOf(column, kAnswers) == 1;
}

int Table::Row::OneOf(std::string_view column, std::span<const std::string_view> names) const {
    const auto found = std::ranges::find(names, Text(column));
    if (found == names.end())
        Refuse(column, fmt::format("\"{}\" is none of: {}", Text(column), fmt::join(names, ", ")));
    return static_cast<int>(found - names.begin());
}

std::vector<std::string> Table::Row::Words(std::string_view column) const {
    const std::string& text = Text(column);
    // Split would make one empty word of an empty cell.
    return text.empty() ? std::vector<std::string>{} : Split(std::string(text), " ");
}

void Table::Row::Refuse(std::string_view column, std::string_view reason) const {
    throw TableError(fmt::format("{}, line {}, column {}: {}", header->file, line, column, reason));
}
