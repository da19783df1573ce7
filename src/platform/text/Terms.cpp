/*
 * Looks up texts in a table that holds a single language at a time. Current reads the file on
 * first use, in the system's language, and SetLanguage replaces the whole table. The references
 * that Find and Language return point into that table, so they shouldn't be kept across a change
 * of language.
 */
#include "platform/text/Terms.h"

#include <cstdlib>
#include <fstream>
#include <unordered_map>

#include "platform/Folders.h"
#include "platform/Log.h"
#include "platform/text/Split.h"

namespace {

// Together with equal_to<> this lets the map be searched by a string_view without building a
// string.
struct TextHash : std::hash<std::string_view> {
    using is_transparent = void;
};
using Texts = std::unordered_map<std::string, std::string, TextHash, std::equal_to<>>;

struct Table {
    std::string language;
    Texts texts;
};

/// "\n" in the file stands for a line's end.
std::string WithLineEnds(std::string_view cell) {
    std::string text;
    for (std::size_t i = 0; i < cell.size(); ++i)
        if (cell.substr(i, 2) == "\\n") {
            text += '\n';
            ++i;
        } else {
            text += cell[i];
        }
    return text;
}

Texts Read(std::string_view language) {
    const auto path = Folders::Assets() / "texts/terms.tsv";
    std::ifstream file(path);
    std::string line;
    // A file that can't be opened leaves this line empty, so it ends in the error about the
    // missing column.
    std::getline(file, line);
    const auto columns = Split(std::string_view(line), "\t");
    const auto column = static_cast<std::size_t>(std::ranges::find(columns, language) - columns.begin());
    Texts texts;
    if (column == columns.size()) {
        Log::Error("{} has no column \"{}\"", path.string(), language);
        return texts;
    }
    for (int number = 2; std::getline(file, line); ++number) {
        if (line.empty()) continue;
        const auto cells = Split(std::string_view(line), "\t");
        if (cells.size() <= column)
            Log::Error("{}:{}: \"{}\" has no text in \"{}\"", path.string(), number, cells[0], language);
        else if (!texts.emplace(cells[0], WithLineEnds(cells[column])).second)
            Log::Error("{}:{}: \"{}\" is there twice", path.string(), number, cells[0]);
    }
    return texts;
}

std::string SystemLanguage() {
    // The first variable that is set and not empty decides alone: with LC_ALL "C" the result is
    // "en", even if LANG begins with "zh".
    for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"})
        if (const char* value = std::getenv(name); value && *value)
            return std::string_view(value).starts_with("zh") ? "zh-TW" : "en";
    return "en";
}

Table& Current() {
    static Table table = [] {
        const std::string language = SystemLanguage();
        return Table{language, Read(language)};
    }();
    return table;
}

}  // namespace

const std::string& Terms::Find(std::string_view term) {
    Texts& texts = Current().texts;
    const auto found = texts.find(term);
    if (found != texts.end()) return found->second;
    Log::Warning("There is no text for the term \"{}\"", term);
    // The term is stored as its own text, so the next search finds it and doesn't warn again.
    // References given out earlier stay valid when the map grows.
    return texts.emplace(term, term).first->second;
}

bool Terms::Exists(std::string_view term) {
    return Current().texts.contains(term);
}

std::string Terms::Fill(std::string_view term, std::string_view mark, std::string_view value) {
    return Fill(term, {{mark, value}});
}

std::string Terms::Fill(std::string_view term,
                        std::initializer_list<std::pair<std::string_view, std::string_view>> marksAndValues) {
    std::string text = Find(term);
    for (const auto& [mark, value] : marksAndValues)
        for (auto at = text.find(mark); at != std::string::npos; at = text.find(mark, at + value.size()))
            text.replace(at, mark.size(), value);
    return text;
}

void Terms::SetLanguage(std::string_view language) {
    // The new table is complete before the old one is replaced, so the argument may be a view of
    // Language() itself.
    Current() = {std::string(language), Read(language)};
}

const std::string& Terms::Language() {
    return Current().language;
}
