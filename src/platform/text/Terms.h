#pragma once

#include <initializer_list>
#include <string>
#include <string_view>
#include <utility>

/// The game's texts by term, from assets/texts/terms.tsv: a row per term, a column per language.
namespace Terms {

/// An unknown term is logged once and shows itself.
const std::string& Find(std::string_view term);
bool Exists(std::string_view term);
/// The term's text with every mark in it ("xx", "aa") replaced by a value.
std::string Fill(std::string_view term, std::string_view mark, std::string_view value);
/// With several marks.
std::string Fill(std::string_view term,
                 std::initializer_list<std::pair<std::string_view, std::string_view>> marksAndValues);

/// "en" or "zh-TW". Follows the system's language until it is set.
void SetLanguage(std::string_view language);
const std::string& Language();

}  // namespace Terms
