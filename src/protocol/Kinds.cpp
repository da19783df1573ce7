/*
 * Loads the kinds of monsters and heroes from their tables into maps by number. Each map is read
 * on the first call that needs it and then stays unchanged, so references to it remain valid. Find
 * works on either map.
 */
#include "protocol/Kinds.h"

#include "platform/Folders.h"
#include "platform/text/Table.h"

namespace {

// One number for each word of the cell, in the order written, which keeps skills and their levels
// matched by position.
std::vector<int> Numbers(const Table::Row& row, std::string_view column) {
    std::vector<int> numbers;
    for (const std::string& word : row.Words(column)) numbers.push_back(WholeNumber(word));
    return numbers;
}

Table Rows(const char* file) {
    return Table(Folders::Assets() / "tables" / file);
}

}  // namespace

const std::map<int, Kinds::Skills>& Kinds::Monsters() {
    static const auto monsters = [] {
        std::map<int, Skills> kinds;
        // Assigning by number means that a later row with the same number replaces the earlier
        // one.
        for (const Table::Row& row : Rows("monsters.tsv"))
            kinds[row.Whole("No", 1, 999)] = {Numbers(row, "Skills"), Numbers(row, "SkillLevels"),
                                              Numbers(row, "ServantSkills")};
        return kinds;
    }();
    return monsters;
}

const std::map<int, Kinds::Skills>& Kinds::Heroes() {
    static const auto heroes = [] {
        std::map<int, Skills> kinds;
        // Heroes have no column for servants' skills, so that list stays empty.
        for (const Table::Row& row : Rows("heroes.tsv"))
            kinds[row.Whole("No", 1, 999)] = {Numbers(row, "Skills"), Numbers(row, "SkillLevels"), {}};
        return kinds;
    }();
    return heroes;
}

Kinds::Skills Kinds::Find(const std::map<int, Skills>& kinds, int number) {
    const auto found = kinds.find(number);
    // Returns a copy, so an unknown number yields empty lists without adding an entry to the map.
    return found == kinds.end() ? Skills{} : found->second;
}
