#pragma once

#include "platform/text/Dates.h"

/// What the server's clock says about the next turns of the day.
struct RefreshTimes {
    std::chrono::seconds untilFreeDraw{};  // at 04:00 or 16:00
    std::chrono::seconds untilNextDay{};   // at 16:00

    static RefreshTimes At(DateTime now);
};
