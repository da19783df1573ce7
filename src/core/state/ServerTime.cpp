#include "core/state/ServerTime.h"

#include "platform/Clock.h"

namespace {

/// An answer takes its time; what is less says nothing about the clock.
constexpr std::chrono::minutes kOrdinaryDelay{1};

/// How far the server's clock is ahead of the device's.
DateTime::duration lead{};

}  // namespace

DateTime ServerTime::Now() {
    return Clock::UtcNow() + lead;
}

void ServerTime::Learn(DateTime told) {
    lead = told - Clock::UtcNow();
    if (std::chrono::abs(lead) < kOrdinaryDelay) lead = {};
}
