#pragma once

/// Opens the scene that the game asked for, when the code of its frame is done.
namespace SceneLoading {

/// False if none was asked for, or if it has to wait for its pictures.
bool RunPending();
/// Nothing of the old scene moves any more.
bool IsHeldUp();

}  // namespace SceneLoading
