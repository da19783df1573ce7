#pragma once

#include <filesystem>

namespace Server {

/// Where a server for several players keeps its state unless it is told otherwise: beside the one of whoever plays
/// alone on this machine, so that both can run. On the game's first day, until 26 December 2026, both had one folder:
/// whoever joined there is taken along.
std::filesystem::path SharedFolder();

}  // namespace Server
