#include "platform/object/Scenes.h"

#include "platform/object/ObjectLife.h"
#include "platform/object/SceneRoots.h"

namespace {

struct {
    std::unique_ptr<SceneObject> scene;
    std::unique_ptr<SceneObject> persistent;
    std::string activeName;
    std::string wantedName;
} state;

}  // namespace

void Scenes::Load(std::string_view name) {
    state.wantedName = name;
}

const std::string& Scenes::ActiveName() {
    return state.activeName;
}

Event<const std::string&>& Scenes::Loaded() {
    static Event<const std::string&> loaded;
    return loaded;
}

SceneObject& Scenes::Root() {
    return *state.scene;
}
SceneObject& Scenes::PersistentRoot() {
    return *state.persistent;
}

SceneObject* Scenes::Find(std::string_view pathOrName) {
    for (const SceneObject* root : {state.scene.get(), state.persistent.get()}) {
        if (SceneObject* found = root->Find(pathOrName)) return found;
        if (SceneObject* found = root->FindBelow(pathOrName)) return found;
    }
    return nullptr;
}

void SceneRoots::Start() {
    state.scene = ObjectLife::NewRoot("Scene");
    state.persistent = ObjectLife::NewRoot("Persistent");
}

const std::string& SceneRoots::Wanted() {
    return state.wantedName;
}

void SceneRoots::Forget() {
    state.wantedName.clear();
}

void SceneRoots::Change() {
    ObjectLife::EndRoot(*state.scene);
    ObjectLife::RunRemovals();
    state.scene = ObjectLife::NewRoot("Scene");
    state.activeName = std::exchange(state.wantedName, {});
}

void SceneRoots::Stop() {
    state.wantedName.clear();
    state.activeName.clear();
    ObjectLife::EndRoot(*state.scene);
    ObjectLife::EndRoot(*state.persistent);
    ObjectLife::RunRemovals();
    state.scene.reset();
    state.persistent.reset();
}
