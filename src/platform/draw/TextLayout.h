#pragma once

#include <span>
#include <vector>

#include "platform/Geometry.h"
#include "platform/draw/Fonts.h"
#include "platform/draw/Picture.h"
#include "platform/draw/RichText.h"

struct PlacedLetter {
    RichLetter look;  // with its own size filled in
    Vec2 pen;         // on the baseline, from the block's upper left corner; y upward
    float width = 0;
};

struct TextLine {
    std::size_t begin = 0;
    std::size_t end = 0;
    float width = 0;  // without blanks at its end
    bool cutsWord = false;
};

/// A text broken into lines.
struct TextLayout {
    static constexpr float kSpriteMargin = 0.1f;  // beside each small picture, in font sizes

    std::vector<PlacedLetter> letters;
    std::vector<TextLine> lines;
    Vec2 size;
    bool cutsWords = false;
};

struct TextStyle {
    FontFace face = FontFace::Body;
    float size = 40;
    float lineHeight = 1.2f;
    float width = 0;  // 0: lines end only where the text says so
    std::span<const Picture> sprites;
    bool onlyAtPauses = false;  // Chinese and Japanese lines end at punctuation alone
};

/// Lines break at spaces and between Chinese and Japanese signs, but never before a full stop, after an opening bracket
/// or within "2 s". A word that is wider than the line breaks anywhere.
TextLayout LayOutText(std::span<const RichLetter> letters, const TextStyle& style);

/// As many lines as the block has, but about equally long: no last word stands alone. Chinese and Japanese phrases stay
/// whole where they can.
TextLayout BalanceLines(std::span<const RichLetter> letters, TextStyle style, TextLayout block);
