#pragma once

#include <string>
#include <string_view>

/// Descriptions of one skill on two levels.
namespace SkillComparison {

/// Rich text of a description in which every value that is another one in `other` is red. Values stand in braces.
std::string MarkChanges(std::string_view description, std::string_view other);

}  // namespace SkillComparison
