#pragma once

#include <functional>
#include <string>

#include "platform/text/Dates.h"

/// The time of day. Only this clock is asked for it, so that a test can say what time it is.
namespace Clock {

DateTime UtcNow();
/// The date where the device is: "2025-02-13".
std::string LocalDate();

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
