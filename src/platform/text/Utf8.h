#pragma once

#include <cstddef>
#include <string>
#include <string_view>

/// Texts are UTF-8; these step through them by whole characters.
namespace Utf8 {

/// Where the next character begins, or the end.
std::size_t Next(std::string_view text, std::size_t at);
/// Where the character before this place begins.
std::size_t Previous(std::string_view text, std::size_t at);
/// How long accounts and names count as: most characters are one unit, rare ones two.
int Utf16Length(std::string_view text);
/// All characters; bytes that are none become U+FFFD.
std::u32string Decode(std::string_view text);
/// Every byte belongs to a character.
bool IsWhole(std::string_view text);
/// Nothing in it can be seen.
bool IsBlank(std::string_view text);

}  // namespace Utf8
