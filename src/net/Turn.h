#pragma once

#include <memory>

#include "platform/object/Routine.h"

/// Whoever changes what the player owns, or fetches all of it, does so alone and until the answer is known. Answers tell
/// totals: if one came, or was repeated, after a later one, the older totals would stay.
class Turn {
public:
    Routine Begin() {
        while (!taken.expired()) co_await Until([] { return taken.expired(); });
        taken = own = std::make_shared<char>();
    }
    bool HasBegun() const { return own != nullptr; }
    /// Also when its holder is gone.
    void End() { own.reset(); }

private:
    static inline std::weak_ptr<char> taken;
    std::shared_ptr<char> own;
};
