/*
 * Turns the lists that the game sends as text into numbers. Malformed text ends in a Refusal, so
 * callers never go on with half a list.
 */
#include "server/operations/Lists.h"

#include "platform/text/Numbers.h"
#include "platform/text/Split.h"
#include "server/requests/Refusal.h"

namespace Server {

std::vector<int> ReadNumbers(std::string_view text) {
    try {
        return Numbers::ReadList(text);
    } catch (const Numbers::FormatError&) {
        throw Refusal("malformed list of numbers");
    }
}

std::map<int, int> ReadQuantities(std::string_view text, int most) {
    std::map<int, int> quantities;
    for (const std::string_view entry : SplitFilled(text, ";")) {
        const auto parts = Split(entry, ",");
        const auto number = parts.size() == 2 ? Numbers::TryInt(parts[0]) : std::nullopt;
        const auto count = parts.size() == 2 ? Numbers::TryInt(parts[1]) : std::nullopt;
        if (!number || !count || *count < 0 || *count > most) throw Refusal("malformed list of quantities");
        // A number named twice adds up: "7,2;7,3" gives 5 for 7. The limit is held against each
        // entry.
        quantities[*number] += *count;
    }
    return quantities;
}

}  // namespace Server
