#pragma once

#include <string>
#include <string_view>

/// Descriptions mark the values that grow with the level: "heals {12}%".
namespace SkillText {

/// As rich text, with these values in a colour such as "#FFD23C".
std::string InColour(std::string_view description, std::string_view colour);

}  // namespace SkillText
