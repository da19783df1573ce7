#pragma once

#include <memory>
#include <string>
#include <vector>

#include "platform/draw/Drawable.h"
#include "platform/draw/Picture.h"

enum class Align { Left, Centre, Right };
enum class AlignUp { Top, Middle, Bottom };
enum class FontFace { Body, Heading };
enum class FontStyle { Normal, Bold, Italic, BoldItalic };

struct TextLayout;

/// Text in the box of its object. Lines break at spaces, and anywhere between Chinese and Japanese signs.
/// Rich text knows <color=#RRGGBB>, <size=40>, <b>, <i> with their ends, and <sprite=0> for small pictures.
class Text : public Drawable {
public:
    Text();
    ~Text() override;

    std::string text;
    /// Shows this term's text in the player's language, whatever `text` says.
    std::string term;
    float fontSize = 40;
    FontFace face = FontFace::Body;
    FontStyle style = FontStyle::Normal;
    Align align = Align::Centre;
    AlignUp alignUp = AlignUp::Middle;
    float lineHeight = 1.2f;  // in font sizes
    bool wrap = true;
    /// Off shows tags as they stand: for names and messages of other players.
    bool rich = true;

    /// Shrinks the text until it fits the box, down to this size; 0 never shrinks.
    float smallest = 0;

    float outline = 0;  // width in layout units
    Colour outlineColour{0.05f, 0.03f, 0.08f, 1};
    Vec2 shadow;  // distance; 0 0 is none
    Colour shadowColour{0, 0, 0, 0.6f};

    /// What <sprite=0>, <sprite=1>… show.
    std::vector<Picture> sprites;

    /// Size of the text when it may be as wide as `width`; 0 is as wide as it likes.
    Vec2 PreferredSize(float width = 0) const;
    /// True when everything fits into the box.
    bool Fits() const;

    void OnCreate() override;
    void Draw(Painter& painter) const override;

private:
    const TextLayout& Layout() const;

    mutable std::unique_ptr<TextLayout> layout;
};
