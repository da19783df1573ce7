#pragma once

#include "platform/Geometry.h"
#include "platform/draw/Atlas.h"

/// A heading with Chinese signs takes its digits from their font, too.
enum class FontFace { Body, Heading, ChineseHeading };

/// A letter as it lies in the textures.
struct Glyph {
    AtlasPlace place;
    Vec2 offset;  // from the pen to the lower left corner, in pixels
    int pixelHeight = 0;
};

/// The fonts and their letters. One that is not installed is replaced by the next; without any, letters are boxes.
namespace Fonts {

/// Whether it is more than a box, as far as any font is installed.
bool Has(char32_t letter);

/// How far the pen moves on, in font sizes.
float Advance(FontFace face, char32_t letter);

/// The height in which letters are drawn that shall be that high: few enough sizes to keep them.
int PixelHeight(float wanted);
/// Drawn with a rim that is wider by `outline` pixels, or without.
const Glyph& Find(FontFace face, char32_t letter, int pixelHeight, int outline, Atlas& atlas);

/// The atlas is gone.
void ForgetGlyphs();

}  // namespace Fonts
