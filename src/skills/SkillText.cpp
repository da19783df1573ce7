/*
 * Turns the braces in a description into plain text or colour tags. Plain drops them and InColour
 * swaps each for a tag, letter by letter, while Compared walks two descriptions value by value
 * through NextValue.
 */
#include "skills/SkillText.h"

#include <fmt/format.h>

#include "core/art/TextColours.h"

namespace {

/// Takes the next value off the text; false when there is none any more.
bool NextValue(std::string_view& text, std::string_view& before, std::string_view& value) {
    const auto open = text.find('{');
    // The search starts at the opening brace, so a stray closing one before it is skipped. An
    // unclosed brace gives false and leaves the text whole.
    const auto close = open == std::string_view::npos ? open : text.find('}', open);
    if (close == std::string_view::npos) return false;
    before = text.substr(0, open);
    value = text.substr(open + 1, close - open - 1);
    text.remove_prefix(close + 1);
    return true;
}

}  // namespace

std::string SkillText::Plain(std::string description) {
    std::erase_if(description, [](char letter) { return letter == '{' || letter == '}'; });
    return description;
}

std::string SkillText::InColour(std::string_view description, std::string_view colour) {
    std::string text;
    for (const char c : description) {
        if (c == '{') {
            text += fmt::format("<color={}>", colour);
        } else if (c == '}') {
            text += "</color>";
        } else {
            text += c;
        }
    }
    return text;
}

std::string SkillText::Compared(std::string_view description, std::string_view other) {
    std::string compared;
    std::string_view before, value, ignored, otherValue;
    while (NextValue(description, before, value)) {
        // Values are paired by position: {12} against {15} turns red, and so does a value for
        // which the other text has no partner left.
        const bool isSame = NextValue(other, ignored, otherValue) && otherValue == value;
        compared += before;
        compared += fmt::format("<color={}>{}</color>", isSame ? TextColours::kBrown : TextColours::kRed, value);
    }
    compared += description;
    return compared;
}
