/*
 * Builds the text of each treasure at each of its levels from the treasure table, once in English
 * and once in Chinese. The constructor walks the rows and levels, DescriptionAt fills the marks in
 * a description, and ValueAt works out the number for each mark. Lookups then just search the
 * finished map.
 */
#include "ruler/TreasureStaticInfo.h"

#include <fmt/format.h>

#include <array>

#include "platform/Folders.h"
#include "platform/text/Table.h"
#include "platform/text/Terms.h"

namespace {

constexpr int kHighestLevel = 9;
constexpr std::array<std::string_view, 3> kValues = {"Value1", "Value2", "Value3"};

/// "5+5" begins with 5 and grows by 5 with each level; otherwise the cell names the value of every level.
std::string ValueAt(const Table::Row& row, std::string_view column, int level) {
    const auto words = row.Words(column);
    // With several words the level is the index, so the first word belongs to level 0.
    if (words.size() > 1) return words.at(static_cast<std::size_t>(level));
    const std::string& text = words.at(0);
    // The search starts at the second character, so a leading minus stays part of the first
    // number. "5+5" gives 20 at level 3, and "10-2" gives 4.
    const std::size_t sign = text.find_first_of("+-", 1);
    return std::to_string(WholeNumber(text.substr(0, sign)) +
                          level * (text[sign] == '-' ? -1 : 1) * WholeNumber(text.substr(sign + 1)));
}

std::string DescriptionAt(const Table::Row& row, std::string_view column, int level) {
    std::string text = row.Text(column);
    for (std::size_t i = 0; i < kValues.size(); ++i) {
        const std::string mark = fmt::format("#{}", i + 1);
        const std::size_t at = text.find(mark);
        // Replaces the first "#1", "#2" and "#3" only. A value column is read just when its mark
        // occurs, so a row may leave the others unused.
        if (at != std::string::npos) text.replace(at, mark.size(), ValueAt(row, kValues[i], level));
    }
    return text;
}

}  // namespace

TreasureStaticInfo::TreasureStaticInfo(bool isChinese) {
    const std::string name = isChinese ? "Name zh-TW" : "Name";
    const std::string description = isChinese ? "Description zh-TW" : "Description";
    for (const Table::Row& row : Table(Folders::Assets() / "tables/treasures.tsv")) {
        const int treasure = row.Whole("No", 0, 99);
        const std::string& levels = row.Text("Levels");  // "0-9"
        // Takes the first and last characters as digits: "0-4" makes five entries, and a lone "3"
        // makes one.
        for (int level = levels.front() - '0'; level <= std::min(kHighestLevel, levels.back() - '0'); ++level)
            rows[{treasure, level}] = {treasure, level, row.Text(name), DescriptionAt(row, description, level)};
    }
}

const TreasureStaticInfo& TreasureStaticInfo::GetInstance() {
    // Both languages are built on the first call. The choice between them is made on each call, so
    // a change of language shows at the next lookup.
    static const TreasureStaticInfo english(false), chinese(true);
    return Terms::Language() == "zh-TW" ? chinese : english;
}

const TreasureInfo* TreasureStaticInfo::GetTreasureInfo(int treasure, int level) const {
    const auto found = rows.find({treasure, level});
    return found == rows.end() ? nullptr : &found->second;
}

std::string TreasureStaticInfo::GetTreasureName(int treasure) const {
    // The name is the same at all levels, so the entry of level 1 serves for it.
    const TreasureInfo* info = GetTreasureInfo(treasure, 1);
    return info ? info->Name : "Error";
}

std::string TreasureStaticInfo::GetTreasureDescription(int treasure, int level) const {
    const TreasureInfo* info = GetTreasureInfo(treasure, level);
    return info ? info->SkillDescription : "Error";
}
