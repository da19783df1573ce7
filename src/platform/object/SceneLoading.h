#pragma once

/// The engine's side of the scenes.
namespace SceneLoading {

void Start();
/// Opens the scene that was asked for in this frame, if any.
void RunPending();
void Stop();

}  // namespace SceneLoading
