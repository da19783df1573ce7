#pragma once

#include <array>

/// The animations that introduce the thirteen features one by one; on while one is still to play.
namespace DataStorageHandler {

using UnlockAnimations = std::array<bool, 13>;

UnlockAnimations GetPlayTutorialAnimation();
void SetPlayTutorialAnimation(const UnlockAnimations& pending);

}  // namespace DataStorageHandler
