#pragma once

#include <functional>

#include "platform/text/Dates.h"

/// The time of day. Only this clock is asked for it, so that a test can say what time it is.
namespace Clock {

DateTime UtcNow();

/// Takes the place of the device's clock; none gives it back.
void SetSource(std::function<DateTime()> source);

/// Holds the clock at one moment while it lives.
class Stopped {
public:
    explicit Stopped(DateTime moment) : now(moment) {
        SetSource([this] { return now; });
    }
    ~Stopped() { SetSource({}); }
    Stopped(const Stopped&) = delete;
    Stopped& operator=(const Stopped&) = delete;

    void Advance(std::chrono::milliseconds time) { now += time; }

private:
    DateTime now;
};

}  // namespace Clock
