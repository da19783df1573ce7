/*
 * Lays text out when it is needed and draws it letter by letter. Drawing, bounds and the question
 * whether it fits share one kept layout, which is made anew only when something it depends on has
 * changed. Making it first finds the largest size that fits, then evens out the lines at that
 * size. Drawing goes over the same letters up to three times, from back to front: shadow, rim,
 * then the letters themselves.
 */
#include "platform/draw/Text.h"

#include <algorithm>
#include <string_view>

#include "platform/draw/Painter.h"
#include "platform/object/SceneObject.h"

SCENE_COMPONENT(Text, text, term, fontSize, face, style, align, lineHeight, wrap, rich, smallest, outline, shadow,
                sprites, colour, sortingLayer, order, touch)

namespace {

constexpr Colour kShadowColour{0, 0, 0, 0.6f};
constexpr float kHeadingRim = 0.09f;  // of the letters' size at most: wider, it fills the small ones
constexpr float kItalicSlant = 0.2f;
constexpr float kBoldShift = 0.035f;  // in font sizes: bold letters are drawn twice
constexpr int kShrinkSteps = 7;
constexpr float kTolerance = 0.5f;

/// Chinese signs, and nothing else in our texts, begin with such a byte.
bool HasChinese(std::string_view text) {
    // The cast matters where char is signed, as these bytes would be negative there.
    return std::any_of(text.begin(), text.end(), [](char byte) { return static_cast<unsigned char>(byte) >= 0xE3; });
}

FontFace FaceFor(FontFace face, std::string_view text) {
    return face == FontFace::Heading && HasChinese(text) ? FontFace::ChineseHeading : face;
}

}  // namespace

TextLayout Text::LayOut(float width, float share, bool isBalanced) const {
    std::vector<RichLetter> letters = rich ? ReadRichText(Shown()) : ReadPlainText(Shown());
    // Only sizes from tags change here; 0 stays 0 and so still means the text's own, which is
    // scaled in the style below.
    for (RichLetter& letter : letters) letter.size *= share;
    TextStyle style{FaceFor(face, Shown()), fontSize * share, lineHeight, width, sprites};
    TextLayout block = LayOutText(letters, style);
    if (!isBalanced) return block;
    // Where the box has room, phrases stay whole even if that takes one line more.
    style.onlyAtPauses = true;
    TextLayout phrases = LayOutText(letters, style);
    if (!phrases.cutsWords && phrases.lines.size() == block.lines.size() + 1 &&
        phrases.size.y <= Object().Size().y + kTolerance)
        block = std::move(phrases);
    style.onlyAtPauses = false;
    return BalanceLines(letters, style, std::move(block));
}

// Halves the range between a share that is accepted and one that is too large, and leaves the
// layout of the returned share in `layout`. With size 40 and smallest 20 it starts at 0.5 and
// tries 0.75 first; seven steps narrow the gap to about 0.004.
float Text::LayOutLargest(float width) const {
    layout = LayOut(width, 1);
    float share = smallest / fontSize;
    if (smallest <= 0 || share >= 1 || (Fits(layout) && !layout.cutsWords)) return 1;
    TextLayout least = LayOut(width, share);
    const bool mayCutWords = least.cutsWords;  // one is too long at any size
    if (mayCutWords && Fits(layout)) return 1;
    // The smallest size is kept even when it doesn't fit. From here on `layout` belongs to
    // `share`, so both must change together.
    layout = std::move(least);
    float tooLarge = 1;
    for (int step = 0; step < kShrinkSteps; ++step) {
        const float middle = (share + tooLarge) / 2;
        TextLayout tried = LayOut(width, middle);
        if (Fits(tried) && (mayCutWords || !tried.cutsWords)) {
            share = middle;
            layout = std::move(tried);
        } else {
            tooLarge = middle;
        }
    }
    return share;
}

const TextLayout& Text::Current() const {
    // Holds references, so that the comparison in each call copies no text or pictures; the copy
    // is made only when `known` is set.
    const Inputs inputs{Shown(), fontSize, face, lineHeight, wrap, rich, smallest, sprites, Object().Size()};
    if (inputs == known) return layout;
    const float width = wrap ? Object().Size().x : 0;
    const float share = LayOutLargest(width);
    // Comes after the search, because it needs the final share; a single line has nothing to
    // balance.
    if (wrap && layout.lines.size() > 1) layout = LayOut(width, share, true);
    known = inputs;
    return layout;
}

Vec2 Text::PreferredSize(float width) const {
    return LayOut(width, 1).size;
}

bool Text::Fits(const TextLayout& block) const {
    const Vec2 box = Object().Size();
    return block.size.x <= box.x + kTolerance && block.size.y <= box.y + kTolerance;
}

Vec2 Text::UpperLeft(const TextLayout& block) const {
    const Rect box = Object().Box();
    const float free = box.size.y - block.size.y;
    // Half of the free height goes above the text: a block of 60 in a box of 100 starts 20 below
    // the top. A block that is too tall gives a negative value and overruns both ends equally.
    return {box.corner.x, box.End().y - free / 2};
}

Rect Text::Bounds() const {
    const TextLayout& block = Current();
    const Rect box = Object().Box();
    // Added on each side. The whole block's size is in it because text that doesn't fit overruns
    // the box.
    const Vec2 margin =
        Vec2{1, 1} * (outline + fontSize * 0.25f) + (block.size + Vec2{std::abs(shadow.x), std::abs(shadow.y)});
    return {box.corner - margin, box.size + margin * 2};
}

void Text::Draw(Painter& painter) const {
    if (shadow != Vec2{}) DrawLetters(painter, outline, shadow, &kShadowColour);
    if (outline > 0) DrawLetters(painter, outline, {}, &outlineColour);
    DrawLetters(painter, 0, {}, nullptr);
}

// With `only` set, all letters take that one colour and small pictures are left out, as for shadow
// and rim; null draws everything in its own colours.
void Text::DrawLetters(Painter& painter, float rim, Vec2 shift, const Colour* only) const {
    const TextLayout& block = Current();
    const Vec2 start = UpperLeft(block) + shift;
    const float boxWidth = Object().Size().x;
    const FontFace shownFace = FaceFor(face, Shown());
    const bool allBold = style == FontStyle::Bold || style == FontStyle::BoldItalic;
    const bool allItalic = style == FontStyle::Italic || style == FontStyle::BoldItalic;
    for (const TextLine& line : block.lines) {
        // The alignment's values 0, 1 and 2 become none, half or all of the free width: a line of
        // 200 in a box of 300 starts at 0, 50 or 100.
        const Vec2 lineStart = start + Vec2{(boxWidth - line.width) * static_cast<float>(align) / 2, 0};
        // The index counts through the whole text, not the line, so lines beyond the uncovered
        // part draw nothing.
        for (std::size_t i = line.begin; i < std::min(line.end, uncovered); ++i) {
            const PlacedLetter& letter = block.letters[i];
            const RichLetter& look = letter.look;
            const Vec2 pen = lineStart + letter.pen;
            if (look.sprite >= 0) {
                const auto index = static_cast<std::size_t>(look.sprite);
                const float margin = look.size * TextLayout::kSpriteMargin;
                if (!only && index < sprites.size())
                    painter.Draw(
                        sprites[index],
                        {pen + Vec2{margin, look.size * -0.18f}, {letter.width - 2 * margin, look.size * 1.1f}},
                        {Colour{1, 1, 1, colour.a}});
                continue;
            }
            if (look.letter <= U' ' || look.letter == U'\u3000') continue;
            Colour shown = only ? only->WithAlpha(only->a * colour.a) : colour;
            // A tag's colour replaces the text's, but the text's opacity still multiplies it, so
            // coloured words fade with the rest.
            if (!only && look.colour) shown = look.colour->WithAlpha(look.colour->a * colour.a);
            // A heading letter of size 20 gets a rim of 1.8 at most, even if 4 is asked for; the
            // last pass asks for 0 and stays at 0.
            const float thickest = face == FontFace::Heading ? look.size * kHeadingRim : rim;
            const Painter::LetterLook drawn{shownFace, look.size, std::min(rim, thickest),
                                            allItalic || look.italic ? kItalicSlant : 0};
            painter.Letter(look.letter, pen, drawn, shown);
            // At size 40 the second copy lies 1.4 units to the right.
            if (allBold || look.bold) painter.Letter(look.letter, pen + Vec2{look.size * kBoldShift, 0}, drawn, shown);
        }
    }
}
