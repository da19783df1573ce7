#pragma once

/// The engine's side of the scenes.
namespace SceneLoading {

void Start();
/// Opens the scene that was asked for in this frame; false if there is none, or if it has to wait for its pictures.
bool RunPending();
/// Nothing of the old scene moves any more.
bool IsHeldUp();
void Stop();

}  // namespace SceneLoading
