#pragma once

#include <string>

/// What the ruler says after a victory.
namespace StageClearCommentHelper {

/// Never the same remark twice running.
const std::string& GetRandomStageClearComment();

}  // namespace StageClearCommentHelper
