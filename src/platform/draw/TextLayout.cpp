/*
 * Breaks styled letters into lines within a width and gives each letter a pen position on its
 * line's baseline. LayOutText measures the letters first, then asks FindLine for one line after
 * another, each beginning where the last one ended, until the letters are used up. BalanceLines
 * takes a finished block and lays the same letters out again at other widths, keeping a try only
 * if it has no more lines, no more height and no cut word. No state outlives a call.
 */
#include "platform/draw/TextLayout.h"

#include <algorithm>

namespace {

constexpr float kAscent = 0.88f;  // of the em box that Chinese signs fill
constexpr float kDescent = 0.12f;
constexpr float kSpriteHeight = 1.1f;  // in font sizes
constexpr int kBalanceSteps = 6;

constexpr std::u32string_view kNeverFirst =
    U"、。，．・：；！？）］｝〉》」』】〕’”…‥ー々ぁぃぅぇぉっゃゅょァィゥェォッャュョ,.!?:;)]}%";
constexpr std::u32string_view kPauses = U"、。，：；！？）」』…,.!?:;)";
constexpr std::u32string_view kNeverLast = U"（［｛〈《「『【〔‘“([{";

bool IsWide(char32_t letter) {
    return (letter >= 0x2E80 && letter <= 0xA4CF) || (letter >= 0xAC00 && letter <= 0xD7A3) ||
           (letter >= 0xF900 && letter <= 0xFAFF) || (letter >= 0xFE30 && letter <= 0xFE4F) ||
           (letter >= 0xFF00 && letter <= 0xFF60) || (letter >= 0x20000 && letter <= 0x3FFFF);
}

// The order of the checks matters. A blank stays with the line before it, and after a blank a line
// may begin with any other sign, even one of kNeverFirst. Two letters that are both narrow, as
// within an English word, never part.
bool MayBreakBetween(char32_t before, char32_t after, bool onlyAtPauses) {
    if (after == U' ') return false;
    if (before == U' ') return true;
    if (kNeverFirst.find(after) != std::u32string_view::npos) return false;
    if (kNeverLast.find(before) != std::u32string_view::npos) return false;
    if (onlyAtPauses && kPauses.find(before) == std::u32string_view::npos) return false;
    return IsWide(before) || IsWide(after);
}

/// The "s" of "2 s".
bool IsUnit(const std::vector<PlacedLetter>& letters, std::size_t at) {
    const auto isAmong = [&](std::size_t i, char32_t first, char32_t last) {
        return i < letters.size() && letters[i].look.letter >= first && letters[i].look.letter <= last;
    };
    // In "2 s" the digit stands two places before the s. In "2 sec" another small letter follows,
    // so the line may break at that blank.
    return at >= 2 && isAmong(at - 2, U'0', U'9') && isAmong(at - 1, U' ', U' ') && isAmong(at, U'a', U'z') &&
           !isAmong(at + 1, U'a', U'z');
}

float WidthOf(const RichLetter& look, const TextStyle& style) {
    if (look.sprite < 0) return Fonts::Advance(style.face, look.letter) * look.size;
    const auto index = static_cast<std::size_t>(look.sprite);
    const Vec2 size = index < style.sprites.size() ? style.sprites[index].Size() : Vec2{1, 1};
    // A sprite of 64 × 32 at size 40 takes 40 * (1.1 * 2 + 0.2) = 96. An index beyond the sprites
    // counts as a square: 40 * 1.3 = 52.
    return size.y > 0 ? look.size * (kSpriteHeight * size.x / size.y + 2 * TextLayout::kSpriteMargin) : 0;
}

/// Where the line that begins here ends: at the width's edge or after a line feed.
TextLine FindLine(const std::vector<PlacedLetter>& letters, std::size_t begin, const TextStyle& style) {
    float used = 0;
    float filled = 0;
    // An end equal to begin means that no place to break has been found yet.
    TextLine best{begin, begin, 0};
    for (std::size_t i = begin; i < letters.size(); ++i) {
        const char32_t letter = letters[i].look.letter;
        // The line feed belongs to the line that it ends, so one at the very end of the text opens
        // no further line.
        if (letter == U'\n') return {begin, i + 1, filled};
        if (i > begin && MayBreakBetween(letters[i - 1].look.letter, letter, style.onlyAtPauses) && !IsUnit(letters, i))
            best = {begin, i, filled};
        used += letters[i].width;
        // Blanks may hang over the edge. The check on i gives each line at least one letter,
        // however narrow the width; without it the loop in LayOutText would stand still.
        if (style.width > 0 && letter != U' ' && used > style.width + 0.01f && i > begin)
            return best.end > begin ? best : TextLine{begin, i, filled, true};
        if (letter != U' ') filled = used;
    }
    return {begin, letters.size(), filled};
}

}  // namespace

TextLayout LayOutText(std::span<const RichLetter> letters, const TextStyle& style) {
    TextLayout layout;
    layout.letters.reserve(letters.size());
    for (const RichLetter& letter : letters) {
        PlacedLetter placed{letter, {}, 0};
        if (placed.look.size <= 0) placed.look.size = style.size;
        placed.width = letter.letter == U'\n' ? 0 : WidthOf(placed.look, style);
        layout.letters.push_back(placed);
    }

    float top = 0;
    for (std::size_t begin = 0; begin < layout.letters.size();) {
        const TextLine line = FindLine(layout.letters, begin, style);
        float size = 0;
        // A line feed has a size too, so an empty line keeps its height.
        for (std::size_t i = line.begin; i < line.end; ++i) size = std::max(size, layout.letters[i].look.size);
        const float height = size * style.lineHeight;
        // Half of the spare height goes above the letters. At size 40 and line height 1.2 the
        // first line is 48 high and its baseline lies at 0 - 4 - 35.2 = -39.2.
        const float baseline = top - (height - size * (kAscent + kDescent)) / 2 - size * kAscent;
        float x = 0;
        for (std::size_t i = line.begin; i < line.end; ++i) {
            layout.letters[i].pen = {x, baseline};
            x += layout.letters[i].width;
        }
        top -= height;
        layout.size.x = std::max(layout.size.x, line.width);
        layout.cutsWords |= line.cutsWord;
        layout.lines.push_back(line);
        begin = line.end;
    }
    layout.size.y = -top;
    return layout;
}

TextLayout BalanceLines(std::span<const RichLetter> letters, TextStyle style, TextLayout block) {
    if (block.lines.size() < 2 || block.cutsWords) return block;
    // The style is this function's own copy. If the phrases fit, the flag stays set for the
    // narrower tries below as well.
    style.onlyAtPauses = true;
    if (TextLayout phrases = LayOutText(letters, style);
        !phrases.cutsWords && phrases.lines.size() == block.lines.size() && phrases.size.y <= block.size.y)
        block = std::move(phrases);
    else
        style.onlyAtPauses = false;
    // Halves the range between a width that is surely narrow and one that is known to fit. Two
    // lines, the wider one 300, give 150 to 300 and a first try at 225; after six steps the range
    // is about 2.3 wide.
    float low = block.size.x / static_cast<float>(block.lines.size());
    float high = block.size.x;
    for (int step = 0; step < kBalanceSteps; ++step) {
        style.width = (low + high) / 2;
        TextLayout tried = LayOutText(letters, style);
        // The height can grow with the same number of lines, when a larger letter moves into
        // another line.
        if (tried.lines.size() > block.lines.size() || tried.cutsWords || tried.size.y > block.size.y) {
            low = style.width;
        } else {
            high = style.width;
            block = std::move(tried);
        }
    }
    return block;
}
