#pragma once

#include <string_view>

#include "core/records/HeadHuntingStage.h"
#include "core/records/Stage.h"
#include "core/records/TrialStage.h"

/// Stages as the server describes them: a line each for the kind, the number, the heroes and so on.
/// A number that can't be read throws Numbers::FormatError; an entry that is too short keeps its defaults.
namespace StageText {

Stage ReadStage(std::string_view text);
HeadHuntingStage ReadHeadHuntingStage(std::string_view text);
TrialStage ReadTrialStage(std::string_view text);

}  // namespace StageText
