#pragma once

#include "platform/object/Scenes.h"

/// The engine's side of the scenes.
namespace SceneRoots {

void Start();
/// The scene that was asked for last; empty if none was.
const std::string& Wanted();
/// Nobody asks any more.
void Forget();
/// Removes the old scene's objects. The one that was asked for is active now, and empty.
void Change();
void Stop();

}  // namespace SceneRoots
