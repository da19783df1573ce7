#pragma once

#include <cstdint>
#include <string_view>

#include "core/records/Stage.h"

enum class ClearCheck : std::int32_t { NotClear, Cleared };

/// Whether the player has won a stage, and what the first victory brings.
struct ChallengeStageClearInfo {
    ::StageType StageType{};
    int StageNo = 0;
    ::ClearCheck ClearCheck{};
    int ItemID1 = 0;
    int ItemQuantity1 = 0;
    int ItemID2 = 0;
    int ItemQuantity2 = 0;

    ChallengeStageClearInfo() = default;
    /// From fields with "," between them. One that can't be read is 0; a line of fewer than seven is logged.
    explicit ChallengeStageClearInfo(std::string_view line);
};
