#pragma once

#include <filesystem>

/// The folder of the game's data tables; DRUVAN_SERVER_DATA names another one.
std::filesystem::path DataFolder();
