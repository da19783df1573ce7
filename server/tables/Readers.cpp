/*
 * Shared helpers that turn cells into texts, numbers, item amounts and skill lists for the table
 * readers. They either return a checked value or refuse the row under the column at fault.
 * NumberIn and DecimalIn do this for parts of a cell, and the list readers build on NumberIn. Item
 * and skill numbers are checked against GameData, so those tables must be loaded before.
 */
#include "server/tables/Readers.h"

#include <fmt/format.h>

namespace Server::Readers {

// The translation stands in a column of its own: "Name" goes with "Name zh-TW". Both are required.
Text ReadText(const Table::Row& row, std::string_view column, std::string_view separators) {
    const std::string translation = fmt::format("{} zh-TW", column);
    Text text{row.Text(column), row.Text(translation)};
    // The pointers lead into text, so one loop checks both languages and a refusal names the
    // column that is wrong.
    for (const auto& [place, words] : {std::pair(std::string(column), &text.english), {translation, &text.chinese}}) {
        if (words->empty()) row.Refuse(place, "is empty");
        const std::size_t found = words->find_first_of(separators);
        if (found != std::string::npos) row.Refuse(place, fmt::format("must not hold \"{}\"", (*words)[found]));
    }
    return text;
}

// WholeNumber knows nothing of the row, so its error is caught and raised again through Refuse,
// which adds the place. There is no return after that because Refuse doesn't come back.
int NumberIn(const Table::Row& row, std::string_view column, std::string_view text) {
    try {
        return WholeNumber(text);
    } catch (const TableError& error) {
        row.Refuse(column, error.what());
    }
}

float DecimalIn(const Table::Row& row, std::string_view column, std::string_view text) {
    try {
        return DecimalNumber(text);
    } catch (const TableError& error) {
        row.Refuse(column, error.what());
    }
}

// Keeps the order of the cell, and an item named twice stays two entries. A cell without words
// gives an empty list, so callers that need something must check for it.
std::vector<ItemAmount> ReadAmounts(const Table::Row& row, std::string_view column, const GameData& data) {
    std::vector<ItemAmount> amounts;
    for (const std::string& word : row.Words(column)) {
        const std::size_t colon = word.find(':');
        // Without this check npos + 1 would wrap to 0, and "13" would read as 13 pieces of item
        // 13.
        if (colon == std::string::npos) row.Refuse(column, fmt::format("\"{}\" is no item:quantity", word));
        const ItemAmount amount{NumberIn(row, column, word.substr(0, colon)),
                                NumberIn(row, column, word.substr(colon + 1))};
        if (!data.FindItem(amount.item)) row.Refuse(column, fmt::format("there is no item {}", amount.item));
        if (amount.quantity < 1) row.Refuse(column, fmt::format("\"{}\" gives nothing", word));
        amounts.push_back(amount);
    }
    return amounts;
}

// Replaces what both lists held before.
void ReadSkillList(const Table::Row& row, const GameData& data, std::vector<int>& skills, std::vector<int>& levels) {
    const auto read = [&](std::string_view column, auto isAllowed, std::string_view reason) {
        std::vector<int> numbers;
        for (const std::string& word : row.Words(column)) {
            const int number = NumberIn(row, column, word);
            if (!isAllowed(number)) row.Refuse(column, fmt::format("{} {}", number, reason));
            numbers.push_back(number);
        }
        return numbers;
    };
    skills = read("Skills", [&](int serial) { return data.skills.contains(serial); }, "is no skill");
    levels = read("SkillLevels", [](int level) { return level >= 1 && level <= Skill::kLevels; }, "is no level");
    // Levels go with skills by place, so the lists must be equally long. Two empty cells pass;
    // ReadDetailTable takes that as a sign to use the skills of the kind.
    if (skills.size() != levels.size()) row.Refuse("SkillLevels", "must hold one level for each skill");
}

}  // namespace Server::Readers
