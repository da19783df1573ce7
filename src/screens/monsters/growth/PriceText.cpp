/*
 * Writes a price as rich text in brown or red; exactly enough counts as enough, so 5/5 is brown
 * and 6/5 red.
 */
#include "screens/monsters/growth/PriceText.h"

#include <fmt/format.h>

#include "core/art/TextColours.h"
#include "platform/draw/Text.h"

void PriceText::Show(Text& text, int needed, int owned) {
    text.text = fmt::format("<color={}>{}/{}</color>", needed <= owned ? TextColours::kBrown : TextColours::kRed,
                            needed, owned);
}
