#pragma once

#include <chrono>
#include <unordered_map>

namespace Server {

/// Lets somebody do something once in a while; a few times may come together, as after a lost connection.
template <class Who>
class Pace {
public:
    Pace(std::chrono::seconds time, int together) : time(time), together(together) {}

    bool Allows(const Who& who) {
        const auto now = std::chrono::steady_clock::now();
        auto& busyUntil = all[who];
        if (busyUntil > now + time * (together - 1)) return false;
        busyUntil = std::max(busyUntil, now) + time;
        return true;
    }

private:
    std::chrono::seconds time;
    int together;
    std::unordered_map<Who, std::chrono::steady_clock::time_point> all;
};

}  // namespace Server
