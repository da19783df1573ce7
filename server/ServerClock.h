#pragma once

#include <atomic>

#include "platform/text/Dates.h"

namespace Server {

/// The server's time of day: the device's, until somebody says what time it is.
class ServerClock {
public:
    DateTime Now() const;

    /// Holds the clock at a moment.
    void Stop(DateTime moment);
    void Advance(std::chrono::milliseconds time) { Stop(Now() + time); }

private:
    std::atomic<DateTime> stoppedAt = Dates::kMinimum;
};

}  // namespace Server
