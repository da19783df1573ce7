#pragma once

#include <string_view>

/// Colours of single words, for rich text.
namespace TextColours {

// On the light boxes: what stays or suffices, and what changes or is missing.
inline constexpr std::string_view kBrown = "#60513E";
inline constexpr std::string_view kRed = "#EB0000";
/// On the dark cards of skills.
inline constexpr std::string_view kYellow = "#FFD23C";

}  // namespace TextColours
