#pragma once

#include <filesystem>

namespace Server {

/// The folder of the game's data tables; DRUVAN_SERVER_DATA names another one.
std::filesystem::path DataFolder();

}  // namespace Server
