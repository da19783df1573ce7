#pragma once

/// Steps of the player's way that the server knows by marker items. They come back with these when the game is played
/// on another device; on his own one they tell what is still to be introduced.
namespace TutorialFlags {

void CheckTutorial();

}  // namespace TutorialFlags
