#pragma once

#include <cstdint>
#include <functional>

#include "core/SingletonTool.h"

/// What a watched video is worth.
enum class RewardVideoType : std::int32_t {
    None,
    DruvanReborn,
    BuyDiamond,
    BuyCoin,
    PlayHeadHunting,
    PlayPVP,
    Gacha,
    None_7,
    LifeRecovery,
    MonsterRecovery,
    None_10,
    TrialChallenge,
};

/// Asks the server for the reward of a watched video. The server decides what it is and how often a day.
class RewardVideoHandler : public SingletonTool<RewardVideoHandler> {
public:
    /// `ended` runs in every case.
    void PHP_SetRewardVideoInfoCor(RewardVideoType type, int monsterBagIndex, std::function<void()> ended = {});
};
