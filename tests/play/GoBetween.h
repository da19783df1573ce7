#pragma once

#include <httplib.h>

#include <atomic>
#include <string>
#include <string_view>

#include "net/URLCommon.h"
#include "platform/web/TestServer.h"
#include "protocol/Settings.h"
#include "server/GameServer.h"

/// Stands between the game and its server, and answers one operation wrongly, once.
class GoBetween {
public:
    GoBetween(const Server::GameServer& newServer, std::string_view operation, std::string_view newLie)
        : server(newServer), path(Protocol::OperationPath(operation)), lie(newLie) {
        URLCommon::SetBaseAddress(listener.Address(""));
    }
    ~GoBetween() { URLCommon::SetBaseAddress(server.Address()); }

    bool HasLied() const { return hasLied; }

private:
    std::string Answer(const std::string& request) {
        const std::string asked = request.substr(5, request.find(' ', 5) - 5);  // "POST /path HTTP/1.1"
        if (asked == path && !hasLied.exchange(true)) return TestServer::Page(lie);
        const auto head = request.find("\r\n\r\n");
        const auto reply = httplib::Client("127.0.0.1", server.Port())
                               .Post(asked, request.substr(head + 4), "application/x-www-form-urlencoded");
        return reply ? TestServer::Page(reply->body) : TestServer::Page("", "502 Bad Gateway");
    }

    const Server::GameServer& server;
    std::string path;
    std::string lie;
    std::atomic<bool> hasLied = false;
    TestServer listener{[this](const std::string& request) { return Answer(request); }};
};
