#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "platform/object/Ref.h"
#include "platform/object/Routine.h"

class ClassInfo;
class SceneObject;

/// What an object can do. A component is made by SceneObject::Add or by a scene or template file; it finds its
/// object from OnCreate on, not yet in its constructor.
class Component : public Referable {
public:
    ~Component() override = default;

    SceneObject& Object() const { return *object; }

    /// Once, inside the call that creates it; for an object that a file marks hidden, when it is first shown.
    virtual void OnCreate() {}
    /// Each time it becomes live: enabled, and its object shown with all its parents.
    virtual void OnShow() {}
    /// Once, after the creating code has finished and before the first OnFrame.
    virtual void OnStart() {}
    virtual void OnFrame() {}
    virtual void OnHide() {}
    /// Once as false after the start, then at every real pause and resume of the program.
    virtual void OnPause(bool paused) { (void)paused; }
    virtual void OnDestroy() {}

    bool IsEnabled() const { return enabled; }
    void SetEnabled(bool on);
    bool IsLive() const { return live; }

    /// The first component of a class on the same object, or none.
    template <class T>
    T* Get() const;

    /// Runs the routine up to its first wait at once. It ends when this component is destroyed or becomes hidden.
    RoutineHandle Run(Routine routine);
    void StopRoutines();
    /// Calls after seconds of game time, or of real time.
    RoutineHandle After(float seconds, std::function<void()> call);
    RoutineHandle AfterReal(float seconds, std::function<void()> call);

protected:
    /// What drawing does with it when it walks through the tree.
    enum class DrawRole : unsigned char { None, Drawable, Scope };

    Component() = default;

    DrawRole drawRole = DrawRole::None;

private:
    friend class DrawWalk;
    friend class ClassInfo;
    friend class ObjectLife;
    friend class Routines;
    friend class SceneObject;

    SceneObject* object = nullptr;
    const ClassInfo* info = nullptr;  // none for a class that no file names
    int runningRoutines = 0;
    bool hasFrame = false;
    bool enabled = true;
    bool created = false;
    bool live = false;
    bool startAsked = false;
    bool started = false;
};

/// All components of an object, for code that knows no more of it than its name.
const std::vector<std::unique_ptr<Component>>& ComponentsOf(const SceneObject& object);

template <class T>
T* ComponentOf(const SceneObject& object) {
    for (const auto& component : ComponentsOf(object))
        if (auto* found = dynamic_cast<T*>(component.get()); found && !component->IsGone()) return found;
    return nullptr;
}

template <class T>
T* Component::Get() const {
    return ComponentOf<T>(*object);
}
