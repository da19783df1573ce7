#pragma once

#include <cstdint>

/// What kind of battle a stage belongs to.
enum class StageType : std::int32_t {
    BOSS_BATTLE = 0,
    ROBBERY_TREASURE = 1,
    ROBBERY_COIN = 2,
    ROBBERY_UPGRADE_MATERIAL = 3,
    ENDLESS_BATTLE = 4,
    TEST5 = 5,  ///< how a head-hunt names itself to the window of its result
    TEST6 = 6,
    TEST7 = 7,
    TEST8 = 8,
    TEST9 = 9,
    TEST10 = 10,
    CHALLENGE_BATTLE_NORMAL = 11,
    CHALLENGE_BATTLE_HARD = 12,
    CHALLENGE_BATTLE_EXTREME = 13,
};
