/*
 * Counts the whole seconds, rounded up, from a given time to the next turns.
 */
#include "shop/ads/RefreshTimes.h"

#include <algorithm>

RefreshTimes RefreshTimes::At(DateTime now) {
    const auto untilHour = [now](int hour) {
        const auto midnight = std::chrono::floor<std::chrono::days>(now);
        DateTime next = midnight + std::chrono::hours(hour);
        if (now >= next) next += std::chrono::days(1);
        return std::chrono::ceil<std::chrono::seconds>(next - now);
    };
    const auto nextDay = untilHour(16);
    // At 10:00 the next 04:00 is 18 hours off and 16:00 six, so both fields hold six hours.
    return {std::min(untilHour(4), nextDay), nextDay};
}
