#include "core/art/Glyphs.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <filesystem>
#include <fstream>
#include <nlohmann/json.hpp>

#include "core/art/StandIns.h"
#include "platform/Folders.h"
#include "platform/Log.h"

namespace {

constexpr std::array kShades = {
    Glyphs::Shades{"gold", "#fff0b0", "#d08a1c"},   Glyphs::Shades{"fire", "#ffe08a", "#e2461a"},
    Glyphs::Shades{"bone", "#fffdf0", "#b8a988"},   Glyphs::Shades{"steel", "#ffffff", "#7c8ca4"},
    Glyphs::Shades{"stone", "#e8e4da", "#7d776c"},  Glyphs::Shades{"poison", "#e6ff9a", "#4a9a1e"},
    Glyphs::Shades{"wood", "#f0cf9a", "#8a5526"},   Glyphs::Shades{"violet", "#f0d0ff", "#8a3ad0"},
    Glyphs::Shades{"ice", "#f0ffff", "#45a6e8"},    Glyphs::Shades{"bronze", "#ffd9a8", "#a85a2a"},
    Glyphs::Shades{"melee", "#ffd0c0", "#d8321e"},  Glyphs::Shades{"speed", "#dcffcf", "#35a030"},
    Glyphs::Shades{"ranged", "#d2ecff", "#2a78d2"}, Glyphs::Shades{"demon", "#f3d0ff", "#8f30cf"},
};

std::filesystem::path PackageFile() {
    return Folders::NodeModules() / "@iconify-json/game-icons/icons.json";
}

nlohmann::json ReadPackage() {
    std::ifstream file(PackageFile());
    nlohmann::json package = nlohmann::json::parse(file, nullptr, false);
    if (!package.is_discarded() && package.contains("icons")) return std::move(package["icons"]);
    Log::Info("The icon package is missing; plain signs stand in");
    return nlohmann::json::object();
}

}  // namespace

bool Glyphs::IsInstalled() {
    return Folders::Exists(PackageFile());
}

std::string Glyphs::Path(std::string_view name) {
    static const nlohmann::json icons = ReadPackage();
    const auto icon = icons.find(std::string(name));
    if (icon == icons.end()) return StandIns::Glyph(name);
    const std::string body = icon->value("body", "");
    const std::size_t begin = body.find(" d=\"");
    if (begin == std::string::npos) return StandIns::Glyph(name);
    return body.substr(begin + 4, body.find('"', begin + 4) - begin - 4);
}

const Glyphs::Shades& Glyphs::ShadesOf(std::string_view name) {
    const auto found = std::ranges::find(kShades, name, &Shades::name);
    return found == kShades.end() ? kShades.front() : *found;
}

std::string Glyphs::Draw(std::string_view name, float x, float y, float side) {
    const std::string path = Path(name);
    return fmt::format(R"svg(<g transform="translate({} {}) scale({})">
<path d="{}" fill="#0a0612" stroke="#0a0612" stroke-width="{}" stroke-linejoin="round"/>
<path d="{}" fill="url(#glyph)"/></g>)svg",
                       x, y, side / 512, path, 0.05f * 512, path);
}

std::string Glyphs::Gradient(const Shades& shades) {
    return fmt::format(R"svg(<linearGradient id="glyph" x1="0%" y1="0%" x2="0%" y2="100%">
<stop offset="0%" stop-color="{}"/><stop offset="100%" stop-color="{}"/></linearGradient>)svg",
                       shades.light, shades.dark);
}
