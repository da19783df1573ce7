/*
 * Drives the platform one frame at a time, in a fixed order: time, starts, frames, due routines,
 * removals, layout, end-of-frame routines, pending scene loads. Quit only raises a flag that
 * IsQuitting reports and Start clears; it stops nothing itself.
 */
#include "platform/Engine.h"

#include "platform/object/ObjectLife.h"
#include "platform/object/Routines.h"
#include "platform/object/SceneLoading.h"
#include "platform/object/Time.h"
#include "platform/ui/Layout.h"

namespace {

bool isQuitting = false;

}  // namespace

void Engine::Start(const Options&) {
    isQuitting = false;
    SceneLoading::Start();
}

void Engine::Frame(double realSeconds) {
    Time::Advance(realSeconds);
    ObjectLife::RunStarts();
    ObjectLife::RunFrames();
    Routines::RunDue();
    ObjectLife::RunRemovals();
    Layout::Frame();
    Routines::RunEndOfFrame();
    SceneLoading::RunPending();
}

void Engine::Quit() {
    isQuitting = true;
}
bool Engine::IsQuitting() {
    return isQuitting;
}
void Engine::SetPaused(bool paused) {
    ObjectLife::Pause(paused);
}
void Engine::Stop() {
    SceneLoading::Stop();
}
