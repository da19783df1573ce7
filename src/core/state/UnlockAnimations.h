#pragma once

#include <array>

/// The animations that introduce the thirteen features one by one; on while one is still to play.
namespace DataStorageHandler {

using UnlockAnimations = std::array<bool, 13>;

UnlockAnimations GetPlayTutorialAnimation();
void SetPlayTutorialAnimation(const UnlockAnimations& pending);
/// The main scene shows it at the next visits. Nothing happens for an item that is no feature's marker.
void IntroduceFeature(int marker);

}  // namespace DataStorageHandler
