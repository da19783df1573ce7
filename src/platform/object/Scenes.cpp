#include "platform/object/Scenes.h"

#include "platform/Log.h"
#include "platform/assets/SceneFile.h"
#include "platform/draw/Renderer.h"
#include "platform/object/ObjectLife.h"
#include "platform/object/SceneLoading.h"
#include "platform/object/Time.h"

namespace {

struct {
    std::unique_ptr<SceneObject> scene;
    std::unique_ptr<SceneObject> persistent;
    std::string activeName;
    std::string wantedName;
    bool isHeldUp = false;
} state;

}  // namespace

void Scenes::Load(std::string_view name) {
    if (SceneFile::SceneExists(name))
        state.wantedName = name;
    else
        Log::Error("There is no scene \"{}\"", name);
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

void SceneLoading::Start() {
    state.scene = ObjectLife::NewRoot("Scene");
    state.persistent = ObjectLife::NewRoot("Persistent");
}

bool SceneLoading::IsHeldUp() {
    return state.isHeldUp;
}

bool SceneLoading::RunPending() {
    state.isHeldUp = !state.wantedName.empty() && !Renderer::IsReadyFor(state.wantedName);
    if (state.wantedName.empty() || state.isHeldUp) return false;
    const std::string name = std::exchange(state.wantedName, {});
    ObjectLife::DestroyRoot(std::move(state.scene));
    state.scene = ObjectLife::NewRoot("Scene");
    ObjectLife::RunRemovals();
    Time::SetScale(1);
    state.activeName = name;
    SceneFile::BuildScene(name, *state.scene);
    ObjectLife::Wake(*state.scene);
    Scenes::Loaded().Raise(name);
    return true;
}

void SceneLoading::Stop() {
    state.wantedName.clear();
    state.isHeldUp = false;
    state.activeName.clear();
    ObjectLife::DestroyRoot(std::move(state.scene));
    ObjectLife::DestroyRoot(std::move(state.persistent));
    ObjectLife::RunRemovals();
}
