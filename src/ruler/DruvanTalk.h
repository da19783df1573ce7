#pragma once

#include <string>

/// What the ruler says when nobody asks.
namespace DruvanTalk {

/// Never the same remark twice in a row.
const std::string& GetRandomDruvanTalkComment();

}  // namespace DruvanTalk
