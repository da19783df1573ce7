#include "platform/text/Utf8.h"

#include <algorithm>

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
        const int more = lead < 0x80 ? 0 : lead >> 5 == 6 ? 1 : lead >> 4 == 14 ? 2 : lead >> 3 == 30 ? 3 : -1;
        char32_t letter = more == 0 ? lead : lead & (0x3Fu >> std::max(more, 0));
        int read = 0;
        for (; read < more && i < text.size() && (static_cast<unsigned char>(text[i]) & 0xC0) == 0x80; ++read)
            letter = letter << 6 | (static_cast<unsigned char>(text[i++]) & 0x3F);
        letters += read == more ? letter : U'\uFFFD';
    }
    return letters;
}

bool Utf8::IsBlank(std::string_view text) {
    return std::ranges::all_of(Decode(text), [](char32_t letter) { return kBlanks.find(letter) != kBlanks.npos; });
}
