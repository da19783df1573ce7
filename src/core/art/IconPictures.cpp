/*
 * Enrols five families of pictures when the program starts and draws them from the glyph and
 * colour that icons.tsv gives an address. AddFamily ties a family to a function that writes its
 * SVG; the same table answers whether a picture exists and what it shows. The signs come from
 * Glyphs, and BakedDrawing makes pixels of the finished text.
 */
#include <fmt/format.h>

#include <array>
#include <map>
#include <span>

#include "core/art/Baked.h"
#include "core/art/Glyphs.h"
#include "platform/Folders.h"
#include "platform/draw/Pictures.h"
#include "platform/text/Table.h"

// Skills as tiles ("skill/21"), items ("ItemSprite/Item_Icon_0007") and the signs on buttons ("icon/close") as they
// are. "handful/ItemSprite/Item_Icon_0007" are several of an item, and "heap/…" are many.

namespace {

constexpr int kTileSize = 140;
constexpr int kSignSize = 96;

struct Icon {
    std::string glyph;
    std::string colour;
};

const auto& Icons() {
    // Read when a picture is first asked for, not while the families are enrolled. Of two rows
    // with one address the later one stays.
    static const auto icons = [] {
        std::map<std::string, Icon, std::less<>> read;
        for (const Table::Row& row : Table(Folders::Assets() / "icons/icons.tsv"))
            read[row.Text("Address")] = {row.Text("Glyph"), row.Text("Colour")};
        return read;
    }();
    return icons;
}

// From back to front: a dark rim of 3, a gold one of 5, a dark line of 2, the tile, a glow in the
// darker shade and the sign. The sign is centred, as 16 + 108 + 16 = 140.
std::string TileDrawing(const Icon& icon) {
    const Glyphs::Shades& shades = Glyphs::ShadesOf(icon.colour);
    return fmt::format(R"svg(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 140 140"><defs>{}
<linearGradient id="gold" x1="0%" y1="0%" x2="0%" y2="100%"><stop offset="0%" stop-color="#fff0bd"/>
<stop offset="40%" stop-color="#d9a548"/><stop offset="100%" stop-color="#b07a2c"/></linearGradient>
<linearGradient id="tile" x1="0%" y1="0%" x2="0%" y2="100%"><stop offset="0%" stop-color="#3d3160"/>
<stop offset="100%" stop-color="#171027"/></linearGradient>
<radialGradient id="glow" cx="50%" cy="50%" r="50%"><stop offset="0%" stop-color="{}" stop-opacity="0.65"/>
<stop offset="100%" stop-color="{}" stop-opacity="0"/></radialGradient></defs>
<rect width="140" height="140" rx="26" fill="#0a0612"/><rect x="3" y="3" width="134" height="134" rx="23" fill="url(#gold)"/>
<rect x="8" y="8" width="124" height="124" rx="18" fill="#0e0819"/><rect x="10" y="10" width="120" height="120" rx="16" fill="url(#tile)"/>
<circle cx="70" cy="70" r="60" fill="url(#glow)"/>{}</svg>)svg",
                       Glyphs::Gradient(shades), shades.dark, shades.dark, Glyphs::Draw(icon.glyph, 16, 16, 108));
}

struct Spot {
    float x, y, side;
};

/// Those in front come last.
std::string SignsDrawing(const Icon& icon, std::span<const Spot> spots) {
    std::string signs;
    for (const Spot& spot : spots) signs += Glyphs::Draw(icon.glyph, spot.x, spot.y, spot.side);
    // The box stays 96 whatever the picture's size, so the spots below are in these units: an item
    // of 140 pixels is the same drawing, enlarged.
    return fmt::format(R"svg(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 96 96"><defs>{}</defs>{}</svg>)svg",
                       Glyphs::Gradient(Glyphs::ShadesOf(icon.colour)), signs);
}

std::string SignDrawing(const Icon& icon) {
    return SignsDrawing(icon, std::array{Spot{6, 6, 84}});
}

std::string HandfulDrawing(const Icon& icon) {
    // Two behind and a larger one in front, lower and between them.
    return SignsDrawing(icon, std::array{Spot{3, 8, 50}, Spot{43, 8, 50}, Spot{19, 30, 60}});
}

std::string HeapDrawing(const Icon& icon) {
    // Rows of one, two and three from top to bottom. The middle one of the lowest row is last and
    // largest, so it overlaps its neighbours.
    return SignsDrawing(icon, std::array{Spot{29, 3, 38}, Spot{13, 24, 39}, Spot{45, 24, 39}, Spot{3, 47, 40},
                                         Spot{54, 47, 40}, Spot{27, 48, 42}});
}

/// `prefix` and an address' name are what icons.tsv calls it.
void AddFamily(const std::string& family, const std::string& prefix, int size, std::string (*drawing)(const Icon&)) {
    // The functions outlive this call and therefore hold copies. With the prefix "skill/" the name
    // "21" is looked up as "skill/21"; with an empty one the name is already the whole address.
    Pictures::AddSource(family,
                        {[prefix](std::string_view name) { return Icons().contains(prefix + std::string(name)); },
                         [=](std::string_view name, float density) {
                             const auto icon = Icons().find(prefix + std::string(name));
                             if (icon == Icons().end()) return Pixels();
                             // The family belongs in the name, for a handful and a heap of one
                             // item have the same name but different drawings.
                             return BakedDrawing(fmt::format("{}/{}", family, name), size, size, density,
                                                 drawing(icon->second));
                         }});
}

// Runs during static initialisation, whose order between source files isn't fixed, so AddSource
// must already work then. The value itself is never read.
[[maybe_unused]] const bool enrolled = [] {
    AddFamily("ItemSprite", "ItemSprite/", kTileSize, SignDrawing);
    AddFamily("handful", "", kTileSize, HandfulDrawing);
    AddFamily("heap", "", kTileSize, HeapDrawing);
    AddFamily("skill", "skill/", kTileSize, TileDrawing);
    AddFamily("icon", "icon/", kSignSize, SignDrawing);
    return true;
}();

}  // namespace
