#pragma once

#include <string>

#include "platform/text/Dates.h"

namespace Server {

/// An event that comes back every week.
struct WeeklyEvent {
    int number = 0;
    /// 1 and 2 are about head-hunting, 3 about attacks on other rulers.
    int type = 0;
    /// Of the week that begins on Monday, by the game's calendar.
    int firstDay = 0, days = 1;
    std::string banner, marker;

    /// The record of the event that runs, or else of the next one.
    std::string Text(DateTime now) const;
    bool IsRunning(DateTime now) const;
};

}  // namespace Server
