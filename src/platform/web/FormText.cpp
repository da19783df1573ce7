#include "platform/web/FormText.h"

#include <fmt/format.h>

#include <string_view>

namespace {

void AppendEncoded(std::string& text, std::string_view part) {
    constexpr std::string_view kPlain = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_.~";
    for (const char sign : part) {
        if (kPlain.find(sign) != std::string_view::npos)
            text += sign;
        else
            text += fmt::format("%{:02X}", static_cast<unsigned char>(sign));
    }
}

}  // namespace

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
