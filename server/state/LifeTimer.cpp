#include "server/state/LifeTimer.h"

#include <algorithm>

#include "protocol/Lives.h"

namespace Server {

namespace {
constexpr std::chrono::minutes kTimePerLife{Lives::kMinutesForOne};
}

LifeTimer LifeTimer::At(DateTime now) const {
    if (lives >= Lives::kFull) return {lives, now};
    // A clock that was set back must not freeze the counter until it has caught up.
    if (now < growingSince) return {lives, now};
    const auto grown = (now - growingSince) / kTimePerLife;
    if (grown >= Lives::kFull - lives) return {Lives::kFull, now};
    return {lives + static_cast<int>(grown), growingSince + grown * kTimePerLife};
}

std::chrono::seconds LifeTimer::Grown(DateTime now) const {
    return std::chrono::floor<std::chrono::seconds>(now - At(now).growingSince);
}

void LifeTimer::Change(int change, DateTime now) {
    *this = At(now);
    lives += change;
}

}  // namespace Server
