#include "platform/Folders.h"

#include <cstdlib>

namespace fs = std::filesystem;

namespace {

fs::path chosenPlayerData;

fs::path FromEnvironment(const char* own, const char* shared, const char* belowHome) {
    if (const char* folder = std::getenv(own)) return folder;
    if (const char* folder = std::getenv(shared)) return fs::path(folder) / "druvan";
    const char* home = std::getenv("HOME");
    return fs::path(home ? home : ".") / belowHome / "druvan";
}

fs::path Made(const fs::path& folder) {
    fs::create_directories(folder);
    return folder;
}

}  // namespace

fs::path Folders::Assets() {
    const char* folder = std::getenv("DRUVAN_ASSETS");
    return folder ? folder : ASSETS_FOLDER;
}

fs::path Folders::Art() {
    const char* folder = std::getenv("DRUVAN_ART");
    return folder ? folder : "/usr/share/games/wesnoth/1.16/data";
}

fs::path Folders::NodeModules() {
    return Cache() / "npm" / "node_modules";
}

fs::path Folders::Cache() {
    return Made(FromEnvironment("DRUVAN_CACHE", "XDG_CACHE_HOME", ".cache"));
}

fs::path Folders::PlayerData() {
    if (!chosenPlayerData.empty()) return Made(chosenPlayerData);
    return Made(FromEnvironment("DRUVAN_DATA", "XDG_DATA_HOME", ".local/share"));
}

void Folders::SetPlayerData(const fs::path& folder) {
    chosenPlayerData = folder;
}
