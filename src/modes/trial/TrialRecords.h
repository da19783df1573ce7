#pragma once

#include <string_view>
#include <vector>

#include "protocol/TrialStageType.h"
#include "stages/ChallengeStageClearInfo.h"

/// Whether the player has won a difficulty of the day's trial.
struct TrialStageClearInfo {
    TrialStageType StageType{};
    int StageNumber = 0;
    ::ClearCheck ClearCheck{};

    TrialStageClearInfo() = default;
    /// From three fields with "," between them. One that can't be read is 0; a shorter line is logged.
    explicit TrialStageClearInfo(std::string_view line);
};

/// A chest that opens when the player has done enough damage in a day.
struct TrialDamageRewardInfo {
    int StageType = 0;
    int StageNumber = 0;  ///< the difficulty, from 1
    int RewardID = 0;
    int RewardDamage = 0;
    int RewardItemID = 0;
    int RewardItemQuantity = 0;

    TrialDamageRewardInfo() = default;
    /// The same with six fields.
    explicit TrialDamageRewardInfo(std::string_view line);
};

/// What the player has done today: "kind,number,damage,attempts left", as the server writes it.
struct TrialDay {
    int stageNumber = 0;  ///< the difficulty, from 1; fixed for the day
    int damage = 0;
    int attempts = 0;  ///< with the one for a video

    static TrialDay Read(std::string_view text);
};
