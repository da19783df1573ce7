#include "skills/SkillText.h"

#include <fmt/format.h>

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
