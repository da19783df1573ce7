#pragma once

#include <cstdint>

/// The battle mode that a room, a stand base or a character belongs to.
enum class GameStageMode : std::int32_t {
    IdleMode,
    StageMode,
    RobberyMode,
    HeadHuntMode,
    AttackOtherDruvanMode,
    TrialMode,
};
