#pragma once

namespace Server {

class Player;

/// What a watched video can be worth, by the numbers that games send.
enum class RewardVideo {
    RulerRevival = 1,
    Diamonds = 2,
    Coins = 3,
    Continuation = 5,
    Draw = 6,
    Lives = 8,
    TrialChallenge = 11,
};

/// How many more the player can be rewarded for today.
int VideosLeft(const Player& player, RewardVideo reward);
/// The diamonds or coins that it brings this player.
int WorthOf(const Player& player, RewardVideo reward);

}  // namespace Server
