#pragma once

#include "protocol/RewardVideoType.h"

namespace Server {

class Player;

/// How many more the player can be rewarded for today.
int VideosLeft(const Player& player, RewardVideoType reward);
/// The diamonds or coins that it brings this player.
int WorthOf(const Player& player, RewardVideoType reward);

}  // namespace Server
