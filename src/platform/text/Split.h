#pragma once

#include <concepts>
#include <string>
#include <string_view>
#include <vector>

/// Lists in texts: items with a separator between them and no escaping.
/// The parts of a text that lives on are views into it; those of a temporary are texts of their own.

/// All parts, empty ones too: an empty text gives one empty part.
std::vector<std::string_view> Split(std::string_view text, std::string_view separator);
/// Only the parts that hold something.
std::vector<std::string_view> SplitFilled(std::string_view text, std::string_view separator);

template <std::same_as<std::string> Text>
std::vector<std::string> Split(Text&& temporary, std::string_view separator) {
    const auto parts = Split(std::string_view(temporary), separator);
    return {parts.begin(), parts.end()};
}
template <std::same_as<std::string> Text>
std::vector<std::string> SplitFilled(Text&& temporary, std::string_view separator) {
    const auto parts = SplitFilled(std::string_view(temporary), separator);
    return {parts.begin(), parts.end()};
}

/// The way back: each value as text with the separator between them.
template <class Range, class Write>
std::string Join(const Range& range, std::string_view separator, Write write) {
    std::string text;
    for (const auto& value : range) {
        if (&value != &*std::begin(range)) text += separator;
        text += write(value);
    }
    return text;
}

/// Without the blanks, tabs and line ends around it.
std::string_view Trim(std::string_view text);
