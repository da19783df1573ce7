#include "platform/text/Utf8.h"

namespace {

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
