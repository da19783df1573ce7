/*
 * Tells the time from the device's clock, or from a replacement set through SetSource.
 */
#include "platform/Clock.h"

#include <fmt/format.h>

#include <ctime>

namespace Clock {

namespace {
// An empty function means the device's clock. Being a local static, it is ready even for callers
// that run during static initialization.
std::function<DateTime()>& Source() {
    static std::function<DateTime()> source;
    return source;
}
}  // namespace

DateTime UtcNow() {
    if (Source()) return Source()();
    return std::chrono::floor<std::chrono::milliseconds>(std::chrono::system_clock::now());
}

std::string LocalDate() {
    // Goes through UtcNow, so a replaced clock changes the date too.
    const std::time_t now = std::chrono::system_clock::to_time_t(UtcNow());
    std::tm local{};
    localtime_r(&now, &local);
    return fmt::format("{:04}-{:02}-{:02}", local.tm_year + 1900, local.tm_mon + 1, local.tm_mday);
}

void SetSource(std::function<DateTime()> source) {
    Source() = std::move(source);
}

}  // namespace Clock
