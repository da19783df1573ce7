#pragma once

#include <string>
#include <string_view>

#include "core/records/Stage.h"

/// "STAGE  7", "Hard  3". Empty for kinds of stages without a label.
std::string StageLabel(StageType type, int stageNo);

/// The term that names the kind of battle; empty for kinds without one.
std::string_view StageTitleTerm(StageType type);

constexpr bool IsRobbery(StageType type) {
    return type >= StageType::ROBBERY_TREASURE && type <= StageType::ROBBERY_UPGRADE_MATERIAL;
}
constexpr bool IsChallenge(StageType type) {
    return type >= StageType::CHALLENGE_BATTLE_NORMAL && type <= StageType::CHALLENGE_BATTLE_EXTREME;
}
