#pragma once

#include <string>

/// Texts that the player only has to take note of.
namespace Message {

/// A message box with one button that closes it. Nothing in a scene without message boxes.
void Show(std::string text);
/// Which stage of the main battle opens a place.
void ShowUnlockCondition(int stage);

}  // namespace Message
