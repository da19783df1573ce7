#pragma once

/// Whether the heroes were already sent again in the raid on the present floor: once for a video, once for diamonds.
/// What is marked is forgotten when the raid is over (ForgetOpponents).
namespace ContinueFlags {

bool HasWatchedVideo();
void SetHasWatchedVideo();
bool HasUsedDiamonds();
void SetHasUsedDiamonds();

/// Puts the present floor among those whose marks are to be forgotten.
void Remember();

}  // namespace ContinueFlags
