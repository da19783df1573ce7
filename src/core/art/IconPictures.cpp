#include <fmt/format.h>

#include <map>

#include "core/art/Baked.h"
#include "core/art/Glyphs.h"
#include "platform/Folders.h"
#include "platform/draw/Pictures.h"
#include "platform/text/Table.h"

// Items and skills as tiles ("ItemSprite/Item_Icon_0007", "skill/21") and the plain signs on buttons ("icon/close").

namespace {

constexpr int kTileSize = 140;
constexpr int kSignSize = 96;

struct Icon {
    std::string glyph;
    std::string colour;
};

using Icons = std::map<std::string, Icon, std::less<>>;

const Icons& Tiles() {
    static const Icons icons = [] {
        Icons read;
        for (const Table::Row& row : Table(Folders::Assets() / "icons/icons.tsv"))
            read[row.Text("Address")] = {row.Text("Glyph"), row.Text("Colour")};
        return read;
    }();
    return icons;
}

const Icons& Signs() {
    static const Icons icons = [] {
        Icons read;
        for (const Table::Row& row : Table(Folders::Assets() / "icons/interface.tsv"))
            read[row.Text("Name")] = {row.Text("Glyph"), "gold"};
        return read;
    }();
    return icons;
}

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

std::string SignDrawing(const Icon& icon) {
    return fmt::format(R"svg(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 96 96"><defs>{}</defs>{}</svg>)svg",
                       Glyphs::Gradient(Glyphs::ShadesOf(icon.colour)), Glyphs::Draw(icon.glyph, 6, 6, 84));
}

void AddTiles(const std::string& family) {
    Pictures::AddSource(
        family, {[family](std::string_view name) { return Tiles().contains(fmt::format("{}/{}", family, name)); },
                 [family](std::string_view name, float density) {
                     const std::string address = fmt::format("{}/{}", family, name);
                     const auto icon = Tiles().find(address);
                     if (icon == Tiles().end()) return Pixels();
                     return BakedDrawing(address, kTileSize, kTileSize, density, TileDrawing(icon->second));
                 }});
}

[[maybe_unused]] const bool enrolled = [] {
    AddTiles("ItemSprite");
    AddTiles("skill");
    Pictures::AddSource("icon", {[](std::string_view name) { return Signs().contains(name); },
                                 [](std::string_view name, float density) {
                                     const auto icon = Signs().find(name);
                                     if (icon == Signs().end()) return Pixels();
                                     return BakedDrawing(fmt::format("icon/{}", name), kSignSize, kSignSize, density,
                                                         SignDrawing(icon->second));
                                 }});
    return true;
}();

}  // namespace
