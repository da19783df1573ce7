#pragma once

#include <string>
#include <string_view>

#include "platform/Random.h"

/// A text with a few places changed, cut out, doubled or replaced by what numbers and lists are made of. The largest
/// numbers are those that can still be added up: the game trusts its server not to have more of anything.
inline std::string Damaged(std::string text, Random& random) {
    constexpr std::string_view pieces[] = {"&",   ";", ",", "@",    "-",         "\"",         "{",
                                           "}",   "[", "]", "\r\n", "0",         "9",          "-1",
                                           "1e9", ".", "x", "",     "999999999", "-999999999", "null"};
    for (int change = random.Int(1, 5); change > 0; --change) {
        const auto place = static_cast<std::size_t>(random.Int(0, static_cast<int>(text.size()) + 1));
        const auto length = static_cast<std::size_t>(random.Int(0, random.Int(0, 4) == 0 ? 40 : 3));
        const auto piece = pieces[random.Int(0, static_cast<int>(std::size(pieces)))];
        text.replace(place, length, piece);
    }
    return text;
}
