/*
 * Formats a patrol's time as a clock, held within its limits.
 */
#include "missions/records/PatrolTime.h"

#include <fmt/format.h>

#include <algorithm>

std::string PatrolTime::Text() const {
    const auto seconds = std::clamp(out, std::chrono::seconds{0}, kLongest).count();
    // 25509 seconds give "07:05:09"; a full day shows as "24:00:00".
    return fmt::format("{:02}:{:02}:{:02}", seconds / 3600, seconds / 60 % 60, seconds % 60);
}

std::string PatrolTime::Remaining() const {
    // After 541 seconds 59 are left, "00:59"; from ten minutes on it stays "00:00".
    const auto seconds = std::max(kShortest - out, std::chrono::seconds{0}).count();
    return fmt::format("{:02}:{:02}", seconds / 60, seconds % 60);
}
