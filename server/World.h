#pragma once

#include <array>

#include "platform/store/Database.h"
#include "server/ServerClock.h"
#include "server/ServerSettings.h"
#include "server/tables/Downloads.h"
#include "server/tables/GameData.h"

namespace Server {

/// What all operations share.
struct World {
    explicit World(const ServerSettings& settings);

    const Downloads& DownloadsIn(Language language) const { return downloads[static_cast<std::size_t>(language)]; }

    const ServerSettings settings;
    const GameData data;
    const std::array<Downloads, 2> downloads;
    ServerClock clock;
    Database database;
};

}  // namespace Server
