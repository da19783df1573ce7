#pragma once

#include <string>

#include "core/records/EventInfo.h"
#include "platform/text/Dates.h"

/// When an event of the server runs, by the server's own clock.
namespace EventTime {

/// From its first moment on, not at its last. Throws when a date can't be read.
bool IsRunning(const EventInfo& event, DateTime now);
/// "1 d 3 h left", in the last day "5 h 7 min left".
std::string Remaining(const EventInfo& event, DateTime now);

}  // namespace EventTime
