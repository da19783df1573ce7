#pragma once

#include <cstdint>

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
