#pragma once

#include "platform/object/SceneObject.h"

/// Base of the managers: one living object of each class, reached through Instance. A second one removes its whole
/// scene object when it is created, so a manager that survives scene loads goes on serving.
template <class T>
class SingletonTool : public Component {
public:
    /// None while no object of the class lives.
    static T* Instance() { return instance.Get(); }
    static bool isInitialized() { return Instance() != nullptr; }

    /// A class that overrides this calls it first and goes on only if IsInstance.
    void OnCreate() override {
        if (instance) {
            Object().Destroy();
        } else {
            instance = static_cast<T*>(this);
        }
    }

protected:
    bool IsInstance() const { return Instance() == this; }

private:
    static inline Ref<T> instance;
};
