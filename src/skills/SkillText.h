#pragma once

#include <string>
#include <string_view>

/// Descriptions of skills and treasures mark the values that grow with the level: "heals {12}%".
namespace SkillText {

std::string Plain(std::string description);
/// As rich text, with these values in a colour such as "#FFD23C".
std::string InColour(std::string_view description, std::string_view colour);
/// As rich text, with the values red that are others on another level, and the rest of them brown.
std::string Compared(std::string_view description, std::string_view other);

}  // namespace SkillText
