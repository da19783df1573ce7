/*
 * Turns the tables' picture names into files of the art folder, first choosing the folder, then
 * trying the endings.
 */
#include "core/art/ArtFiles.h"

#include <array>
#include <string>
#include <utility>

#include "platform/Folders.h"

namespace {

constexpr std::array kCampaigns = {std::pair("TRoW:", "campaigns/The_Rise_Of_Wesnoth/images"),
                                   std::pair("UtbS:", "campaigns/Under_the_Burning_Suns/images")};

std::filesystem::path WithoutEnding(std::string_view name) {
    // "TRoW:units/jevyan" loses its mark and becomes
    // campaigns/The_Rise_Of_Wesnoth/images/units/jevyan. A name without a known mark belongs to
    // core/images.
    for (const auto& [mark, folder] : kCampaigns)
        if (name.starts_with(mark)) return Folders::Art() / folder / name.substr(std::string_view(mark).size());
    return Folders::Art() / "core/images" / name;
}

}  // namespace

bool ArtFiles::IsInstalled() {
    return std::filesystem::exists(Folders::Art() / "core/images");
}

std::filesystem::path ArtFiles::Find(std::string_view name) {
    const std::string path = WithoutEnding(name).string();
    // The order decides: a .png wins over a .jpg or .webp of the same name.
    for (const char* ending : {".png", ".jpg", ".webp"})
        if (std::filesystem::exists(path + ending)) return path + ending;
    return {};
}

Pixels ArtFiles::Load(std::string_view name) {
    const std::filesystem::path file = Find(name);
    return file.empty() ? Pixels() : LoadPixels(file);
}
