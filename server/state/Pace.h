#pragma once

#include <chrono>
#include <cstdint>
#include <unordered_map>

namespace Server {

/// Lets a player do something once in a while; a few times may come together, as after a lost connection.
class Pace {
public:
    Pace(std::chrono::seconds time, int together) : time(time), together(together) {}

    bool Allows(std::int64_t account) {
        const auto now = std::chrono::steady_clock::now();
        auto& busyUntil = accounts[account];
        if (busyUntil > now + time * (together - 1)) return false;
        busyUntil = std::max(busyUntil, now) + time;
        return true;
    }

private:
    std::chrono::seconds time;
    int together;
    std::unordered_map<std::int64_t, std::chrono::steady_clock::time_point> accounts;
};

}  // namespace Server
