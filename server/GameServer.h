#pragma once

#include <memory>
#include <string>

#include "platform/store/SpareCopy.h"
#include "server/ServerSettings.h"

namespace Server {

class ServerClock;

/// The game's server: listens from its making to its end. Runs inside the game or as a program of its own.
class GameServer {
public:
    /// Throws std::runtime_error when a table is wrong, the state can't be read or the port is taken.
    explicit GameServer(const ServerSettings& settings = {});
    ~GameServer();
    GameServer(const GameServer&) = delete;
    GameServer& operator=(const GameServer&) = delete;

    int Port() const;
    /// Where a game on this machine reaches it: "http://127.0.0.1:40123".
    std::string Address() const;
    /// Whether the players' state was sound when it was opened.
    SpareCopy::Outcome StateOutcome() const;
    /// For tests that need to say what time it is.
    ServerClock& Clock();

private:
    class Listener;
    std::unique_ptr<Listener> listener;
};

}  // namespace Server
