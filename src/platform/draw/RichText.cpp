/*
 * Turns a string into a flat list of letters, each stamped with its own look, so that whoever uses
 * the list need not know about tags. The reader walks the text from the front and hands what
 * stands between angle brackets to a small state of open tags, whose present look goes onto each
 * letter that follows. A tag that the state refuses goes through as ordinary letters. The plain
 * reader skips all this and leaves the default look.
 */
#include "platform/draw/RichText.h"

#include <charconv>

#include "platform/text/Numbers.h"
#include "platform/text/Utf8.h"

namespace {

std::optional<Colour> ReadColour(std::string_view text) {
    if (!text.starts_with('#') || (text.size() != 7 && text.size() != 9)) return std::nullopt;
    unsigned value = 0;
    const auto [end, error] = std::from_chars(text.data() + 1, text.data() + text.size(), value, 16);
    // The number parser stops without an error at the first sign that is no hex digit, so
    // "#12G456" is refused only because the end wasn't reached.
    if (error != std::errc{} || end != text.data() + text.size()) return std::nullopt;
    // Six digits carry no opacity: they move up a byte and 255 fills the lowest, so FF8000 becomes
    // FF8000FF and the shifts below serve both lengths.
    if (text.size() == 7) value = value << 8 | 255;
    const auto channel = [&](int shift) { return static_cast<float>(value >> shift & 255) / 255; };
    return Colour{channel(24), channel(16), channel(8), channel(0)};
}

/// The look that holds at a point of the text: the innermost tag of each kind counts.
class Looks {
public:
    /// True when the tag is one that texts know.
    bool Take(std::string_view tag) {
        const auto equals = tag.find('=');
        const std::string_view name = tag.substr(0, equals);
        const std::string_view value = equals == std::string_view::npos ? "" : tag.substr(equals + 1);
        if (name == "b") return ++bold, true;
        if (name == "i") return ++italic, true;
        // A stray end tag is swallowed but never counts below zero, or the next <b> would only
        // bring the count back to zero.
        if (name == "/b") return bold = std::max(0, bold - 1), true;
        if (name == "/i") return italic = std::max(0, italic - 1), true;
        if (name == "/color") return End(colours);
        if (name == "/size") return End(sizes);
        if (name == "color") {
            const auto colour = ReadColour(value);
            if (colour) colours.push_back(*colour);
            return colour.has_value();
        }
        if (name == "size") {
            const auto size = Numbers::TryFloat(value);
            if (size) sizes.push_back(*size);
            return size.has_value();
        }
        return false;
    }

    RichLetter Letter(char32_t letter) const {
        RichLetter made{letter, -1, sizes.empty() ? 0 : sizes.back(), bold > 0, italic > 0, std::nullopt};
        if (!colours.empty()) made.colour = colours.back();
        return made;
    }

private:
    template <class Value>
    static bool End(std::vector<Value>& values) {
        if (!values.empty()) values.pop_back();
        return true;
    }

    int bold = 0;
    int italic = 0;
    std::vector<Colour> colours;
    std::vector<float> sizes;
};

}  // namespace

std::vector<RichLetter> ReadRichText(std::string_view text) {
    std::vector<RichLetter> letters;
    Looks looks;
    while (!text.empty()) {
        if (text.front() == '<')
            if (const auto end = text.find('>'); end != std::string_view::npos) {
                const std::string_view tag = text.substr(1, end - 1);
                const bool isSprite = tag.starts_with("sprite=");
                // Without a readable number this stays empty; the tag then goes to the looks,
                // which don't know it, and stands as text.
                const auto sprite = isSprite ? Numbers::TryInt(tag.substr(7)) : std::nullopt;
                if (sprite) {
                    letters.push_back(looks.Letter(0));
                    letters.back().sprite = *sprite;
                }
                if (sprite || looks.Take(tag)) {
                    text.remove_prefix(end + 1);
                    continue;
                }
            }
        // The search starts at 1 so that a refused '<' at the front is used up and the loop moves
        // on: "<x>hi<b>" gives "<x>hi" first.
        const auto next = std::min(text.find('<', 1), text.size());
        for (const char32_t letter : Utf8::Decode(text.substr(0, next))) letters.push_back(looks.Letter(letter));
        text.remove_prefix(next);
    }
    return letters;
}

std::vector<RichLetter> ReadPlainText(std::string_view text) {
    std::vector<RichLetter> letters;
    for (const char32_t letter : Utf8::Decode(text)) letters.push_back({letter});
    return letters;
}
