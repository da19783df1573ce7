#pragma once

#include <array>
#include <mutex>

#include "server/ServerClock.h"
#include "server/ServerSettings.h"
#include "server/state/Pace.h"
#include "server/state/StateFile.h"
#include "server/tables/Downloads.h"
#include "server/tables/GameData.h"

namespace Server {

/// What all operations share.
struct World {
    explicit World(const ServerSettings& settings);

    const Downloads& DownloadsIn(Language language) const { return downloads[static_cast<std::size_t>(language)]; }

    const ServerSettings settings;
    /// Read once for all servers of a program.
    const GameData& data;
    const std::array<Downloads, 2>& downloads;
    ServerClock clock;
    const StateFile stateFile;
    /// One operation after the other: each sees all that was answered before it. Whoever uses the database holds it.
    std::mutex turn;
    Database database;
    /// By which games recognise the server, whatever its address is.
    std::string identity;
    /// By account. Three waves take longer, at any speed.
    Pace<std::int64_t> homeChests{std::chrono::seconds(5), 20};
    /// By the sender's address, which a whole school may share.
    Pace<std::string> registrations{std::chrono::seconds(30), 200};
};

}  // namespace Server
