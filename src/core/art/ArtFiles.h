#pragma once

#include <filesystem>
#include <string_view>

#include "platform/draw/Pixels.h"

/// Pictures of the installed art packages by the names that the tables use: "units/orcs/warrior", and with the
/// campaign's mark in front "TRoW:units/jevyan".
namespace ArtFiles {

bool IsInstalled();

/// The file with its ending; empty when it isn't installed.
std::filesystem::path Find(std::string_view name);

/// Empty when it isn't installed.
Pixels Load(std::string_view name);

}  // namespace ArtFiles
