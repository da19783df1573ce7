#pragma once

#include "platform/object/SceneObject.h"

/// Delivers the callbacks of components, in the order that the whole game relies on. For the platform's own use.
class ObjectLife {
public:
    /// Runs OnCreate for every component below that still waits for it, in file order, but leaves out what a file
    /// marks hidden. Then shows them.
    static void Wake(SceneObject& top);
    static void Create(Component& component);
    /// Brings callbacks in line with what is shown now.
    static void Refresh(SceneObject& object);
    static void SetLive(Component& component, bool live);

    static void RunStarts();
    static void RunFrames();
    static void Pause(bool paused);
    /// Destroys what is due and frees what was destroyed in this frame.
    static void RunRemovals();

    static void Destroy(SceneObject& object);
    static void DestroyLater(SceneObject& object, float seconds, TimeKind kind);
    static void Remove(Component& component);
    /// For an object that a file marks hidden: it stays without callbacks until it is shown.
    static void PutToSleep(SceneObject& object);

    static std::unique_ptr<SceneObject> NewRoot(const char* name);
    /// Its owner frees it when all others have ended, too: until then they may look for each other.
    static void EndRoot(SceneObject& root);

private:
    static void MarkGone(SceneObject& object);
    static void SayGoodbye(SceneObject& object);
    static void CollectUncreated(SceneObject& object, std::vector<Component*>& found);
};
