#pragma once

#include <string_view>

#include "platform/Geometry.h"

/// Colours of single words, for rich text, and of prices.
namespace TextColours {

// On the light boxes: what stays or suffices, and what changes or is missing.
inline constexpr std::string_view kBrown = "#60513E";
inline constexpr std::string_view kRed = "#EB0000";
// What a skill does: on its card, and on a dark plate.
inline constexpr std::string_view kRust = "#B4331A";
inline constexpr std::string_view kGold = "#FFD23C";

/// On dark plates.
inline constexpr Colour kAffordable{0.96f, 0.93f, 0.84f, 1}, kTooDear{1, 0.48f, 0.4f, 1};

}  // namespace TextColours
