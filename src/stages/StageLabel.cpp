#include "stages/StageLabel.h"

#include <fmt/format.h>

std::string StageLabel(StageType type, int stageNo) {
    switch (type) {
        case StageType::BOSS_BATTLE:
            return fmt::format("STAGE  {}", stageNo);
        case StageType::CHALLENGE_BATTLE_NORMAL:
            return fmt::format("Normal  {}", stageNo);
        case StageType::CHALLENGE_BATTLE_HARD:
            return fmt::format("Hard  {}", stageNo);
        case StageType::CHALLENGE_BATTLE_EXTREME:
            return fmt::format("Extreme  {}", stageNo);
        default:
            return {};
    }
}
