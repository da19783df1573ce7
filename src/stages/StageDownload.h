#pragma once

#include <functional>

#include "core/records/Stage.h"
#include "platform/object/Component.h"

/// Gets a stage of the main battle or of a challenge, with the heroes that have a name of their own, and keeps it as
/// the one that the next battle plays.
namespace StageDownload {

struct Result {
    Stage stage;
    /// What the first victory brings: item numbers and quantities, as the server lists them.
    std::string clearInfo;
};

/// `done` is called when everything is there, `failed` when the server refused.
void HTTP_GetStageInfo(Component& owner, StageType type, int stageNo, std::function<void(const Result&)> done,
                       std::function<void()> failed = {});

}  // namespace StageDownload
