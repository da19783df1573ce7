#pragma once

#include <memory>

#include "platform/object/Routine.h"

/// Whoever changes what the player owns does so alone and until the answer is known; those who only ask go together.
/// Answers tell totals: if one came, or was repeated, after a later one, the older totals would stay.
class Turn {
public:
    Routine Begin(bool alone) {
        const auto isFree = [alone] { return taken.expired() || (!alone && !isTakenAlone); };
        while (!isFree()) co_await Until(isFree);
        own = taken.lock();
        if (!own) taken = own = std::make_shared<char>();
        isTakenAlone = alone;
    }
    bool HasBegun() const { return own != nullptr; }
    /// Also when its holder is gone.
    void End() { own.reset(); }

private:
    static inline std::weak_ptr<char> taken;
    static inline bool isTakenAlone = false;
    std::shared_ptr<char> own;
};
