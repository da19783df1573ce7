#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "platform/Geometry.h"

/// A sign of a text with the look that the tags around it give it.
struct RichLetter {
    char32_t letter = 0;
    int sprite = -1;  // a small picture instead of a letter
    float size = 0;   // 0: the text's own
    bool bold = false;
    bool italic = false;
    std::optional<Colour> colour;
};

/// Reads <color=#RRGGBB>, <size=40>, <b>, <i>, their ends, and <sprite=0>. Anything else stands as it is.
std::vector<RichLetter> ReadRichText(std::string_view text);
std::vector<RichLetter> ReadPlainText(std::string_view text);
