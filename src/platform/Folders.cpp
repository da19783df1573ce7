/*
 * Finds the program's folders, with environment variables taking precedence over defaults. Only
 * the player's data folder is created here.
 */
#include "platform/Folders.h"

#include <algorithm>
#include <cstdlib>
#include <optional>

namespace fs = std::filesystem;

namespace {

fs::path chosenPlayerData;

/// None for a variable that isn't set or is empty.
std::optional<fs::path> FolderIn(const char* variable) {
    const char* folder = std::getenv(variable);
    return folder && *folder ? std::optional<fs::path>(folder) : std::nullopt;
}

// The program's own variable is used as it stands, the others get a subfolder: XDG_CACHE_HOME=/c
// gives /c/druvan, and HOME=/h alone gives /h/.cache/druvan.
fs::path FromEnvironment(const char* own, const char* shared, const char* belowHome) {
    if (const auto folder = FolderIn(own)) return *folder;
    if (const auto folder = FolderIn(shared)) return *folder / "druvan";
    return FolderIn("HOME").value_or(".") / belowHome / "druvan";
}

fs::path Made(const fs::path& folder) {
    fs::create_directories(folder);
    return folder;
}

/// The newest version that is installed.
fs::path InstalledSounds() {
    const fs::path versions = "/usr/share/games/wesnoth";
    // Stays the result when no version has sounds.
    fs::path newest = versions;
    std::error_code none;
    // With the error code, a missing folder gives an empty loop instead of an exception.
    for (const auto& version : fs::directory_iterator(versions, none))
        if (const fs::path data = version.path() / "data"; Folders::Exists(data / "core/sounds"))
            newest = std::max(newest, data);
    return newest;
}

}  // namespace

fs::path Folders::Assets() {
    return FolderIn("DRUVAN_ASSETS").value_or(ASSETS_FOLDER);
}

fs::path Folders::Sounds() {
    // The disk is searched once, on the first call; the variable is read again each time.
    static const fs::path installed = InstalledSounds();
    return FolderIn("DRUVAN_SOUNDS").value_or(installed);
}

fs::path Folders::Cache() {
    return FromEnvironment("DRUVAN_CACHE", "XDG_CACHE_HOME", ".cache");
}

bool Folders::Exists(const fs::path& file) {
    std::error_code error;
    return fs::exists(file, error);
}

fs::path Folders::PlayerData() {
    // A folder chosen by SetPlayerData goes before the environment.
    if (!chosenPlayerData.empty()) return Made(chosenPlayerData);
    return Made(FromEnvironment("DRUVAN_DATA", "XDG_DATA_HOME", ".local/share"));
}

void Folders::SetPlayerData(const fs::path& folder) {
    chosenPlayerData = folder;
}
