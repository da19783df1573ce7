#pragma once

#include <utility>

#include "platform/object/SceneObject.h"

/// What one scene leaves to a later one without storing it. It ends with the program, and when another account comes.
namespace Session {

/// Stands among the persistent objects as long as the session lasts.
SceneObject& Current();
void End();

/// As good as new in each session.
template <class T>
class Value {
public:
    T& Get() {
        if (session.Get() != &Current()) {
            session = &Current();
            value = {};
        }
        return value;
    }
    T Take() { return std::exchange(Get(), {}); }
    operator const T&() { return Get(); }
    Value& operator=(T newValue) {
        Get() = std::move(newValue);
        return *this;
    }

private:
    Ref<SceneObject> session;
    T value{};
};

}  // namespace Session
