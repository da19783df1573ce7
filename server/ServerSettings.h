#pragma once

#include <filesystem>
#include <string>

#include "protocol/Settings.h"

namespace Server {

/// How a game server is started.
struct ServerSettings {
    /// Only this machine reaches it unless told otherwise.
    std::string address = "127.0.0.1";
    /// 0 takes any free port.
    int port = 0;
    /// The folder of the players' state. Empty: kept in memory and gone with the server.
    std::filesystem::path stateFolder;
    /// By which games recognise it. Empty: one is made and stays with the state.
    std::string identity;

    /// A game of an older version is sent to the page where the newest one is obtained.
    std::string newestVersion = std::string(Protocol::kVersion);
    std::string downloadPage;
    /// While this holds a text, every game shows it at its start and closes. "/" begins a new line.
    std::string closedMessage;
    /// Lets developers grant themselves items and currencies through the ordinary operations.
    bool isTest = false;
};

}  // namespace Server
