#pragma once

#include <cstdint>

/// A state that a hit can put a character into for a time.
enum class CharacterStatus : std::int32_t {
    NONE,
    POISONING,
    STAGNATION,
    RESTRAINT,
    SEAL,
    CHARM,
    WEAKEN,
    DULLNESS,
    DARKNESS,
    SLOWNESS,
    PETRIFIED,
    SELFHEALING,
    SHIELD_A,
    SHIELD_B,
    SHIELD_C,
    ATTACK_TIME_SHIELD,
    CHEER,
    FROZEN,
    SCORPIONVENOM,
    PHOENIX_BLESSING,
    WIND_BLESSING,
    CHAOTIC_BLESSING,
    INVINCIBLE,
    TelekinesisBuff,
    TelekinesisDebuff,
};
