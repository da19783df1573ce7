/*
 * Replaces the running scene by the one that SceneRoots wants, as soon as Renderer is ready for
 * it; until then RunPending has to be called again.
 */
#include "platform/engine/SceneLoading.h"

#include "platform/Log.h"
#include "platform/assets/SceneFile.h"
#include "platform/draw/Renderer.h"
#include "platform/object/ObjectLife.h"
#include "platform/object/SceneRoots.h"
#include "platform/object/Time.h"

namespace {

bool waitsForPictures = false;

}  // namespace

bool SceneLoading::IsHeldUp() {
    // The flag changes only in RunPending, so a wish that was dropped elsewhere must not hold up
    // the game.
    return waitsForPictures && !SceneRoots::Wanted().empty();
}

bool SceneLoading::RunPending() {
    const std::string& wanted = SceneRoots::Wanted();
    if (wanted.empty()) return false;
    if (!SceneFile::SceneExists(wanted)) {
        Log::Error("There is no scene \"{}\"", wanted);
        // Else the same unknown name would be tried and logged again with each call.
        SceneRoots::Forget();
        return false;
    }
    waitsForPictures = !Renderer::IsReadyFor(wanted);
    if (waitsForPictures) return false;
    SceneRoots::Change();
    Time::SetScale(1);
    SceneFile::BuildScene(Scenes::ActiveName(), Scenes::Root());
    ObjectLife::Wake(Scenes::Root());
    Scenes::Loaded().Raise(Scenes::ActiveName());
    return true;
}
