#pragma once

#include <cstdint>

#include "protocol/CharacterStatus.h"

/// What runs out after some seconds, in the order in which it is counted.
enum class StatusTime : std::int32_t {
    Poisoning,
    Stagnation,
    Restraint,
    Seal,
    Charm,
    Weaken,
    Dullness,
    Darkness,
    Slowness,
    Petrified,
    SelfHealing,
    Shield_A,
    Shield_B,
    Shield_C,
    Cheer,
    Invincible,
    SkeletonDominance,
    Frozen,
    PhoenixBlessing,
    WindBlessing,
    ChaoticBlessing,
    Pause,
    SwitchingColor,  ///< the flash after a hit
    Count,
};

/// How strong something is: health points of a shield, percent of a blessing, a number of guaranteed hits.
enum class StatusValue : std::int32_t {
    Shield_A,
    Shield_B,
    Shield_C,
    Cheer,
    PhoenixBlessing,
    WindBlessing,
    ChaoticBlessing,
    TelekinesisBuff,
    TelekinesisDebuff,
    ScorpionVenom,
    AbsoluteCritical,
    Count,
};

/// How a status that a skill grants joins one that is already there.
enum class StatusMerge {
    Nothing,     ///< not granted by skills
    LongerWins,  ///< the longer of the two times holds
    AddTime,
    Raise,       ///< value and time are each raised to the new one if that is higher
    RaiseValue,  ///< lasts for good
    AddCount,
};

struct StatusRule {
    StatusMerge merge = StatusMerge::Nothing;
    StatusTime time = StatusTime::Count;
    StatusValue value = StatusValue::Count;
};

const StatusRule& RuleOf(CharacterStatus status);

/// The value that lasts as long as a time does, or none (Count).
StatusValue ValueOf(StatusTime time);

/// One frame of freezing or petrification. The more a fighter has suffered in its life, the faster it ends.
struct HeldTime {
    float left = 0;
    float suffered = 0;

    void CountDown(float seconds);
};
