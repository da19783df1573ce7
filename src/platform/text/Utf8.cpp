#include "platform/text/Utf8.h"

#include <algorithm>
#include <bit>

namespace {

/// The last three have no width: they join signs and choose how these look.
constexpr std::u32string_view kBlanks = U" \u00A0\u3000\u200B\u200D\uFE0F";

bool IsInsideCharacter(char byte) {
    return (static_cast<unsigned char>(byte) & 0xC0) == 0x80;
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
    for (std::size_t i = 0; i < text.size();) {
        const auto lead = static_cast<unsigned char>(text[i++]);
        const int length = std::countl_one(lead);  // as many ones as the letter has bytes; none for ASCII
        char32_t letter = lead & (0xFFu >> length);
        int read = 1;
        for (; read < length && i < text.size() && IsInsideCharacter(text[i]); ++read)
            letter = letter << 6 | (static_cast<unsigned char>(text[i++]) & 0x3F);
        letters += length != 1 && length <= 4 && read >= length ? letter : U'\uFFFD';
    }
    return letters;
}

bool Utf8::IsBlank(std::string_view text) {
    return std::ranges::all_of(Decode(text), [](char32_t letter) { return kBlanks.find(letter) != kBlanks.npos; });
}
