/*
 * Gives stage types their words for the screen: a label with the number, written out here, and the
 * key of a term for the title. Robberies have a title but no label.
 */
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

std::string_view StageTitleTerm(StageType type) {
    switch (type) {
        case StageType::BOSS_BATTLE:
            return "StageMode/StageMode_MainBattle";
        case StageType::ROBBERY_TREASURE:
            return "StageMode/StageMode_RobberyTreasure";
        case StageType::ROBBERY_COIN:
            return "StageMode/StageMode_RobberyCoin";
        case StageType::ROBBERY_UPGRADE_MATERIAL:
            return "StageMode/StageMode_RobberyLevelUpMaterial";
        default:
            // The challenge difficulties share one title. IsChallenge compares with the first and
            // the last of them, so they have to stay next to each other in the enum.
            return IsChallenge(type) ? "StageMode/StageMode_Challenge" : "";
    }
}
