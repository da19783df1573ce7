#pragma once

#include <string>
#include <tuple>
#include <vector>

#include "platform/draw/Drawable.h"
#include "platform/draw/Picture.h"
#include "platform/draw/TextLayout.h"
#include "platform/object/Term.h"

enum class Align { Left, Centre, Right };
enum class FontStyle { Normal, Bold, Italic, BoldItalic };

/// Text in the box of its object. Lines break at spaces, and anywhere between Chinese and Japanese signs.
/// Rich text knows <color=#RRGGBB>, <size=40>, <b>, <i> with their ends, and <sprite=0> for small pictures.
class Text : public Drawable {
public:
    std::string text;
    /// Shows this term's text in the player's language, whatever `text` says.
    Term term;
    float fontSize = 40;
    FontFace face = FontFace::Body;
    FontStyle style = FontStyle::Normal;
    Align align = Align::Centre;
    float lineHeight = 1.2f;  // in font sizes
    bool wrap = true;
    /// Off shows tags as they stand: for names and messages of other players.
    bool rich = true;
    /// Shrinks the text until it fits the box, down to this size; 0 never shrinks.
    float smallest = 0;

    /// So many letters and blanks are drawn, in their final places.
    std::size_t uncovered = std::string::npos;

    float outline = 0;  // width in the object's units
    Colour outlineColour{0.05f, 0.03f, 0.08f, 1};
    Vec2 shadow;  // distance; 0 0 is none

    /// What <sprite=0>, <sprite=1>… show.
    std::vector<Picture> sprites;

    /// What is shown: the text, or that of the term.
    const std::string& Shown() const { return term ? term.Text() : text; }
    /// Size of the text when its lines may be that wide; 0 is as wide as it likes.
    Vec2 PreferredSize(float width = 0) const;
    /// True when everything lies in the box.
    bool Fits() const { return Fits(Current()); }

    void Draw(Painter& painter) const override;
    Rect Bounds() const override;

private:
    /// Everything that the letters' places depend on.
    using Inputs =
        std::tuple<const std::string&, float, FontFace, float, bool, bool, float, const std::vector<Picture>&, Vec2>;
    using KnownInputs = std::tuple<std::string, float, FontFace, float, bool, bool, float, std::vector<Picture>, Vec2>;

    TextLayout LayOut(float width, float share, bool isBalanced = false) const;
    /// In the largest size that fits, which it returns as a share of the text's own.
    float LayOutLargest(float width) const;
    const TextLayout& Current() const;
    bool Fits(const TextLayout& block) const;
    Vec2 UpperLeft(const TextLayout& block) const;
    void DrawLetters(Painter& painter, float rim, Vec2 shift, const Colour* only) const;

    mutable KnownInputs known;
    mutable TextLayout layout;
};
