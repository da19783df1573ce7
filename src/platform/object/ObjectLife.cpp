/*
 * Moves components through their callbacks and keeps the lists of those waiting to start, to run
 * each frame or to be freed. Wake and Refresh decide what is live and pass it to SetLive, which
 * queues a first start; RunStarts then admits the component to the frame and pause lists.
 * Destroying marks things as gone and says goodbye at once, while the memory stays until
 * RunRemovals. Since a callback may destroy or add anything, the code works on weak references,
 * copies or indices.
 */
#include "platform/object/ObjectLife.h"

#include <algorithm>

#include "platform/Log.h"
#include "platform/object/Time.h"

namespace {

struct DelayedEnd {
    Ref<SceneObject> object;
    double due;
    TimeKind kind;
};

std::vector<Ref<Component>> waitingForStart;
std::vector<Ref<Component>> withFrame;
std::vector<Ref<Component>> startedOnes;
std::vector<DelayedEnd> delayedEnds;
// Owners of what was destroyed but may still be in use further up the call stack.
std::vector<std::unique_ptr<SceneObject>> deadObjects;
std::vector<std::unique_ptr<Component>> deadComponents;

/// A fault in one component must not take the others' frame away.
template <class Call>
void Guarded(const Component& component, const char* callback, Call call) {
    try {
        call();
    } catch (const std::exception& fault) {
        const ClassInfo* info = ClassInfo::Find(component);
        Log::Error("{} of {} on \"{}\" failed: {}", callback, info ? info->Name() : "a component",
                   component.Object().name, fault.what());
    }
}

void DropGone(std::vector<Ref<Component>>& list) {
    std::erase_if(list, [](const Ref<Component>& entry) { return !entry; });
}

}  // namespace

void ObjectLife::Create(Component& component) {
    if (component.created || component.IsGone()) return;
    component.created = true;
    Guarded(component, "OnCreate", [&] { component.OnCreate(); });
}

void ObjectLife::CollectUncreated(SceneObject& object, std::vector<Component*>& found) {
    // A sleeping object hides its whole branch from creation, not just itself.
    if (object.asleep) return;
    for (const auto& component : object.components)
        if (!component->created) found.push_back(component.get());
    for (const auto& child : object.children) CollectUncreated(*child, found);
}

void ObjectLife::Wake(SceneObject& top) {
    std::vector<Component*> found;
    CollectUncreated(top, found);
    // Weak references, as one OnCreate may destroy a component that is still to come.
    const std::vector<Ref<Component>> inOrder(found.begin(), found.end());
    // Two passes over the same list: first the ordinary components, then those created last. A
    // component without class info goes in the first pass.
    for (const bool last : {false, true})
        for (const Ref<Component>& component : inOrder)
            if (component && last == (component->info && component->info->IsCreatedLast())) Create(*component);
    if (!top.IsGone()) Refresh(top);
    // Some have left the top while they were created, such as those that persist.
    for (const Ref<Component>& component : inOrder)
        if (component) SetLive(*component, component->enabled && component->object->shownInTree);
}

void ObjectLife::SetLive(Component& component, bool live) {
    // A component that is gone can still be hidden, which destruction relies on for its OnHide,
    // but it can't be shown again.
    if (component.live == live || !component.created || (live && component.IsGone())) return;
    // Set before the callback, so that a nested call with the same value does nothing.
    component.live = live;
    if (!live) {
        component.StopRoutines();
        Guarded(component, "OnHide", [&] { component.OnHide(); });
        return;
    }
    Guarded(component, "OnShow", [&] { component.OnShow(); });
    // startAsked stays true after the start, so later shows bring OnShow but no second OnStart.
    if (!component.startAsked) {
        component.startAsked = true;
        waitingForStart.push_back(&component);
    }
}

void ObjectLife::Refresh(SceneObject& object) {
    // The parent's value must be current already, which is why the walk goes from the top down: a
    // shown object below a hidden parent counts as hidden.
    object.shownInTree = object.shown && !object.asleep && (!object.parent || object.parent->shownInTree);
    const auto copyOf = [](const auto& owned) {
        std::vector<Ref<typename std::remove_cvref_t<decltype(owned)>::value_type::element_type>> refs;
        refs.reserve(owned.size());
        for (const auto& one : owned) refs.push_back(one.get());
        return refs;
    };
    for (const auto& component : copyOf(object.components))
        if (component) SetLive(*component, component->enabled && object.shownInTree);
    for (const auto& child : copyOf(object.children))
        if (child) Refresh(*child);
}

void ObjectLife::RunStarts() {
    // An OnStart may show further components; they form the next round and start within the same
    // call.
    while (!waitingForStart.empty()) {
        const std::vector<Ref<Component>> round = std::move(waitingForStart);
        waitingForStart.clear();
        for (const Ref<Component>& component : round) {
            if (!component) continue;
            if (!component->live) {
                component->startAsked = false;  // hidden again before it could start: asks anew when next shown
                continue;
            }
            component->started = true;
            Guarded(*component, "OnStart", [&] { component->OnStart(); });
            // Checked after each callback, because the component may have destroyed itself in it.
            if (!component) continue;
            Guarded(*component, "OnPause", [&] { component->OnPause(false); });
            if (!component) continue;
            startedOnes.push_back(component);
            if (component->hasFrame) withFrame.push_back(component);
        }
    }
}

void ObjectLife::RunFrames() {
    // The count is fixed beforehand, so a component that joins during the loop waits for the next
    // call. Access by index survives growth of the list.
    const std::size_t count = withFrame.size();
    for (std::size_t i = 0; i < count; ++i) {
        Component* component = withFrame[i].Get();
        if (component && component->live) Guarded(*component, "OnFrame", [&] { component->OnFrame(); });
    }
}

void ObjectLife::Pause(bool paused) {
    // A copy, so that a handler may change the list while it is walked.
    const std::vector<Ref<Component>> listeners = startedOnes;
    for (const Ref<Component>& component : listeners)
        if (component && component->live) Guarded(*component, "OnPause", [&] { component->OnPause(paused); });
}

void ObjectLife::RunRemovals() {
    // The size is read anew each time, since an OnDestroy may ask for another delayed end.
    for (std::size_t i = 0; i < delayedEnds.size(); ++i) {
        const DelayedEnd& end = delayedEnds[i];
        const double now = end.kind == TimeKind::Game ? Time::Now() : Time::RealNow();
        if (end.object && now >= end.due) end.object->Destroy();
    }
    std::erase_if(delayedEnds, [](const DelayedEnd& end) { return !end.object; });
    if (deadObjects.empty() && deadComponents.empty()) return;
    DropGone(withFrame);
    DropGone(startedOnes);
    while (!deadObjects.empty() || !deadComponents.empty()) {
        // Moved into locals that are freed at the end of each round; a destructor that destroys
        // more fills the emptied lists for another round.
        const auto objects = std::move(deadObjects);
        const auto components = std::move(deadComponents);
        deadObjects.clear();
        deadComponents.clear();
    }
}

void ObjectLife::MarkGone(SceneObject& object) {
    object.SceneObject::Referable::MarkGone();
    for (const auto& component : object.components) component->Referable::MarkGone();
    for (const auto& child : object.children) MarkGone(*child);
}

void ObjectLife::SayGoodbye(SceneObject& object) {
    object.shownInTree = false;
    for (std::size_t i = 0; i < object.components.size(); ++i) {
        Component& component = *object.components[i];
        // Needed besides SetLive, which returns early for a component that isn't live and would
        // leave its routines running.
        component.StopRoutines();
        SetLive(component, false);
        if (component.created) Guarded(component, "OnDestroy", [&] { component.OnDestroy(); });
    }
    for (std::size_t i = 0; i < object.children.size(); ++i) SayGoodbye(*object.children[i]);
}

void ObjectLife::Destroy(SceneObject& object) {
    // Roots have no parent and are left alone here; EndRoot ends them.
    if (object.IsGone() || !object.parent) return;
    // The whole branch is marked before the first goodbye, so no callback finds a sibling or child
    // half ended through a reference, and a nested Destroy returns at once.
    MarkGone(object);
    deadObjects.push_back(object.Release());
    SayGoodbye(object);
}

void ObjectLife::DestroyLater(SceneObject& object, float seconds, TimeKind kind) {
    const double now = kind == TimeKind::Game ? Time::Now() : Time::RealNow();
    // With a game time of 10 and 2 seconds this is due at 12; the clock is the one that
    // RunRemovals compares with for the same kind.
    delayedEnds.push_back({&object, now + seconds, kind});
}

void ObjectLife::Remove(Component& component) {
    if (component.IsGone()) return;
    component.Referable::MarkGone();
    component.StopRoutines();
    SetLive(component, false);
    if (component.created) Guarded(component, "OnDestroy", [&] { component.OnDestroy(); });
    auto& siblings = component.object->components;
    // Searched only after the callbacks, which may have changed the list and moved its entries.
    const auto place = std::ranges::find(siblings, &component, &std::unique_ptr<Component>::get);
    deadComponents.push_back(std::move(*place));
    siblings.erase(place);
}

void ObjectLife::PutToSleep(SceneObject& object) {
    object.shown = false;
    object.asleep = true;
}

std::unique_ptr<SceneObject> ObjectLife::NewRoot(const char* name) {
    auto root = std::make_unique<SceneObject>(name);
    // Set by hand, because everything below a root derives its own visibility from this value.
    root->shownInTree = true;
    return root;
}

void ObjectLife::EndRoot(SceneObject& root) {
    MarkGone(root);
    SayGoodbye(root);
}
