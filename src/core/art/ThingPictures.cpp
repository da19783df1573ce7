/*
 * Serves pictures for addresses such as "trap/4" through two families that enrol with Pictures
 * during static initialization. A request looks the name up in its family's table; Draw then takes
 * the art file, enlarged and tinted, or, if there is none, an SVG sign made of the thing's glyph
 * and shades. The tables come from TSV files and stay in memory once read.
 */
#include <fmt/format.h>

#include <map>

#include "core/art/ArtFiles.h"
#include "core/art/Baked.h"
#include "core/art/ColourCell.h"
#include "core/art/Glyphs.h"
#include "platform/Folders.h"
#include "platform/draw/Enlarge.h"
#include "platform/draw/Pictures.h"
#include "platform/draw/PixelTools.h"
#include "platform/text/Table.h"

// "treasure/5" on its pedestal, "trap/4" armed in the floor. A sprung trap is the effect "trap-4".

namespace {

constexpr float kEnlarged = 2.6f;
constexpr int kSignSize = 110;

struct Thing {
    std::string picture;
    /// Without a likeness, or while it isn't installed, a sign stands there.
    std::string glyph;
    std::string shades;
    Colour tint;
};

using Things = std::map<std::string, Thing, std::less<>>;

// Reads the file at the first call only, so a later change to it goes unnoticed. If two rows have
// the same number, the later one replaces the earlier.
const Things& Treasures() {
    static const Things treasures = [] {
        Things read;
        for (const Table::Row& row : Table(Folders::Assets() / "figures/treasures.tsv"))
            read[row.Text("No")] = {row.Text("Picture"), row.Text("Glyph"), row.Text("Colour"), {}};
        return read;
    }();
    return treasures;
}

const Things& Traps() {
    static const Things traps = [] {
        Things read;
        for (const Table::Row& row : Table(Folders::Assets() / "figures/traps.tsv"))
            read[row.Text("No")] = {row.Text("Armed"), row.Text("Glyph"), row.Text("Shades"),
                                    ReadColour(row, "Colour")};
        return read;
    }();
    return traps;
}

std::string Sign(const Thing& thing) {
    return fmt::format(R"svg(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 110 110"><defs>{}</defs>{}</svg>)svg",
                       Glyphs::Gradient(Glyphs::ShadesOf(thing.shades)), Glyphs::Draw(thing.glyph, 8, 8, 94));
}

Pixels Draw(const std::string& address, const Thing& thing) {
    // The sign and the art are baked under the same address; an empty path means that the art file
    // isn't there.
    if (ArtFiles::Find(thing.picture).empty())
        return BakedDrawing(address, kSignSize, kSignSize, 1, [&] { return Sign(thing); });
    return Baked(address, [&] {
        Pixels pixels = Enlarge(ArtFiles::Load(thing.picture), kEnlarged);
        PixelTools::Tint(pixels, thing.tint);
        return pixels;
    });
}

// Takes the function instead of its table, so that enrolling doesn't read a file yet; the first
// question about a name does.
void AddFamily(const std::string& family, const Things& (*things)()) {
    Pictures::AddSource(family, {[things](std::string_view name) { return things().contains(name); },
                                 [family, things](std::string_view name, float) {
                                     // The name comes without its family, so the full address is
                                     // put together again for Draw. An unknown name gives an empty
                                     // picture.
                                     const auto thing = things().find(name);
                                     if (thing == things().end()) return Pixels();
                                     return Draw(fmt::format("{}/{}", family, name), thing->second);
                                 }});
}

// The value is of no interest: its initializer does the enrolling before the program asks for
// pictures.
[[maybe_unused]] const bool enrolled = [] {
    AddFamily("treasure", &Treasures);
    AddFamily("trap", &Traps);
    return true;
}();

}  // namespace
