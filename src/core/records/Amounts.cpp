/*
 * Turns a text list into amounts in the order of the text; a number that stands there twice gives
 * two entries, which are not added up.
 */
#include "core/records/Amounts.h"

#include "platform/text/Numbers.h"
#include "platform/text/Split.h"

std::vector<Amount> ReadAmounts(std::string_view list) {
    std::vector<Amount> amounts;
    for (const auto entry : Split(list, ";")) {
        const auto values = Split(entry, ",");
        // Values after the second are ignored: "13,120,5" gives number 13 and quantity 120.
        if (values.size() >= 2) amounts.push_back({Numbers::Int(values[0]), Numbers::Int(values[1])});
    }
    return amounts;
}
