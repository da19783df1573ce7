/*
 * Inserts commas from the right: 1234567 gets them at 4, then 1.
 */
#include "platform/text/Thousands.h"

std::string WithThousands(int count) {
    std::string text = std::to_string(count);
    for (int at = static_cast<int>(text.size()) - 3; at > 0; at -= 3) text.insert(static_cast<std::size_t>(at), ",");
    return text;
}
