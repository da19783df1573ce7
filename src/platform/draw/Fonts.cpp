#include "platform/draw/Fonts.h"

#include <SDL_ttf.h>

#include <string_view>
#include <unordered_map>

#include "platform/Folders.h"
#include "platform/Log.h"
#include "platform/draw/PictureStore.h"
#include "platform/draw/Retouch.h"

namespace {

constexpr int kMeasureHeight = 500;
constexpr int kHighest = 256;
constexpr float kBoxAdvance = 0.6f;     // of the stand-in for a letter that no font has
constexpr int kTraditionalChinese = 3;  // the font in the Noto collection

struct CloseFont {
    void operator()(TTF_Font* font) const { TTF_CloseFont(font); }
};
using Font = std::unique_ptr<TTF_Font, CloseFont>;

/// Opened when a letter is first looked for in it: those with Chinese signs take time and memory.
class FontFile {
public:
    FontFile(std::filesystem::path newPath, int newIndex, FontFace newFace, float newScale,
             std::u32string_view newMisread)
        : face(newFace), path(std::move(newPath)), index(newIndex), scale(newScale), misread(newMisread) {}

    const FontFace face;

    bool Has(char32_t letter) {
        if (!std::exchange(isOpened, true)) {
            TTF_Init();
            font.reset(TTF_OpenFontIndex(path.c_str(), Scaled(kMeasureHeight), index));
            if (font) TTF_SetFontHinting(font.get(), TTF_HINTING_NONE);
        }
        return font && misread.find(letter) == misread.npos && TTF_GlyphIsProvided32(font.get(), letter);
    }
    TTF_Font* In(int newHeight, int newOutline) {
        if (height != newHeight) TTF_SetFontSize(font.get(), Scaled(height = newHeight));
        if (outline != newOutline) TTF_SetFontOutline(font.get(), outline = newOutline);
        return font.get();
    }

private:
    int Scaled(int wanted) const { return static_cast<int>(std::lround(static_cast<float>(wanted) * scale)); }

    std::filesystem::path path;
    int index;
    float scale;                  // makes its letters as large as the others'
    std::u32string_view misread;  // letters that are left to the next font, as nobody would know them
    bool isOpened = false;
    Font font;
    int height = kMeasureHeight;
    int outline = 0;
};

/// All that are installed, best first.
std::vector<FontFile>& AllFonts() {
    static std::vector<FontFile> fonts = [] {
        std::vector<FontFile> files;
        const auto add = [&files](const std::filesystem::path& path, int index, FontFace face, float scale = 1,
                                  std::u32string_view misread = {}) {
            if (Folders::Exists(path)) files.emplace_back(path, index, face, scale, misread);
        };
        // The 1 looks like a small I here; the next font's digits are as heavy.
        add("/usr/share/fonts/truetype/vollkorn/Vollkorn-Black.ttf", 0, FontFace::Heading, 1.14f, U"0123456789");
        add("/usr/share/fonts/truetype/dejavu/DejaVuSerif-Bold.ttf", 0, FontFace::Heading);
        // Some Chinese signs are missing here. The next font's are as bold, so they don't stand out.
        add("/usr/share/fonts/truetype/rocknroll/RocknRollOne-Regular.ttf", 0, FontFace::ChineseHeading);
        add("/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc", kTraditionalChinese, FontFace::Body);
        add("/usr/share/fonts/truetype/dejavu/DejaVuSans-Bold.ttf", 0, FontFace::Body);
        if (files.empty()) Log::Warning("No font is installed; texts show boxes");
        return files;
    }();
    return fonts;
}

/// Headings take the first font that has the letter, everything else the first plain one.
FontFile* FontFor(FontFace face, char32_t letter) {
    for (FontFile& font : AllFonts())
        if ((face == FontFace::Heading || font.face == face) && font.Has(letter)) return &font;
    return face == FontFace::Heading ? nullptr : FontFor(FontFace::Heading, letter);
}

struct LetterKey {
    FontFace face;
    char32_t letter;
    short height;
    short outline;
    bool operator==(const LetterKey&) const = default;
};
struct LetterKeyHash {
    std::size_t operator()(const LetterKey& key) const {
        const auto packed = static_cast<std::uint64_t>(key.letter) << 32 |
                            static_cast<std::uint64_t>(key.height) << 16 |
                            static_cast<std::uint64_t>(key.outline) << 1 | static_cast<std::uint64_t>(key.face);
        return packed * 0x9E3779B97F4A7C15ull >> 20;
    }
};
std::unordered_map<LetterKey, Glyph, LetterKeyHash> glyphs;

/// Of each letter, whatever its size.
std::unordered_map<LetterKey, Glyph*, LetterKeyHash> lastDrawn;
constexpr int kMostDrawnInFrame = 30;
int drawnLetters = 0;
long drawnIn = 0;

/// A text that grows or shrinks comes in a new size each frame: when there is much to draw, a letter of another size
/// does. Not in a picture that is to be kept.
bool IsInHaste(const Atlas& atlas) {
    if (std::exchange(drawnIn, atlas.Frame()) != atlas.Frame()) drawnLetters = 0;
    return drawnLetters >= kMostDrawnInFrame && PictureStore::Current()->LoadsAhead();
}

/// The letters that were looked up last: most texts are the same as in the frame before.
struct Recent {
    LetterKey key;
    Glyph* glyph = nullptr;
};
std::array<Recent, 4096> recent;

struct Measured {
    FontFile* font;
    float advance;
};

const Measured& Measure(FontFace face, char32_t letter) {
    static std::unordered_map<std::uint64_t, Measured> known;
    const std::uint64_t key = static_cast<std::uint64_t>(face) << 32 | letter;
    const auto found = known.find(key);
    if (found != known.end()) return found->second;
    Measured measured{FontFor(face, letter), kBoxAdvance};
    int advance = 0;
    if (measured.font && TTF_GlyphMetrics32(measured.font->In(kMeasureHeight, 0), letter, nullptr, nullptr, nullptr,
                                            nullptr, &advance) == 0)
        measured.advance = static_cast<float>(advance) / kMeasureHeight;
    return known.emplace(key, measured).first->second;
}

Pixels Box(int height) {
    Pixels box(std::max(3, height / 2), std::max(3, height * 3 / 4));
    for (int y = 0; y < box.height; ++y)
        for (int x = 0; x < box.width; ++x)
            if (std::min(std::min(x, y), std::min(box.width - 1 - x, box.height - 1 - y)) < std::max(1, height / 16))
                box.At(x, y) = 0xFFFFFFFF;
    return box;
}

Glyph DrawGlyph(FontFile* file, char32_t letter, int height, int outline, Atlas& atlas) {
    if (!file) return {atlas.Add(Box(height)), {}, height};
    TTF_Font* font = file->In(height, outline);
    int left = 0;
    TTF_GlyphMetrics32(font, letter, &left, nullptr, nullptr, nullptr, nullptr);
    SDL_Surface* surface = TTF_RenderGlyph32_Blended(font, letter, {255, 255, 255, 255});
    if (!surface) return {atlas.Add(Pixels(1, 1)), {}, height};
    Pixels pixels(surface->w, surface->h);
    for (int y = 0; y < surface->h; ++y) {
        const auto* row = reinterpret_cast<const std::uint32_t*>(static_cast<const std::byte*>(surface->pixels) +
                                                                 static_cast<std::ptrdiff_t>(y) * surface->pitch);
        for (int x = 0; x < surface->w; ++x) pixels.At(x, y) = row[x] | 0x00FFFFFF;
    }
    SDL_FreeSurface(surface);
    // The picture begins at the pen, or at the letter's left edge when that lies before it, and the outline before
    // that.
    const Retouch::Trimmed trimmed = Retouch::Trim(pixels);
    const int baseline = TTF_FontAscent(font) - outline;  // it counts the outline twice
    const Vec2 offset{static_cast<float>(std::min(0, left) - outline + trimmed.left),
                      static_cast<float>(baseline - trimmed.top - trimmed.pixels.height)};
    return {atlas.Add(trimmed.pixels), offset, height};
}

}  // namespace

bool Fonts::Has(char32_t letter) {
    return AllFonts().empty() || Measure(FontFace::Body, letter).font;
}

float Fonts::Advance(FontFace face, char32_t letter) {
    return Measure(face, letter).advance;
}

int Fonts::PixelHeight(float wanted) {
    const int height = std::clamp(static_cast<int>(std::lround(wanted)), 4, kHighest);
    const int step = height <= 48 ? 1 : height <= 96 ? 2 : 8;
    return height / step * step;
}

const Glyph& Fonts::Find(FontFace face, char32_t letter, int pixelHeight, int outline, Atlas& atlas) {
    const LetterKey key{face, letter, static_cast<short>(pixelHeight), static_cast<short>(outline)};
    Recent& place = recent[LetterKeyHash()(key) % recent.size()];
    if (!place.glyph || place.key != key) place = {key, &glyphs[key]};
    Glyph& glyph = *place.glyph;
    if (atlas.Use(glyph.place)) return glyph;
    Glyph*& last = lastDrawn[{face, letter, 0, static_cast<short>(outline > 0)}];
    if (last && IsInHaste(atlas) && atlas.Use(last->place)) return *last;
    ++drawnLetters;
    last = &glyph;
    return glyph = DrawGlyph(Measure(face, letter).font, letter, pixelHeight, outline, atlas);
}

void Fonts::ForgetGlyphs() {
    recent.fill({});
    lastDrawn.clear();
    glyphs.clear();
}
