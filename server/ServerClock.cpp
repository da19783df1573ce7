/*
 * Passes on the device's UTC time until a moment is set, which then stands still.
 */
#include "server/ServerClock.h"

#include "platform/Clock.h"

namespace Server {

DateTime ServerClock::Now() const {
    // Read once, so that a Stop from another thread can't fall between test and use.
    const DateTime moment = stoppedAt;
    return moment == Dates::kMinimum ? Clock::UtcNow() : moment;
}

void ServerClock::Stop(DateTime moment) {
    // Dates::kMinimum stands for "not stopped", so passing it lets the clock run again.
    stoppedAt = moment;
}

}  // namespace Server
