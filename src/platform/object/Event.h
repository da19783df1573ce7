#pragma once

#include <deque>
#include <functional>
#include <optional>

#include "platform/Guarded.h"
#include "platform/object/Component.h"

/// A list of handlers, called in the order in which they subscribed. A handler ends with its owner. Adding and removing
/// while the event is raised is safe: a new handler hears the next raise, a removed one hears nothing more. One that
/// fails keeps nothing from the others.
template <class... Args>
class Event {
public:
    using Handler = std::function<void(Args...)>;

    void Subscribe(Component& owner, Handler call) {
        handlers.push_back({Ref<Component>(&owner), false, std::move(call)});
    }

    template <class C>
    void Subscribe(C& owner, void (C::*method)(Args...)) {
        Subscribe(static_cast<Component&>(owner), [&owner, method](Args... args) { (owner.*method)(args...); });
    }

    /// For the whole run of the program.
    void SubscribeForever(Handler call) { handlers.push_back({{}, true, std::move(call)}); }

    void Clear() {
        for (Entry& entry : handlers) {
            entry.owner = nullptr;
            entry.forever = false;
        }
    }

    void Raise(Args... args) {
        {
            const Raising raising(depth);
            const std::size_t count = handlers.size();
            for (std::size_t i = 0; i < count; ++i)
                if (handlers[i].IsAlive()) Guarded("The handler of an event", [&] { handlers[i].call(args...); });
        }
        if (depth == 0) std::erase_if(handlers, [](const Entry& entry) { return !entry.IsAlive(); });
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
        bool forever = false;
        Handler call;
        bool IsAlive() const { return forever || owner; }
    };

    std::deque<Entry> handlers;  // a deque keeps its entries in place when a handler adds another
    int depth = 0;
};
