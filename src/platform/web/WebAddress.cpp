/*
 * Prepares text for web requests by cutting an address into server and path and by writing fields
 * as an URL-encoded form. Both work on the text alone and check nothing about the address.
 */
#include "platform/web/WebAddress.h"

#include <fmt/format.h>

#include <string_view>

namespace {

// Works byte by byte, so a UTF-8 letter of two bytes becomes two escapes: "ä" turns into "%C3%A4",
// and a space into "%20".
void AppendEncoded(std::string& text, std::string_view part) {
    constexpr std::string_view kPlain = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_.~";
    for (const char sign : part) {
        // The cast to unsigned char below keeps bytes from 0x80 on from being formatted as
        // negative numbers.
        if (kPlain.find(sign) != std::string_view::npos)
            text += sign;
        else
            text += fmt::format("%{:02X}", static_cast<unsigned char>(sign));
    }
}

}  // namespace

WebAddress WebAddress::Split(const std::string& address) {
    const auto scheme = address.find("://");
    const auto path = address.find('/', scheme == std::string::npos ? 0 : scheme + 3);
    if (path == std::string::npos) return {address, "/"};
    return {address.substr(0, path), address.substr(path)};
}

std::string FormText(const std::vector<std::pair<std::string, std::string>>& fields) {
    std::string text;
    for (const auto& [name, value] : fields) {
        if (!text.empty()) text += '&';
        AppendEncoded(text, name);
        text += '=';
        AppendEncoded(text, value);
    }
    return text;
}
