/*
 * Cuts texts at a separator and strips the blanks around them. The results are views, so the text
 * must outlive them.
 */
#include "platform/text/Split.h"

std::vector<std::string_view> Split(std::string_view text, std::string_view separator) {
    std::vector<std::string_view> parts;
    for (;;) {
        const auto end = text.find(separator);
        parts.push_back(text.substr(0, end));
        // Without a further separator substr has taken the whole rest: "a,,b" gives "a", "" and
        // "b".
        if (end == std::string_view::npos) return parts;
        text.remove_prefix(end + separator.size());
    }
}

std::vector<std::string_view> SplitFilled(std::string_view text, std::string_view separator) {
    auto parts = Split(text, separator);
    std::erase(parts, std::string_view());
    return parts;
}

std::string_view Trim(std::string_view text) {
    constexpr std::string_view blanks = " \t\r\n\v\f";
    const auto first = text.find_first_not_of(blanks);
    if (first == std::string_view::npos) return {};
    return text.substr(first, text.find_last_not_of(blanks) - first + 1);
}
