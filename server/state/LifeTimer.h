#pragma once

#include "platform/text/Dates.h"
#include "protocol/Lives.h"

namespace Server {

/// The ruler's lives: one more every twenty minutes until the counter is full. Gifts may raise it above that.
struct LifeTimer {
    int lives = Lives::kFull;
    /// Since when the next life has been growing. Without meaning while the counter is full.
    DateTime growingSince{};

    LifeTimer At(DateTime now) const;
    /// The time that the next life has already grown.
    std::chrono::seconds Grown(DateTime now) const;
    /// Adds or takes lives at this moment. The caller sees to it that there are enough.
    void Change(int change, DateTime now);

    bool operator==(const LifeTimer&) const = default;
};

}  // namespace Server
