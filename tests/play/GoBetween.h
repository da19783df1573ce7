/*
 * A small web server that takes the place of the game's server address for as long as the object
 * lives. Each request is cut into its parts, and the given Answer decides what comes back. It may
 * call Ask to fetch the real reply, change it, leave the server out of it or return nothing, which
 * the game sees as a failed gateway. The second constructor builds on this to tell a single lie.
 */
#pragma once

#include <httplib.h>

#include <atomic>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "net/URLCommon.h"
#include "platform/web/TestServer.h"
#include "protocol/Settings.h"
#include "server/GameServer.h"

/// Stands between the game and its server, and decides what the game hears.
class GoBetween {
public:
    /// The server's own answer; none when it is away.
    using Ask = std::function<std::optional<std::string>()>;
    using Answer = std::function<std::optional<std::string>(const std::string& path, const Ask& ask)>;

    // The game server is kept by reference and has to outlive this object, which needs its port
    // for each request and its address at the end.
    GoBetween(const Server::GameServer& newServer, Answer newAnswer) : server(newServer), answer(std::move(newAnswer)) {
        URLCommon::SetBaseAddress(listener.Address(""));
    }
    /// Answers one operation wrongly, once.
    GoBetween(const Server::GameServer& newServer, std::string_view operation, std::string_view lie)
        : GoBetween(newServer, [this, wanted = Protocol::OperationPath(operation), lie = std::string(lie)](
                                   const std::string& path, const Ask& ask) {
              // The exchange gives back the old value, so only the first request for this path
              // gets the lie, even if two come at once. The real server never hears of that
              // request, while the others are passed on.
              return path == wanted && !hasLied.exchange(true) ? lie : ask();
          }) {}
    // The address is put back before the members are destroyed, so new requests no longer go to a
    // listener that is about to close.
    ~GoBetween() { URLCommon::SetBaseAddress(server.Address()); }

    bool HasLied() const { return hasLied; }

private:
    /// What the server should know of the request.
    static httplib::Headers HeadersOf(const std::string& request) {
        httplib::Headers headers;
        for (const std::string& name : {std::string(Protocol::kRequestId), std::string("Accept-Language")}) {
            // Skips the name, the colon and the blank, and reads up to the end of the line. The
            // name has to be spelled in the request exactly as it is here.
            const std::size_t begin = request.find(name + ": ") + name.size() + 2;
            headers.emplace(name, request.substr(begin, request.find('\r', begin) - begin));
        }
        return headers;
    }

    std::string Page(const std::string& request) {
        if (request.empty()) return "";                // the game has closed the connection
        const std::size_t method = request.find(' ');  // "POST /path HTTP/1.1"
        // For "POST /path HTTP/1.1" the first blank is at 4 and the next at 10, so five characters
        // from position 5 are taken: "/path".
        const std::string path = request.substr(method + 1, request.find(' ', method + 1) - method - 1);
        const auto body = answer(path, [&]() -> std::optional<std::string> {
            httplib::Client way("127.0.0.1", server.Port());
            way.set_tcp_nodelay(true);
            way.set_read_timeout(std::chrono::minutes(1));
            const auto reply = request.starts_with("GET")
                                   ? way.Get(path)
                                   : way.Post(path, HeadersOf(request), request.substr(request.find("\r\n\r\n") + 4),
                                              "application/x-www-form-urlencoded");
            // Only the body is handed on, without the status. No reply at all becomes an empty
            // optional.
            return reply ? std::optional(reply->body) : std::nullopt;
        });
        return body ? TestServer::Page(*body) : TestServer::Page("", "502 Bad Gateway");
    }

    const Server::GameServer& server;
    Answer answer;
    std::atomic<bool> hasLied = false;
    // Declared last, so that the answer and the mark exist before the first request can arrive,
    // and the listener is gone before they are.
    TestServer listener{[this](const std::string& request) { return Page(request); }};
};
