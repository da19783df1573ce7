#pragma once

#include <string>

/// The monsters of the last draw as the server sent them, kept for the scene that shows them.
struct GachaServerMonsterData {
    std::string ServerMonsterInfo;
};
