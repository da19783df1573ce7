#pragma once

#include <filesystem>

/// Where the program reads and keeps its files.
namespace Folders {

/// The project's own scenes, templates, tables and drawings.
std::filesystem::path Assets();

/// The installed sounds and music. They may be missing; then it is silent.
std::filesystem::path Sounds();

/// Pictures that were computed once and can be computed again. It may be missing; who writes makes it.
std::filesystem::path Cache();

/// False also for what may not be looked at, such as the cache in somebody else's home.
bool Exists(const std::filesystem::path& file);

/// What belongs to the player: the stored state and the built-in server's data. Made when missing.
std::filesystem::path PlayerData();

/// Tests keep their files apart from a player's.
void SetPlayerData(const std::filesystem::path& folder);

}  // namespace Folders
