#pragma once

#include <string>
#include <string_view>

/// The game's texts by term, from assets/texts/terms.tsv: a row per term, a column per language.
namespace Terms {

/// An unknown term is logged once and shows itself.
const std::string& Find(std::string_view term);
bool Exists(std::string_view term);

/// "en" or "zh-TW". Follows the system's language until it is set.
void SetLanguage(std::string_view language);
const std::string& Language();

}  // namespace Terms
