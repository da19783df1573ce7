#pragma once

#include <string_view>

class Text;

/// Numbers on the light boxes in which monsters grow.
namespace PriceText {

inline constexpr std::string_view kBrown = "#60513E";
inline constexpr std::string_view kRed = "#EB0000";

/// "needed/owned", red when that isn't enough.
void Show(Text& text, int needed, int owned);

}  // namespace PriceText
