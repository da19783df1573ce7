#pragma once

#include <chrono>
#include <string>

/// How long a patrol has been out, as the panel tells it.
struct PatrolTime {
    static constexpr std::chrono::seconds kLongest = std::chrono::hours(24);
    static constexpr std::chrono::seconds kShortest = std::chrono::minutes(10);

    static constexpr std::chrono::minutes kSmall{15}, kMedium{3 * 60}, kLarge{12 * 60};

    std::chrono::seconds out{};

    bool CanCollect() const { return out >= kShortest; }
    /// How much has come together, from 0 to 3.
    std::size_t Heap() const { return (out >= kSmall) + (out >= kMedium) + (out >= kLarge); }
    /// "07:05:09", at most a day.
    std::string Text() const;
    /// "00:59" until its spoils can be collected.
    std::string Remaining() const;
};
