#include "platform/text/Utf8.h"

#include <algorithm>
#include <bit>
#include <optional>

namespace {

/// The last three have no width: they join signs and choose how these look.
constexpr std::u32string_view kBlanks = U" \u00A0\u3000\u200B\u200D\uFE0F";

bool IsInsideCharacter(char byte) {
    return (static_cast<unsigned char>(byte) & 0xC0) == 0x80;
}

/// The letter at this place, which moves behind it. None where the bytes are none.
std::optional<char32_t> ReadLetter(std::string_view text, std::size_t& at) {
    constexpr char32_t kLowest[] = {0, 0, 0x80, 0x800, 0x10000};  // of so many bytes; what is below needs fewer
    const auto lead = static_cast<unsigned char>(text[at++]);
    const int length = std::countl_one(lead);  // as many ones as the letter has bytes; none for ASCII
    char32_t letter = lead & (0xFFu >> length);
    int read = 1;
    for (; read < length && at < text.size() && IsInsideCharacter(text[at]); ++read)
        letter = letter << 6 | (static_cast<unsigned char>(text[at++]) & 0x3F);
    if (length == 1 || length > 4 || read < length || letter < kLowest[length]) return std::nullopt;
    const bool isHalf = letter >= 0xD800 && letter < 0xE000;  // of a letter in UTF-16
    return isHalf || letter > 0x10FFFF ? std::nullopt : std::optional(letter);
}

}  // namespace

std::size_t Utf8::Next(std::string_view text, std::size_t at) {
    if (at < text.size()) ++at;
    while (at < text.size() && IsInsideCharacter(text[at])) ++at;
    return at;
}

std::size_t Utf8::Previous(std::string_view text, std::size_t at) {
    if (at > 0) --at;
    while (at > 0 && IsInsideCharacter(text[at])) --at;
    return at;
}

int Utf8::Utf16Length(std::string_view text) {
    int units = 0;
    for (const char byte : text) {
        if (!IsInsideCharacter(byte)) ++units;
        if (static_cast<unsigned char>(byte) >= 0xF0) ++units;
    }
    return units;
}

std::u32string Utf8::Decode(std::string_view text) {
    std::u32string letters;
    letters.reserve(text.size());
    for (std::size_t at = 0; at < text.size();) letters += ReadLetter(text, at).value_or(U'\uFFFD');
    return letters;
}

bool Utf8::IsWhole(std::string_view text) {
    for (std::size_t at = 0; at < text.size();)
        if (!ReadLetter(text, at)) return false;
    return true;
}

bool Utf8::IsBlank(std::string_view text) {
    return std::ranges::all_of(Decode(text), [](char32_t letter) { return kBlanks.find(letter) != kBlanks.npos; });
}
