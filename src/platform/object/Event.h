#pragma once

#include <deque>
#include <functional>

#include "platform/Guarded.h"
#include "platform/object/Component.h"

/// A list of handlers, called in the order in which they subscribed. A handler ends with its owner, also while the
/// event is raised; one that subscribes then hears the next raise. One that fails keeps nothing from the others.
template <class... Args>
class Event {
public:
    using Handler = std::function<void(Args...)>;

    void Subscribe(Component& owner, Handler call) { handlers.push_back({&owner, std::move(call)}); }

    template <class C>
    void Subscribe(C& owner, void (C::*method)(Args...)) {
        Subscribe(static_cast<Component&>(owner), [&owner, method](Args... args) { (owner.*method)(args...); });
    }

    void Raise(Args... args) {
        {
            const Raising raising(depth);
            const std::size_t count = handlers.size();
            for (std::size_t i = 0; i < count; ++i)
                if (handlers[i].owner) Guarded("The handler of an event", [&] { handlers[i].call(args...); });
        }
        if (depth == 0) std::erase_if(handlers, [](const Entry& entry) { return !entry.owner; });
    }

private:
    /// Counts calls within calls, also when a handler throws.
    struct Raising {
        explicit Raising(int& newDepth) : depth(newDepth) { ++depth; }
        ~Raising() { --depth; }
        int& depth;
    };

    struct Entry {
        Ref<Component> owner;
        Handler call;
    };

    std::deque<Entry> handlers;  // a deque keeps its entries in place when a handler adds another
    int depth = 0;
};
