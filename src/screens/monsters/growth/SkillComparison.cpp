/*
 * Marks the values in a skill description that differ from those in another, pairing them by
 * position: first with first, second with second.
 */
#include "screens/monsters/growth/SkillComparison.h"

#include <fmt/format.h>

#include <vector>

#include "screens/monsters/growth/PriceText.h"

namespace {

/// Takes the next value off the text; false when there is none any more.
bool NextValue(std::string_view& text, std::string_view& before, std::string_view& value) {
    const auto open = text.find('{');
    const auto close = open == std::string_view::npos ? open : text.find('}', open);
    // An opening brace without a closing one ends the search and leaves the text untouched, so
    // MarkChanges appends the rest as it stands.
    if (close == std::string_view::npos) return false;
    before = text.substr(0, open);
    value = text.substr(open + 1, close - open - 1);
    text.remove_prefix(close + 1);
    return true;
}

}  // namespace

std::string SkillComparison::MarkChanges(std::string_view description, std::string_view other) {
    std::string marked;
    std::string_view before, value, ignored, otherValue;
    while (NextValue(description, before, value)) {
        // NextValue runs first so that both texts advance together. For "{10} in {3}" against
        // "{12} in {3}", 10 counts as changed and 3 as the same. Once `other` has run out, the
        // remaining values count as changed.
        const bool isSame = NextValue(other, ignored, otherValue) && otherValue == value;
        marked += before;
        marked += fmt::format("<color={}>{}</color>", isSame ? PriceText::kBrown : PriceText::kRed, value);
    }
    marked += description;
    return marked;
}
