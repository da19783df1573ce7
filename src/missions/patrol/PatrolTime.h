#pragma once

#include <chrono>
#include <string>

/// How long a patrol has been out, as the panel tells it.
struct PatrolTime {
    static constexpr std::chrono::seconds kLongest = std::chrono::hours(24);
    static constexpr std::chrono::seconds kShortest = std::chrono::minutes(10);

    std::chrono::seconds out{};

    bool CanCollect() const { return out >= kShortest; }
    /// "07:05:09", at most a day.
    std::string Text() const;
    /// "00:59" until its spoils can be collected.
    std::string Remaining() const;
};
