#pragma once

class Text;

/// Numbers on the light boxes in which monsters grow.
namespace PriceText {

/// "needed/owned", red when that isn't enough.
void Show(Text& text, int needed, int owned);

}  // namespace PriceText
